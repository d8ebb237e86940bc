/*
 * Notes where each icon's shapes begin in a mapped JSON file without parsing the whole, and parses
 * a single string when an icon is asked for. The names are views into the mapped text, which has
 * to stay as long as they do.
 */
#include "engine/drawing/Icons.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace lamp {

// Each icon reads "name": {"body": "..."; the names are walked back to from the bodies.
Icons::Icons(const std::filesystem::path& file) : text(file) {
    constexpr std::string_view key = "\"body\"";
    const std::string_view all = text.Bytes();
    for (size_t at = all.find(key); at != all.npos; at = all.find(key, at + key.size())) {
        const size_t brace = all.rfind('{', at), nameEnd = all.rfind('"', brace);
        if (brace == all.npos || nameEnd == all.npos || nameEnd == 0) continue;
        const size_t nameStart = all.rfind('"', nameEnd - 1) + 1;
        // The place of the opening quote, so that Shapes can hand the string to the parser with
        // its quotes.
        places[all.substr(nameStart, nameEnd - nameStart)] = all.find('"', at + key.size());
    }
    if (places.empty()) log.Error("no icons in " + file.string() + ": has `npm install` been run?");
}

std::string Icons::Shapes(std::string_view name) const {
    const auto found = places.find(name);
    if (found == places.end()) return {};
    const std::string_view all = text.Bytes();
    // A backslash and what follows count as one step, so an escaped quote does not end the string.
    size_t end = found->second + 1;
    while (end < all.size() && all[end] != '"') end += all[end] == '\\' ? 2 : 1;
    // Without exceptions: broken text gives a discarded value, which is no string.
    const Json body = Json::parse(all.substr(found->second, end + 1 - found->second), nullptr, false);
    if (!body.is_string()) return {};
    return Replaced(body.get<std::string>(), " fill=\"currentColor\"", "");
}

}  // namespace lamp
