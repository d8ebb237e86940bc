#pragma once
#include <string>

namespace lamp {

class Store;

// What can be put right in a damaged file, each time that it is opened.

// Texts that are read for everybody: one damaged letter would end the chat, the other players' lives or each
// request of the next day.
void MendSharedTexts(Store& store);

}  // namespace lamp
