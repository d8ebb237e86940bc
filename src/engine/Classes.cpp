/*
 * Keeps the register of component classes by name and the lists of fields that templates may
 * preset. Descriptions in other source files run while the program starts: MakeFields turns their
 * lines into fields, AddFields hangs these on the class, and Register makes the class known to
 * Find. Field lookups then climb from a class through its bases.
 */
#include "engine/Classes.h"

#include <cxxabi.h>

#include <cstdlib>
#include <unordered_map>

#include "engine/base/Log.h"

namespace lamp {

namespace {

std::unordered_map<std::string_view, ClassInfo*>& AllClasses() {
    // Made on first use, because static initialisers in other files register classes in no fixed
    // order. The keys are views into each ClassInfo's name, so a registered one must stay alive
    // and keep its name.
    static std::unordered_map<std::string_view, ClassInfo*> all;
    return all;
}

}  // namespace

std::string PlainClassName(const char* mangled) {
    // The demangler allocates with malloc, hence free. On failure it gives null, and the mangled
    // name is used.
    const std::unique_ptr<char, decltype(&std::free)> full(
        abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr), &std::free);
    const std::string name = full ? full.get() : mangled;
    // "lamp::Rect" becomes "Rect". A template's name stays whole, since its last "::" may lie
    // inside the angle brackets.
    const size_t colon = name.find('<') == std::string::npos ? name.rfind("::") : std::string::npos;
    return colon == std::string::npos ? name : name.substr(colon + 2);
}

std::vector<Field> MakeFields(std::initializer_list<FieldLine> lines) {
    std::vector<Field> fields(lines.size());
    auto field = fields.begin();
    for (const FieldLine& line : lines) {
        field->name = line.name;
        line.fill(*field, line.place);
        ++field;
    }
    return fields;
}

const Field* ClassInfo::FindField(std::string_view wanted) const {
    for (const ClassInfo* at = this; at; at = at->base)
        for (const Field& field : at->fields)
            if (field.name == wanted) return &field;
    return nullptr;
}

std::vector<const Field*> ClassInfo::AllFields() const {
    // The class's own fields come first, then its base's. The pointers lead into the classes'
    // vectors, so a later AddFields may leave them dangling.
    std::vector<const Field*> all;
    for (const ClassInfo* at = this; at; at = at->base)
        for (const Field& field : at->fields) all.push_back(&field);
    return all;
}

void ClassInfo::AddFields(std::vector<Field> more) {
    for (Field& field : more) fields.push_back(std::move(field));
}

ClassInfo* ClassInfo::Find(std::string_view name) {
    const auto found = AllClasses().find(name);
    return found == AllClasses().end() ? nullptr : found->second;
}

void ClassInfo::Register(ClassInfo& info) {
    // The first class to take a name keeps it.
    if (!AllClasses().emplace(info.name, &info).second) log.Error("two classes have the name " + info.name);
}

bool ParseFloats(std::string_view text, std::vector<float>& numbers) {
    numbers.clear();
    for (const std::string& piece : Split(text, " ")) {
        // Several spaces in a row leave empty pieces. A text without numbers succeeds with an
        // empty list; on false, the numbers before the bad piece remain.
        if (piece.empty()) continue;
        const auto number = ParseNumber(piece);
        if (!number) return false;
        numbers.push_back(static_cast<float>(*number));
    }
    return true;
}

}  // namespace lamp
