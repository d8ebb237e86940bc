/*
 * Builds the hero's stats from records and charts and checks each source of bonuses by exact sums.
 * A test first changes charts and records, then calls StartScene, which creates the managers and
 * lets them add everything up. After that it calls the buff manager or lets time pass, and reads
 * the stats or the combat power again. Bonuses have to be replaced or taken back in full, so the
 * power often must return to precisely its earlier value.
 */
#include <functional>

#include "data/records/RecordTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/collections/InGameStarManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

// The hero's stats as the battle scene builds them from the records.
class BuffManagerTest : public RecordTest {
 protected:
    void SetUp() override {
        RecordTest::SetUp();
        ASSERT_TRUE(Load());
    }
    // The collection and star managers are set up before the buff manager, and the skill manager
    // after it. Records and replaced charts must be ready by then, because this is where they are
    // summed up.
    void StartScene() {
        const auto scene = SceneObject::Create("Managers");
        buffs = scene->Add<InGameBuffManager>();
        Items().Setup();
        scene->Add<InGameCollectionManager>()->Setup();
        scene->Add<InGameStarManager>()->Setup();
        buffs->Setup();
        scene->Add<InGameSkillManager>()->Setup();
    }
    // Valid only after StartScene, as there is no buff manager before it.
    const Status& Hero() const { return *buffs->CharacterStatus.Status; }
    // Worked out from the present stats at each call, so it can be held against the power that was
    // stored or announced.
    double Power() const { return Charts().GetCombatPower(&Hero()); }
    // Puts these rows in place of a chart's own. A fault in a row fails the test instead of being
    // passed over.
    void Replace(const std::string& chart, const char* rows) {
        ASSERT_TRUE(Charts().ReadChart(chart, Json::parse(rows),
                                       [](auto&, const std::string& fault) { ADD_FAILURE() << fault; }));
    }

    Ref<InGameBuffManager> buffs;
};

TEST_F(BuffManagerTest, OfAGradeOnlyTheLastStepThatHeHasReachedCounts) {
    // The later step stands first, so that the order of the rows cannot decide. Only its 0.5 may
    // count; the 5 of the earlier step has to vanish, not be added.
    Replace("CharGradeChart", R"([
        {"CharGrade_Id": 1, "CharGrade_Type": 1, "HaveStat_1_Id": 2, "HaveStat_1_Value": 0.5},
        {"CharGrade_Id": 1, "CharGrade_Type": 0, "HaveStat_1_Id": 1, "HaveStat_1_Value": 5}])");
    UserProfileData()->SetCharGradeLevel(1, 4);
    StartScene();
    const CStatManagedData& bonuses = buffs->CharacterStatus.CharGradeStatData;
    EXPECT_EQ(bonuses.GetValue(static_cast<StatusType>(1)), 0);
    EXPECT_EQ(bonuses.GetValue(static_cast<StatusType>(2)), 0.5);
}

