/*
 * Runs the awakening of planet slots. Setup collects the rows of the chosen planet, picks the slot
 * in focus, and then draws the planets, slots, bonus and prices from that choice. Awakening and
 * resetting go through InGameEnhanceManager; only if it succeeds are goods taken, the change
 * saved, the panel set up again and the buffs brought in line. The slot cards keep the player's
 * records, and the reset price is counted from them, so they must be filled before it is shown.
 * Holding the awakening button can also reset the slots when auto reset is on.
 */
#include "lampwright/ui/growth/PowerAwakening.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

using TransAwakenPanel = CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel;

DESCRIBE(UIInGamePowerAwakenSlotCard, Component, statIconImage, gradeIconImage, lineActiveImage, selectPanel,
         lockPanel, lockText, lockButton, lockUnactiveImage, lockActiveImage, slotNumText, statInfoCard, SG)
DESCRIBE(CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel, CUIPanelBase, menuButtons, innerBgImage,
         inGamePowerAwakenSlotCards, resetLockButton, autoResetButton, resetLockGradeImage,
         autoResetCheckImage, resetLockText, resetButton, awakenbutton, awakenbuttonCtrl,
         curTotalPlanetAtkGaugeImage, curTotalPlanetAtkGaugeText, statInfoText, ssGradeStatInfoText,
         ssGradeLockPanel, slotPerGradeRateCards, gradeRateCards)
OPTIONAL_FIELDS(CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel, resetLockGrades)

constexpr int lastSlot = 7, bestPowerGrade = 6;

// Takes a fraction, so 0.25 becomes 25 before it is formatted.
static std::string Percent(double value) {
    return CGameUtils::ToCurrencyString(value * 100, StatusValueType::Percent);
}

// A record alone is not enough: a slot that was opened but not yet awakened, or was emptied, has
// one without a stat or value.
bool UIInGamePowerAwakenSlotCard::IsAwakened() const {
    return userPowerAwakenDetailData && userPowerAwakenDetailData->StatId > 0 &&
           userPowerAwakenDetailData->StatValue > 0;
}

// An empty slot never counts as locked, so there can be no more locked slots than awakened ones.
bool UIInGamePowerAwakenSlotCard::IsLock() const {
    return IsAwakened() && userPowerAwakenDetailData->IsLock;
}

void UIInGamePowerAwakenSlotCard::Setup(const CPowerAwakeningData* row, const Record& record, bool isFocus) {
    if (!row) return;
    powerAwakeningData = row;
    // The record is stored before IsAwakened and IsLock are asked, since both read it from the
    // card.
    userPowerAwakenDetailData = record;
    const bool isActive = IsAwakened();
    slotNumText->text =
        Format("{0} [{1}]", Localized("Name_Num", {ToText(row->Slot_Id)}),
               isActive ? GoodText(Localized("Name_Activation")) : DimText(Localized("Name_Inactive")));
    // The stat comes from the row and not from the record, so an inactive slot already shows what
    // it would raise.
    const CStatData* stat = Charts().GetStatData(row->Stat_Id);
    if (stat) ShowPicture(statIconImage, AtlasType::IconAtlas, stat->Icon);
    statInfoCard->Setup(stat, "+" + (isActive ? Percent(record->StatValue) : "0"));
    statInfoCard->SetNameColor(isActive ? Colour{1, 1, 1} : dimTone);
    statInfoCard->SetValueColor(isActive ? goodTone : dimTone);
    gradeIconImage->Object().SetActive(isActive);
    if (isActive)
        ShowPicture(gradeIconImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(record->Grade));
    lockButton->Object().SetActive(isActive);
    lockActiveImage->Object().SetActive(IsLock());
    lockUnactiveImage->Object().SetActive(!IsLock());
    selectPanel->Object().SetActive(isFocus);
    // The line lights up as soon as the slot is opened, awakened or not. The first slot has none
    // before it to be joined to.
    lineActiveImage->Object().SetActive(record && row->Slot_Id > 1);
}

