/*
 * A second backend over the same store founds a guild that admits without approval; the player
 * then finds it by name, joins through the first result and must land in its hall.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/CUIInGameGuildSearchPopup.h"

namespace lamp {

struct GuildJoinTest : BattleTest {};

TEST_F(GuildJoinTest, AGuildThatTakesEverybodyInOpensItsHallAtOnce) {
    LocalBackend elsewhere(store, assets.GameData());
    elsewhere.Carry(SignUp("founder", "secret"), {});
    const Json session = elsewhere.Carry(LogIn("founder", "secret"), {}).body;
    const BackendCaller founder{session["inDate"], session["session"]};
    const ColumnBag meta =
        ColumnBag().Add("server", UserProfileData()->Server).Add("isLive", !Game().isDevelopBuild);
    elsewhere.Carry(CreateGuild("Wicks", 10, meta, Country::Japan), founder);
    // Follows the founding because it acts on the founder's own guild. Nobody approves the player
    // later, so joining depends on it.
    elsewhere.Carry(SetImmediateRegistration(true), founder);

    const auto search = Open<CUIInGameGuildSearchPopup>();
    search->inputField_searchGuildName->SetText("Wicks");
    search->inputField_searchGuildName->TakeKeyboard();
    // Enter is meant for the name field, so the field must hold the keyboard first.
    input.Enter();
    Pass(1);
    search->OnClickJoinGuildButton(0);
    Pass(2);
    EXPECT_EQ(UserProfileData()->GuildName, "Wicks");
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CBasicPopup>("UIInGameGuildPopup"));
}

}  // namespace lamp
