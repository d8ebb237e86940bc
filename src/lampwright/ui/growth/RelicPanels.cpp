/*
 * Draws the relic tab and the atlas tab of the character popup and carries out their enhancements.
 * In both, Setup rebuilds the display from the user's record; pointer-down checks goods and top
 * level, changes the record, pays, renews the buffs and calls Setup again; pointer-up saves if
 * hasChangedData is set. The relic tab first draws from RollTable, and its ShowLine picks the
 * curComputerData on which Price, the roll and Raise depend. The atlas tab has one level for all
 * its rows, and the first row alone gives price and top level.
 */
#include "lampwright/ui/growth/RelicPanels.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameRelicCard, Component, iconImage, onImage, levelText, SG)
DESCRIBE(CUIInGameCharacterPopup_RelicPanel, CUIPanelBase, lineGroundImage, arrUIInGameRelicCards,
         arrActiveLineImages, arrUIInGameStatCards, arrProbabiltyTexts, enhanceButton, enhanceButtonCtrl)
DESCRIBE(CUIInGameCharacterPopup_AtlasPanel, CUIPanelBase, effectFigure, enhanceButton, enhanceButtonCtrl,
         arrUIInGameStatCards, levelText)

// How many relics a roll wakes; the last one wakes none, and costs nothing.
static const std::vector<CComputerRateData>& RollTable() {
    // The rates add up to 1. Setup shows these rows and the press draws from them, so display and
    // odds stay together. Both take the last position as the miss, whatever its id, so a new row
    // has to go in before it.
    static const std::vector<CComputerRateData> table{{1, 0.5f},  {2, 0.25f}, {3, 0.08f},
                                                      {4, 0.06f}, {5, 0.01f}, {6, 0.1f}};
    return table;
}

static std::shared_ptr<CUserComputerDetailData> EntryOf(const CComputerData& relic) {
    return FindEntry(UserComputerData()->ComputerDataList, relic.Computer_Id);
}

void UIInGameRelicCard::Setup(const CComputerData& relic) {
    if (const CStatData* stat = Charts().GetStatData(relic.HaveStat_1_Id))
        ShowPicture(iconImage, AtlasType::IconAtlas, stat->Icon);
    const auto entry = EntryOf(relic);
    // A missing entry and a level below 0 both read as Lv.0.
    const int level = entry ? std::max(entry->Level, 0) : 0;
    levelText->text = level >= relic.Max_Level ? "Lv.Max" : Format("Lv.{0}", level);
}

void CUIInGameCharacterPopup_RelicPanel::Created() {
    using Panel = CUIInGameCharacterPopup_RelicPanel;
    enhanceButtonCtrl->OnPointerDownCallback = {this, &Panel::HandlePointerDownEnhanceButton};
    enhanceButtonCtrl->OnPointerUpCallback = {this, &Panel::HandlePointerUpCallback};
}

void CUIInGameCharacterPopup_RelicPanel::Setup() {
    // Has to come first: it chooses curComputerData, which decides below whether the button is
    // shown and which goods and price it carries.
    ShowLine();
    for (size_t i = 0; i < std::min(arrProbabiltyTexts.size(), RollTable().size()); ++i)
        arrProbabiltyTexts[i]->text =
            Format("{0}% : {1}", Number(RollTable()[i].Rate * 100, "0"),
                   i + 1 < RollTable().size() ? "+" + ToText(RollTable()[i].ComputerRate_Id)
                                              : Localized("Name_RelicSleeps"));
    FillCards(
        arrUIInGameStatCards, ComputerDataList(), [](UIInGameStatCard& card, const CComputerData* relic) {
            const auto entry = EntryOf(*relic);
            // An entry at level 0 already gives HaveStat_1_Value, while a relic without an entry
            // gives 0, though the relic card shows Lv.0 for both. With a value of 10, an upgrade
            // of 2 and level 3 the stat is 16.
            const bool isRaised = entry && entry->Level >= 0;
            card.Setup(
                Charts().GetStatData(relic->HaveStat_1_Id),
                isRaised ? relic->HaveStat_1_Value + relic->HaveStat_1_Upgrade_Value * entry->Level : 0);
        });
    enhanceButton->Object().SetActive(curComputerData != nullptr);
    if (curComputerData)
        enhanceButton->ShowPrice(Items().GetItemData(curComputerData->LevelUp_Item_Id),
                                 Localized("Name_Enhance"), Price());
}

