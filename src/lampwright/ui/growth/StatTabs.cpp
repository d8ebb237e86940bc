/*
 * Supplies the growth tabs of the character popup with their rows and with the way a press is paid
 * for and recorded. GetRows names the rows a tab shows, and Raise turns one purchase into a record
 * change, a payment and a fresh card, returning false if nothing was bought. StatPointTab holds
 * the common path of IsForSale, Buy and card Setup, with Refuse and OnRaised as the places where a
 * tab adds its own reaction. The stat point 2 and orc tabs have a Raise of their own, and the
 * essence tab can also raise all its cards in one press.
 */
#include "lampwright/ui/growth/StatTabs.h"

#include "engine/base/Random.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(CUIInGameCharacterPopup_EnhancePanel, GrowthListPanel)
DESCRIBE(StatPointTab, GrowthListPanel)
DESCRIBE(CUIInGameCharacterPopup_StatPointPanel, StatPointTab, statPointResetButton)
DESCRIBE(CUIInGameCharacterPopup_StatPoint2Panel, StatPointTab, StatLevelInfoText, StatLevelGaugeText,
         StatLevelGaugeImage)
DESCRIBE(CUIInGameCharacterPopup_JewelStatPanel, StatPointTab)
DESCRIBE(CUIInGameCharacterPopup_CloverStatPanel, StatPointTab)
DESCRIBE(CUIInGameCharacterPopup_EssencePanel, StatPointTab, GuideText, EnhanceAllButtonCtrl)
DESCRIBE(CUIInGameCharacterPopup_OrcPanel, StatPointTab, enhanceButton, enhanceButtonCtrl)
OPTIONAL_FIELDS(CUIInGameCharacterPopup_OrcPanel, NeedUpgradeValue)

// The row that is being raised of each kind, else its first.
GrowthListPanel::Rows CUIInGameCharacterPopup_EnhancePanel::GetRows() const {
    // The order of the kinds here is the order of the rows that are handed to the list.
    Rows rows;
    for (const EnhanceType kind : {EnhanceType::Attack, EnhanceType::Critical, EnhanceType::CriticalDamage,
                                   EnhanceType::Vorqritical, EnhanceType::VorqriticalDamage}) {
        const auto entry = UserStatEnhanceData()->GetCurrentUserStatEnhanceDetailData(kind);
        rows.push_back(entry ? Charts().GetCharacterStatEnhanceData(kind, entry->Id)
                             : Charts().GetCharacterStatEnhanceDataToIndex(kind, 0));
    }
    return rows;
}

bool CUIInGameCharacterPopup_EnhancePanel::Raise(GrowthCard& raised) {
    auto& card = static_cast<UIInGameCharacterEnhanceCard&>(raised);
    // These cases are refused without a message; only a lack of goods is told to the player. The
    // comma in the returns below runs the call on its left and then returns false.
    if (!card.curEnhanceData || card.IsLock() || card.isMaxLevel || card.cost < 1 || !card.upgradeGoodsData)
        return false;
    if (!card.IsPaidFor()) return AlertText("Msg_NotEnoughMaterial"), false;
    if (!InGameEnhanceManager::Instance()->Enhance(card.curEnhanceData, card.nextEnhanceData,
                                                   card.curUserEnhanceDetailData, card.addLevel))
        return card.ButtonCtrl->StopPointerDown(), false;
    // Paid only after Enhance has accepted the level, and before Setup, so that card.cost is still
    // the price of the step just bought.
    Items().AddItem(card.upgradeGoodsData, -card.cost);
    card.Setup(card.curEnhanceData, CurAddLevel());
    return true;
}

// Says nothing about whether the player has the goods; IsPaidFor or a count has to be asked as
// well.
bool StatPointTab::IsForSale(const Card& card) {
    return card.canEnhance && !card.isMaxLevel && card.upgradeGoodsData && card.cost >= 1;
}

// The level is queued with its price, so that no end of the program parts them.
void StatPointTab::Buy(Card& card, const CItemDataBase* goods, double price, float levels) {
    // Nothing is checked here, so each caller has to make sure of goods, price and top level
    // first. The goods are a parameter because the orc tab pays with souls and not with the card's
    // own goods.
    Items().AddItem(goods, -price);
    // The entry that comes back replaces the one in the card, so that the buff below and the next
    // purchase work with the new level.
    card.curUserEnhanceDetailData = UserStatEnhanceData()->SetEnhanceData(
        card.curEnhanceData, card.curUserEnhanceDetailData, card.Level() + levels, true);
    InGameBuffManager::Instance()->SetStatEnhanceBuff(card.curEnhanceData, card.curUserEnhanceDetailData);
}