TEST_F(BuffManagerTest, TheSceneSumsUpWhatTheRecordsHold) {
    // Level 110 in the second row gives 200 + 4 * (110 - 100) = 240. The first row at level 100 is
    // worth 200 by itself, which the second row's start already contains; adding both would count
    // it twice.
    Replace("AttackChart", R"([
        {"Data_Id": 1, "Stat_Type": 1, "Default_Value": 0, "Enhance_Value": 2, "Default_Level": 0, "Max_Level": 100},
        {"Data_Id": 2, "Stat_Type": 1, "Default_Value": 200, "Enhance_Value": 4, "Default_Level": 100, "Max_Level": 200}])");
    // The second row is under way at level 15 and gives 16 + (15 - 10) = 21. The first is full and
    // the third still at its starting level 20, so neither the 11 of the one nor the 64 of the
    // other may appear.
    Replace("CriticalDamageChart", R"([
        {"Data_Id": 20001, "Stat_Type": 11, "Default_Value": 1, "Enhance_Value": 1, "Max_Level": 10},
        {"Data_Id": 20002, "Stat_Type": 11, "Default_Value": 16, "Enhance_Value": 1, "Default_Level": 10, "Max_Level": 20},
        {"Data_Id": 20003, "Stat_Type": 11, "Default_Value": 64, "Enhance_Value": 1, "Default_Level": 20, "Max_Level": 30}])");
    // The steps are halves and quarters, which a double holds exactly, so the sums below can be
    // compared without a tolerance.
    Replace("ComputerChart", R"([{"Data_Id": 1, "Computer_Id": 1, "HaveStat_1_Id": 2, "HaveStat_1_Value": 0.5,
        "HaveStat_1_Upgrade_Value": 0.25}])");
    Replace("WeaponChart", R"([{"Data_Id": 1001, "Grade": 1, "EquipStat_1_Id": 26, "EquipStat_1_Value": 1,
        "EquipStat_1_Upgrade_Value": 0.5, "HaveStat_1_Id": 2, "HaveStat_1_Value": 1, "HaveStat_1_Upgrade_Value": 0.25}])");
    // No armour is left that could add to the sums.
    Replace("ArmorChart", "[]");
    CUserStatEnhanceData& enhanced = *UserStatEnhanceData();
    const auto raise = [&](EnhanceType kind, int id, float level) {
        enhanced.CreateUserStatEnhanceDetailData(Charts().GetCharacterStatEnhanceData(kind, id), level);
    };
    // Whatever levels the loaded record held are dropped, so only those raised here count.
    enhanced.AttackEnhanceDataList.clear();
    enhanced.CriticalDamageEnhanceDataList.clear();
    raise(EnhanceType::Attack, 1, 100);
    raise(EnhanceType::Attack, 2, 110);
    raise(EnhanceType::CriticalDamage, 20001, 10);
    raise(EnhanceType::CriticalDamage, 20002, 15);
    raise(EnhanceType::CriticalDamage, 20003, 20);
    UserComputerData()->ComputerDataList = {
        std::make_shared<CUserComputerDetailData>(CUserComputerDetailData{1, 6})};
    UserWeaponData()->ItemDataList.front()->Level = 4;
    const Status& defaults = DefaultStats().Status();
    StartScene();

    EXPECT_EQ(Hero().Attack, defaults.Attack + 200 + 4 * 10) << "the later row replaces the first";
    EXPECT_EQ(Hero().CriticalDamage_Per, defaults.CriticalDamage_Per + 16 + 5)
        << "the row that is being raised";
    // Relic and weapon add up before they multiply: 0.5 + 0.25 * 6 = 2 and 1 + 0.25 * 4 = 2, which
    // with the neutral 1 makes the factor 5 used below.
    EXPECT_EQ(Hero().Attack_Per, 1 + (0.5 + 0.25 * 6) + (1 + 0.25 * 4)) << "relic and weapon";
    // The same weapon gives this stat only because it is worn: 1 + 1 + 0.5 * 4 = 4.
    EXPECT_EQ(Hero().AgainAttack_Per, 1 + (1 + 0.5 * 4)) << "the weapon is worn";
    EXPECT_EQ(Hero().TotalDamage(), Hero().Attack * 5 * 4) << "all other multipliers are neutral";
}

