/*
 * Builds the player's bag from his records when the battle scene starts, and handles what comes
 * with levels and new days. Setup empties the lists, then fills them kind by kind, puts on what
 * the profile says was worn and corrects the stat points at the end. Later level-ups arrive
 * through the profile's event in HandleChangePlayerLevel, which informs quests and passes, works
 * out the rewards and gives them through AddItems. Release empties the bag and drops the
 * listeners.
 */
#include "lampwright/items/CItemManager.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/base/Numbers.h"
#include "engine/base/Settings.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/ItemRecords.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/items/SummonDraws.h"
#include "lampwright/store/CPassManager.h"
#include "services/Analytics.h"

namespace lamp {

// The first stat point entry of a level counts; a level without one gives 0.
static double StatPointsOf(const CCharLevelData& level) {
    for (size_t i = 0; i < std::min(level.Reward_Ids.size(), level.Reward_Values.size()); ++i)
        if (level.Reward_Ids[i] == DataId::StatPoint) return level.Reward_Values[i];
    return 0;
}

static void TellOfMilestone(int level) {
    static constexpr int first[] = {2,   5,   10,  20,  25,  30,  35,  40,  45,  50,  55,
                                    60,  65,  70,  75,  80,  85,  90,  100, 110, 130, 150,
                                    200, 250, 300, 350, 400, 450, 500, 550, 600, 650, 700};
    // Beyond the table, every hundredth level counts up to 3000 and every five hundredth up to
    // 6000: 2900 and 3500 do, 3100 doesn't.
    const bool isMilestone = std::ranges::count(first, level) > 0 ||
                             (level >= 800 && level <= 3000 && level % 100 == 0) ||
                             (level > 3000 && level <= 6000 && level % 500 == 0);
    if (!isMilestone) return;
    const std::string name = "level_" + Number(level, "D4");
    analytics.Log(name);
    attribution.Log(name, {{name, name}});
}

void CItemManager::Init() {
    isInitialized = true;
    OnInitialized.RaiseOnce();
}

void CItemManager::Setup() {
    if (!isInitialized) Init();
    // Comes before all filling, as Setup runs with each battle scene and would otherwise build on
    // the old lists.
    ReleaseOwned();
    SetupAccPreset();
    SetupWorn(*UserWeaponData(), EquipItemType::Weapon);
    SetupWorn(*UserArmorData(), EquipItemType::Armor);
    SetupOwned(*UserSuitData());
    SetupOwned(*UserAuraData());
    SetupWings();
    SetupOwned(*UserCostumeData());
    // Has to follow suits and costumes, whose lists tell which pieces belong to the player.
    SetupPieces();
    Offers().SetupSuddenShopItems();
    for (const auto& entry : UserGogoData()->GogoDataList) AddItemView(GetItemData(entry->Id));
    for (const auto& entry : UserDecoData()->DecoDetailDatas) AddItemView(GetItemData(entry->Id));
    SetupAccessories();
    Profile().OnAddLevel.Add(this, &CItemManager::HandleChangePlayerLevel);
    CheckAndAddStatPoint();
    Offers().CheckCanReceiveAllShopReward();
}

void CItemManager::SetupAccPreset() {
    CUserPresetData& presets = *UserPresetData();
    // A number below 1 means that the record has none yet. It is then taken from the local
    // settings, or is 1, and the key is removed once the record has it.
    if (presets.Acc < 1) {
        presets.Acc = settings.GetInt(accPresetKey, 1);
        Records().AddSaveUserData(presets, presets.GetAccPresetParam());
        settings.Remove(accPresetKey);
        settings.Flush();
    }
    curPresetNum = presets.Acc;
}

template <class Record>
void CItemManager::SetupOwned(const Record& record) {
    for (const auto& entry : record.ItemDataList) {
        const auto* row = dynamic_cast<const CEquipItemData*>(GetItemData(entry->Id));
        // A negative level means no view, and an item already listed gives none either, so nothing
        // is handled twice.
        const auto item = row && entry->Level >= 0 ? AddView(*row) : nullptr;
        if (!item || !FamilyOf(*row)->isRecommended) continue;
        // The profile holds only the id of what was worn; putting it on again restores the rest,
        // without a message.
        if (row->Data_Id == Profile().GetEquipItemId(row->EquipItemType)) EquipItem(item, false);
        CheckAndAddRecommendItem(item);
    }
}

// Nobody fights without a weapon and an armour.
template <class Record>
void CItemManager::SetupWorn(const Record& record, EquipItemType slot) {
    SetupOwned(record);
    for (const auto& entry : record.ItemDataList) {
        // Asked before each attempt: when the profile's item was put on above, nothing happens,
        // else the entries are tried in order until one is worn. An empty record leaves the slot
        // empty.
        if (GetCurEquippedInGameEquipItemData(slot)) return;
        EquipItem(GetInGameEquipItemData(slot, entry->Id), false);
    }
}

// Some wings come with a stage, also with one that was reached before there were wings for it.
void CItemManager::SetupWings() {
    for (const CWingItemData* row : WingItemDataList()) {
        if (GetUserItemDetailData(row))
            AddView(*row);
        else if (row->Gain_Stage_Id > 0 && row->Gain_Stage_Id <= UserStageData()->MaxStage)
            AddItem(row, 1);
    }
}

// The records of caps, gloves and shoes last no longer than the process.
void CItemManager::SetupPieces() {
    // Walks a copy, because gaining pieces may change the lists.
    for (const auto& suit : EquipList(InGameSuitItemList))
        OwnPieces(static_cast<const CSuitSetData*>(suit->EquipItemData)->Item_Id);
    for (const auto& costume : EquipList(InGameCostumeItemList))
        OwnPieces(static_cast<const CCostumeItemData*>(costume->EquipItemData)->Costume_Ids);
}

void CItemManager::OwnPieces(const std::vector<int>& ids) {
    for (const int id : ids) {
        const auto* row = dynamic_cast<const CEquipItemData*>(GetItemData(id));
        if (!row) continue;
        if (!GetUserItemDetailData(row)) AddItem(row, 1);
        // Also right after AddItem: a piece that is already listed is not added a second time.
        AddView(*row);
    }
}

void CItemManager::SetupAccessories() {
    const auto setup = [this](AccItemType slot, const auto& record) {
        for (const auto& entry : record.ItemDataList)
            if (const CItemDataBase* row = GetItemData(entry->Id))
                InGameAccItemDataList[slot].push_back(std::make_shared<CInGameItemDataBase>(row, entry));
        SortAccItemDataList(slot);
    };
    setup(AccItemType::Ring, *UserRingData());
    setup(AccItemType::Necklace, *UserNecklaceData());
    setup(AccItemType::Earring, *UserEarringData());

    // A preset and the record share one entry, so that what is worn grows with what is owned.
    for (auto& [preset, slots] : Profile().EquipAccItemDatas)
        for (auto& [slot, worn] : slots)
            if (const auto owned = worn ? GetUserAccInGameData(slot, worn->Id, worn->SubId) : nullptr)
                worn = std::static_pointer_cast<CUserAccDetailData>(owned->UserItemDetailData);
}

void CItemManager::Release() {
    ReleaseOwned();
    Offers().Release();
    // Whoever listened to these events has to subscribe again after this.
    OnAddItem.Clear();
    OnEquipItem.Clear();
    OnUnequipItem.Clear();
    OnEnhanceEquipItem.Clear();
    OnAwakenEquipItem.Clear();
    Summons().dicSummonProbabilityItemList.clear();
}

double CItemManager::CheckAndAddStatPoint() {
    const auto& levels = CharLevelDataList();
    if (levels.empty()) return 0;
    // The first chart row stands for every level. At 3 points a level, level 11 should have
    // brought 30, as level 1 brings none.
    const double expected = StatPointsOf(*levels.front()) * (Profile().Level - 1);
    if (expected <= 0) return 0;
    double known = std::trunc(GetItemCount(GetItemData(DataId::StatPoint)));
    // Each enhancement level counts as one spent point. With 12 points left and 15 spent, 27 are
    // known, so 3 of the 30 are given; with 20 left, 5 are taken.
    for (const auto& enhanced : UserStatEnhanceData()->StatPointEnhanceDataList) known += enhanced->Level;
    const double difference = expected - known;
    if (std::abs(difference) < 1) return 0;
    AddItem(DataId::StatPoint, difference);
    return difference;
}

void CItemManager::RechargeTicketItems() {
    for (const CWorldData* world : WorldDataList()) {
        const CItemDataBase* ticket = GetItemData(world->Entry_Goods_Id);
        if (!ticket || world->Daily_Charge <= 0 || world->World_Type == WorldType::GuildBossRaid) continue;
        const double limit = world->Daily_Charge_Limit;
        // With a limit the tickets are filled up to it: limit 3 and 1 in the bag gives 2, while 5
        // in the bag gives nothing and takes nothing. Without a limit the daily charge is added.
        const double amount = limit > 0 ? limit - GetItemCount(ticket) : world->Daily_Charge;
        if (amount >= 1) AddItem(ticket, amount);
    }
}

// Level 5000 itself brings 100, each one after it 1 up to 10000, 2 up to 15000 and 3 beyond.
static double BonusOf(int level) {
    if (level < 5000) return 0;
    if (level == 5000) return 100;
    return level <= 10000 ? 1 : level <= 15000 ? 2 : 3;
}

// None when the chart is at fault: a reward is never below 0.
static std::optional<std::vector<CDropItemData>> LevelRewards(int oldLevel, int newLevel) {
    const auto& levels = CharLevelDataList();  // ascending
    // Both searches look past the given level, so the old level is left out and the new one
    // included: from 9 to 11, the rows 10 and 11 pay.
    const auto first = std::ranges::upper_bound(levels, oldLevel, {}, &CCharLevelData::Level_Id);
    const auto last = std::ranges::upper_bound(levels, newLevel, {}, &CCharLevelData::Level_Id);
    std::vector<CDropItemData> rewards;
    for (const CCharLevelData* level : std::ranges::subrange(first, last))
        for (size_t i = 0; i < std::min(level->Reward_Ids.size(), level->Reward_Values.size()); ++i) {
            if (level->Reward_Ids[i] < 1) continue;
            if (level->Reward_Values[i] < 0) return std::nullopt;
            AddTo(rewards, Items().GetItemData(level->Reward_Ids[i]), level->Reward_Values[i]);
        }
    double bonus = 0;
    // Starts at 4999 because no lower level brings a bonus. From 4998 to 5001 it adds 100 for 5000
    // and 1 for 5001, so 101.
    for (int level = std::max(oldLevel, 4999); level < newLevel; ++level) bonus += BonusOf(level + 1);
    if (bonus > 0) AddTo(rewards, Items().GetItemData(DataId::StarPoint), bonus);
    return rewards;
}

void CItemManager::HandleChangePlayerLevel(int addLevel) {
    // The profile already has the new level, so the old one is worked back from it, in double to
    // keep the subtraction from overflowing an int.
    const int newLevel = Profile().Level, oldLevel = ToInt(static_cast<double>(newLevel) - addLevel);
    Quests().CheckAndAddQuest(ProgressType::LevelUp, 1, addLevel);
    // Relies on the level passes having consecutive numbers in the enum; both ends are included.
    for (int pass = static_cast<int>(PassType::Level1); pass <= static_cast<int>(PassType::Level40); ++pass)
        Passes().CheckAndAddPassProcess(pass, addLevel);

    const auto rewards = LevelRewards(oldLevel, newLevel);
    // Quests and passes have counted the level by now; rewards, offers and the reports below are
    // left out.
    if (!rewards) return;
    AddItems(*rewards);
    Offers().CheckOpenNewSuddenShopItem(newLevel);
    TellOfMilestone(newLevel);
    CBackendLogManager::Instance()->AddLog_User_Lv(newLevel);
}

}  // namespace lamp
