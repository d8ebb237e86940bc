#pragma once
#include <string>

#include "services/local/Store.h"

namespace lamp {

// Guilds: who is in one, who may do what there, and what its members have given. A guild is known by the
// moment of its founding, as an account is.

class ChartShelf;

struct GuildMembership {
    std::string guild, position;  // both empty: he is in none
};
GuildMembership MembershipOf(Store& store, const std::string& account);
[[noreturn]] void RefuseWithoutGuild();

// Kinds are 1 to 10.
void GiveGoods(Store& store, const std::string& guild, const std::string& account, int kind, int amount);

// The first request of a day finds that the sample players have attended, and have raised the grade of the
// guilds that they lead: a guild lives on without its master.
void AttendToGuilds(Store& store, ChartShelf& charts);

// The account is going: whatever it was in its guild, the guild lives on while others are left.
void LeaveGuilds(Store& store, const std::string& account);

}  // namespace lamp
