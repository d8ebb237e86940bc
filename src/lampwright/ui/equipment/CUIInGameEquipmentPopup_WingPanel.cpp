/*
 * Shows the wings as cards with their level, bonus, price and chance, and lets the player try to
 * raise them. A card fills itself from the chart row and the player's record; the panel gives it
 * onEnhance, makes the attempt, logs it, updates the hero and redraws that card. The panel also
 * follows the map, so wings open up as new stages are reached. A popup lists the bonus for each
 * level tier, using the same two helpers as the cards so that both show the same figures.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WingPanel.h"

#include <numeric>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

using EquipmentWingPanel = CUIInGameEquipmentPopup_WingPanel;

DESCRIBE(UIInGameWingItemCard, Component, SG, levelCapText, levelStatText, nameText, enhanceText,
         probabiltyText, uiInGameStatCard, enhanceButton, enhanceButtonCtrl, lockPanel, lockConditionText)
DESCRIBE(CUIInGameEquipmentPopup_WingPanel, CUIPanelBase, equippedRow, infoButton, uiInGameWingItemCardList)
DESCRIBE(CUIInGameWingBuffInfoPopup, CBasicPopup, inGameWingBuffInfoCardList)

// Once every so many levels wings give more of another stat.
static int ReachedTiers(const CWingItemData& row, int level) {
    // Whole division: with a cap of 10, level 25 has reached 2 tiers and level 9 none. A cap of 0
    // means no tiers and would otherwise divide by zero.
    return row.LevelStat_LevelCap > 0 ? level / row.LevelStat_LevelCap : 0;
}

static double LevelBonus(const CWingItemData& row, int tier) {
    // With a value of 5 and an increase of 2, tier 1 gives 7 and tier 3 gives 11.
    return row.LevelStat_Value + row.LevelStat_Increase_Value * tier;
}

void UIInGameWingItemCard::Created() {
    SG->OnComplete.Add(this, &UIInGameWingItemCard::HandleComplete);
    enhanceButtonCtrl->OnPointerDownCallback = {this, &UIInGameWingItemCard::HandlePointerDown};
}

void UIInGameWingItemCard::HandleComplete(const FigureEntry& entry) {
    // A finished success or failure clip leads back to the idle loop. Idle itself is left out, or
    // it would be started anew each time it completes.
    if (entry.name != "idle") SG->Play("idle", true);
}

void UIInGameWingItemCard::SetEnhanceEffect(bool isSuccess) {
    const char* clip = isSuccess ? "succeed" : "failed";
    // A clip that is already playing runs on, so quick attempts with the same outcome do not keep
    // throwing it back to its start.
    if (SG->Current()->name != clip) SG->Play(clip, false);
}

static std::string SuccessRate(const CUserWingItemDetailData* wing) {
    // Wings without a record show the chance of a first attempt. A chance of 0.25 is shown as 25
    // percent.
    const float chance = wing ? EnhanceChanceOf(wing->Level, wing->FailedCount) : EnhanceChanceOf(0, 0);
    return Format("{0} {1}%", Localized("Name_SuccessRate"), Number(chance * 100, "0.00#"));
}

void UIInGameWingItemCard::Setup(const CWingItemData* row) {
    const InGameEquipItemDataPtr owned = Items().GetInGameEquipItemData(row);
    const auto* wing =
        owned ? dynamic_cast<const CUserWingItemDetailData*>(owned->UserItemDetailData.get()) : nullptr;
    const int level = wing ? wing->Level : 0;
    const bool isAtTop = level >= row->Max_Level;
    // Skin and idle clip are set only when the card gets other wings. A redraw after an attempt
    // thus leaves the running clip alone. The exchange also stores the row, which SetupLevelBonus
    // reads, so it has to come before that call.
    if (std::exchange(wingItemData, row) != row) {
        SG->SetSkin("Wing/" + row->Icon);
        SG->Play("idle", true);
    }
    nameText->text = Localized(row->TextCode_Name);
    enhanceText->text = isAtTop ? "Lv.Max" : "Lv." + ToText(level);
    SetupLevelBonus(level);
    const CStatData* stat = Charts().GetStatData(row->HaveStat_Id);
    uiInGameStatCard->Object().SetActive(stat != nullptr);
    // Owned wings show their current value, others the base value from the chart.
    uiInGameStatCard->Setup(stat, owned ? owned->HaveStatValues.at(0) : row->HaveStat_Value);

    // Gain_Stage_Id 50 is locked while MaxStage is 49 and open from 50 on.
    const bool isLocked = UserStageData()->MaxStage < row->Gain_Stage_Id;
    lockPanel->Object().SetActive(isLocked);
    lockConditionText->text =
        Localized("Msg_WingUnlock", {Charts().ConvertStageToStringFormat(row->Gain_Stage_Id)});
    // The lock goes before the top level: locked wings show no chance at all.
    probabiltyText->text = isLocked ? "" : isAtTop ? "Lv.Max" : SuccessRate(wing);
    if (isAtTop) return enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    enhanceButton->ShowPrice(Items().GetItemData(row->LevelUp_Item_Id), Localized("Name_Enhance"),
                             wing ? Charts().GetEquipItemEnhanceCost(*row, level, 1) : 0);
}

// Grey: what the first tier will bring.
void UIInGameWingItemCard::SetupLevelBonus(int level) {
    const CWingItemData& row = *wingItemData;
    const CStatData* stat = Charts().GetStatData(row.LevelStat_Id);
    const int tiers = ReachedTiers(row, level);
    const std::string name = stat ? Localized(stat->TextCode_Name) : "";
    const auto at = [&](const char* pattern, int tier) {
        return Localized("Name_LevelAchieved", {Format(pattern, ToText(row.LevelStat_LevelCap * tier))});
    };
    // With a cap of 10, level 7 shows level 10 in grey with 0%, and level 25 shows level 20 with
    // the bonus of tier 2.
    levelCapText->text = tiers < 1 ? at("<color=#808080>{0}</color>", 1) : at("{0}", tiers);
    levelStatText->text =
        tiers < 1 ? Format("{0} <color=#C8C8C8>0%</color>", name)
                  : name + " " + GoodText(StatText(LevelBonus(row, tiers), StatusValueType::Percent));
}

void EquipmentWingPanel::Created() {
    infoButton->onClick.Add(this, &EquipmentWingPanel::OnClickInfoButton);
    equippedRow->OnAutoEquip.Add(this, &EquipmentWingPanel::HandleAutoEquip);
    if (const auto map = InGameMapManager::Instance())
        Follow(*map, &InGameMapManager::OnAddStage, &EquipmentWingPanel::HandleAddStage);
}

void EquipmentWingPanel::Setup() {
    std::vector<const CWingItemData*> rows;
    // Wings with no stage to gain them at are left out of the list.
    std::ranges::copy_if(WingItemDataList(), std::back_inserter(rows),
                         [](const CWingItemData* row) { return row->Gain_Stage_Id > 0; });
    FillCards(uiInGameWingItemCardList, rows, [this](UIInGameWingItemCard& card, const CWingItemData* row) {
        card.Setup(row);
        card.onEnhance = {this, &EquipmentWingPanel::HandleEnhance};
    });
    equippedRow->Setup();
}

void EquipmentWingPanel::OnClickInfoButton() {
    Open<CUIInGameWingBuffInfoPopup>();
}

static Ref<UIInGameWingItemCard> CardOf(const EquipmentWingPanel& panel, const CWingItemData* row) {
    for (const auto& card : panel.uiInGameWingItemCardList)
        if (card->WingItemData() == row) return card;
    // An empty result means no card shows these wings at present, and the caller has to test for
    // it.
    return {};
}

void EquipmentWingPanel::HandleEnhance(const CWingItemData* row) {
    const InGameEquipItemDataPtr wing = Items().GetInGameEquipItemData(row);
    const Ref<UIInGameWingItemCard> card = CardOf(*this, row);
    if (!wing || !card) return;
    const int level = wing->UserItemDetailData->Level;
    if (level >= row->Max_Level) return card->enhanceButtonCtrl->StopPointerDown();
    // Level and cost are taken before the attempt, because a success raises the level and the log
    // needs the old figures.
    const double cost = Charts().GetEquipItemEnhanceCost(*row, level, 1);
    bool hasSucceeded = false;
    const PowerChange power;
    // Two outcomes are kept apart. A false return means no attempt took place, so nothing is
    // logged or saved. An attempt that merely failed returns true with hasSucceeded false, and is
    // still logged, redrawn and saved; only the hero's figures stay as they are.
    if (!EnhanceWingItem(wing, hasSucceeded, 1)) {
        card->enhanceButtonCtrl->StopPointerDown();
        return AlertText("Msg_NotEnoughMaterial");
    }
    CBackendLogManager::Instance()->AddLog_Wing(row, level, wing->UserItemDetailData->Level, cost);
    if (hasSucceeded) {
        InGameBuffManager::Instance()->SetEquipItemBuff(wing);
        power.Show();
    }
    card->Setup(row);
    card->SetEnhanceEffect(hasSucceeded);
    hasChangedData = true;
    SaveInGameData(2);
}

void EquipmentWingPanel::Save() {
    SavingPanel::Save();
    CBackendLogManager::Instance()->InsertLog_Wing();
}

// The road has led to new wings, which may not have been given yet.
void EquipmentWingPanel::HandleAddStage(const CStageData* stageData) {
    if (!stageData) return;
    for (const auto& card : uiInGameWingItemCardList) {
        const CWingItemData* row = card->WingItemData();
        // Passes over cards without a row, those already open, and those whose stage lies beyond
        // the one just reached.
        if (!row || !card->IsLock() || row->Gain_Stage_Id > stageData->Stage_Id) continue;
        // The ownership test keeps wings from being given twice if they have arrived by another
        // way.
        if (!Items().GetInGameEquipItemData(row)) Items().AddItem(row, 1);
        card->Setup(row);
    }
}

// All wings grow alike: the first stands for them.
void CUIInGameWingBuffInfoPopup::Setup() {
    const auto& wings = WingItemDataList();
    // One entry per tier up to the highest level: a Max_Level of 100 with a cap of 10 gives tiers
    // 1 to 10. An empty chart gives no entries, so wings[0] is not touched below.
    std::vector<int> tiers(wings.empty() ? 0 : ReachedTiers(*wings[0], wings[0]->Max_Level));
    std::iota(tiers.begin(), tiers.end(), 1);
    FillCards(inGameWingBuffInfoCardList, tiers, [&](UIInGameStatCard& card, int tier) {
        const CStatData* stat = Charts().GetStatData(wings[0]->LevelStat_Id);
        card.Setup(stat, LevelBonus(*wings[0], tier));
        // The level is put in front of the stat name that Setup has written, so Setup has to run
        // first. Tier 3 with a cap of 10 reads Lv.30.
        card.nameText->text =
            Format("Lv.{0}   {1}", ToText(wings[0]->LevelStat_LevelCap * tier), card.nameText->text);
    });
}

}  // namespace lamp
