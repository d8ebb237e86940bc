/*
 * Turns a fresh guest account into a player who has come a given part of the way through the game.
 * BecomeSamplePlayer signs in, waits for the records, fills them in steps that share one fraction,
 * 0.3 for "week" and 1 for "rich", and then opens the battle scene and dresses the hero. The steps
 * write into the global user records and take their rows from the charts, so ReadChartsAtOnce has
 * to run first. Things are owned before they are chosen or awakened, because those steps work on
 * the entries that owning has made.
 */
#include "lampwright/program/SamplePlayer.h"

#include <cmath>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/base/Device.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/ui/equipment/HeroClothes.h"
#include "lampwright/ui/title/TitleManager.h"
#include "services/BackendClient.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

// The first rows of a chart, as many as the player has come to know.
template <class List>
List Known(const List& rows, double part) {
    // Rounded up, so a chart with rows gives at least one for a part above 0: 7 rows at 0.3 make
    // 2.1, hence 3. The part must not exceed 1, or the range would run past the end.
    return List(rows.begin(),
                rows.begin() + static_cast<long>(std::ceil(part * static_cast<double>(rows.size()))));
}

// Cut towards zero, unlike the number of rows in Known: a highest level of 4 at 0.3 gives 1.2,
// hence 1.
int Share(int highest, double part) {
    return static_cast<int>(highest * part);
}

// Gives the known rows, all at the same level. The amount is floor(12 * part) + 1, so 4 of each at
// 0.3 and 13 at 1; weapons with a highest level of 300 stand at 90 and 300.
template <class Record, class List>
void Own(Record& record, const List& rows, double part, int highestLevel) {
    for (const auto* row : Known(rows, part))
        record.AddItem(row, std::floor(12 * part) + 1)->Level = Share(highestLevel, part);
}

// The awakening level is set first because FillSlots takes it together with the grade. At 0.3 it
// is 1, at 1 it is 4.
template <class Entries, class RowOf>
void Awaken(const Entries& entries, double part, RowOf gradeOf) {
    for (const auto& entry : entries) {
        entry->AwakenLevel = Share(4, part);
        entry->FillSlots(gradeOf(entry->Id), entry->AwakenLevel);
    }
}

// The function it returns holds the rows by reference, so they must outlive it. An id that is not
// among them counts as Grade_D.
template <class List>
auto GradeAmong(const List& rows) {
    return [&rows](int id) {
        for (const auto* row : rows)
            if (row->Data_Id == id) return row->Grade;
        return GradeType::Grade_D;
    };
}

// The amount grows by powers of ten: 10^(4 + 3), ten million, at 0.3 and 10^14 at 1. Experience is
// left out, as GrowHero sets the level itself.
void OwnGoods(double part) {
    for (const auto& [id, goods] : DicGoodsData())
        if (id != DataId::Exp) UserGoodsData()->AddItem(goods, std::pow(10, 4 + 10 * part));
}

void OwnEquipment(double part) {
    Own(*UserWeaponData(), WeaponItemDataList(), part, 300);
    Own(*UserArmorData(), ArmorItemDataList(), part, 300);
    // Goes over what the two calls above have just added, so it has to follow them.
    Awaken(UserWeaponData()->ItemDataList, part, GradeAmong(WeaponItemDataList()));
    Awaken(UserArmorData()->ItemDataList, part, GradeAmong(ArmorItemDataList()));
    Own(*UserSuitData(), SuitSetDataList(), part, 200);
    Own(*UserWingData(), WingItemDataList(), part, 20);
    Own(*UserAuraData(), AuraItemDataList(), part, 0);
    Own(*UserCostumeData(), CostumeItemDataList(), part, 5);
    for (const auto* row : Known(GogoItemDataList(), part))
        UserGogoData()->CreateUserGogoDetailData(row->Data_Id, Share(20, part), 5);
    for (const auto* row : Known(DecoItemDataList(), part))
        UserDecoData()->CreateUserDecoDetailData(row->Data_Id, Share(2000, part), 5);
}

void OwnCompanions(double part) {
    // Partner skills are passed over, and so is a row for which no entry comes back. The commas
    // make the assignments one statement under the if and keep their order: the awakening level is
    // there before the slots are filled.
    for (const auto* row : Known(SkillDataList(), part))
        if (row->Skill_Type != SkillType::PartnerSkill)
            if (const auto skill = UserSkillData()->AddUserSkillDetailData(row, 40))
                skill->Level = Share(300, part), skill->AwakenLevel = Share(4, part),
                skill->FillSlots(row->Skill_Grade, skill->AwakenLevel);
    for (const auto* row : Known(PartnerDataList(), part))
        if (const auto partner = UserPartnerData()->AddPartnerData(row, 12))
            partner->Level = Share(300, part), partner->AwakenLevel = Share(4, part),
            partner->FillSlots(row->Grade, partner->AwakenLevel);
}

// The last that he has come to know, in the first preset.
template <class List, class Put>
void TakeAlong(const List& rows, double part, int slots, Put put) {
    // Goes backwards from the last known row. The slot moves on only when put accepts, so a
    // refused row leaves its slot to the next one; with too few fitting rows the remaining slots
    // stay as they are.
    const List known = Known(rows, part);
    int slot = 0;
    for (auto row = known.rbegin(); row != known.rend() && slot < slots; ++row)
        if (put(slot, *row)) ++slot;
}