static std::string Condition(const CDungeonUniverseData& stage) {
    return Localized("Msg_NeedClearPlanetStage", {Localized(stage.TextCode_Name), ToText(stage.Stage_Level)});
}

// Takes the stage that is still to be cleared; null takes the lock away.
void UIInGamePowerAwakenSlotCard::SetLock(const CDungeonUniverseData* openingStage) {
    lockPanel->Object().SetActive(openingStage != nullptr);
    if (openingStage) lockText->text = Condition(*openingStage);
}

void UIInGamePowerAwakenSlotCard::ShowEffect(int gradeType) {
    SG->Play(gradeType == 6 ? "got_SS_grade" : gradeType == 5 ? "got_S_grade" : "got_A_grade", 2);
}

void TransAwakenPanel::Created() {
    ListenToEach(menuButtons, this, &TransAwakenPanel::OnClickMenuButtons);
    ListenToEach(inGamePowerAwakenSlotCards, this, &TransAwakenPanel::OnClickSlotLockButton);
    resetLockButton->onClick.Add(this, &TransAwakenPanel::OnClickResetLockButton);
    resetButton->Button()->onClick.Add(this, &TransAwakenPanel::OnClickResetButton);
    autoResetButton->onClick.Add(this, &TransAwakenPanel::OnClickAutoResetButton);
    awakenbuttonCtrl->OnPointerDownCallback = {this, &TransAwakenPanel::HandleAwakenButtonDown};
}

void TransAwakenPanel::Setup() {
    powerAwakeningDatas.clear();
    for (const auto* row : PowerAwakeningDataList())
        if (row->PowerAwakening_Type == Planet()) powerAwakeningDatas.push_back(row);
    // ChooseFocus takes the first row, so an empty list has to end here.
    if (powerAwakeningDatas.empty()) return;
    // The focus comes first because it may open a slot, which ShowSlots then draws. ShowFocus
    // comes last because the reset price is counted from the filled cards.
    ChooseFocus();
    ShowPlanets();
    ShowSlots();
    ShowBonus();
    ShowFocus();
}

int TransAwakenPanel::ClearLevel(int planet) const {
    return UserDungeonData()->GetUniverseDungeonClearLevel(planet);
}

// The stage of the planet's dungeon that opens the slot.
const CDungeonUniverseData* TransAwakenPanel::OpeningStage(int slot) const {
    for (const auto* stage : DungeonUniverseDataList())
        if (static_cast<int>(stage->Universe_Type) == Planet() && stage->Reward_Slot == slot) return stage;
    return nullptr;
}

// Null has two meanings: the stage is cleared, or no stage opens this slot. For a slot opened at
// stage 5, a clear level of 4 returns the stage and 5 returns null.
const CDungeonUniverseData* TransAwakenPanel::StageToClear(int slot) const {
    const CDungeonUniverseData* stage = OpeningStage(slot);
    return stage && ClearLevel(Planet()) < stage->Stage_Level ? stage : nullptr;
}

// The first slot that is not awakened, else the last one. The next one opens when those before it are done.
void TransAwakenPanel::ChooseFocus() {
    // Stays 0 if no row can take the focus; the buttons then treat the planet as locked.
    slotId = 0;
    powerAwakeningData = powerAwakeningDatas.front();
    for (const auto* row : powerAwakeningDatas) {
        const auto record = UserPowerAwakenData()->GetUserPowerAwakenDetailData(row);
        const bool isAwakened = record && record->StatId > 0 && record->StatValue > 0;
        // With slots 1 and 2 awakened and 3 not, the focus goes to 3. Only the last row may take
        // it while already awakened.
        if (isAwakened && row != powerAwakeningDatas.back()) continue;
        // StageToClear would return null here too, and the slot would be opened although nothing
        // opens it.
        if (!record && !OpeningStage(row->Slot_Id)) continue;
        // A slot whose stage is not cleared still gets the focus, but no record; ShowFocus then
        // names the stage.
        if (!record && !StageToClear(row->Slot_Id)) OpenSlot(*row);
        slotId = row->Slot_Id;
        powerAwakeningData = row;
        return;
    }
}