// The first one without an entry, else the lowest. Those before it are lit, and all of them and their ground
// when a round is done.
void CUIInGameCharacterPopup_RelicPanel::ShowLine() {
    const auto& relics = ComputerDataList();
    if (relics.empty()) return;
    curComputerData = nullptr;
    // Starts at the first relic's top level, so relics at or above it are passed over; if all are,
    // curComputerData stays null.
    int lowest = relics.front()->Max_Level;
    for (const auto* relic : relics) {
        const auto entry = EntryOf(*relic);
        // Only a strictly lower level takes the turn, so among equals the earliest keeps it:
        // levels 3, 3, 2, 2 choose the third relic.
        if (entry && entry->Level >= lowest) continue;
        curComputerData = relic;
        if (!entry) break;
        lowest = entry->Level;
    }
    // Null has to count as done, because the lambda below reads curComputerData as soon as
    // isRoundDone is false.
    const bool isRoundDone = !curComputerData || (lowest > 0 && curComputerData == relics.front());
    lineGroundImage->SetPictureByName(isRoundDone ? "Ui_Button_002_on" : "Inset");
    FillCards(arrUIInGameRelicCards, relics, [&](UIInGameRelicCard& card, const CComputerData* relic) {
        card.Setup(*relic);
        card.SetActiveOnImage(isRoundDone || relic->Computer_Id < curComputerData->Computer_Id);
    });
    // With the turn at id 3, pieces 0 and 1 are lit.
    for (int i = 0; i < static_cast<int>(arrActiveLineImages.size()); ++i)
        arrActiveLineImages[i]->Object().SetActive(!curComputerData || i + 1 < curComputerData->Computer_Id);
}

float CUIInGameCharacterPopup_RelicPanel::Price() const {
    // Needs a curComputerData. With a base of 5, an increase of 0.5 and level 3 the sum of 6.5 is
    // cut to 6.
    const auto entry = EntryOf(*curComputerData);
    const int level = entry ? entry->Level : 0;
    return std::trunc(curComputerData->LevelUp_Item_Value +
                      curComputerData->LevelUp_Item_Increase_Value * static_cast<float>(level));
}

void CUIInGameCharacterPopup_RelicPanel::HandlePointerDownEnhanceButton() {
    const CItemDataBase* goods =
        curComputerData ? Items().GetItemData(curComputerData->LevelUp_Item_Id) : nullptr;
    // goods is null whenever curComputerData is, so this test has to stand before Price(), which
    // reads it unchecked.
    if (!goods || Price() < 1) return;
    const auto entry = EntryOf(*curComputerData);
    if (entry && entry->Level + 1 > curComputerData->Max_Level) return;
    if (Items().GetItemCount(goods) < Price()) {
        // Ends the press, so that holding on does not repeat the alert.
        enhanceButtonCtrl->StopPointerDown();
        return AlertText("Msg_NotEnoughMaterial");
    }
    std::vector<float> percents;
    for (const CComputerRateData& rate : RollTable()) percents.push_back(rate.Rate * 100);
    const int drawn = CGameUtils::GetRandomIdx(percents);
    if (drawn < 0) return;
    // Index 1 carries 2, so two relics rise. The last row falls through to the fail effect, with
    // nothing paid and hasChangedData untouched.
    if (drawn + 1 < static_cast<int>(RollTable().size())) return Raise(RollTable()[drawn].ComputerRate_Id);
    // Cards are found by id - 1, so the ids have to count from 1 in the order of the cards.
    const size_t card = curComputerData->Computer_Id - 1;
    if (card < arrUIInGameRelicCards.size()) arrUIInGameRelicCards[card]->ShowResultEffect(false);
}

void CUIInGameCharacterPopup_RelicPanel::Raise(int count) {
    std::vector<const CComputerData*> raised;
    // Takes the relic whose turn it is and those after it by id, cut off at the end of the line:
    // with six relics, the turn at 5 and a count of 3, only 5 and 6 rise. Nothing wraps round to
    // the start.
    for (const auto* relic : ComputerDataList())
        if (relic->Computer_Id >= curComputerData->Computer_Id &&
            relic->Computer_Id < curComputerData->Computer_Id + count)
            raised.push_back(relic);
    const CItemDataBase* goods = Items().GetItemData(curComputerData->LevelUp_Item_Id);
    // Taken before EnhanceComputer, because Price() depends on the entry's level. It is paid once,
    // however many relics rise.
    const float price = Price();
    if (!UserComputerData()->EnhanceComputer(raised)) return;
    Items().AddItem(goods, -price);
    hasChangedData = true;
    for (const auto* relic : raised) {
        const auto entry = EntryOf(*relic);
        InGameBuffManager::Instance()->SetComputerBuff(relic, entry);
        // Only a raise that reaches the last relic counts for the quest, and it passes on that
        // relic's level.
        if (relic == ComputerDataList().back())
            Quests().CheckAndAddQuest(ProgressType::UpgradeStat2, 3, entry->Level);
    }
    // Setup chooses the turn anew, so the effects below go by raised and not by curComputerData.
    Setup();
    for (const auto* relic : raised) arrUIInGameRelicCards[relic->Computer_Id - 1]->ShowResultEffect(true);
}

