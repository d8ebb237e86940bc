/*
 * Plays visits to the places beside the road in a running battle scene and checks what they leave
 * behind: goods, spent tickets, clear levels, the hero's health and the way back. A visit begins
 * with EnterContent; Until then runs frames of 0.02 seconds until the controller reports a fight,
 * the test ends it by a blow, a death, the clock or a retreat, and further frames lead back to the
 * road. The table of places drives the first test, and the table test holds its rows against the
 * enumerators of DungeonType. The managers are shared instances, so what one visit changes is
 * still there for the next visit of the same test.
 */
#include <algorithm>
#include <map>

#include "battle/BattleTest.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/battle/modes/InGameContentsGuildDPSManager.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"
#include "lampwright/ui/dungeon/StepLadder.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {
namespace {

// Every place beside the road, and what a visit brings there.
struct Place {
    // Becomes the last part of the test's name, so it has to be unique and made of letters, digits
    // or underscores.
    const char* name;
    DungeonType content;
    // Clears brings goods for a victory only, EveryRun also for a defeat or a run out of time,
    // Nobody not even for a victory. Walking out brings nothing in any of the three.
    enum { Clears, EveryRun, Nobody } pays = Clears;
    bool isRace = false;  // its foe never falls: the time decides
    // The ticket is spent even by a run that brings no goods, unless the hero walks out.
    bool alwaysCosts = false;
};
// GoogleTest finds this by the type of its argument and prints the name with a failure; without it
// the raw bytes of the struct would be shown.
void PrintTo(const Place& place, std::ostream* out) {
    *out << place.name;
}

enum class Outcome { Won, Lost, TimedOut, Left };

// The place under test comes from GetParam, so Play and Pays work only inside a parameterised
// test.
struct ContentsTest : BattleTest, testing::WithParamInterface<Place> {
    // True once the hero is on the wanted side, the map has stopped changing and the fight runs.
    // With onRoad false, any mode except Stage_Normal will do.
    static bool IsLive(bool onRoad) {
        return (Battle().CurInGameType == InGameType::Stage_Normal) == onRoad && !Map().isChangingMap &&
               Battle().curController->IsStartInGame();
    }
    // Takes a copy of the counts by Data_Id, so that a later bag can be compared with an earlier
    // one.
    static std::map<int, double> Bag() {
        std::map<int, double> counts;
        for (const CGoodsData* goods : GoodsDataList()) counts[goods->Data_Id] = Items().GetItemCount(goods);
        return counts;
    }
    // The foes may come in waves.
    static bool Slay() {
        // The condition itself does the killing: it runs again before each frame, so a wave that
        // appears later is struck down as well. Sixty seconds of game time are allowed instead of
        // the usual ten.
        return Until(
            [] {
                for (const auto& foe : Actors().GetCurAliveMonsters()) Kill(foe);
                // A stopped fight is not the end while the selection popup is open, so the frames
                // go on until that has closed too.
                return !Battle().curController->IsStartInGame() &&
                       !Popups()->isOpened("UIInGameAccDungeonSelectPopup");
            },
            60);
    }
    // The back button only raises a question; the visit ends with its confirmation. A failed
    // ASSERT here returns from Leave alone, and Play goes on as if it had succeeded.
    static void Leave() {
        Battle().OnClickBackButton();
        const auto question = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
        ASSERT_TRUE(question);
        question->OnClickConfirmButton();
    }
    // Brings about the outcome but does not wait for the way back, which is left to the caller.
    static void Play(Outcome outcome) {
        // Set anew for each visit, because the same hero plays them one after the other and a
        // defeat takes his protection away.
        Hero().isInvincible = outcome != Outcome::Lost;
        if (outcome == Outcome::Left) return Leave();
        if (outcome == Outcome::Lost) return Hero().ChangeState(State::Dead);
        if (outcome == Outcome::Won && !GetParam().isRace) {
            EXPECT_TRUE(Slay());
            return;
        }
        // A race cannot be won by a kill, so one blow of 1e6 is put on record before the clock
        // runs out. Without it the run counts as TimedOut.
        if (outcome == Outcome::Won) Actors().Monsters.at(0)->TakeDamage({.amount = 1e6}, Hero());
        // The clock counts down: this leaves half a second, whatever the length of the fight.
        Battle().curController->curInGameTime = 0.5f;
    }
    // Whether the goods should have grown. A run out of time gives true for the WorldBoss
    // (EveryRun) and false for the Tower (Clears); leaving gives false everywhere.
    static bool Pays(Outcome outcome) {
        if (outcome == Outcome::Left || GetParam().pays == Place::Nobody) return false;
        return outcome == Outcome::Won || GetParam().pays == Place::EveryRun;
    }
};

// The five visits share one scene and one set of records, so a visit that leaves something
// unfinished shows up in the next. The last victory follows a walk out for the same reason.
TEST_P(ContentsTest, HoweverAVisitEndsTheHeroFightsOnTheRoadAgain) {
    const CDungeonDataBase* step = StepsOf(GetParam().content).at(0);
    const CWorldData* world = Charts().GetWorldData(step->World_Id);
    const CItemDataBase* ticket = Items().GetItemData(world->Entry_Goods_Id);
    Tunables().DungeonCreator_Max_Step = 3;
    UserDungeonData()->PenetClearLevel = 1;  // its first clear pays no goods
    for (const Outcome outcome :
         {Outcome::Lost, Outcome::Won, Outcome::TimedOut, Outcome::Left, Outcome::Won}) {
        SCOPED_TRACE(testing::Message() << GetParam().name << " " << static_cast<int>(outcome));
        // Adds the difference, so that he holds exactly one ticket: with 4 in the bag it adds -3,
        // with none it adds 1. A place without an entry item is skipped.
        if (ticket) Items().AddItem(ticket, 1 - Items().GetItemCount(ticket));
        Map().IsAccDungeonAutoSelect = true;
        ASSERT_TRUE(EnterContent(step));
        ASSERT_TRUE(Until([] { return IsLive(false); }));
        // Counted only when the fight is live, so that nothing gained by the entry or by the
        // ticket added above passes for a reward.
        const auto before = Bag();
        Play(outcome);
        ASSERT_TRUE(Until([] { return Battle().CurInGameType == InGameType::Stage_Normal; }, 30));
        // Looks for an increase in some item; a ticket that has gone down neither counts as a gain
        // nor hides one.
        const bool hasGained = std::ranges::any_of(
            Bag(), [&](const auto& goods) { return goods.second > before.at(goods.first); });
        EXPECT_EQ(hasGained, Pays(outcome));
        // A run that pays costs the ticket too. The Arena pays nothing but always costs: a defeat
        // there takes the ticket, walking out leaves it.
        const bool costs = Pays(outcome) || (GetParam().alwaysCosts && outcome != Outcome::Left);
        // The bool stands for the count: 1 where a ticket exists and was not spent, otherwise 0.
        // For a place without a ticket the null pointer is passed on, and 0 is expected.
        EXPECT_EQ(Items().GetItemCount(ticket), ticket && !costs);
        // Places that climb by Tiers are left out, since a reward there need not raise the clear
        // level.
        if (hasGained && FindContent(GetParam().content)->climb != Content::Tiers) {
            EXPECT_GE(ClearLevelOf(*step), 1) << "the next step is open";
        }
        // The mode turns to Stage_Normal before the map has finished changing, so the road's own
        // fight is awaited separately.
        ASSERT_TRUE(Until([] { return IsLive(true); }));
        EXPECT_FALSE(Hero().IsDead());
        EXPECT_TRUE(Until([] { return !Actors().GetCurAliveMonsters().empty(); }));
    }
}

// Fields left out keep their defaults: goods for a victory only, no race, no extra cost. A new
// content needs exactly one row here, or EveryContentHasItsLineInEachTable fails.
constexpr Place places[] = {
    {"Tower", DungeonType::Tower},
    {"WorldBoss", DungeonType::WorldBoss, Place::EveryRun, true},
    {"UnderWorld", DungeonType::UnderWorld},
    {"Universe", DungeonType::Universe},
    {"GuildRaid", DungeonType::GuildRaid},
    {"GuildContest", DungeonType::GuildDPS, Place::Nobody, true},
    {"Wagon", DungeonType::Wave},
    {"Smithy", DungeonType::Weapon},
    {"Workshop", DungeonType::Suit},
    {"Belfry", DungeonType::Wing},
    {"Hearths", DungeonType::Skill},
    {"Hill", DungeonType::Partner},
    {"Pass", DungeonType::Body},
    {"Stones", DungeonType::Rune},
    {"Bearer", DungeonType::Atlas, Place::EveryRun, true},
    {"Camp", DungeonType::Orc},
    {"Gate", DungeonType::Penet},
    {"Maze", DungeonType::Acc, Place::Nobody},
    {"Arena", DungeonType::PvP, Place::Nobody, true, true},
};
// Makes one test for each row and names it after the place instead of its index.
INSTANTIATE_TEST_SUITE_P(All, ContentsTest, testing::ValuesIn(places),
                         [](const auto& info) { return info.param.name; });

// The compiler writes the number of what no enumerator names.
template <DungeonType type>
constexpr bool IsNamed() {
    // A value with an enumerator appears by its name, as in "type = lamp::DungeonType::Tower"; one
    // without appears as a cast, as in "type = (lamp::DungeonType)7", and only that contains "=
    // (". This relies on the spelling used by GCC and Clang.
    return std::string_view(__PRETTY_FUNCTION__).find("= (") == std::string_view::npos;
}
// IsNamed needs its value as a template argument, so an ordinary loop cannot call it. The fold
// over the comma operator calls add once for each number, in rising order.
template <int... numbers>
std::vector<DungeonType> NamedContents(std::integer_sequence<int, numbers...>) {
    std::vector<DungeonType> contents;
    const auto add = [&](int number, bool isNamed) {
        // Zero is dropped even if it has a name.
        if (isNamed && number > 0) contents.push_back(static_cast<DungeonType>(number));
    };
    (add(numbers, IsNamed<static_cast<DungeonType>(numbers)>()), ...);
    return contents;
}

// Adds nothing to BattleTest but a suite name of its own.
struct ContentTablesTest : BattleTest {};

TEST_F(ContentTablesTest, EveryContentHasItsLineInEachTable) {
    // Covers the numbers 0 to 249; an enumerator of 250 or more would not be seen until this bound
    // is raised.
    const auto contents = NamedContents(std::make_integer_sequence<int, 250>());
    // The loop below finds enumerators that lack a row; the count also catches a surplus row in
    // AllContents.
    EXPECT_EQ(contents.size(), AllContents().size());
    CUserDungeonData& record = *UserDungeonData();
    const auto doors = Open<CUIInGameDungeonPopup>();
    for (const DungeonType type : contents) {
        SCOPED_TRACE(static_cast<int>(type));
        ASSERT_TRUE(FindContent(type)) << "Contents.cpp";
        EXPECT_TRUE(WorldOf(type)) << "WorldChart";
        EXPECT_NE(ModeOf(type), InGameType::Stage_Normal) << "AllModes.cpp";
        // Only places entered through the same popup as EntryDoor need a panel there. The names
        // are compared as text, not as pointers.
        const bool isInHall = DoorOf(type).popup == std::string_view(EntryDoor().popup);
        EXPECT_TRUE(!isInHall || doors->GetPanel(WorldOf(type))) << "UIInGameDungeonPopup.xml";
        EXPECT_EQ(std::ranges::count(places, type, &Place::content), 1) << "to be played above";
        const auto steps = StepsOf(type);
        ASSERT_FALSE(steps.empty());
        EXPECT_EQ(steps[0]->DungeonType, type);
        // Sends a clear level through the saved columns into a fresh record; a level that no
        // column carries would be missing from the loaded one.
        record.SetDungeonClearLevel(steps[0]);
        CUserDungeonData loaded;
        ASSERT_TRUE(loaded.SetData(record.GetParam().Columns()));
        EXPECT_EQ(loaded.GetClearLevel(steps[0]), record.GetClearLevel(steps[0])) << "no column keeps it";
    }
}

struct TowerTest : BattleTest {};

TEST_F(TowerTest, AFloorOpensTheNextAndNewEnhancements) {
    // An empty list is ruled out before its first entry is read.
    const auto opens = [](const CTowerData* floor) {
        return !floor->Reward_Critical.empty() && floor->Reward_Critical[0] > 0;
    };
    const auto floors = TowerDataList();
    const auto found = std::ranges::find_if(floors, opens);
    ASSERT_NE(found, floors.end());
    const CTowerData* floor = *found;
    const CCharacterEnhanceDataBase* line = Charts().GetCharacterStatEnhanceData(floor->Reward_Critical[0]);
    // The enhancement must be absent beforehand, or finding it after the victory would prove
    // nothing.
    ASSERT_FALSE(UserStatEnhanceData()->GetUserStatEnhanceDetailData(line));
    ASSERT_TRUE(EnterContent(floor));
    EXPECT_FALSE(EnterContent(floor)) << "he is on his way";
    // Both conditions are needed: monsters may still be there from the road before the mode has
    // changed.
    ASSERT_TRUE(Until(
        [] { return !Actors().Monsters.empty() && Battle().CurInGameType == InGameType::Contents_Tower; }));
    const MonsterBase& keeper = *Actors().Monsters.at(0);
    EXPECT_EQ(keeper.MonsterData->Data_Id, floor->Monster_Id);
    EXPECT_EQ(keeper.curHP, floor->Monster_Hp);
    Kill(Actors().Monsters.at(0));
    // The victory is recorded some frames after the blow, so it is awaited and not checked at
    // once.
    ASSERT_TRUE(Until([&] { return UserDungeonData()->TowerClearLevel == floor->Tower_Id; }));
    EXPECT_TRUE(UserStatEnhanceData()->GetUserStatEnhanceDetailData(line));
}

// The question is raised in the tower but confirmed only in the world boss's fight, which must not
// end by it.
TEST_F(TowerTest, AnAnswerThatComesTooLateEndsNoOtherFight) {
    const auto isIn = [](InGameType mode) {
        return Until(
            [=] { return Battle().CurInGameType == mode && Battle().curController->IsStartInGame(); });
    };
    ASSERT_TRUE(EnterContent(StepsOf(DungeonType::Tower).at(0)));
    ASSERT_TRUE(isIn(InGameType::Contents_Tower));
    Battle().OnClickBackButton();
    const auto question = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
    ASSERT_TRUE(EnterContent(StepsOf(DungeonType::WorldBoss).at(0))) << "one place leads to another";
    ASSERT_TRUE(isIn(InGameType::Contents_WorldBoss));
    question->OnClickConfirmButton();
    // Gives a wrongly triggered exit two seconds to happen before the mode is looked at again.
    Pass(2);
    EXPECT_TRUE(isIn(InGameType::Contents_WorldBoss));
}

struct DoorwayTest : BattleTest {};

TEST_F(DoorwayTest, TheRoadHasItsNameWhenTheLightReturns) {
    const auto name = [] { return StageGauge()->infoText->text; };
    const std::string stage = name();
    ASSERT_TRUE(EnterContent(StepsOf(DungeonType::Tower).at(0)));
    ASSERT_TRUE(Until([] { return Battle().curController->IsStartInGame() && !Map().isChangingMap; }));
    ASSERT_NE(name(), stage);
    // Starts the way back at once, without the question that the back button raises.
    Map().RetreatBoss();
    ASSERT_TRUE(Until([] { return Battle().CurInGameType == InGameType::Stage_Normal; }));
    // Until stops at the first frame that meets its condition, so the name and the clock are
    // examined while the map is still changing, not after it.
    EXPECT_TRUE(Map().isChangingMap);
    EXPECT_EQ(name(), stage);
    EXPECT_FALSE(StageGauge()->timePanel->IsShown());
}

// No frame runs between the entry and the retreat, so the retreat meets a visit that is still
// being prepared.
TEST_F(DoorwayTest, WhoTurnsBackBeforeTheFightIsSetUpIsLedInAllTheSame) {
    ASSERT_TRUE(EnterContent(StepsOf(DungeonType::Acc).at(0)));
    Map().RetreatBoss();
    EXPECT_TRUE(Until([] { return Popups()->isOpened("UIInGameAccDungeonSelectPopup"); }));
}

TEST_F(DoorwayTest, TheHealthOfAPlacesOwnLoadoutIsThereFromTheStart) {
    const CDungeonDataBase* step = StepsOf(DungeonType::Tower).at(0);
    UserStatEnhanceData()->StatPoint2Level = 2;
    // Gives loadout 2 a bonus of 5000 Hp, and SetWorldPresetNum below ties that loadout to the
    // tower's world.
    UserStatEnhanceData()->CreateStatAwakenDetailData(2, StatPoint2LevelDataList().front()->Awakening_Slot, 1,
                                                      static_cast<int>(StatusType::Hp), 5000, false);
    UserPresetData()->CreateUserPresetDetailData(2, "", 2, 1, 1, 1, 1);
    UserPresetData()->SetWorldPresetNum(step->World_Id, 2);
    ASSERT_TRUE(EnterContent(step));
    ASSERT_TRUE(Until([] { return Battle().curController->IsStartInGame() && !Map().isChangingMap; }));
    // Looks at the current health, not the total: a bonus that only raised the maximum would leave
    // him wounded at the start.
    EXPECT_GT(Hero().curHP, 5000);
    Map().RetreatBoss();
    ASSERT_TRUE(Until([] { return Battle().CurInGameType == InGameType::Stage_Normal; }));
    // Back on the road his health must match the total that holds there, with nothing of the
    // tower's loadout left over.
    EXPECT_EQ(Hero().curHP, Hero().CharacterStatus->TotalHp());
}

// Fills the guild with two members who fight with the hero's own stats, and a third entry that is
// null and must be passed over.
struct GuildContentsTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        for (const char* account : {"one", "two"}) {
            const auto profile = std::make_shared<CUserProfileData>();
            // The account is written to the profile and to the stats, which gives the two records
            // of a member the same owner.
            profile->nickName = profile->owner_inDate = account;
            Guild().GuildMemberUserInfoDataList.push_back(profile);
            const auto stats = std::make_shared<CUserStatData>();
            stats->SetupStatusData(Hero().CharacterStatus.get());
            stats->owner_inDate = account;
            Guild().GuildMemberStatDataList.push_back(stats);
        }
        Guild().GuildMemberUserInfoDataList.push_back(nullptr);  // his records did not arrive
    }
    static CBackendGuildManager& Guild() { return *CBackendGuildManager::Instance(); }
    static CUserGuildBossRaidData& Record() { return *UserGuildBossRaidData(); }
    // The road's controller may be running as well, so the mode is checked along with it.
    static void Enter(DungeonType content) {
        ASSERT_TRUE(EnterContent(StepsOf(content).at(0)));
        ASSERT_TRUE(Until(
            [] { return !IsOnTheRoad(Battle().CurInGameType) && Battle().curController->IsStartInGame(); }));
    }
    static bool IsLive() { return Battle().curController->IsStartInGame(); }
};