void TransAwakenPanel::OpenSlot(const CPowerAwakeningData& row) {
    CUserPowerAwakenData& record = *UserPowerAwakenData();
    record.CreatePowerAwakenData(row.PowerAwakening_Id, Planet(), row.Slot_Id);
    // The record is queued after the slot was created, so that its parameters include it. Merely
    // showing the panel can therefore lead to a save.
    Records().AddSaveUserData(record, record.GetParam(&row));
    Change();
}

void TransAwakenPanel::Change() {
    hasChangedData = true;
    SaveInGameData(3);
}

// A planet opens when the one before it has as many stages behind it as the first one has.
bool TransAwakenPanel::IsPlanetLocked(int planet) const {
    const auto stages = std::ranges::count_if(DungeonUniverseDataList(), [](const auto* stage) {
        return stage->Universe_Type == UniverseType::Earth;
    });
    // If the first planet has 20 stages, planet 3 opens once planet 2 is cleared up to 20. Without
    // any such stages 20 is assumed, and the first planet is never locked.
    return planet > 1 && ClearLevel(planet - 1) < (stages > 0 ? stages : 20);
}

void TransAwakenPanel::ShowPlanets() {
    for (int i = 0; i < static_cast<int>(menuButtons.size()); ++i) {
        // Buttons count from 0 and planets from 1, hence the added 1 in the text key and the lock
        // check.
        menuButtons[i]->SetText(Localized("Universe_Name_" + ToText(i + 1)));
        menuButtons[i]->SetActiveLockPanel(IsPlanetLocked(i + 1));
        menuButtons[i]->SetActiveOnImage(i == menuIdx);
    }
    ShowPicture(innerBgImage, AtlasType::IconAtlas, "Planet_" + Number(Planet(), "00") + "_Icon");
}

void TransAwakenPanel::OnClickMenuButtons(int idx) {
    // A locked planet only brings its message; the chosen planet stays as it was.
    if (menuButtons[idx]->IsLock()) return AlertText("Universe_Lock_" + ToText(idx + 1));
    menuIdx = idx;
    Setup();
}

void TransAwakenPanel::ShowSlots() {
    FillCards(inGamePowerAwakenSlotCards, powerAwakeningDatas,
              [this](UIInGamePowerAwakenSlotCard& card, const CPowerAwakeningData* row) {
                  card.Setup(row, UserPowerAwakenData()->GetUserPowerAwakenDetailData(row),
                             row == powerAwakeningData);
                  card.SetLock(StageToClear(row->Slot_Id));
              });
}

