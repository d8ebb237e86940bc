#pragma once
#include <filesystem>
#include <vector>

#include "services/local/Store.h"

namespace lamp {

// What a part of the backend needs in its file: its tables, its changes to what is there already, its share
// of the sample world. The file remembers by name which steps it has taken; whatever is missing is made up
// for, in this order and in one transaction, when it is opened. Worlds live on: a step that players have
// taken never changes, and what comes later is a step of its own.
struct StoreStep {
    const char* name;
    const char* tables;                 // SQL
    void (*convert)(Store&) = nullptr;  // what earlier builds have written
    void (*populate)(Store&, const std::filesystem::path& gameData) = nullptr;
};
const std::vector<StoreStep>& StoreSteps();

}  // namespace lamp
