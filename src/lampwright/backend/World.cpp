#include "lampwright/backend/World.h"

#include "engine/Assets.h"
#include "engine/base/Application.h"
#include "services/local/LocalBackend.h"

namespace lamp {

static BackendClient::OpenServer chosen;
static std::filesystem::path worldFile;

BackendClient::OpenServer OpenWorld() {
    if (chosen) return chosen;
    return OpenLocalBackend(worldFile.empty() ? application.DataFolder() / "backend.db" : worldFile,
                            assets.GameData());
}

void SetWorld(BackendClient::OpenServer open) {
    chosen = std::move(open);
}
void SetWorldFile(std::filesystem::path file) {
    worldFile = std::move(file);
}

}  // namespace lamp