// What the planet gives besides: for each slot of a high grade, and when all of them are of the best.
void TransAwakenPanel::ShowBonus() {
    const SystemScriptableData& tunables = Tunables();
    const std::vector<float>* values = tunables.PowerAwakening_Step_Stat_Values.Find(Planet());
    const std::vector<int>& steps = tunables.PowerAwakening_Step_Stat_Grade;
    // The shorter list sets the count, so both can be read by the same index. A planet without
    // values gets 0 and an empty gauge.
    const size_t count = values ? std::min(steps.size(), values->size()) : 0;
    double sum = 0;
    size_t best = 0;
    for (const auto& slot : UserPowerAwakenData()->GetUserPowerAwakenDetailDatas(Planet())) {
        best += static_cast<int>(slot->Grade) >= bestPowerGrade;
        // Each slot adds the value of its own grade: with 0.1 for grade 5 and 0.2 for grade 6, one
        // slot of 5 and two of 6 give 0.5.
        for (size_t i = 0; i < count; ++i)
            if (steps[i] == static_cast<int>(slot->Grade)) sum += (*values)[i];
    }
    for (size_t i = 0; i < slotPerGradeRateCards.size(); ++i) {
        slotPerGradeRateCards[i]->Object().SetActive(i < count);
        if (i < count) slotPerGradeRateCards[i]->Setup(steps[i], (*values)[i]);
    }
    // The full gauge is the last step's value for every slot, so the last step has to be the
    // highest. With 0.2 and seven slots that is 1.4, and a sum of 0.5 fills about 36%.
    const double most = count ? (*values)[count - 1] * static_cast<double>(powerAwakeningDatas.size()) : 0;
    curTotalPlanetAtkGaugeImage->fill = most > 0 ? static_cast<float>(sum / most) : 0;
    curTotalPlanetAtkGaugeText->text = Format("{0} / {1}", Percent(sum), Percent(most));

    const size_t planet = menuIdx;
    const CStatData* stat = planet < tunables.PowerAwakening_SS_Stat_Ids.size()
                                ? Charts().GetStatData(tunables.PowerAwakening_SS_Stat_Ids[planet])
                                : nullptr;
    const bool hasValue = stat && planet < tunables.PowerAwakening_SS_Stat_Values.size();
    // Records are counted against rows, so a slot that was never opened also keeps the bonus
    // locked.
    const bool isBest = best >= powerAwakeningDatas.size();
    ssGradeLockPanel->Object().SetActive(!isBest);
    const std::string gain = hasValue ? Percent(tunables.PowerAwakening_SS_Stat_Values[planet]) : "";
    ssGradeStatInfoText->text =
        hasValue ? Localized("Msg_PowerAwakenSSGradeEffect",
                             {Localized(stat->TextCode_Name), isBest ? GoodText(gain) : DimText(gain)})
                 : "";
}

void TransAwakenPanel::ShowFocus() {
    const CPowerAwakeningData& row = *powerAwakeningData;
    const CStatData* stat = Charts().GetStatData(row.Stat_Id);
    const CDungeonUniverseData* stage = StageToClear(row.Slot_Id);
    if (stage)
        statInfoText->text = Condition(*stage);
    else if (stat && !row.Values.empty())
        statInfoText->text = Localized(stat->TextCode_Name) + " " +
                             GoodText(Percent(row.Values.front()) + "~" + Percent(row.Values.back()));

    const auto record = UserPowerAwakenData()->GetUserPowerAwakenDetailData(&row);
    // Only the last slot can be in focus and finished at once, since ChooseFocus passes over the
    // others when they are awakened.
    const bool isDone =
        slotId == lastSlot && record && (record->StatId > 0 || record->Grade != GradeType::None);
    // HandleAwakenButtonDown relies on this flag, so it has to be set each time the focus or the
    // records change.
    canPowerAwaken = slotId > 0 && !stage && !isDone;
    const CItemDataBase* goods = Items().GetItemData(row.Used_Item_Id);
    if (canPowerAwaken)
        awakenbutton->ShowPrice(goods, Localized("Tab_Character_Awaken"), row.Used_Item_Value);
    else
        awakenbutton->Setup(goods, Localized("Tab_Character_Awaken"), "-");
    // The rates begin with grade 1, so index 0 belongs to it. The shorter of the two lists ends
    // the loop.
    for (size_t i = 0; i < gradeRateCards.size() && i < row.Rates.size(); ++i)
        gradeRateCards[i]->Setup(static_cast<int>(i) + 1, row.Rates[i]);
    autoResetCheckImage->Object().SetActive(isAutoReset);
    ShowResetPrice();
}

// An entry of -1 means that no grade is chosen.
int TransAwakenPanel::LockGrade() const {
    return resetLockGrades[resetLockIdx];
}

int TransAwakenPanel::CountLocked() const {
    return static_cast<int>(
        std::ranges::count_if(inGamePowerAwakenSlotCards, [](const auto& card) { return card->IsLock(); }));
}