bool StatPointTab::Raise(GrowthCard& raised) {
    auto& card = static_cast<Card&>(raised);
    // Both reasons for a refusal end in Refuse, which has to tell them apart itself if it wants to
    // name one.
    if (!IsForSale(card) || !card.IsPaidFor()) return Refuse(card), false;
    const float levels = card.addLevel;
    Buy(card, card.upgradeGoodsData, card.cost, levels);
    OnRaised(levels);
    // Comes last, because the lines above still need the step, price and entry of the purchase
    // just made.
    card.Setup(card.curEnhanceData, CurAddLevel());
    return true;
}

GrowthListPanel::Rows CUIInGameCharacterPopup_StatPointPanel::GetRows() const {
    return RowsOf(StatPointDataList());
}

void CUIInGameCharacterPopup_StatPointPanel::Created() {
    statPointResetButton->Button()->onClick.Add(
        this, &CUIInGameCharacterPopup_StatPointPanel::OnClickStatPointResetButton);
    GrowthListPanel::Created();
}

void CUIInGameCharacterPopup_StatPointPanel::Setup() {
    GrowthListPanel::Setup();
    statPointResetButton->ShowPrice(Items().GetItemData(DataId::Jewel), Localized("Name_Reset"),
                                    Tunables().StatPoint_Reset_Cost);
}

void CUIInGameCharacterPopup_StatPointPanel::OnRaised(float levels) {
    Quests().CheckAndAddQuest(ProgressType::UpgradeStat2, 1, levels);
}

void CUIInGameCharacterPopup_StatPointPanel::OnClickStatPointResetButton() {
    const double price = Tunables().StatPoint_Reset_Cost;
    if (Items().GetItemCount(Items().GetItemData(DataId::Jewel)) < price)
        return AlertText("Msg_NotEnoughMaterial");
    // Points count as spent by the levels of the entries: levels 3, 0 and 2 make 5. With none
    // spent there is nothing to give back, so the question is not asked.
    double spent = 0;
    for (const auto& entry : UserStatEnhanceData()->StatPointEnhanceDataList) spent += entry->Level;
    if (spent < 1) return AlertText("Msg_NotUsedStatPoint");
    // Nothing is reset yet; that happens in HandleStatPointResetComplete, once the player
    // confirms. Without a popup the click has no effect.
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_StatPointReset")))
        popup
            ->SetConfirm(Localized("Name_Reset"),
                         {this, &CUIInGameCharacterPopup_StatPointPanel::HandleStatPointResetComplete})
            ->SetClose("", {});
}

void CUIInGameCharacterPopup_StatPointPanel::HandleStatPointResetComplete() {
    // ResetStatPoint fills this in. If it refuses, the hero, the save and the list are left alone.
    double givenBack = 0;
    if (!InGameEnhanceManager::Instance()->ResetStatPoint(givenBack)) return;
    // The levels are gone from the record by now, so the hero's status is set up again, if there
    // is a hero.
    if (const auto hero = InGameCharacterManager::Instance()->Player) hero->SetupStatus(false);
    if (givenBack > 0)
        if (const auto popup = Open<CUIRewardPopup>())
            popup->ShowRewardItems({{Items().GetItemData(DataId::StatPoint), givenBack}});
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Refresh();
}

GrowthListPanel::Rows CUIInGameCharacterPopup_StatPoint2Panel::GetRows() const {
    return RowsOf(StatPoint2DataList());
}

void CUIInGameCharacterPopup_StatPoint2Panel::Setup() {
    GrowthListPanel::Setup();
    SetupStatLevelPanel();
}

void CUIInGameCharacterPopup_StatPoint2Panel::SetupStatLevelPanel() {
    const CUserStatEnhanceData& record = *UserStatEnhanceData();
    // A record below level 1 is shown as level 1. If no row has the level, the texts and the gauge
    // keep what they showed before.
    const int level = std::max(record.StatPoint2Level, 1);
    for (const CStatPoint2LevelData* row : StatPoint2LevelDataList()) {
        if (row->StatPoint2_Awakening_Level != level) continue;
        const double needed = row->Acquire_Points;
        const double count =
            std::min(record.StatPoint2LevelCount, needed);  // the last level goes on counting
        // 50 of 200 points give 0.25 and the text 25%; 230 of 200 were cut to 200 above and give
        // 100%. A row that needs no points gives 0 instead of a division by zero.
        const double part = needed > 0 ? count / needed : 0;
        StatLevelInfoText->text = Format("{0} ({1}/{2})", Localized("Name_VorqPointLevel", {ToText(level)}),
                                         ToText(count), ToText(needed));
        StatLevelGaugeImage->fill = static_cast<float>(part);
        StatLevelGaugeText->text = Format("{0}%", ToText(std::round(part * 100)));
    }
}

