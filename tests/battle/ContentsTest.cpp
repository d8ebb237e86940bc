#include <algorithm>
#include <map>

#include "battle/BattleTest.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"

namespace lamp {
namespace {

// Every place beside the road, and what a visit brings there.
struct Place {
    const char* name;
    const CDungeonDataBase* (*step)();
    enum { Clears, EveryRun, Nobody } pays = Clears;
    bool isRace = false;  // its foe never falls: the time decides
};
void PrintTo(const Place& place, std::ostream* out) {
    *out << place.name;
}

enum class Outcome { Won, Lost, TimedOut, Left };

struct ContentsTest : BattleTest, testing::WithParamInterface<Place> {
    static bool IsLive(bool onRoad) {
        return (Battle().CurInGameType == InGameType::Stage_Normal) == onRoad && !Map().IngChangeMap &&
               Battle().curController->IsStartInGame();
    }
    static std::map<int, double> Bag() {
        std::map<int, double> counts;
        for (const CGoodsData* goods : Charts().GoodsDataList())
            counts[goods->Data_Id] = Items().GetItemCount(goods);
        return counts;
    }
    // The foes may come in waves.
    static bool Slay() {
        return Until(
            [] {
                for (const auto& foe : Actors().GetCurAliveMonsters()) Kill(foe);
                return !Battle().curController->IsStartInGame();
            },
            30);
    }
    static void Leave() {
        Battle().OnClickBackButton();
        const auto question = Popups()->GetOpenedPopupByName<CUIConfirmPopup>("UIConfirmPopup");
        ASSERT_TRUE(question);
        question->OnClickConfirmButton();
    }
    static void Play(Outcome outcome) {
        Hero().bInvincibility = outcome != Outcome::Lost;
        if (outcome == Outcome::Left) return Leave();
        if (outcome == Outcome::Lost) return Hero().ChangeState(State::Dead);
        if (outcome == Outcome::Won && !GetParam().isRace) {
            EXPECT_TRUE(Slay());
            return;
        }
        if (outcome == Outcome::Won) Actors().Monsters.at(0)->TakeDamage({.amount = 1e6}, Hero());
        Battle().curController->fCurInGameTime = 0.5f;
    }
    static bool Pays(Outcome outcome) {
        if (outcome == Outcome::Left || GetParam().pays == Place::Nobody) return false;
        return outcome == Outcome::Won || GetParam().pays == Place::EveryRun;
    }
};

TEST_P(ContentsTest, HoweverAVisitEndsTheHeroFightsOnTheRoadAgain) {
    const CDungeonDataBase* step = GetParam().step();
    const CWorldData* world = Charts().GetWorldData(step->World_Id);
    const CItemDataBase* ticket = Items().GetItemData(world->Entry_Goods_Id);
    if (ticket) Items().AddItem(ticket, 10);
    for (const Outcome outcome :
         {Outcome::Lost, Outcome::Won, Outcome::TimedOut, Outcome::Left, Outcome::Won}) {
        SCOPED_TRACE(testing::Message() << GetParam().name << " " << static_cast<int>(outcome));
        const double tickets = Items().GetItemCount(ticket);
        ASSERT_TRUE(EnterContent(step));
        ASSERT_TRUE(Until([] { return IsLive(false); }));
        const auto before = Bag();
        Play(outcome);
        ASSERT_TRUE(Until([] { return Battle().CurInGameType == InGameType::Stage_Normal; }, 30));
        const bool hasGained = std::ranges::any_of(
            Bag(), [&](const auto& goods) { return goods.second > before.at(goods.first); });
        EXPECT_EQ(hasGained, Pays(outcome));
        EXPECT_EQ(Items().GetItemCount(ticket), tickets - (ticket && Pays(outcome)));
        ASSERT_TRUE(Until([] { return IsLive(true); }));
        EXPECT_FALSE(Hero().IsDead());
        EXPECT_TRUE(Until([] { return !Actors().GetCurAliveMonsters().empty(); }));
    }
}

template <class Row>
const CDungeonDataBase* First(const std::vector<const Row*>& chart) {
    return chart.at(0);
}

INSTANTIATE_TEST_SUITE_P(All, ContentsTest,
                         testing::Values(Place{"Tower", [] { return First(Charts().TowerDataList()); }}),
                         [](const auto& info) { return info.param.name; });

struct TowerTest : BattleTest {};

TEST_F(TowerTest, AFloorOpensTheNextAndNewEnhancements) {
    const auto opens = [](const CTowerData* floor) {
        return !floor->Reward_Critical.empty() && floor->Reward_Critical[0] > 0;
    };
    const auto floors = Charts().TowerDataList();
    const auto found = std::ranges::find_if(floors, opens);
    ASSERT_NE(found, floors.end());
    const CTowerData* floor = *found;
    const CCharacterEnhanceDataBase* line = Charts().GetCharacterStatEnhanceData(floor->Reward_Critical[0]);
    ASSERT_FALSE(Records().UserStatEnhanceData->GetUserStatEnahanceDetailData(line));
    ASSERT_TRUE(EnterContent(floor));
    EXPECT_FALSE(EnterContent(floor)) << "he is on his way";
    ASSERT_TRUE(Until(
        [] { return !Actors().Monsters.empty() && Battle().CurInGameType == InGameType::Contents_Tower; }));
    const MonsterBase& keeper = *Actors().Monsters.at(0);
    EXPECT_EQ(keeper.MonsterData->Data_Id, floor->Monster_Id);
    EXPECT_EQ(keeper.curHP, floor->Monster_Hp);
    Kill(Actors().Monsters.at(0));
    ASSERT_TRUE(Until([&] { return Records().UserDungeonData->TowerClearLevel == floor->Tower_Id; }));
    EXPECT_TRUE(Records().UserStatEnhanceData->GetUserStatEnahanceDetailData(line));
}

}  // namespace
}  // namespace lamp