int TransAwakenPanel::CountAwakened() const {
    return static_cast<int>(std::ranges::count_if(inGamePowerAwakenSlotCards,
                                                  [](const auto& card) { return card->IsAwakened(); }));
}

double TransAwakenPanel::ResetPrice() const {
    const int locked = CountLocked();
    // Only locks cost something: at 100 each, two locks among five awakened slots make 200, and
    // none make it free. If all are locked the price is 0 but nothing can be reset, so callers
    // check the counts as well.
    return locked < CountAwakened() ? Tunables().PowerAwakening_Reset_Lock_Cost * locked : 0;
}

void TransAwakenPanel::ShowResetPrice() {
    const CItemDataBase* goods = Items().GetItemData(Tunables().PowerAwakening_Reset_Item_Id);
    resetButton->ShowPrice(goods, Localized("Name_Reset"), ResetPrice());
    // Also grey when nothing is awakened, as 0 is not below 0.
    SetGrey(resetButton->Button(), CountLocked() >= CountAwakened());
    const bool hasGrade = LockGrade() != -1;
    resetLockGradeImage->Object().SetActive(hasGrade);
    if (hasGrade)
        ShowPicture(resetLockGradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(LockGrade()));
    resetLockText->text = Localized(hasGrade ? "Name_GradeLock" : "Name_NotLock");
}

void TransAwakenPanel::OnClickResetLockButton() {
    // Goes round: with three entries the choice runs 0, 1, 2 and then 0 again.
    resetLockIdx = (resetLockIdx + 1) % static_cast<int>(resetLockGrades.size());
    ShowResetPrice();
}

void TransAwakenPanel::OnClickAutoResetButton() {
    isAutoReset = !isAutoReset;
    autoResetCheckImage->Object().SetActive(isAutoReset);
}

// A slot of the best grade stays locked.
void TransAwakenPanel::OnClickSlotLockButton(int place) {
    const auto& card = inGamePowerAwakenSlotCards[place];
    if (!card->IsAwakened()) return;
    if (card->IsLock() && static_cast<int>(card->userPowerAwakenDetailData->Grade) >= bestPowerGrade) return;
    if (!InGameEnhanceManager::Instance()->ChangeActivePowerAwakenLock(card->powerAwakeningData)) return;
    Change();
    // A lock changes neither the focus nor the bonus, so drawing this card and the reset price
    // again is enough.
    card->Setup(card->powerAwakeningData, card->userPowerAwakenDetailData,
                card->powerAwakeningData == powerAwakeningData);
    ShowResetPrice();
}

void TransAwakenPanel::TellLocked() {
    if (OpeningStage(1)) AlertText("Universe_Lock_" + ToText(Planet()));
}

// Runs again and again while the button is held, so cases that bring an alert stop the hold first,
// or the message would repeat.
void TransAwakenPanel::HandleAwakenButtonDown() {
    if (slotId <= 0) {
        awakenbuttonCtrl->StopPointerDown();
        return TellLocked();
    }
    if (!canPowerAwaken) {
        // Nothing can be awakened in the focus now, so with auto reset on the same hold empties
        // the slots and can then go on awakening.
        if (isAutoReset) OnClickResetButton();
        return;
    }
    const CItemDataBase* goods = Items().GetItemData(powerAwakeningData->Used_Item_Id);
    if (!goods) return;
    if (Items().GetItemCount(goods) < powerAwakeningData->Used_Item_Value) {
        awakenbuttonCtrl->StopPointerDown();
        return AlertText("Msg_NotEnoughMaterial");
    }
    HandleAwakenAction();
}

