#pragma once
#include <nlohmann/json.hpp>

namespace lamp {

// Keeps the order of members.
using Json = nlohmann::ordered_json;

}  // namespace lamp
