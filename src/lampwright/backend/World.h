#pragma once
#include <filesystem>

#include "services/BackendClient.h"

namespace lamp {

// Where the backend is: the embedded one, in the file that the command line names or in the data folder.
// Tests put their own in its place.
BackendClient::OpenServer OpenWorld();
void SetWorld(BackendClient::OpenServer open);
void SetWorldFile(std::filesystem::path file);

}  // namespace lamp