bool CUIInGameCharacterPopup_StatPoint2Panel::Raise(GrowthCard& raised) {
    auto& card = static_cast<Card&>(raised);
    if (!IsForSale(card)) return false;
    if (!card.IsPaidFor()) return AlertText("Msg_NotEnoughMaterial"), false;
    CUserStatEnhanceData& record = *UserStatEnhanceData();
    // The level, the awakening level and the price are noted before the enhancement, because the
    // log and ApplyOpenedSlots need the old values after the record and the card have changed.
    const float before = card.Level();
    const int levelBefore = record.StatPoint2Level;
    const double price = card.cost;
    const auto* row = static_cast<const CStatPoint2Data*>(card.curEnhanceData);
    if (!InGameEnhanceManager::Instance()->EnhanceStatPoint2(row, card.curUserEnhanceDetailData,
                                                             static_cast<int>(CurAddLevel())))
        return false;
    // This tab does not go through Buy, so it queues the changed record itself, next to the
    // payment.
    Records().AddSaveUserData(record, record.GetEnhanceDataParamToUseEnhanceData(row));
    Items().AddItem(card.upgradeGoodsData, -price);
    card.Setup(row, CurAddLevel());
    CBackendLogManager::Instance()->AddLog_AwakeningBell(row, before, card.Level(), price);
    ApplyOpenedSlots(levelBefore);
    SetupStatLevelPanel();
    // The last stat opens when all others are complete.
    if (card.isMaxLevel)
        for (const auto& each : cards) each->Setup(each->CurEnhanceData(), CurAddLevel());
    return true;
}

// The slots that the new levels have opened, in the preset that the hero uses.
void CUIInGameCharacterPopup_StatPoint2Panel::ApplyOpenedSlots(int previousLevel) {
    const CUserStatEnhanceData& record = *UserStatEnhanceData();
    const Ref<InGameBuffManager> stats = InGameBuffManager::Instance();
    // The awakening level serves as the slot's number. Going from 3 to 5 applies slots 4 and 5; if
    // the level has not changed, the loop does not run.
    for (int level = previousLevel + 1; level <= record.StatPoint2Level; ++level)
        stats->SetStatEnhanceAwakenBuff(StatusType::None,
                                        record.GetStatAwakenDetailData(stats->curAwakenPresetNum, level));
}

void CUIInGameCharacterPopup_StatPoint2Panel::Save() {
    // Each raise only adds a log entry; the entries are inserted here, together with the save.
    SavingPanel::Save();
    CBackendLogManager::Instance()->InsertLog_AwakeningBell();
}

// The jewel and clover tabs differ here only in their rows; a purchase takes the path of
// StatPointTab::Raise.
GrowthListPanel::Rows CUIInGameCharacterPopup_JewelStatPanel::GetRows() const {
    return RowsOf(JewelStatDataList());
}

GrowthListPanel::Rows CUIInGameCharacterPopup_CloverStatPanel::GetRows() const {
    return RowsOf(CloverStatDataList());
}

GrowthListPanel::Rows CUIInGameCharacterPopup_EssencePanel::GetRows() const {
    return RowsOf(EssenceStatDataList());
}

void CUIInGameCharacterPopup_EssencePanel::Created() {
    // Only pointer-down is connected for this button, which is why EnhanceAllEssence asks for the
    // save itself and does not leave it to the release.
    EnhanceAllButtonCtrl->OnPointerDownCallback = {
        this, &CUIInGameCharacterPopup_EssencePanel::EnhanceAllEssenceCards};
    GrowthListPanel::Created();
}

void CUIInGameCharacterPopup_EssencePanel::Setup() {
    StatPointTab::Setup();
    GuideText->text = Localized("Msg_StageDrap");
    // Judged after the cards have been set up, as it reads their isMaxLevel. With no cards at all
    // the test is true and the button is grey.
    SetGrey(EnhanceAllButtonCtrl->Get<Button>(),
            std::ranges::all_of(cards, [](const auto& card) { return card->isMaxLevel; }));
}

void CUIInGameCharacterPopup_EssencePanel::Refuse(const Card& card) const {
    if (!card.curEnhanceData) return;
    const bool isAtTop = card.isMaxLevel || !card.canEnhance;
    AlertText(isAtTop ? "Msg_AlreadyMaxLevel" : "Msg_NotEnoughMaterial");
}

