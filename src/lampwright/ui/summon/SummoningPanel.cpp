/*
 * Carries one tab's summons from tap to result. Setup finds the row for the player's level and
 * creates missing records; a tap then passes through HandleClickSummonButton, which draws, to
 * HandleGetProbabilityItemComplete, which takes the price, grants, logs, updates the record and
 * opens the result popup. That popup's own summon button leads back into HandleClickSummonButton.
 * These steps share summonData and userSummonDetailData, so Setup must run before a tap can do
 * anything, and it runs again after each completed summon.
 */
#include "lampwright/ui/summon/SummoningPanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/summon/CUIInGameSummonLevelInfoPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonResultPopup.h"
#include "lampwright/ui/summon/SummonLevels.h"

namespace lamp {

DESCRIBE(SummoningPanel, CUIPanelBase, arrUIInGameSummonButtons)
OPTIONAL_FIELDS(SummoningPanel, infoButton, SG)

void ShowSummonButtons(const std::vector<Ref<UIInGameSummonButton>>& buttons, SummonType kind) {
    // A null list hides every button. With two counts and three buttons, positions 0 and 1 are set
    // up and position 2 is switched off.
    const std::vector<int>* counts = Tunables().GetSummonCounts(kind);
    for (int i = 0; i < std::ssize(buttons); ++i) {
        const bool isThere = counts && i < std::ssize(*counts);
        buttons[i]->Object().SetActive(isThere);
        if (isThere) buttons[i]->Setup(kind, i);
    }
}

void SummoningPanel::Created() {
    ListenToEach(arrUIInGameSummonButtons, this, &SummoningPanel::OnClickSummonButton);
    if (infoButton) infoButton->onClick.Add(this, &SummoningPanel::OnClickInfoButton);
}

static const char* SkinOf(SummonType kind) {
    // The kind's number less one is the index, so the names must keep the order of the kinds, and
    // a kind must be at least 1.
    constexpr const char* skins[] = {"summon_weapon", "summon_armor", "summon_skill", "summon_partner"};
    return kind <= SummonType::Partner ? skins[static_cast<int>(kind) - 1] : "";
}

void SummoningPanel::Setup() {
    CUserSummonData& record = *UserSummonData();
    userSummonDetailData = record.GetSummonDetailData(summonType);
    // Kinds without levels stay at the first row, however often they are drawn.
    const bool hasLevels = userSummonDetailData && summonType <= SummonType::Partner;
    // Without detail data the level counts as 1, so a new player gets the first row. The row is
    // needed first because both records below are created from it; with no row, summonData stays
    // null and later taps do nothing.
    summonData = SummonLevelRow(summonType, hasLevels ? userSummonDetailData->Level : 1);
    if (!summonData) return;
    if (!userSummonDetailData) {
        userSummonDetailData = record.CreateSummonDetailData(summonData);
        Records().AddSaveUserData(record, record.GetParam());
    }
    if (!record.GetReceivedRewardData(summonData)) {
        record.CreateReceivedRewardData(summonData);
        Records().AddSaveUserData(record, record.GetReceivedRewardCountParam());
    }
    ShowSummonButtons(arrUIInGameSummonButtons, summonType);
    if (SG) SG->SetSkin(SkinOf(summonType));
}

void SummoningPanel::OnClickInfoButton() {
    if (!summonData) return;
    const auto popup = Open<CUIInGameSummonLevelInfoPopup>(summonData);
    if (popup) popup->OnClosePopup = {this, &SummoningPanel::Refresh};
}

void SummoningPanel::ShowPanel() {
    SavingPanel::ShowPanel();
    CBackendLogManager::Instance()->CreateAndReset_SummonLog();
    shownSummonCount = 0;
}

void SummoningPanel::OnClickSummonButton(int position) {
    HandleClickSummonButton(arrUIInGameSummonButtons[position]);
}

bool SummoningPanel::CanPay(const Ref<UIInGameSummonButton>& button) const {
    return Items().GetItemCount(button->GoodsData()) >= button->Cost();
}

void SummoningPanel::HandleClickSummonButton(Ref<UIInGameSummonButton> button) {
    if (!summonData || !userSummonDetailData || !button || !button->GoodsData()) return;
    if (!CanPay(button)) return HandleTooPoor();
    const SummonDraws::Draws draws = Draw(button->SummonCount());
    if (draws.empty()) return AlertText("Msg_SummonNoAnswer");
    HandleGetProbabilityItemComplete(button, draws);
}

SummonDraws::Draws SummoningPanel::Draw(int count) {
    return DrawFrom(*summonData, count);
}

SummonDraws::Draws SummoningPanel::DrawFrom(const CSummonData& level, int count) {
    const CProbabilityCard* card = Records().GetProbabilityCard(level);
    if (!card) return {};
    return Summons().GetRandomProbabilityItems(ToText(card->selectedProbabilityFileId), count);
}

// Which of the numbered summons a quest asks for: of one kind, of equipment, or of anything.
void SummoningPanel::CountForQuests(int draws) const {
    // The conditions overlap, so one summon can raise several numbers: ten armor draws add 10 to
    // armor's own number and also to 4. Partner draws go to 6 instead of their kind's number.
    constexpr int ofEquipment = 4, ofAnything = 5, ofPartners = 6;
    const auto count = [=](int id) { Quests().CheckAndAddQuest(ProgressType::Summon, id, draws); };
    if (summonType <= SummonType::Skill) count(static_cast<int>(summonType));
    if (summonType <= SummonType::Armor) count(ofEquipment);
    if (summonType == SummonType::Partner) count(ofPartners);
    if (summonType <= SummonType::Gogo) count(ofAnything);
}

void SummoningPanel::HandleGetProbabilityItemComplete(Ref<UIInGameSummonButton> button,
                                                      const SummonDraws::Draws& draws) {
    if (draws.empty() || !button || !button->GoodsData() || !CanPay(button)) return;
    // Quests, the bonus and the summon record are given the number the button sells, not the size
    // of draws.
    const int count = button->SummonCount();
    CountForQuests(count);
    CSummonRewardData rewards = RewardsOf(draws);
    if (rewards.RewardDatas.empty()) return;
    AddBonus(rewards, count);

    Items().AddItem(button->GoodsData(), -button->Cost());
    Items().AddRewards(rewards.RewardDatas);
    const Ref<CBackendLogManager> log = CBackendLogManager::Instance();
    log->AddLog_Summon_UsingJewel(button->Cost());
    log->AddLog_Summon_Data_Id(rewards.RewardDatas);
    log->AddLog_LocalSummon();

    CUserSummonData& record = *UserSummonData();
    // The row and the experience are read before AddSummonCount and Setup can move them on,
    // because the popup needs the state from which this summon started.
    const CSummonData& level = *summonData;
    const double startExp = userSummonDetailData->Exp;
    record.AddSummonCount(summonData, userSummonDetailData, count);
    Records().AddSaveUserData(record, record.GetParam());
    SaveOnOccasion(rewards);
    ShowResult(level, startExp, *button, rewards);
    // Looks the row up again after the count was added, so the next draw uses the player's current
    // level.
    Setup();
}

// The first summon after the tab is shown only starts the clock, whatever it brings.
void SummoningPanel::SaveOnOccasion(const CSummonRewardData& rewards) {
    constexpr int patience = 5;
    const auto isGreat = [](const CRewardDataBase& reward) { return GradeOf(reward) > GradeType::Grade_S; };
    // A great reward ends the test before the increment, so only summons without one are counted.
    // Four of them bring the count to 4; the fifth makes it 5 and asks for a save with 0 instead
    // of only the 2 below.
    if (std::ranges::any_of(rewards.RewardDatas, isGreat) || ++shownSummonCount >= patience)
        SaveInGameData(0);
    hasChangedData = true;
    SaveInGameData(2);
}

void SummoningPanel::Save() {
    // Any save restarts the count, not just one that the count itself caused. Further down, the
    // local log is deleted only after the insert call.
    shownSummonCount = 0;
    SavingPanel::Save();
    const Ref<CBackendLogManager> log = CBackendLogManager::Instance();
    log->InsertLog_Summon();
    log->DeleteLog_LocalSummon();
}

void SummoningPanel::ShowResult(const CSummonData& level, double startExp, const UIInGameSummonButton& button,
                                const CSummonRewardData& rewards) {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const auto popup = root->ShowPopup<CUIInGameSummonResultPopup>(root->SubPopupPanel);
    // By now the price is taken and the rewards are granted, so without a popup only the display
    // is skipped.
    if (!popup) return;
    popup->OnSummonButtonClick.Add(this, &SummoningPanel::HandleClickSummonButton);
    popup->ShowResult(&level, startExp, button.GoodsData(), rewards, button.SummonCount());
}

}  // namespace lamp