void ChooseCompanions(double part) {
    // The type and the awakening level are tested first, so a row that does not fit never reaches
    // EquipActiveSkill.
    TakeAlong(SkillDataList(), part, 5, [&](int slot, const CSkillData* skill) {
        return skill->Skill_Type == SkillType::Active && skill->Awakening_Level == 0 &&
               UserSkillData()->EquipActiveSkill(1, slot, skill);
    });
    TakeAlong(PartnerDataList(), part, 3, [&](int slot, const CPartnerData* partner) {
        return UserPartnerData()->EquipPartner(1, slot, partner);
    });
}

template <class List>
void Raise(const List& rows, double part) {
    for (const auto* row : rows)
        UserStatEnhanceData()->SetEnhanceData(row, std::floor(row->Max_Level * static_cast<float>(part)),
                                              false);
}

void GrowHero(double part) {
    // The level comes first, since the grades just below and the stat points further down are
    // worked out from it.
    UserProfileData()->Level = Share(CharLevelDataList().back()->Level_Id, part);
    for (const auto* rank : CharGradeDataList())
        if (rank->Level <= UserProfileData()->Level)
            UserProfileData()->SetCharGradeLevel(rank->CharGrade_Id, rank->CharGrade_Type);
    UserStageData()->MaxStage = Share(Charts().LastStageId(), part);
    UserStageData()->CurStage = Share(Charts().LastStageId(), std::min(part, 0.83));  // where he wins
    // Attack is raised row by row: the known rows stand at their maximum and the others are not
    // touched. The stats below have all their rows raised in part.
    Raise(Known(AttackDataList(), part), 1);
    Raise(CriticalDataList(), part);
    // The division is between whole numbers and capped by the row: level 100 gives 16 points, or
    // Max_Level if that is less.
    for (const auto* row : StatPointDataList())  // a third of the points that he has
        UserStatEnhanceData()->SetEnhanceData(
            row, std::min(row->Max_Level, static_cast<float>(UserProfileData()->Level / 6)), false);
    Raise(StatPoint2DataList(), part);
    Raise(JewelStatDataList(), part);
    Raise(CloverStatDataList(), part);
    Raise(OrcStatDataList(), part);
    Raise(EssenceStatDataList(), part);
    UserStatEnhanceData()->StatPoint2Level = 1 + Share(19, part);
    // The entries must exist before the next loop can give them a level; that one goes over the
    // records, not over the chart.
    for (const auto* relic : ComputerDataList()) UserComputerData()->CreateComputerData(relic);
    for (const auto& relic : UserComputerData()->ComputerDataList) relic->Level = Share(1000, part);
    UserProfileData()->AtlasStatData->Level = Share(20000, part);
    UserBodyData()->BodyLevel = 1 + Share(3, part);
    for (int slot = 1; slot <= 7; ++slot) UserBodyData()->CreateBodyDetailData(slot, Share(80, part));
    for (const auto* step : DungeonUniverseDataList())
        if (static_cast<int>(step->Universe_Type) <= Share(20, part))
            UserDungeonData()->SetDungeonClearLevel(step);
    UserDungeonData()->TowerClearLevel = Share(static_cast<int>(TowerDataList().size()), part);
}

// The last one claims the end of the chain.
void FollowGuide(double part) {
    const auto& chart = GuideQuestDataList();
    // The share is taken of the last id, not of the number of rows: with a last id of 100 the
    // guide stands at 30 for a part of 0.3.
    UserQuestData()->CreateGuideQuest(Share(chart.back()->Quest_Id, part), 0, part == 1);
}

void SignInAsGuest() {
    if (const auto title = TitleManager::Instance()) title->Object().Destroy();  // it would sign in by itself
    backend.Wait(LogInFederated("sample", FederationKind::Google));
    backend.Wait(SetCountry(CGameUtils::SystemLanguageToCountryCode(device.Language())));
    backend.Wait(SetNickname("Ember"));
    // Asked for after the country and the nickname have been accepted, so that the row can already
    // hold both.
    Records().UserInfo.Load(backend.Wait(AccountInfo()).body["row"]);
    int loaded = 0;
    Records().LoadAllGameDatas([&loaded] { ++loaded; });
    // The records arrive while frames run. It waits for as many calls as maxLoadCount names, but
    // for 1000 frames of 0.02 at most, 20 seconds of game time, and then goes on with what is
    // there.
    for (int frame = 0; frame < 1000 && loaded < Records().maxLoadCount(); ++frame) mainLoop.RunFrame(0.02);
}

}  // namespace

void ReadChartsAtOnce() {
    TitleManager::FillLocalStrings(assets.Text("LocalString/LocalStringChart").value_or(""));
    Charts().SetAllLocalChartData();
    ReadChartFolder(Charts(), assets.GameData() / "charts", [](const std::string&, const std::string&) {});
    // The callback above counts nothing, so both counters are set equal by hand to say that the
    // loading is complete.
    Charts().curLoadCount = Charts().maxLoadCount = 1;
}

bool BecomeSamplePlayer(const std::string& kind) {
    // Another name is refused before anything has been signed in or changed.
    if (kind != "new" && kind != "week" && kind != "rich") return false;
    SignInAsGuest();
    if (kind != "new") {
        const double part = kind == "week" ? 0.3 : 1;
        OwnGoods(part);
        OwnEquipment(part);
        OwnCompanions(part);
        ChooseCompanions(part);
        GrowHero(part);
        FollowGuide(part);
    }
    CBackendRankingManager::Instance()->SetRankTableListData({});
    mainLoop.Advance(0.1);
    LoadScene("InGameScene");
    mainLoop.Advance(0.5);
    // Equipping waits until the battle scene has run for half a second; dressing follows it, so
    // that the hero shows what was put on.
    Items().AutoEquip();
    DressFightingHero();
    mainLoop.Advance(0.5);
    return true;
}

}  // namespace lamp