void CUIInGameCharacterPopup_EssencePanel::EnhanceAllEssenceCards() {
    // Made before the first raise and shown after the last, so that it spans all cards of this
    // press.
    const PowerChange power;
    int raised = 0, atTop = 0, all = 0;
    for (const auto& card : cards) {
        if (!card->Object().IsActive()) continue;
        const Result result = EnhanceAllEssence(static_cast<Card&>(*card));
        // A comparison adds 1 or 0. With five cards all at the top, atTop equals all and the
        // message says so; with four at the top and one too poor it speaks of missing material.
        raised += result == Result::Raised;
        atTop += result == Result::AtTop;
        ++all;
    }
    if (raised == 0) return AlertText(atTop == all ? "Msg_AlreadyMaxLevel" : "Msg_NotEnoughMaterial");
    power.Show();
    // EnhanceAllEssence does not renew the cards, so they are set up here, once for all.
    Setup();
}

// As many whole levels as are paid for, whatever step is chosen.
CUIInGameCharacterPopup_EssencePanel::Result CUIInGameCharacterPopup_EssencePanel::EnhanceAllEssence(
    Card& card) {
    if (!card.curEnhanceData || card.curEnhanceData->Data_Id < 1) return Result::NoRow;
    if (!card.canEnhance || card.isMaxLevel) return Result::AtTop;
    if (!card.upgradeGoodsData) return Result::NoRow;
    // card.cost is for the whole chosen step: 50 for ten levels makes 5 for one. With 23 in hand
    // that pays for 4 levels, and 3 are left over.
    const double price = card.cost / card.addLevel;
    const double paid = std::floor(Items().GetItemCount(card.upgradeGoodsData) / price);
    // The division above may have had a price of 0; in floating point that does not stop the
    // program, and the result is thrown away here because the price is tested first.
    if (price <= 0 || paid < 1) return Result::TooPoor;
    // Never beyond the top: at level 98 of 100 only 2 of 4 affordable levels are bought, and the
    // price below is for those 2.
    const float levels = std::min(static_cast<float>(paid), card.curEnhanceData->Max_Level - card.Level());
    Buy(card, card.upgradeGoodsData, price * levels, levels);
    hasChangedData = true;
    SaveInGameData(2);
    OnEnhance.Raise();
    return Result::Raised;
}

GrowthListPanel::Rows CUIInGameCharacterPopup_OrcPanel::GetRows() const {
    return RowsOf(OrcStatDataList());
}

void CUIInGameCharacterPopup_OrcPanel::Created() {
    enhanceButtonCtrl->OnPointerDownCallback = {
        this, &CUIInGameCharacterPopup_OrcPanel::HandlePointerDownEnhanceButton};
    enhanceButtonCtrl->OnPointerUpCallback = {this,
                                              &CUIInGameCharacterPopup_OrcPanel::HandlePointerUpCallback};
    GrowthListPanel::Created();
}

void CUIInGameCharacterPopup_OrcPanel::Setup() {
    StatPointTab::Setup();
    // The cards lose their own buttons, since all of them are raised by the one enhanceButton.
    // This follows the base Setup, which prepares the cards.
    for (const auto& card : cards) card->enhanceButton->Object().SetActive(false);
    ShowPrice();
}

// Both the price display and the random choice go by this list, so the button shows the top level
// exactly when a press would find no card.
std::vector<Ref<GrowthCard>> CUIInGameCharacterPopup_OrcPanel::BelowTop() const {
    std::vector<Ref<GrowthCard>> open;
    for (const auto& card : cards)
        if (card->Object().IsActive() && card->CurEnhanceData() && !card->isMaxLevel) open.push_back(card);
    return open;
}

void CUIInGameCharacterPopup_OrcPanel::ShowPrice() {
    if (BelowTop().empty()) return enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    enhanceButton->ShowPrice(Items().GetItemData(DataId::OrcSoul), Localized("Name_Enhance"),
                             NeedUpgradeValue);
}

void CUIInGameCharacterPopup_OrcPanel::HandlePointerDownEnhanceButton() {
    const std::vector<Ref<GrowthCard>> open = BelowTop();
    if (open.empty()) return AlertText("Msg_AllStatsAtTop");
    // The player does not choose the stat: one of the open cards is drawn for each press.
    Press(*open[random.Integer(0, static_cast<int>(open.size()))]);
    // The press may have brought the last open card to the top, so the button is shown anew.
    ShowPrice();
}

bool CUIInGameCharacterPopup_OrcPanel::Raise(GrowthCard& raised) {
    auto& card = static_cast<Card&>(raised);
    const CItemDataBase* souls = Items().GetItemData(DataId::OrcSoul);
    // The top level is not tested here, because BelowTop has already left such cards out of the
    // draw.
    if (!souls || !card.canEnhance) return false;
    if (Items().GetItemCount(souls) < NeedUpgradeValue) return AlertText("Msg_NotEnoughMaterial"), false;
    // NeedUpgradeValue is the price of one press, whatever the card's own cost and goods are.
    Buy(card, souls, NeedUpgradeValue, card.addLevel);
    card.Setup(card.curEnhanceData, 1);
    return true;
}

}  // namespace lamp
