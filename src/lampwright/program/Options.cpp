/*
 * Turns the command line into an Options value without ever stopping at a mistake. Options that
 * take a value are looked up in a table of small readers, each of which stores its value and tells
 * whether it was acceptable. Names that are unknown, lack a value or have a bad one are gathered
 * in wrong, for the caller to look at before using the rest.
 */
#include "lampwright/program/Options.h"

#include <functional>
#include <map>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

namespace lamp {

Options Options::Read(const std::vector<std::string>& arguments) {
    Options options;
    const std::map<std::string, int> languages{{"ko", 23}, {"en", 10}, {"ja", 22}, {"zh", 6}};
    // The readers write into the local options by reference, so the table must not outlive this
    // call. Some store before they judge: "--seconds -5" leaves -5 in seconds and also puts
    // "--seconds" into wrong.
    const std::map<std::string, std::function<bool(const std::string&)>> withValue{
        {"--seconds",
         [&](const std::string& value) {
             const auto seconds = ParseNumber(value);
             if (seconds) options.seconds = *seconds;
             return seconds && *seconds >= 0;
         }},
        {"--open", [&](const std::string& value) { return !(options.open = value).empty(); }},
        {"--player",
         [&](const std::string& value) {
             options.player = value;
             return value == "new" || value == "week" || value == "rich";
         }},
        {"--picture", [&](const std::string& value) { return !(options.picture = value).empty(); }},
        {"--film", [&](const std::string& value) { return !(options.film = value).empty(); }},
        {"--skills", [&](const std::string& value) { return !(options.skills = value).empty(); }},
        {"--sheet", [&](const std::string& value) { return !(options.sheet = value).empty(); }},
        {"--data", [&](const std::string& value) { return !(options.data = value).empty(); }},
        {"--backend", [&](const std::string& value) { return !(options.backend = value).empty(); }},
        {"--seed",
         [&](const std::string& value) {
             const auto seed = ParseInteger(value);
             if (seed) options.seed = static_cast<uint64_t>(*seed);
             return seed.has_value();
         }},
        {"--size",
         [&](const std::string& value) {
             const std::vector<std::string> sides = Split(value, "x");
             const auto width = ParseInteger(sides.front()), height = ParseInteger(sides.back());
             const auto isSide = [](const auto& side) { return side && *side >= 64 && *side <= 8192; };
             // The count has to be tested as well. Of a single part, front and back are the same
             // number, and of three parts the middle one would go unnoticed.
             if (sides.size() != 2 || !isSide(width) || !isSide(height)) return false;
             options.width = static_cast<int>(*width);
             options.height = static_cast<int>(*height);
             return true;
         }},
        {"--covered",
         [&](const std::string& value) {
             std::vector<float> sides;
             // Commas become spaces for the parser, and exactly four numbers must come out. They
             // fill the insets in the order given.
             if (!ParseFloats(Replaced(value, ",", " "), sides) || sides.size() != 4) return false;
             options.covered = {sides[0], sides[1], sides[2], sides[3]};
             return true;
         }},
        {"--language",
         [&](const std::string& value) {
             const auto found = languages.find(value);
             if (found != languages.end()) options.language = found->second;
             return found != languages.end();
         }},
    };
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& name = arguments[i];
        const auto known = withValue.find(name);
        // These two take no value, so they are tested before the table. A value is skipped only
        // after its reader has accepted it. Otherwise it is looked at next as a name, so "--size
        // big" puts both "--size" and "big" into wrong. If an option is given twice, the later
        // value replaces the earlier.
        if (name == "--help")
            options.wantsHelp = true;
        else if (name == "--offscreen")
            options.isOffscreen = true;
        else if (known == withValue.end())
            options.wrong.push_back(name);
        else if (i + 1 == arguments.size() || !known->second(arguments[i + 1]))
            options.wrong.push_back(name);
        else
            ++i;
    }
    return options;
}

}  // namespace lamp