TEST_F(BuffManagerTest, ANewHeroHasPowerAndEveryGrowthAddsToIt) {
    StartScene();
    EXPECT_GT(Power(), 0);
    EXPECT_EQ(UserProfileData()->CombatPower, Power());
    // No source may push a stat of a new hero below its default.
    for (int kind = 1; kind < static_cast<int>(StatusType::Max); ++kind)
        EXPECT_GE(Hero().GetStatusValue(static_cast<StatusType>(kind)),
                  DefaultStats().Status().GetStatusValue(static_cast<StatusType>(kind)))
            << NameOf(static_cast<StatusType>(kind));

    double told = 0;
    struct Listener {
        double* told;
        void Hear(double now, double before) { *told = now - before; }
    } listener{&told};
    // Added only after the scene has started, so what is announced while it is built goes unheard.
    buffs->OnChangeCombatPower.Add(&listener, &Listener::Hear);

    const auto weapon = Items().InGameWeaponItemList.front();
    const auto row = [](const auto& chart) { return chart.front(); };
    // Each entry changes one source of bonuses and then tells the buff manager of it. They are not
    // undone, so every growth is measured on top of the ones before it.
    const std::pair<const char*, std::function<void()>> growths[]{
        {"weapon", [&] { weapon->UserItemDetailData->Level += 10, buffs->SetEquipItemBuff(weapon); }},
        {"relic",
         [&] {
             buffs->SetComputerBuff(row(ComputerDataList()), std::make_shared<CUserComputerDetailData>(
                                                                 CUserComputerDetailData{1, 10}));
         }},
        {"star",
         [&] {
             const auto star = InGameStarManager::Instance()->StarDataList.front();
             star->userStarDetailData =
                 std::make_shared<CUserStarDetailData>(CUserStarDetailData{star->starData->Star_Id, 1, true});
             buffs->SetupStarBuff(star, true);
         }},
        {"partner",
         [&] {
             buffs->SetupPartnerBuff(row(PartnerDataList()),
                                     std::make_shared<CUserPartnerDetailData>(50001, 1, 10), true);
         }},
        {"grade", [&] { buffs->SetCharAdvanceBuff(row(CharGradeDataList()), true); }},
        {"collection",
         [&] {
             const auto collection = InGameCollectionManager::Instance()->WeaponCollectionDataList.front();
             collection->UserCollectionDetailData =
                 std::make_shared<CUserCollectionDetailData>(CUserCollectionDetailData{1, 1});
             buffs->SetCollectionBuff(collection, true);
         }},
        {"body",
         [&] {
             buffs->SetBodyBuff(std::make_shared<CUserBodyDetailData>(CUserBodyDetailData{1, 50}), true);
         }},
        {"rune",
         [&] {
             const auto& rune = *row(RuneDataList());
             buffs->SetRuneBuff(UserRuneData()->CreateRuneDetailData(rune, 5, rune.HaveStat_Ids), true, true,
                                true);
         }},
    };
    for (const auto& [name, grow] : growths) {
        const double before = Power();
        // Cleared before each growth; a change that is not announced would otherwise pass with the
        // number of the one before.
        told = 0;
        grow();
        EXPECT_GT(Power(), before) << name;
        // The listener gets the new and the old power, and their difference has to match what the
        // test measured itself.
        EXPECT_EQ(told, Power() - before) << name;
    }

    // Gold buys levels many times a second: the player hears of these elsewhere.
    for (const EnhanceType kind : {EnhanceType::Attack, EnhanceType::StatPoint, EnhanceType::JewelStat}) {
        const double before = Power();
        told = 0;
        const auto* enhancement = Charts().GetCharacterStatEnhanceDataToIndex(kind, 0);
        buffs->SetStatEnhanceBuff(enhancement, std::make_shared<CUserStatEnhanceDetailDataBase>(
                                                   CUserStatEnhanceDetailDataBase{enhancement->Data_Id, 50}));
        EXPECT_GT(Power(), before) << static_cast<int>(kind);
        // The power has risen, yet the listener must not have been called with a difference.
        EXPECT_EQ(told, 0);
    }
}

TEST_F(BuffManagerTest, SkillsCountWhenTheyAreOwnedEquippedOrOpenedByAnItem) {
    // The values of the passive skills are different powers of two, so the sum shows which of them
    // were counted.
    Replace("SkillChart", R"([
        {"Data_Id": 20001, "Skill_Type": 1, "HaveStat_Id": 5, "HaveStat_Value": 1, "HaveStat_Upgrade_Value": 0.5},
        {"Data_Id": 20002, "Skill_Type": 1, "HaveStat_Id": 5, "HaveStat_Value": 8},
        {"Data_Id": 20031, "Skill_Type": 2, "HaveStat_Id": 103, "HaveStat_Value": 16, "Open_Item_Id": 1001},
        {"Data_Id": 20032, "Skill_Type": 2, "HaveStat_Id": 103, "HaveStat_Value": 32, "Open_Item_Id": 1002},
        {"Data_Id": 20101, "Skill_Type": 2, "HaveStat_Id": 103, "HaveStat_Value": 128, "Open_Item_Id": 1036},
        {"Data_Id": 20051, "Skill_Type": 2, "HaveStat_Id": 103, "HaveStat_Value": 64, "Open_Item_Id": 1001}])");
    CUserSkillData& skills = *UserSkillData();
    for (const int id : {20001, 20002}) {
        const auto skill = skills.AddUserSkillDetailData(Charts().GetSkillData(id, 0), 1);
        skill->Level = 4;
        // The value is the skill's own id, so the health gained tells whose awakening was applied.
        skill->AddStatAwakenDetailData(1, 1, static_cast<int>(StatusType::Hp), id, false);
    }
    UserPresetData()->Skill = 2;
    skills.EquipActiveSkill(1, 0, Charts().GetSkillData(20002, 0));
    skills.EquipActiveSkill(2, 0, Charts().GetSkillData(20001, 0));
    StartScene();
    const Status& defaults = DefaultStats().Status();
    // Both owned skills count, whichever preset holds them: 1 + 0.5 * 4 = 3 for the first at level
    // 4, and 8 for the second, which does not grow.
    EXPECT_EQ(Hero().ManaRecovery, defaults.ManaRecovery + 3 + 8);
    // An awakening counts only while its skill is in the chosen preset. That is preset 2 with
    // 20001; the 20002 of preset 1 adds nothing.
    EXPECT_EQ(Hero().Hp, defaults.Hp + 20001);
    // Of the skills opened by an item only 20031 counts. The item for 20032 is not owned, and
    // 20051 stays out although it names the same item as 20031.
    EXPECT_EQ(Hero().HpRecovery, defaults.HpRecovery + 16);

    // No buff call follows: gaining the item has to be enough to open its skill.
    Items().AddItem(1036, 1);
    EXPECT_EQ(Hero().HpRecovery, defaults.HpRecovery + 16 + 128) << "from the moment the weapon is gained";
}

