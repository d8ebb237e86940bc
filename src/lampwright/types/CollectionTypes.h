#pragma once
#include <array>

namespace lamp {

enum class CollectionType { Weapon = 1, Armor = 2, Skill = 3, Partner = 4, Ending = 5, None = -1 };

// Of one list for each kind, in their order, that of `kind`; none for any other value.
template <class List>
List* ListOfKind(CollectionType kind, const std::array<List*, 5>& lists) {
    const int place = static_cast<int>(kind) - 1;
    return place >= 0 && place < 5 ? lists[place] : nullptr;
}

enum class StarType {
    Fire_1 = 1,
    Fire_2 = 2,
    Fire_3 = 3,
    Fire_4 = 4,
    Water_1 = 5,
    Water_2 = 6,
    Water_3 = 7,
    Water_4 = 8,
    Holy_1 = 9,
    Holy_2 = 10,
    Holy_3 = 11,
    Holy_4 = 12,
    Dark_1 = 13,
    Dark_2 = 14,
    Dark_3 = 15,
    Dark_4 = 16
};

enum class StarSlotType { Small = 1, Skill = 2, Medium = 3, Large = 4, Root = 5 };

}  // namespace lamp
