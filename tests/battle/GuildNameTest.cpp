/*
 * Enters the battle four times under different backend answers and checks that a refusal, be it
 * 503 or 408, keeps the stored guild name while an answer replaces it.
 */
#include "battle/BattleTest.h"

namespace lamp {
namespace {

TEST_F(BattleTest, OnlyAnAnswerAboutTheGuildChangesItsName) {
    const BackendFaults::Rule cases[] = {
        {.refuseWith = "503"},
        {.answerWith = Json{{"guild", {{"guildName", "Wicks"}}}}},
        {.refuseWith = "408"},
        {},
    };
    const char* names[] = {"Lamps", "Wicks", "Wicks", ""};
    UserProfileData()->GuildName = "Lamps";
    for (size_t i = 0; i < std::size(cases); ++i) {
        // The last round sets no fault, and the backend's ordinary answer leaves the name empty.
        if (i < 3) backend.Faults().On("MyGuild", cases[i]);
        EnterBattle();
        Pass(1);
        EXPECT_EQ(UserProfileData()->GuildName, names[i]) << i;
    }
}

}  // namespace
}  // namespace lamp
