#pragma once
#include <string>

#include "services/BackendClient.h"

namespace lamp {

// Why the backend's file failed, and what helps, in the player's language; empty when it was something else.
std::string FileFaultText(const BackendAnswer& answer);

}  // namespace lamp