TEST_F(GuildContentsTest, TheRaidGoesOnWhileOneFighterStands) {
    Enter(DungeonType::GuildRaid);
    // The two guild members; the hero is not counted in Characters.
    ASSERT_EQ(Actors().Characters.size(), 2);
    Hero().ChangeState(State::Dead);
    Pass(5);
    EXPECT_TRUE(IsLive());
    const Ref<MonsterBase> hare = Actors().Monsters.at(0);
    // Loops over a copy, so that a fighter who drops out of the list when he falls cannot upset
    // the loop.
    for (const auto& member : std::vector(Actors().Characters)) member->TakeDamage({.amount = 1e30}, *hare);
    EXPECT_TRUE(Until([] { return !IsLive(); }));
    EXPECT_EQ(Record().RabbitClearLevel, 0);
}

TEST_F(GuildContentsTest, ThoseWhoRaidComeInWhereTheyCanStand) {
    ASSERT_TRUE(EnterContent(StepsOf(DungeonType::GuildRaid).at(0)));
    // A fighter may be listed before he is active, and only then does his position count.
    ASSERT_TRUE(Until(
        [] { return Actors().Characters.size() == 2 && Actors().Characters.back()->Object().IsActive(); }));
    std::vector<Ref<CCharacterBase>> fighters(Actors().Characters.begin(), Actors().Characters.end());
    fighters.push_back(Actors().Player);
    for (const auto& fighter : fighters)
        EXPECT_EQ(fighter->Position(), Supply().CalcMapMaxVector(fighter->Position()));
}