TEST_F(BuffManagerTest, TheHighestCombatPowerIsKept) {
    // Far above what a new hero reaches, so building the scene must leave the record alone.
    UserProfileData()->CombatPower = 1e30;
    StartScene();
    EXPECT_EQ(UserProfileData()->CombatPower, 1e30);
}

TEST_F(BuffManagerTest, BuffsThatStillRunAreRestored) {
    CUserAdBuffData& ads = *UserAdBuffData();
    CUserWalkBuffData& walks = *UserWalkBuffData();
    const CAdBuffData& gold = *AdBuffDataList().front();
    const CTakeWalkData& walk = *TakeWalkDataList().front();
    const int64_t now = ServerClock().GetCurrentTimeStamp();
    ads.CreateAdBuffDetailData(&gold)->EndTimestamp = now + 60;
    walks.CreateWalkBuffDetailData(&walk)->EndTimestamp = now + 60;
    // The strength of a walk's bonus comes from the record, and the chart row only says which stat
    // it raises.
    walks.TakeWalkStatValue = 0.25;
    StartScene();
    const auto gained = [&](int kind) {
        const auto stat = static_cast<StatusType>(kind);
        return Hero().GetStatusValue(stat) - DefaultStats().Status().GetStatusValue(stat);
    };
    // Only the advertised buff is in this list; the walk shows in the stats alone.
    EXPECT_EQ(buffs->InGameAdBuffDataList.size(), 1u);
    EXPECT_NEAR(gained(gold.Stat_Id), gold.Stat_Value, 1e-6);
    EXPECT_NEAR(gained(walk.Stat_Id), 0.25, 1e-6);

    Items().AddItem(DataId::AdSkip, 1);
    // The item changes nothing in this list until the buffs are set again.
    buffs->SetAdBuffs();
    EXPECT_TRUE(ads.AdSkip);
    EXPECT_GT(buffs->InGameAdBuffDataList.size(), 1u) << "who skips advertisements has them all";
}

TEST_F(BuffManagerTest, ThreeAdvertisedBuffsBringABonusThatFollowsThem) {
    // A further kind with id 5, since id 4 is the bonus itself. With it four ordinary buffs can
    // run at once.
    CAdBuffData fourth = *AdBuffDataList().front();
    fourth.Adbuff_Id = 5;
    AdBuffDataList().push_back(Charts().Keep(std::make_unique<CAdBuffData>(fourth)));
    StartScene();
    const double none = Power();
    const auto now = [] { return ServerClock().GetCurrentTimeStamp(); };
    std::vector<InGameAdBuffDataPtr> running;
    for (const int id : {1, 2, 3, 5}) {
        // Looked at before each buff is added: the bonus is missing with none, one or two running
        // and is there once three run.
        EXPECT_EQ(buffs->FindAdBuff(4) != nullptr, running.size() >= 3) << id;
        const auto row = std::ranges::find(AdBuffDataList(), id, &CAdBuffData::Adbuff_Id);
        running.push_back(AdBuffOf(*row));
        // The size has already grown, so the four buffs last 10, 20, 30 and 40 seconds.
        running.back()->AddBuffTime(10.f * static_cast<float>(running.size()));
        buffs->SetAdBuff(running.back());
    }
    const auto end = [&] { return buffs->FindAdBuff(4)->userAdBuffDetailData->EndTimestamp - now(); };
    // The bonus came with the third buff and ends with the one that ends first, after 10 seconds.
    // The fourth buff does not lengthen it.
    EXPECT_EQ(end(), 10);
    Pass(11.5);
    ASSERT_EQ(buffs->InGameAdBuffDataList.size(), 4u) << "three and the bonus";
    // The buff of 10 seconds has ended, but three still run, so the bonus goes on to the end of
    // the next one. The clock counts whole seconds, hence 11 and not 11.5.
    EXPECT_EQ(end(), 20 - 11);
    buffs->SetAdBuffs();
    EXPECT_EQ(buffs->InGameAdBuffDataList.size(), 4u) << "listed once";
    Pass(10);
    // After 21.5 seconds only the buffs of 30 and 40 are left, too few for the bonus.
    EXPECT_EQ(buffs->InGameAdBuffDataList.size(), 2u);
    EXPECT_FALSE(buffs->FindAdBuff(4));
    // Both ends are moved into the past without telling the manager, as if the buffs had run out
    // while nobody looked.
    running[3]->userAdBuffDetailData->EndTimestamp = running[2]->userAdBuffDetailData->EndTimestamp = 1;
    buffs->SetAdBuffs();
    EXPECT_EQ(Power(), none) << "what ended unseen is taken back too";

    running[0]->AddBuffTime(9.8f * 3600);
    running[0]->AddBuffTime(1800);
    // 9.8 hours are 35280 seconds and another 1800 would make 37080, but the time left is capped
    // at ten hours.
    EXPECT_EQ(running[0]->RemainBuffTime(), 36000);
}

