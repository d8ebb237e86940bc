/*
 * Keeps the functions that fill sample screens, by name.
 */
#include "lampwright/ui/framework/Samples.h"

#include <map>

namespace lamp {

// Built at the first call, so samples in other files can register whatever the order of static
// initialisation.
static std::map<std::string, Samples::Fill>& All() {
    static std::map<std::string, Samples::Fill> all;
    return all;
}

void Samples::Add(std::string name, Fill fill) {
    // A later sample of the same name replaces the earlier one.
    All()[std::move(name)] = std::move(fill);
}

const Samples::Fill* Samples::Find(const std::string& name) {
    const auto found = All().find(name);
    return found == All().end() ? nullptr : &found->second;
}

std::vector<std::string> Samples::Names() {
    std::vector<std::string> names;
    for (const auto& [name, fill] : All()) names.push_back(name);
    return names;
}

}  // namespace lamp
