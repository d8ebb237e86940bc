/*
 * Carries the gains and spendings of items along one path: AddItem opens a box or lets Keep change
 * the record and the views, then tells quests, queues the save and raises OnAddItem. Box contents
 * go through AddRewards, which leads items back to AddItem, so a box inside a box opens as well,
 * and hands skills and partners to their own managers. Equipment can bring further pieces, which
 * take the same path again.
 */
#include <cmath>

#include "engine/base/Numbers.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/items/ItemRecords.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/types/DataKind.h"

namespace lamp {

static void TellQuests(const CItemDataBase& item, double count) {
    const int kind = static_cast<int>(item.ItemType);
    // A count of 0 goes to the gaining side. Spending is told to UseItem2 as a positive number, so
    // -3 becomes 3.
    if (count >= 0) {
        Quests().CheckAndAddQuest(ProgressType::GainItem, kind, item.Data_Id);
    } else {
        Quests().CheckAndAddQuest(ProgressType::UseItem, kind, item.Data_Id);
        Quests().CheckAndAddQuest(ProgressType::UseItem2, item.Data_Id, -count);
    }
}

void CItemManager::AddItem(const CItemDataBase* item, double amount, Rewards* results,
                           SaveDataType saveDataType) {
    if (!item) return;
    // Cuts toward zero on both sides: 2.9 gains 2 and -2.9 spends 2.
    const double count = std::trunc(amount);
    // A box is opened and does not reach Keep; anything else does, since Keep stands first in its
    // condition and so runs even without `results`.
    if (const auto* randomBox = dynamic_cast<const CGotchaItemData*>(item))
        OpenRandomBox(*randomBox, count, results, saveDataType);
    else if (const auto* goodsBox = dynamic_cast<const CGoodsBoxData*>(item))
        OpenGoodsBox(*goodsBox, count, results);
    else if (Keep(*item, count) && results && item->ItemType != ItemType::ShopItem)
        AddTo(*results, {item, count});
    TellQuests(*item, count);
    Save(*item, saveDataType);
    // Listeners come last, when the record holds the change and the save has been asked for.
    OnAddItem.Raise(item, count);
}

void CItemManager::AddItems(std::span<const CRewardDataBase> rewards, Rewards* results,
                            SaveDataType saveDataType) {
    for (const CRewardDataBase& reward : rewards)
        AddItem(reward.itemData, reward.Count, results, saveDataType);
}

void CItemManager::AddItems(std::span<const CDropItemData> drops, Rewards* results,
                            SaveDataType saveDataType) {
    for (const CDropItemData& drop : drops) AddItem(drop.ItemData, drop.Count, results, saveDataType);
}

// Only the battle scene knows skills and partners.
void CItemManager::AddRewards(const Rewards& rewards, Rewards* results, SaveDataType saveDataType) {
    // Rewards of skills and partners have no itemData, which AddItem turns away.
    AddItems(rewards, results, saveDataType);
    const auto skills = InGameSkillManager::Instance();
    const auto partners = InGamePartnerManager::Instance();
    if (!skills || !partners) return;
    skills->SummonSkills(rewards);
    partners->AddPartners(rewards);
    if (!results) return;
    // AddItems has reported the items already, so only the others are added here; adding
    // everything would report items twice.
    for (const CRewardDataBase& reward : rewards)
        if (!reward.itemData) AddTo(*results, reward);
}

static void ApplyFindStats(const CItemDataBase& find) {
    const auto buffs = InGameBuffManager::Instance();
    if (!buffs) return;
    const auto* gogo = dynamic_cast<const CGogoItemData*>(&find);
    const auto* decoration = dynamic_cast<const CDecoItemData*>(&find);
    buffs->SetupGogoBuff(gogo, UserGogoData()->GetUserGogoDetailData(gogo), false);
    buffs->SetupDecoBuff(decoration, UserDecoData()->GetUserDecoDetailData(decoration), false);
}

// False for what has no record.
bool CItemManager::Keep(const CItemDataBase& item, double count) {
    const bool isFind = item.ItemType == ItemType::GogoItem || item.ItemType == ItemType::DecoItem;
    // Logged ahead of record.AddItem, while the record still has the old count.
    if (isFind) CBackendLogManager::Instance()->AddLog_Excavation_BeforeGoods(&item);
    // Stays false when no record takes the item, and AddItem then reports nothing in `results`.
    bool isKept = false;
    WithItemRecord(item, [&](auto& record) {
        record.AddItem(&item, count);
        isKept = true;
    });
    if (const auto* equipment = dynamic_cast<const CEquipItemData*>(&item))
        ShowEquipment(*equipment);
    else if (isFind && AddItemView(&item))
        ApplyFindStats(item);
    else if (const auto* offer = dynamic_cast<const CShopItemData*>(&item))
        Offers().CheckCanReceiveShopReward(offer->Shop_Type);
    else if (item.Data_Id == DataId::AdSkip)
        HandleAdSkip();
    return isKept;
}

void CItemManager::Save(const CItemDataBase& item, SaveDataType saveDataType) {
    const auto* offer = dynamic_cast<const CShopItemData*>(&item);
    if (offer && offer->Shop_Type == ShopType::SuddenPackage) return;  // its purchase saves it, closed
    WithItemRecord(item, [&](auto& record) {
        // `record` is a reference, so its decltype carries the `&` and the type it is compared
        // with needs one too. Event shop records are saved immediately, whatever the caller asked
        // for.
        constexpr bool isEventShop = std::is_same_v<decltype(record), CUserEventShopData&>;
        Records().AddSaveUserData(record, record.GetParam(&item),
                                  isEventShop ? SaveDataType::Immediately : saveDataType);
    });
}

static void ApplyStats(const InGameEquipItemDataPtr& item) {
    const auto buffs = InGameBuffManager::Instance();
    if (!buffs) return;
    if (item->EquipItemData->ItemType == ItemType::CostumeItem)
        buffs->SetCostumeItemBuff(item);
    else
        buffs->SetEquipItemBuff(item);
}

// Some weapons and armours open a passive skill; its stat counts from the first copy on.
static void ApplyPassiveSkill(const CEquipItemData& row) {
    const auto* opener = dynamic_cast<const CCombinableItemData*>(&row);
    const auto buffs = InGameBuffManager::Instance();
    const auto skills = InGameSkillManager::Instance();
    // A skill id of 0 or less opens nothing.
    if (!opener || opener->Gain_Skill_Id <= 0 || !buffs || !skills) return;
    if (const auto skill = skills->SetPassiveSkillData(&row))
        buffs->SetPassiveSkillHaveStatBuffData(skill->SkillData);
}

void CItemManager::ShowEquipment(const CEquipItemData& row) {
    const Family* family = FamilyOf(row);
    if (!family) return;
    // Stats, the passive skill and a suit's pieces hang on AddView returning a view; the
    // recommendation and a costume's pieces below do not.
    if (const auto added = AddView(row)) {
        if (family->givesStats) ApplyStats(added);
        ApplyPassiveSkill(row);
        if (const auto* suit = dynamic_cast<const CSuitSetData*>(&row)) GainPieces(suit->Item_Id);
    }
    // Looked up afresh, because `added` is out of scope here and may have been empty.
    if (family->isRecommended) CheckAndAddRecommendItem(FindView(row));
    if (const auto* costume = dynamic_cast<const CCostumeItemData*>(&row)) GainPieces(costume->Costume_Ids);
}

void CItemManager::GainPieces(const std::vector<int>& ids) {
    // Each piece runs through AddItem like any other gain, with its own record, views and save,
    // but it does not appear in the `results` of the thing that brought it.
    for (const int id : ids) AddItem(id, 1);
}

// The rest of its work is the battle scene's.
void CItemManager::HandleAdSkip() {
    const auto buffs = InGameBuffManager::Instance();
    if (!buffs) return;
    Quests().CheckAndAddQuest(ProgressType::AdBuff, 1, static_cast<double>(AdBuffDataList().size()));
    buffs->SetAdBuffs();
    Offers().CheckCanReceiveAllShopReward();
    OnAdSkip.Raise();
}

// What a box holds under an id, which may be a skill or a partner.
CRewardDataBase CItemManager::RewardOf(int id, double count) const {
    if (KindOf(id) == DataKind::Skill) return {Charts().GetSkillData(id, 0), count};
    if (KindOf(id) == DataKind::Partner) {
        const auto& partners = PartnerDataList();
        const auto found = std::ranges::find(partners, id, &CPartnerData::Data_Id);
        return {found == partners.end() ? nullptr : *found, count};
    }
    return {GetItemData(id), count};
}

void CItemManager::OpenRandomBox(const CGotchaItemData& box, double count, Rewards* results,
                                 SaveDataType saveDataType) {
    std::vector<float> percents;
    // Shares are fractions and the draw takes percent: 0.25 becomes 25.
    for (const float share : box.Gotcha_Percent) percents.push_back(share * 100);
    Rewards contents;
    // One draw for each box; a negative count draws nothing.
    for (int roll = ToInt(count); roll > 0; --roll) {
        const int drawn = CGameUtils::GetRandomIdx(percents);
        // A draw outside the id list uses up its box without a reward.
        if (drawn < 0 || drawn >= std::ssize(box.Gotcha_Ids)) continue;
        // Three boxes with a Value of 10 make three draws of 10 each, which may differ.
        AddTo(contents, RewardOf(box.Gotcha_Ids[drawn], box.Value));
    }
    for (const CRewardDataBase& each : contents)
        CBackendLogManager::Instance()->AddLog_Excavation_BeforeGoods(each.itemData);
    AddRewards(contents, results, saveDataType);
}

void CItemManager::OpenGoodsBox(const CGoodsBoxData& box, double count, Rewards* results) {
    Rewards contents;
    // Ids and values are paired by position up to the end of the shorter list: 3 ids with 2 values
    // make 2 pairs.
    for (size_t i = 0; i < std::min(box.Reward_Ids.size(), box.Reward_Values.size()); ++i) {
        const int id = box.Reward_Ids[i];
        // Two boxes with a value of 50 give 100. Ids from PartnerMax upward are passed over.
        if (id < DataId::PartnerMax) AddTo(contents, RewardOf(id, count * box.Reward_Values[i]));
    }
    AddRewards(contents, results);
}

}  // namespace lamp
