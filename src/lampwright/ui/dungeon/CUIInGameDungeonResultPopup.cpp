/*
 * Shows how a fight ended and where the player can go from there. The Setup overloads all pass
 * through Begin, which restarts the countdown, hides the optional panels and works out the ways
 * on; the overload then fills the panel it needs. While checksTime is set, Frame counts down and
 * at the end takes the way that the toggles choose, through the same handlers as the buttons.
 * FindWays brings the toggles back from InGameMapManager, and GoOn hands their state to EnterStep
 * for the next fight.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonResultPopup.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/dungeon/StepEntry.h"
#include "lampwright/ui/dungeon/StepLadder.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

using DungeonResultPopup = CUIInGameDungeonResultPopup;

DESCRIBE(CUIInGameDungeonResultPopup, CBasicPopup, SG, titleText, descText, TotalScoreTxt, UpScoreTxt,
         noticeText, PvPScorePanel, accResultPanel, rewardPanel, accCard, accDefaultStatInfoCards,
         accStatInfoCards, rewardCards, inGameGoodsPanel, returnButton, retryButton, nextButton,
         autoChallengePanel, autoRetryButtonPanel, autoChallengeToggle, autoRetryToggle)

void DungeonResultPopup::Created() {
    returnButton->Get<Button>()->onClick.Add(this, &DungeonResultPopup::OnClickCloseButton);
    retryButton->Get<Button>()->onClick.Add(this, &DungeonResultPopup::OnClickRetryButton);
    nextButton->Get<Button>()->onClick.Add(this, &DungeonResultPopup::OnClickNextButton);
    autoChallengeToggle->OnChange.Add(this, &DungeonResultPopup::HandleAutoChallenge);
    autoRetryToggle->OnChange.Add(this, &DungeonResultPopup::HandleAutoRetry);
    SG->OnComplete.Add(this, &DungeonResultPopup::HandleFigure);
    CBasicPopup::Created();
}

void DungeonResultPopup::Setup(const CWorldData* world, const CDungeonDataBase* step, bool isClear,
                               const std::string& desc) {
    Setup(world, step, isClear, Drops(), desc);
}

void DungeonResultPopup::Setup(const CWorldData* world, const CDungeonDataBase* step, bool isClear,
                               const Drops& rewards, const std::string& desc) {
    // A lost fight without a description gets the defeat text. A clear keeps its description even
    // when that is empty, and Begin then hides the line.
    const std::string text = isClear || !desc.empty() ? desc : Localized("Name_Defeat");
    // Begin is tested first, so the title and the buttons are set up even when there are no
    // rewards to show.
    if (!Begin(world, step, isClear, text) || !isClear || rewards.empty()) return;
    rewardPanel->Object().SetActive(true);
    FillCards(rewardCards, rewards,
              [](UIRewardCard& card, const CDropItemData& reward) { card.Setup(&reward); });
}

// The piece is shown whatever isClear says; an empty pointer leaves just the title and the ways
// on.
void DungeonResultPopup::Setup(const CWorldData* world, const CDungeonDataBase* step,
                               const Accessory& accessory, bool, bool isClear) {
    if (Begin(world, step, isClear, "") && accessory) ShowAccessory(*accessory);
}

void DungeonResultPopup::Setup(const CWorldData* world, const CPvPGradeData* grade, int battleScore,
                               int upScore, bool isClear, const std::string& desc) {
    if (!Begin(world, grade, isClear, desc)) return;
    // Appending is right here because Begin has just written the title anew.
    if (!isClear) titleText->text += "\n<size=34>" + Localized("Name_Defeat") + "</size>";
    PvPScorePanel->Object().SetActive(true);
    TotalScoreTxt->text = ToText(battleScore);
    // A gain of 12 reads "+12" and 0 stays "0"; a loss brings its own minus sign.
    UpScoreTxt->text = (upScore > 0 ? "+" : "") + ToText(upScore);
}

static std::string TitleOf(const CWorldData& world, const CDungeonDataBase& step) {
    const auto* hearth = dynamic_cast<const CDungeonSkillData*>(&step);
    const std::string title =
        "<color=#FFA400>" + Localized(hearth ? hearth->TextCode_Name : world.TextCode_Name) + "</color>";
    // A nameless step of a content climbed by steps is told by StepText; all others take their
    // text from the charts. FindContent must know the type, as its result is used at once.
    const bool isPlain = FindContent(step.DungeonType)->climb == Content::Steps && step.TextCode_Name.empty();
    const std::string place =
        isPlain ? StepText(step) : CDataManager::GetDungeonLocalizeText(&step, NumberOf(step));
    return place.empty() ? title : title + "\n<size=34>" + place + "</size>";
}

// False when there is nothing to tell; then only the buttons work.
bool DungeonResultPopup::Begin(const CWorldData* world, const CDungeonDataBase* step, bool isClear,
                               const std::string& desc) {
    worldData = world;
    curDungeonData = step;
    isGameCleared = isClear;
    // Both pointers are needed further down. Without them the countdown stays off too, so Frame
    // chooses nothing by itself.
    checksTime = world && step;
    if (!checksTime) return false;
    curTime = 0;
    SG->Play(isClear ? "clear" : "failed", false);
    titleText->text = TitleOf(*world, *step);
    descText->text = desc;
    descText->Object().SetActive(!desc.empty());
    // A popup that is set up again may still show the panel of an earlier result, so the overloads
    // switch theirs on only after Begin.
    for (const auto& panel : {PvPScorePanel, accResultPanel, rewardPanel}) panel->Object().SetActive(false);
    // FindWays has to run first: ShowWays reads the next step, the retry flag and, for the notice,
    // the toggles.
    FindWays();
    ShowWays();
    return true;
}

// The opening figure plays once, and its end starts the loop, "clear" leading to "clear_idle". The
// idle names match neither test, so they start nothing more.
void DungeonResultPopup::HandleFigure(const FigureEntry& entry) {
    if (entry.name == "clear" || entry.name == "failed") SG->Play(entry.name + "_idle", true);
}

// After a planet's last step comes the next planet's first.
static const CDungeonDataBase* StepAfter(const CDungeonDataBase& step) {
    if (FindContent(step.DungeonType)->climb == Content::Tiers) return nullptr;
    if (const CDungeonDataBase* next = FindStep(LadderOf(step), NumberOf(step) + 1)) return next;
    const auto* planet = dynamic_cast<const CDungeonUniverseData*>(&step);
    if (!planet) return nullptr;
    // The first row listed for the next Universe_Type is taken as its first step, so the last step
    // of type 2 leads to the first row found of type 3. This relies on each planet's rows being
    // listed in order.
    for (const CDungeonUniverseData* other : DungeonUniverseDataList())
        if (static_cast<int>(other->Universe_Type) == static_cast<int>(planet->Universe_Type) + 1)
            return other;
    return nullptr;
}

// What cannot be gone on with is not gone on with by itself either.
void DungeonResultPopup::FindWays() {
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    const bool isMaze = curDungeonData->DungeonType == DungeonType::Acc;
    const bool hasRoom = !isMaze || HasRoomForPiece();
    // The free entrance counts only after a loss; a clear uses it up for the steps offered here.
    const CItemDataBase* ticket = TicketOf(*curDungeonData, map->IsFreeEntrance && !isGameCleared);
    const bool canPay = !ticket || Items().GetItemCount(ticket) >= 1;
    inGameGoodsPanel->Object().SetActive(ticket != nullptr);
    inGameGoodsPanel->Setup(ticket);
    nextDungeonData = isGameCleared && hasRoom ? StepAfter(*curDungeonData) : nullptr;
    canChallengeNextStep = nextDungeonData && canPay;
    // Only the Acc content can be repeated after a clear, and it needs room for another piece.
    // Elsewhere a retry is offered after a loss alone.
    canRetryCurStep = canPay && hasRoom && (isMaze || !isGameCleared);
    // These can only take a wish away, never add one. When tickets or room run out the stored
    // switch goes off, and it stays off until the player sets it again.
    map->IsDungeonAutoChallenge &= canChallengeNextStep;
    map->IsDungeonAutoRetry &= canRetryCurStep;
    autoChallengeToggle->SetSilently(map->IsDungeonAutoChallenge);
    autoRetryToggle->SetSilently(map->IsDungeonAutoRetry);
}

void DungeonResultPopup::ShowWays() {
    // The next step stays on show even when it cannot be paid, while retry disappears in that
    // case. HandleAutoChallenge refuses the switch then.
    nextButton->Object().SetActive(nextDungeonData != nullptr);
    retryButton->Object().SetActive(canRetryCurStep);
    autoChallengePanel->Object().SetActive(nextDungeonData != nullptr);
    autoRetryButtonPanel->Object().SetActive(canRetryCurStep &&
                                             curDungeonData->DungeonType == DungeonType::Acc);
    ShowNotice();
}

void DungeonResultPopup::ShowAccessory(const CUserAccDetailData& accessory) {
    const auto* row = dynamic_cast<const CAccItemData*>(Items().GetItemData(accessory.Id));
    // An id that yields no accessory row leaves the panel hidden, as Begin left it.
    if (!row) return;
    accResultPanel->Object().SetActive(true);
    accCard->Setup(static_cast<const CItemDataBase*>(row));
    // The number of cards is fixed by the template. With three cards and two stats the third card
    // is hidden, and stats beyond the last card are not shown. Each stat needs a value at the same
    // index.
    for (size_t i = 0; i < accDefaultStatInfoCards.size(); ++i) {
        const bool isKnown = i < row->EquipStats.size();
        accDefaultStatInfoCards[i]->Object().SetActive(isKnown);
        if (isKnown)
            accDefaultStatInfoCards[i]->Setup(Charts().GetStatData(row->EquipStats[i]),
                                              row->EquipStat_Value[i]);
    }
    FillCards(accStatInfoCards, accessory.StatDataList,
              [](UIInGameGradeStatInfoCard& card, const auto& line) {
                  card.Setup(line->Grade, Charts().GetStatData(line->Id), line->Value);
              });
}

void DungeonResultPopup::ShowNotice() {
    const char* key = autoChallengeToggle->IsOn() ? "Msg_MoveNext"
                      : autoRetryToggle->IsOn()   ? "Msg_MoveRetry"
                                                  : "Msg_MoveStage";
    // Rounded to the nearest second: of five, 4.6 left still reads 5, 4.4 reads 4, and less than
    // half a second reads 0.
    noticeText->text = Localized(key, {ToText(static_cast<int>(std::round(timeLength - curTime)))});
}

void DungeonResultPopup::Frame() {
    if (!checksTime) return;
    // Capped at timeLength, so the notice cannot count below zero.
    curTime = std::min(curTime + clock.FrameTime() * clock.TimeScale(), timeLength);
    ShowNotice();
    if (curTime >= timeLength) GoOnByItself();
}

void DungeonResultPopup::GoOnByItself() {
    // Cleared before the choice, so it is made once. If the way is refused, the popup stays open
    // and waits for a tap.
    checksTime = false;
    if (autoChallengeToggle->IsOn()) return OnClickNextButton();
    if (autoRetryToggle->IsOn()) return OnClickRetryButton();
    OnClickCloseButton();
}

void DungeonResultPopup::GoOn(const CDungeonDataBase* step) {
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    if (!step || map->isChangingMap) return;
    // Free entrance holds for the same step again, not for the next one.
    const bool isFree = step == curDungeonData && map->IsFreeEntrance;
    // A refused entry leaves the popup open, and a countdown still running goes on.
    if (!EnterStep(step, {autoChallengeToggle->IsOn(), autoRetryToggle->IsOn(), isFree})) return;
    checksTime = false;
    CPopupManager::Instance()->ClosePopup(Ref<CBasicPopup>(this));
}

// One of both at most.
void DungeonResultPopup::HandleAutoChallenge(bool isOn) {
    // A switch whose way is barred springs back. The map manager is not told here; GoOn passes the
    // state on when a step is entered.
    if (!canChallengeNextStep) return autoChallengeToggle->SetSilently(false);
    if (isOn) autoRetryToggle->SetSilently(false);
    ShowNotice();
}

void DungeonResultPopup::HandleAutoRetry(bool isOn) {
    if (!canRetryCurStep) return autoRetryToggle->SetSilently(false);
    if (isOn) autoChallengeToggle->SetSilently(false);
    ShowNotice();
}

void DungeonResultPopup::OnClickCloseButton() {
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    if (map->isChangingMap) return;
    checksTime = false;
    // The world is captured by value and not through this, because the popup is closed below and
    // may be gone when the hall is reopened.
    const Action<> returned{UIInGameManager::Instance(),
                            [world = worldData] { TimedContent::ReopenHall(world); }};
    InGameSceneManager::Instance()->ChangeController(InGameType::Stage_Normal, {}, returned);
    map->IsAccDungeonAutoSelect = false;
    CPopupManager::Instance()->ClosePopup(Ref<CBasicPopup>(this));
}

}  // namespace lamp
