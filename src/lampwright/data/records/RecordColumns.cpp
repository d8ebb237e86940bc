/*
 * Finds, filters and reports columns for the walk that Describe makes. A reading walk points into
 * the row, which must outlive it, and starts each search at the last hit before wrapping round to
 * the front.
 */
#include "lampwright/data/records/RecordColumns.h"

#include <algorithm>

namespace lamp {

RecordColumns::RecordColumns(const Json& row, Faults* faults)
    : faults(faults), row(row.get_ptr<const Json::object_t*>()) {
    if (!this->row) throw std::runtime_error("is no object");
}

bool RecordColumns::HasEntry(std::string_view name) {
    const Json* cell = IsReading() ? Find(name) : nullptr;
    return cell && cell->is_object() && cell->contains("Id");
}

std::vector<std::string> RecordColumns::NamesWith(std::string_view part) const {
    std::vector<std::string> names;
    if (!IsReading()) return names;
    for (const auto& [name, cell] : *row)
        if (name.find(part) != std::string::npos) names.push_back(name);
    return names;
}

const Json* RecordColumns::Find(std::string_view name) {
    const auto begin = row->begin(), end = row->end();
    const auto isSame = [&](const auto& member) { return member.first == name; };
    auto found = std::find_if(begin + place, end, isSame);
    if (found == end) found = std::find_if(begin, begin + place, isSame);
    // A failed second search stops at begin + place, which in a row with columns is a member of
    // another name, so the name has to be compared again.
    if (found == end || found->first != name) return nullptr;
    place = found - begin;
    return &found->second;
}

void RecordColumns::Report(std::string_view name, const char* fault) const {
    // The walk over a nested entry has no fault map, so its throw climbs to the Read of the outer
    // column, which reports that column.
    if (!faults) throw std::runtime_error(std::string(name) + " " + fault);
    faults->emplace(name, fault);
}

bool RecordColumns::IsWanted(std::string_view name) const {
    // "Equip_" takes "Equip_1" and "Equip_12", but "Equip_1" takes only itself.
    return wanted.empty() || std::ranges::any_of(wanted, [&](const std::string& each) {
               return each.ends_with('_') ? name.starts_with(each) : name == each;
           });
}

}  // namespace lamp