void TransAwakenPanel::HandleAwakenAction() {
    // Refers to the row itself and not to the focus, because Setup below may move the focus to the
    // next slot while the buff and the effect still belong to this one.
    const CPowerAwakeningData& row = *powerAwakeningData;
    const CItemDataBase* goods = Items().GetItemData(row.Used_Item_Id);
    const Ref<CBackendLogManager> serverLog = CBackendLogManager::Instance();
    serverLog->AddLog_PowerAwaken_BeforeGoods(goods);
    // Goods are taken only after the manager has accepted the awakening, so a refusal costs
    // nothing.
    if (!InGameEnhanceManager::Instance()->PowerAwakenSlot(&row, LockGrade())) return;
    Items().AddItem(goods, -row.Used_Item_Value);
    const auto record = UserPowerAwakenData()->GetUserPowerAwakenDetailData(&row);
    serverLog->AddLog_PowerAwaken_Awaken(&row, record);
    serverLog->AddLog_PowerAwaken_AfterGoods(goods);
    Change();
    Setup();
    InGameBuffManager::Instance()->SetCharPowerAwakenBuff(record, true);
    // Grade B and below get no effect. For the others it is played after Setup, on the card that
    // now holds the row.
    if (record->Grade <= GradeType::Grade_B) return;
    for (const auto& card : inGamePowerAwakenSlotCards)
        if (card->powerAwakeningData == &row) card->ShowEffect(static_cast<int>(record->Grade));
}

void TransAwakenPanel::OnClickResetButton() {
    const CItemDataBase* goods = Items().GetItemData(Tunables().PowerAwakening_Reset_Item_Id);
    const bool hasFree = CountLocked() < CountAwakened();
    const bool isPaidFor = Items().GetItemCount(goods) >= ResetPrice();
    if (slotId <= 0) TellLocked();
    if (hasFree && !isPaidFor) AlertText("Msg_NotEnoughMaterial");
    // Any of these reasons also ends auto reset. The click handler flips the setting, so it may
    // only be called while it is on.
    if (slotId <= 0 || !hasFree || !isPaidFor) {
        if (isAutoReset) OnClickAutoResetButton();
        return;
    }
    // A free slot of at least the chosen grade would be lost, so the player is asked: with grade 5
    // chosen, an unlocked 5 or 6 is enough. The choice of -1 needs its own test below, as any
    // grade is above it.
    const bool hasGood = std::ranges::any_of(inGamePowerAwakenSlotCards, [this](const auto& card) {
        return card->IsAwakened() && !card->IsLock() &&
               static_cast<int>(card->userPowerAwakenDetailData->Grade) >= LockGrade();
    });
    if (!hasGood || LockGrade() == -1) return HandleResetAction();
    awakenbuttonCtrl->StopPointerDown();  // a held button asks once
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_ResetRecommanded")))
        popup->SetConfirm(Localized("Name_Reset"), {this, &TransAwakenPanel::HandleResetAction})
            ->SetClose("", {});
}

void TransAwakenPanel::HandleResetAction() {
    // Read before the reset, which changes the counts behind it: with two locked of five, only the
    // two locked ones remain awakened afterwards, and the price would come out as 0.
    const double price = ResetPrice();
    const auto emptied = InGameEnhanceManager::Instance()->ResetPowerAwaken(Planet());
    if (!emptied) return;
    // The buffs of the emptied slots are released from what the manager returned, as the slots
    // themselves no longer hold those stats.
    InGameBuffManager::Instance()->ReleaseCharPowerAwakenBuffs(*emptied, true);
    Items().AddItem(Items().GetItemData(Tunables().PowerAwakening_Reset_Item_Id), -price);
    Change();
    Setup();
}

void TransAwakenPanel::Save() {
    // The log entry follows the save of the base panel.
    SavingPanel::Save();
    CBackendLogManager::Instance()->InsertLog_PowerAwaken();
}

void TransAwakenPanel::ClosePanel() {
    // Auto reset does not outlast the panel, so a later hold cannot empty slots unless it is
    // switched on again.
    isAutoReset = false;
    SavingPanel::ClosePanel();
}

}  // namespace lamp
