#pragma once

namespace lamp {

// The table in which the backend keeps what could not be read of an account's other rows: their "Table",
// "InDate" and "Text". An earlier state has taken its place.
constexpr const char* damagedRows = "DamagedRows";

}  // namespace lamp
