/*
 * Saves small files by filling a fresh neighbour and renaming it over the target, so a reader
 * opens either the old content or the new. WriteWhole and WriteForGood share Replace and differ in
 * the step that runs before the rename; the checked pair puts a checksum line on top of WriteWhole
 * and ReadWhole. MappedFile and FolderLock hold a system resource from constructor to destructor.
 */
#include "engine/base/Files.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <unistd.h>

#include <fstream>

namespace lamp {

static bool WriteAll(int handle, std::string_view text) {
    // The system may take fewer bytes than it was given, so the loop goes on with the rest.
    while (!text.empty()) {
        const ssize_t written = write(handle, text.data(), text.size());
        if (written <= 0) return false;
        text.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

// It is made under a name of its own and then takes the other's place.
static bool Replace(const std::filesystem::path& file, std::string_view text, bool (*finish)(int handle)) {
    // The process id keeps two windows from filling the same file. It lies in the target's own
    // folder because a rename cannot cross file systems.
    const std::filesystem::path fresh = file.string() + "." + std::to_string(getpid());
    std::error_code error;
    // A leftover from an earlier process with the same id would make O_EXCL refuse the open.
    std::filesystem::remove(fresh, error);
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL, 0600);
    if (handle < 0) return false;
    const bool isWritten = WriteAll(handle, text) && finish(handle);
    if (close(handle) == 0 && isWritten) std::filesystem::rename(fresh, file, error);
    const bool isGood = isWritten && !error;
    if (!isGood) std::filesystem::remove(fresh, error);
    return isGood;
}

bool WriteWhole(const std::filesystem::path& file, std::string_view text) {
    return Replace(file, text, [](int) { return true; });
}

bool WriteForGood(const std::filesystem::path& file, std::string_view text) {
    // The content is synced before the rename, or after a power cut the name could stand for data
    // that never reached the disk.
    if (!Replace(file, text, [](int handle) { return fsync(handle) == 0; })) return false;
    const int folder = open(file.parent_path().c_str(), O_RDONLY | O_DIRECTORY);
    if (folder >= 0) {
        fsync(folder);  // its name, too
        close(folder);
    }
    return true;
}

std::optional<std::string> ReadWhole(const std::filesystem::path& file) {
    std::error_code ignored;
    if (!std::filesystem::is_regular_file(file, ignored)) return {};
    // Opened at its end, so that tellg gives the size.
    std::ifstream stream(file, std::ios::binary | std::ios::ate);
    if (!stream) return {};
    std::string text(static_cast<size_t>(stream.tellg()), '\0');
    stream.seekg(0);
    if (!stream.read(text.data(), static_cast<std::streamsize>(text.size()))) return {};
    return text;
}

uint64_t Checksum(std::string_view text) {
    uint64_t sum = 14695981039346656037u;
    // The sum wraps at 64 bits by design. Without the cast, bytes from 128 on would count
    // differently where char is signed.
    for (const char c : text) sum = (sum ^ static_cast<unsigned char>(c)) * 1099511628211u;
    return sum;
}

static std::string ChecksumLine(std::string_view text) {
    return fmt::format("\n{:016x}", Checksum(text));
}

bool WriteChecked(const std::filesystem::path& file, std::string text) {
    text += ChecksumLine(text);
    return WriteWhole(file, text);
}

std::optional<std::string> ReadChecked(const std::filesystem::path& file) {
    std::optional<std::string> text = ReadWhole(file);
    // The text may hold line breaks of its own; the last one begins the checksum line. "ab" is
    // stored as "ab", a break and 16 hex digits, and an empty text comes back as empty, not as
    // none.
    const size_t end = text ? text->rfind('\n') : std::string::npos;
    if (end == std::string::npos) return {};
    const std::string line = text->substr(end);
    text->resize(end);
    return line == ChecksumLine(*text) ? text : std::nullopt;
}

MappedFile::MappedFile(const std::filesystem::path& file) {
    std::error_code error;
    const size_t size = std::filesystem::file_size(file, error);
    // A mapping of length zero is refused by the system, so an empty file is treated like a
    // missing one.
    const int handle = error || size == 0 ? -1 : open(file.c_str(), O_RDONLY);
    if (handle < 0) return;
    void* mapped = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, handle, 0);
    // The mapping stays valid without the handle.
    close(handle);
    if (mapped != MAP_FAILED) bytes = {static_cast<const char*>(mapped), size};
}

MappedFile::~MappedFile() {
    if (!bytes.empty()) munmap(const_cast<char*>(bytes.data()), bytes.size());
}

// A bare file name has an empty parent path, which means the current folder.
FolderLock::FolderLock(const std::filesystem::path& folder)
    : handle(open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY)) {
    // Waits until any other holder lets go; closing the handle gives the lock back.
    if (handle >= 0) flock(handle, LOCK_EX);
}

FolderLock::~FolderLock() {
    if (handle >= 0) close(handle);
}

}  // namespace lamp