TEST_F(GuildContentsTest, TheHareIsWorthMoreTheFasterItFalls) {
    Enter(DungeonType::GuildRaid);
    const Ref<MonsterBase> hare = Actors().Monsters.at(0);
    // The clock holds the time that is left, so this makes it look as if 80 seconds had passed.
    Battle().curController->curInGameTime = Battle().curController->inGameTimeLength - 80;
    hare->TakeDamage({.amount = 1e30}, Hero());
    EXPECT_TRUE(Until([] { return !IsLive(); }));
    EXPECT_EQ(Record().RabbitClearLevel, 1);
    // The tolerance allows for the little time that passes while frames run.
    EXPECT_NEAR(Record().RabbitBestScore, 2000, 2);
}

TEST_F(GuildContentsTest, DamageClimbsTheStepsOfTheContest) {
    Enter(DungeonType::GuildDPS);
    const auto& steps = PersonalDPSDataList();
    const auto contest = std::dynamic_pointer_cast<InGameContentsGuildDPSManager>(Battle().curController);
    const Ref<MonsterBase> colossus = Actors().Monsters.at(0);
    double dealt = 0;
    // Takes the total damage so far and reports only the change, as a loss of health: going from
    // 100 to 250 raises the event with -150.
    const auto reach = [&](double damage) {
        Actors().OnCharacterHpChange.Raise(Ref<CCharacterBase>(colossus), dealt - damage);
        dealt = damage;
    };
    // The hero must not strike by himself, or his damage would mix with the amounts reported here.
    Hero().SetActiveSearchTarget(false);
    Hero().ChangeState(State::Idle);
    EXPECT_EQ(contest->Score(), 0);
    // Just above the threshold of steps[3], so that rounding cannot leave the total short of it.
    reach(steps[3]->PersonalDPS_Damage * 1.001);
    EXPECT_EQ(contest->Score(), steps[3]->Score) << "three steps at a blow";
    reach(steps.back()->PersonalDPS_Damage * 2);
    EXPECT_TRUE(IsLive()) << "the last step is passed by a blow of its own";
    reach(steps.back()->PersonalDPS_Damage * 3);
    EXPECT_EQ(contest->Score(), steps.back()->Score);
    EXPECT_TRUE(Until([] { return !IsLive(); }));
    // Three times the last threshold was dealt, but the record stops at the threshold itself.
    EXPECT_EQ(Record().GuildDPS, steps.back()->PersonalDPS_Damage);
}

}  // namespace
}  // namespace lamp