void CUIInGameCharacterPopup_RelicPanel::HandlePointerUpCallback() {
    // Raises only set the flag, so one save on release covers however many came before it.
    if (hasChangedData) SaveInGameData(2);
}

void CUIInGameCharacterPopup_AtlasPanel::Created() {
    using Panel = CUIInGameCharacterPopup_AtlasPanel;
    enhanceButtonCtrl->OnPointerDownCallback = {this, &Panel::HandlePointerDownEnhanceButton};
    enhanceButtonCtrl->OnPointerUpCallback = {this, &Panel::HandlePointerUpCallback};
}

void CUIInGameCharacterPopup_AtlasPanel::Setup() {
    const auto& rows = AtlasStatDataList();
    if (rows.empty()) return;
    const CAtlasStatData& first = *rows.front();
    const int level = std::max(UserProfileData()->AtlasStatData->Level, 0);
    FillCards(arrUIInGameStatCards, rows, [level](UIInGameStatCard& card, const CAtlasStatData* row) {
        card.Setup(Charts().GetStatData(row->HaveStat_1_Id),
                   row->HaveStat_1_Value + row->HaveStat_1_Upgrade_Value * static_cast<float>(level));
    });
    enhanceButton->Object().SetActive(level < first.Max_Level);
    enhanceButton->ShowPrice(Items().GetItemData(first.LevelUp_Item_Id), Localized("Name_Enhance"),
                             Price(first, level));
    levelText->text = Format("Lv. {0}/{1}", level, first.Max_Level);
}

// It rises with the level up to 100; from level 10001 on in steps.
double CUIInGameCharacterPopup_AtlasPanel::Price(const CAtlasStatData& first, int level) {
    const float rising =
        first.LevelUp_Item_Value + first.LevelUp_Item_Increase_Value * static_cast<float>(level);
    // Tested before the level steps, so a sum of 100 or less is charged as it is, even above level
    // 10000. With a base of 10 and an increase of 1, level 90 costs 100, and so does level 91,
    // whose sum is 101.
    if (rising <= 100) return std::trunc(rising);
    if (level <= 10000) return 100;
    if (level <= 12000) return 200;
    // Integer division adds 200 for every 2000 levels: 12001 to 14000 cost 300, 14001 to 16000
    // cost 500.
    return 300 + 200 * ((level - 12001) / 2000);
}

void CUIInGameCharacterPopup_AtlasPanel::HandlePointerDownEnhanceButton() {
    const auto& rows = AtlasStatDataList();
    CUserProfileData& profile = *UserProfileData();
    const CItemDataBase* goods = rows.empty() ? nullptr : Items().GetItemData(rows.front()->LevelUp_Item_Id);
    if (!goods) return;
    // Read before EnhanceAtlasStat, since it depends on the level that is about to change.
    const double price = Price(*rows.front(), profile.AtlasStatData->Level);
    if (price < 1 || profile.AtlasStatData->Level + 1 > rows.front()->Max_Level) return;
    if (Items().GetItemCount(goods) < price) {
        enhanceButtonCtrl->StopPointerDown();
        return AlertText("Msg_NotEnoughMaterial");
    }
    if (!profile.EnhanceAtlasStat(rows.front())) return;
    effectFigure->Play("hit");
    Items().AddItem(goods, -price);
    hasChangedData = true;
    // Every row hangs on the same level, so all buffs are renewed, not just that of the row passed
    // to EnhanceAtlasStat.
    for (const auto* row : rows) InGameBuffManager::Instance()->SetAtlasStatBuff(row, profile.AtlasStatData);
    Setup();
}

void CUIInGameCharacterPopup_AtlasPanel::HandlePointerUpCallback() {
    if (hasChangedData) SaveInGameData(2);
}

}  // namespace lamp
