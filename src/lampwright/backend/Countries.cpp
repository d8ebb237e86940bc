/*
 * Turns a country into its two letters by indexing with the enumerator's value, so the array must
 * keep the enum's order.
 */
#include "lampwright/backend/Countries.h"

#include <array>

namespace lamp {

std::string_view LettersOf(Country country) {
    constexpr std::array<std::string_view, 8> letters{"KR", "JP", "TW", "ID", "AU", "US", "CN", "IN"};
    return letters[static_cast<size_t>(country)];
}

}  // namespace lamp
