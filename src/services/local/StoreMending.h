#pragma once
#include <string>

namespace lamp {

class Store;

// What can be put right in a damaged file, each time that it is opened.

// The log beside a file may be that of another: of the one that a backup has replaced, or, where two machines
// share a folder, of the other's. Together they are damaged, though the file alone is sound.
void PutUnfitLogAside(const std::string& path);

// Texts that are read for everybody: one damaged letter would end the chat, the other players' lives or each
// request of the next day.
void MendSharedTexts(Store& store);

}  // namespace lamp
