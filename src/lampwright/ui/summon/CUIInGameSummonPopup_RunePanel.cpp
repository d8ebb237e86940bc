/*
 * Draws runes, sets them into slots and pays out the rewards of the summon levels, with each part
 * of the screen filled from the same rune record. A draw takes the price and stores the rune as
 * NewRune before the player is asked about it; HandleEquipRune then puts it into its slot and
 * moves the buffs. Setup has to run before a tap is handled, since it picks the first slot and
 * finds the summon level that the handlers read. What changes the record also queues the changed
 * fields for saving and draws the affected parts again.
 */
#include "lampwright/ui/summon/CUIInGameSummonPopup_RunePanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/PowerChange.h"
#include "lampwright/ui/summon/CUIInGameRunePopups.h"

namespace lamp {

DESCRIBE(CUIInGameSummonPopup_RunePanel, CUIPanelBase, rundSlotCards, runeColorEffectCards, slotNumText,
         levelText, iconImage, statCards, totalLevelText, totalLevelStatText, summonLevelText,
         summonGaugeText, summonRateInfoText, summonGaugeImage, rewardCard, infoButton, summonButton,
         emptyPanel)

static CUserRuneData& Runes() {
    return *UserRuneData();
}

void CUIInGameSummonPopup_RunePanel::Created() {
    using Panel = CUIInGameSummonPopup_RunePanel;
    ListenToEach(rundSlotCards, this, &Panel::OnClickRuneSlotCards);
    rewardCard->Button()->onClick.Add(this, &Panel::OnClickRewardCard);
    infoButton->onClick.Add(this, &Panel::OnClickInfoButton);
    summonButton->Button()->onClick.Add(this, &Panel::OnClickSummonButton);
    // Its shade says "not yet" here, not "taken".
    rewardCard->receivedPanel->Object().Child(0)->SetActive(false);
}

void CUIInGameSummonPopup_RunePanel::Setup() {
    // Goes first: it makes sure that a card is chosen, and SetupSlotInfoPanel reads that card.
    SetupSlotPanel();
    SetupColorEffectPanel();
    SetupSlotInfoPanel();
    SetupTotalLevelEffectPanel();
    SetupSummonPanel();
}

// The game may have ended before the last one was answered.
void CUIInGameSummonPopup_RunePanel::ShowPanel() {
    SavingPanel::ShowPanel();
    if (Runes().NewRune.SlotNum > 0) AskForNewRune();
}

void CUIInGameSummonPopup_RunePanel::AskForNewRune() {
    if (const auto popup = Open<CUIInGameRuneSummonResultPopup>(Runes().NewRune))
        popup->OnEquipAction = {this, &CUIInGameSummonPopup_RunePanel::HandleEquipRune};
}

void CUIInGameSummonPopup_RunePanel::SetupSlotPanel() {
    for (int i = 0; i < std::ssize(rundSlotCards); ++i)
        rundSlotCards[i]->Setup(i + 1, Runes().GetUserRuneDetailData(i + 1));
    // Only the first run picks a card, so a later Setup, such as the one after equipping, keeps
    // the player's choice.
    if (!curSelectCard) Select(rundSlotCards[0]);
}

void CUIInGameSummonPopup_RunePanel::Select(const Ref<UIInGameRuneSlotCard>& card) {
    curSelectCard = card;
    for (const auto& each : rundSlotCards) each->SetActiveSelectPanel(each == card);
}

void CUIInGameSummonPopup_RunePanel::OnClickRuneSlotCards(int card) {
    Select(rundSlotCards[card]);
    SetupSlotInfoPanel();
}

void CUIInGameSummonPopup_RunePanel::SetupColorEffectPanel() {
    for (int i = 0; i < std::ssize(runeColorEffectCards); ++i) {
        // Colours count from 1 and cards from 0: the card at index 2 shows how many runes have
        // colour 3.
        const auto hasColor = [=](const auto& rune) { return rune->Color == i + 1; };
        runeColorEffectCards[i]->Setup(
            i + 1, static_cast<int>(std::ranges::count_if(Runes().RuneDataList, hasColor)));
    }
}

void CUIInGameSummonPopup_RunePanel::SetupSlotInfoPanel() {
    const RuneEntry& rune = curSelectCard->userRuneDetailData;
    // Without a row the slot is shown as empty, whether it holds no rune or the card has no chart
    // row for it. A blank row and level 0 then go to the stat cards.
    const CRuneData* row = rune ? curSelectCard->runeData : nullptr;
    slotNumText->text = Localized("Name_Slot_" + ToText(curSelectCard->SlotNum()));
    emptyPanel->Show(!row);
    ShowRuneIcon(iconImage, row);
    levelText->text = row ? RuneLevelText(rune->Level) : "";
    ShowRuneStats(statCards, row ? *row : CRuneData(), row ? rune->Level : 0,
                  row ? rune->StatIds : std::vector<int>());
}

void CUIInGameSummonPopup_RunePanel::SetupTotalLevelEffectPanel() {
    const SystemScriptableData& tunables = Tunables();
    int total = 0;
    for (const RuneEntry& rune : Runes().RuneDataList) total += rune->Level;
    const CStatData* stat = Charts().GetStatData(tunables.Rune_Level_Id);
    totalLevelText->text = GoodText(ToText(total));
    totalLevelStatText->text =
        (stat ? Localized(stat->TextCode_Name) : "") + "\n" +
        GoodText("+" + StatText(tunables.Rune_Level_Value * total, StatusValueType::Percent));
}

// None in a gap between two rows.
static const CRuneSummonData* SummonLevelAt(double draws) {
    const auto& levels = RuneSummonDataList();
    if (levels.empty()) return nullptr;
    // A row holds from Exp_Start up to but not including Exp_End. With rows 0 to 10 and 10 to 30,
    // a count of 10 falls into the second.
    for (const CRuneSummonData* row : levels)
        if (draws >= row->Exp_Start && draws < row->Exp_End) return row;
    // Before the first draw a table that starts at 1 still gives its first row; beyond the end the
    // last row stays in force.
    if (draws < 1) return levels.front();
    return draws >= levels.back()->Exp_End ? levels.back() : nullptr;
}

void CUIInGameSummonPopup_RunePanel::SetupSummonPanel() {
    const CRuneSummonData* row = SummonLevelAt(Runes().SummonCount);
    if (!row) return;
    // Set before SetupRewardCard, which compares the next reward with this level.
    runeSummonData = row;
    const bool isHighest = row->Level >= RuneSummonDataList().back()->Level;
    // The gauge counts within the level: 15 draws in a row from 10 to 30 show 5 / 20 and fill a
    // quarter.
    const double done = Runes().SummonCount - row->Exp_Start, whole = row->Exp_End - row->Exp_Start;
    summonLevelText->text = isHighest ? "Lv.MAX" : RuneLevelText(row->Level);
    summonGaugeText->text = Format("{0} / {1}", Number(done, "0"), Number(whole, "0"));
    summonGaugeImage->fill = static_cast<float>(done / whole);
    SetupRewardCard();
    summonButton->ShowPrice(Items().GetItemData(row->Need_Goods_Id), Localized("Name_RuneSummon"),
                            row->Need_Goods_Value);

    std::string rates;
    for (const float rate : Tunables().RuneLevelRate)
        rates += Format(rates.empty() ? "{0}%" : " / {0}%", rate * 100);
    // The lower end stops at 1: level 1 shows 1 ~ 3, level 5 shows 3 ~ 7.
    summonRateInfoText->text =
        Format("<size=30>Lv.{0} ~ {1}</size>\n({2})", std::max(row->Level - 2, 1), row->Level + 2, rates);
}

// The last level has no reward: one is due once its level has been passed.
void CUIInGameSummonPopup_RunePanel::SetupRewardCard() {
    const auto& levels = RuneSummonDataList();
    // Rewards are taken in order of level, so the last one taken is all that has to be kept. With
    // ReceivedReward at 2 and the summon at level 4, level 3 gets the red dot; with the summon
    // still at level 3 it gets the shade.
    const int next = Runes().ReceivedReward + 1;
    const auto found = std::ranges::find(levels, next, &CRuneSummonData::Level);
    nextRewardSummonData = next < levels.back()->Level && found != levels.end() ? *found : nullptr;
    rewardCard->Object().SetActive(nextRewardSummonData != nullptr);
    if (!nextRewardSummonData) return;
    rewardCard->Setup(Items().GetItemData(nextRewardSummonData->Reward_Id),
                      nextRewardSummonData->Reward_Value);
    rewardCard->SetActiveReceivedPanel(next >= runeSummonData->Level);
    rewardCard->SetActiveRedDot(next < runeSummonData->Level);
}

void CUIInGameSummonPopup_RunePanel::OnClickInfoButton() {
    Open<CUIInGameRuneInfoPopup>();
}

void CUIInGameSummonPopup_RunePanel::OnClickSummonButton() {
    const CItemDataBase* goods =
        runeSummonData ? Items().GetItemData(runeSummonData->Need_Goods_Id) : nullptr;
    if (!goods) return;
    // All that can turn the draw down comes before the first change, so a draw without enough
    // goods or without a rune costs nothing.
    const double cost = runeSummonData->Need_Goods_Value;
    if (cost > Items().GetItemCount(goods)) return AlertText("Msg_NotEnoughMaterial");
    const std::optional<CUserRuneDetailData> rune = DrawRune(runeSummonData->Level);
    if (!rune) return;

    CBackendLogManager::Instance()->AddLog_UsingRuneLog(goods, cost);
    // What was changed before goes out on its own: the price and the rune belong into one transaction.
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Items().AddItem(goods, -cost);
    Runes().SummonCount += 1;
    // Stored together with the price before the question is put, so that ShowPanel can ask again
    // if no answer came.
    Runes().NewRune = {*rune};
    Records().AddSaveUserData(Runes(), Runes().GetSummonCountParam());
    Records().AddSaveUserData(Runes(), Runes().GetNewRuneParam());
    SetupSummonPanel();
    hasChangedData = true;
    SaveInGameData(2);
    AskForNewRune();
}

void CUIInGameSummonPopup_RunePanel::HandleEquipRune(CUserRuneDetailData drawn) {
    const Ref<InGameBuffManager> hero = InGameBuffManager::Instance();
    const Ref<CBackendLogManager> log = CBackendLogManager::Instance();
    const int slot = drawn.SlotNum;
    // Stands before the first buff change and is shown after the last, so the whole swap lies
    // between.
    const PowerChange power;
    RuneEntry rune = Runes().GetUserRuneDetailData(slot);
    log->AddLog_PrevRuneLog(slot, rune);
    if (rune) {
        // The entry is overwritten in place, so the old values are copied for the comparison
        // below. Going from colour 2, level 3 to colour 2, level 5 passes false for the colour and
        // true for the level. The old buff is released while the entry still holds the old stats.
        const CUserRuneDetailData before = *rune;
        hero->ReleaseRuneBuff(rune, false);
        *rune = drawn;
        hero->SetRuneBuff(rune, before.Color != rune->Color, before.Level != rune->Level, false);
    } else {
        // An empty slot gets a new entry, so both colour and level count as changed. The chart has
        // to have a row for this slot and colour.
        rune = Runes().CreateRuneDetailData(*FindRune(slot, drawn.Color), drawn.Level, drawn.StatIds);
        hero->SetRuneBuff(rune, true, true, false);
    }
    log->AddLog_NextRuneLog(slot, rune);
    power.Show();

    Records().AddSaveUserData(Runes(), Runes().GetParam(rune));
    hasChangedData = true;
    SaveInGameData(2);
    Setup();
    rundSlotCards[slot - 1]->PlayEffect();
}

// One level at a time.
void CUIInGameSummonPopup_RunePanel::OnClickRewardCard() {
    // The same rule as for the red dot. At summon level 5 with ReceivedReward at 1, three taps
    // bring the rewards of levels 2, 3 and 4.
    if (!nextRewardSummonData || nextRewardSummonData->Level >= runeSummonData->Level) return;
    const std::vector<CRewardDataBase> rewards = {
        {Items().GetItemData(nextRewardSummonData->Reward_Id), nextRewardSummonData->Reward_Value}};
    Items().AddItems(rewards);
    Runes().ReceivedReward = nextRewardSummonData->Level;
    Records().AddSaveUserData(Runes(), Runes().GetReceivedRewardParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    SetupSummonPanel();
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    if (const auto popup = root->ShowPopup<CUIRewardPopup>(root->InGameSubPanel)) popup->ShowRewards(rewards);
}

void CUIInGameSummonPopup_RunePanel::Save() {
    SavingPanel::Save();
    CBackendLogManager::Instance()->InsertLog_Rune();
}

}  // namespace lamp