TEST_F(BuffManagerTest, TheGuildsBuffsFollowItsGradeAndScore) {
    StartScene();
    const double alone = Power();
    const Ref<CBackendGuildManager> guilds = CBackendGuildManager::Instance();
    // Without guild data both calls must leave the stats as they are.
    buffs->SetupAllGuildBuff();
    buffs->SetupAllGuildDPSBuff(false);
    EXPECT_EQ(Power(), alone);
    guilds->myGuildData = std::make_shared<CGuildData>();
    guilds->myGuildData->grade = GuildBuffDataList()[1]->Guild_Grade_Id;
    // Precisely the score that the third row needs, so reaching it has to be enough.
    guilds->myGuildData->dpsScore = GuildDPSDataList()[2]->Need_Score;
    buffs->SetupAllGuildBuff();
    const double inGuild = Power();
    EXPECT_GT(inGuild, alone);
    const auto contestStat = [&] {
        return Hero().GetStatusValue(static_cast<StatusType>(GuildDPSDataList()[2]->Reward_Stat_Id));
    };
    const double before = contestStat();
    buffs->SetupAllGuildDPSBuff(true);
    EXPECT_GT(contestStat(), before);

    // From here the contest's bonus has to come and go as time passes; no setup call is made until
    // the score is taken back.
    Game().gameType = GameType::InGame;
    guilds->dicMyGuildGoodsData[GuildGoods::Unused] = {};
    const auto at = [&](int day, int hour) {
        ServerClock().RefreshTimestamp(DateTime::Of(2027, 6, day, hour, 0, 0));
        // The clock is set first, and then some time passes in which the change can be noticed.
        Pass(2);
        return contestStat();
    };
    EXPECT_EQ(at(13, 18), before) << "on Sunday evening it rests";
    EXPECT_GT(at(14, 0), before);

    guilds->myGuildData->dpsScore = -1;
    buffs->SetupAllGuildDPSBuff(false);
    EXPECT_EQ(contestStat(), before) << "the score was taken back";
    buffs->ReleaseAllGuildBuff();
    // A second release must not subtract the same bonuses again.
    buffs->ReleaseAllGuildBuff();
    EXPECT_EQ(Power(), alone);
    // StartScene did not create this manager, so the test releases it itself.
    guilds->Release();
}

TEST_F(BuffManagerTest, APresetOfAwakeningReplacesTheOther) {
    CUserStatEnhanceData& record = *UserStatEnhanceData();
    record.StatPoint2Level = 2;
    // Both presets fill the same slot with different values, so the mana recovery shows which one
    // is active, and 30 would mean that both are.
    for (const auto& [preset, mana] : {std::pair{1, 10}, {2, 20}})
        record.CreateStatAwakenDetailData(preset, StatPoint2LevelDataList().front()->Awakening_Slot, 1,
                                          static_cast<int>(StatusType::ManaRecovery), mana, false);
    UserPresetData()->Awaken = 2;
    StartScene();
    const double base = DefaultStats().Status().ManaRecovery;
    EXPECT_EQ(Hero().ManaRecovery, base + 20);
    EXPECT_TRUE(buffs->ChangeStatAwakenBuff(1, false));
    EXPECT_EQ(Hero().ManaRecovery, base + 10);
    EXPECT_EQ(buffs->PrevAwakenPresetNum, 2);
    // Presets are numbered from 1 up to the maximum. A number on either side is refused and leaves
    // the present one in place.
    EXPECT_FALSE(buffs->ChangeStatAwakenBuff(0, false));
    EXPECT_FALSE(buffs->ChangeStatAwakenBuff(Tunables().Awaken_Max_Preset + 1, false));
    EXPECT_EQ(buffs->curAwakenPresetNum, 1);
}

}  // namespace lamp
