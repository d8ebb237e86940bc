#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace lamp {

// Small files of the player's own, in a data folder that several windows may share. They are there whole or
// not at all, and nobody else can read them.
bool WriteWhole(const std::filesystem::path& file, std::string_view text);
// The same, and on disk when it returns: for what cannot be made again.
bool WriteForGood(const std::filesystem::path& file, std::string_view text);
// None when it is no file, or cannot be read.
std::optional<std::string> ReadWhole(const std::filesystem::path& file);

// For what can be had again: it ends with a checksum, and damaged by as little as a digit it counts as
// missing.
bool WriteChecked(const std::filesystem::path& file, std::string text);
std::optional<std::string> ReadChecked(const std::filesystem::path& file);
uint64_t Checksum(std::string_view text);  // the same on every machine

// A large file of which only parts are read. Empty when there is none.
class MappedFile {
 public:
    explicit MappedFile(const std::filesystem::path& file);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;
    MappedFile& operator=(const MappedFile&) = delete;

    std::string_view Bytes() const { return bytes; }

 private:
    std::string_view bytes;
};

// While it lives, no other window changes what it reads first.
class FolderLock {
 public:
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

 private:
    int handle;
};

}  // namespace lamp
