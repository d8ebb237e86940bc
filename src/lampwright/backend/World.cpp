#include "lampwright/backend/World.h"

#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>

#include "engine/Assets.h"
#include "engine/base/Application.h"
#include "services/local/LocalBackend.h"

namespace lamp {

static BackendClient::OpenServer chosen;
static std::filesystem::path worldFile;

// A copy that was made as another user may not be the player's to read. His keys would be taken for lost and
// made anew, and he would begin anew with them.
static bool AreKeysReadable(const std::filesystem::path& folder) {
    return std::ranges::all_of(std::array{folder / "device", folder / "token"}, [](const auto& key) {
        return access(key.c_str(), R_OK) == 0 || errno == ENOENT;
    });
}

BackendClient::OpenServer OpenWorld() {
    if (chosen) return chosen;
    const std::filesystem::path folder = application.DataFolder();
    if (!AreKeysReadable(folder))
        return [folder]() -> std::unique_ptr<BackendServer> {
            throw BackendFailure(FileFailed(folder / "*", "they cannot be read", fileIsReadOnly));
        };
    return OpenLocalBackend(worldFile.empty() ? folder / "backend.db" : worldFile, assets.GameData());
}

void SetWorld(BackendClient::OpenServer open) {
    chosen = std::move(open);
}
void SetWorldFile(std::filesystem::path file) {
    worldFile = std::move(file);
}

}  // namespace lamp
