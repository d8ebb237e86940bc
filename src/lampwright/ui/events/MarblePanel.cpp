/*
 * Draws the marble board and plays its throws. EventMarble holds the place, the laps and the
 * rewards; the panel shows them and catches up through Setup. A tap on the dice starts
 * MoveRoutine, which for each throw runs RollDice, the walk and, when the board changes, Dash, one
 * after another, then calls Setup. Rewards gather in tileMoveRewards over the throws of a run and
 * are shown together at its end. While the piece moves, Refresh, MayLeave and the taps on dice and
 * lap rewards hold back, so that they don't disturb the walk.
 */
#include "lampwright/ui/events/MarblePanel.h"

#include <algorithm>
#include <utility>

#include "engine/base/Application.h"
#include "engine/motion/Tween.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "services/ServiceSettings.h"

namespace lamp {

DESCRIBE(UIInGameMarbleTile, Component, tileImage, iconImage, flagImage, giftPanel, countText)
DESCRIBE(UIInGameMarbleCompletedRewardCard, Component, rewardCard, lockPanel, progressText)
DESCRIBE(CUIInGameSpecialEventPopup_MarblePanel, WalkedBoard, tiles, completedCountText,
         marbleCompletedRewardCardList, autoButton, infoButton, diceButton, diceEffectPanel, diceFigures,
         doubleEffect)

// --- Cards

static bool IsStart(const CMarbleData& tile) {
    return tile.Marble_Id == 1 || tile.Marble_Id == 101;
}

void UIInGameMarbleTile::Setup(const CMarbleData& tile) {
    const CItemDataBase* gift = Items().GetItemData(tile.Reward_Ids);
    const bool isGolden = tile.Marble_Type == MarbleType::GoldenBoard || EventMarble::IsEntrance(tile);
    tileImage->SetPictureByName(isGolden ? "MarbleTileGolden" : "MarbleTile");
    flagImage->Object().SetActive(IsStart(tile) || EventMarble::IsEntrance(tile));
    flagImage->SetPictureByName(IsStart(tile) ? "MarbleFlag" : "MarbleGate");
    giftPanel->Object().SetActive(gift != nullptr);
    if (!gift) return;
    ShowPicture(iconImage, AtlasType::IconAtlas, gift->Icon);
    countText->text = CGameUtils::ToCurrencyString(tile.Reward_Values);
    // The first call finds bobs false and starts the endless bobbing; later calls stop here. A
    // second start would pile up tweens and take a height in mid-swing for the rest height.
    if (std::exchange(bobs, true)) return;
    const float rest = iconImage->GetRect()->anchoredPosition.y;
    Sequence()
        .Append(Tween(iconImage, Property::PlaceY, rest + 20, 1).SetEase(Ease::InOutSine))
        .Append(Tween(iconImage, Property::PlaceY, rest, 1).SetEase(Ease::InOutSine))
        .SetLoops(-1)
        .Play();
}

void UIInGameMarbleCompletedRewardCard::Setup(const CMarbleData& lapReward) {
    rewardCard->Setup(Items().GetItemData(lapReward.Reward_Ids), lapReward.Reward_Values);
    rewardCard->SetActiveRedDot(EventMarble::IsDue(lapReward));
    rewardCard->SetActiveReceivedPanel(EventMarble::IsReceived(lapReward));
    lockPanel->Object().SetActive(EventMarble::Laps() < lapReward.Complete_Counts);
    progressText->text = ToText(lapReward.Complete_Counts);
}

// --- The board

void CUIInGameSpecialEventPopup_MarblePanel::Created() {
    using Panel = CUIInGameSpecialEventPopup_MarblePanel;
    diceButton->Button()->onClick.Add(this, &Panel::OnClickDiceButton);
    infoButton->onClick.Add(this, &Panel::OnClickInfoButton);
}

void CUIInGameSpecialEventPopup_MarblePanel::Refresh() {
    // Setup hides the dice and puts the piece on its stored place, which would cut a walk short.
    // MoveRoutine calls it after each throw anyway.
    if (!IsMovingCharacter()) Setup();
}

void CUIInGameSpecialEventPopup_MarblePanel::Setup() {
    diceEffectPanel->Object().SetActive(false);
    curTileIdx = EventMarble::Place();
    SetupBoardPanel(EventMarble::Tiles());
    DressHero(*sg, *UserProfileData());
    sg->Play("idle", true);
    MovePiece(curTileIdx);
    FaceNext();
    SetupBottomPanel();
}

// Tiles that lie farther up lie behind.
void CUIInGameSpecialEventPopup_MarblePanel::SetupBoardPanel(const Tiles& rows) {
    // tileCount must be known before PlaceOf is called, as it gives the length of a side.
    tileCount =
        FillCards(tiles, rows, [](UIInGameMarbleTile& tile, const CMarbleData* row) { tile.Setup(*row); });
    std::vector<int> order(rows.size());
    for (int i = 0; i < std::ssize(order); ++i) {
        order[i] = i;
        tiles[i]->Get<Rect>()->anchoredPosition = PlaceOf(i);
    }
    // Highest first; each is then brought to the front in turn, so the lowest tile ends up before
    // the others.
    std::ranges::sort(order, std::greater(), [this](int tile) { return PlaceOf(tile).y; });
    for (const int tile : order) tiles[tile]->Object().ToFront();
}

void CUIInGameSpecialEventPopup_MarblePanel::SetupBottomPanel() {
    completedCountText->text = Localized("Name_MarbleLaps") + " " + ToText(EventMarble::Laps());
    FillCards(marbleCompletedRewardCardList, EventMarble::Tiles(MarbleType::CompleteReward),
              [](UIInGameMarbleCompletedRewardCard& card, const CMarbleData* lapReward) {
                  card.Setup(*lapReward);
              });
    ListenToEach(marbleCompletedRewardCardList, this,
                 &CUIInGameSpecialEventPopup_MarblePanel::OnClickMarbleCompletedRewardCard);
    // A double makes the next throw free.
    diceButton->ShowPrice(Items().GetItemData(DataId::EventMini), Localized("Name_ThrowDice"),
                          isDoubleChance ? 0 : 1);
}

// The ring is a square seen from a corner, where its first tile lies. It runs clockwise.
Vector2 CUIInGameSpecialEventPopup_MarblePanel::PlaceOf(int tile) const {
    constexpr Vector2 ways[] = {{-1, 1}, {1, 1}, {1, -1}, {-1, -1}}, half{120, 68};
    // With 20 tiles a side is 5 steps: tile 0 lies at (0, -340), tile 5 at (-600, 0), tile 10 at
    // (0, 340), tile 15 at (600, 0). Fewer than 4 tiles still get a side of 1, which keeps the
    // division below from a zero.
    const int side = std::max(tileCount / 4, 1);
    Vector2 place{0, static_cast<float>(-side)};
    for (int step = 0; step < tile; ++step) place = place + ways[step / side % 4];
    return place * half;
}

void CUIInGameSpecialEventPopup_MarblePanel::ClosePanel() {
    // Stops a throw under way, or its routine could go on with a closed panel.
    StopAllRoutines();
    CBackendLogManager::Instance()->InsertLog_Marble();
    CUIPanelBase::ClosePanel();
}

bool CUIInGameSpecialEventPopup_MarblePanel::MayLeave() {
    if (!IsMovingCharacter()) return true;
    // With the automatic throws off, the run ends after the current throw, or after the free ones
    // that doubles bring.
    autoButton->Set(false);
    AlertText("Msg_CurrentlyMoving");
    return false;
}

// The community's page about the game; without one, its rules.
void CUIInGameSpecialEventPopup_MarblePanel::OnClickInfoButton() {
    if (const std::string page = serviceSettings.Text("marblePage"); !page.empty())
        application.OpenUrl(page);
    else if (const auto popup = CUIConfirmPopup::Ask(Localized("Info_Marble")))
        popup->SetConfirm("", {});
}

// --- A throw

void CUIInGameSpecialEventPopup_MarblePanel::OnClickDiceButton() {
    if (IsMovingCharacter()) return AlertText("Msg_CurrentlyMoving");
    walk = Start(MoveRoutine());
}

Routine CUIInGameSpecialEventPopup_MarblePanel::MoveRoutine() {
    do {
        // Noted before the throw, since the stored board may change with it; a different type
        // afterwards means that the piece crosses to the other board.
        const MarbleType board = EventMarble::Tiles().at(0)->Marble_Type;
        // Uses up the free throw: the exchange hands over the flag and clears it, and a new double
        // sets it again.
        const auto thrown = EventMarble::ThrowDice(std::exchange(isDoubleChance, false));
        if (!thrown) {
            autoButton->Set(false);
            AlertText("Msg_NotEnoughMaterial");
            // Leaves the loop, not the routine, so the rewards of earlier throws are still shown
            // below.
            break;
        }
        isDoubleChance = thrown->IsDouble();
        for (const CRewardDataBase& reward : thrown->rewards) AddTo(tileMoveRewards, reward);
        RoutineHandle part = Start(RollDice(*thrown));
        co_await part;
        part = Start(MoveRoutine(thrown->steps));
        co_await part;
        if (EventMarble::Tiles().at(0)->Marble_Type != board) {
            part = Start(Dash());
            co_await part;
        }
        Setup();
        // Has to follow Setup, which switches the tile's gift on again.
        tiles[curTileIdx]->HideReward();
    } while (isDoubleChance || autoButton->IsOn());
    if (!tileMoveRewards.empty()) Open<CUIRewardPopup>()->ShowRewards(std::exchange(tileMoveRewards, {}));
}

static Seconds UntilDone(const Ref<UiFigure>& figure, const std::string& clip) {
    const EntryRef playing = figure->Play(clip, false);
    // Zero when Play returns no entry, so the caller goes on without a wait.
    return Seconds(playing ? playing->length : 0);
}

// Takes the throw by value, so the coroutine keeps its own copy across the waits. Both dice start
// together and the second sets the waiting time; a throw of 3 and 5 plays the clips "3" and "5".
Routine CUIInGameSpecialEventPopup_MarblePanel::RollDice(EventMarble::Throw thrown) {
    diceEffectPanel->Object().SetActive(true);
    doubleEffect->Object().SetActive(false);
    diceFigures[0]->Play("roll", false);
    const Seconds rolling = UntilDone(diceFigures[1], "roll");
    co_await rolling;
    diceFigures[0]->Play(ToText(thrown.first), false);
    const Seconds landing = UntilDone(diceFigures[1], ToText(thrown.second));
    co_await landing;
    if (thrown.IsDouble()) {
        doubleEffect->Object().SetActive(true);
        const Seconds cheering = UntilDone(doubleEffect, "animation");
        co_await cheering;
    }
    diceEffectPanel->Object().SetActive(false);
}

// To the other board, whose tiles come one by one.
Routine CUIInGameSpecialEventPopup_MarblePanel::Dash() {
    const Seconds leaving = UntilDone(sg, "dash_start");
    co_await leaving;
    const Tiles rows = EventMarble::Tiles();
    // One tile a frame, up to the smaller count, so neither list is overrun. New places and a
    // changed number of tiles wait for the Setup that follows in MoveRoutine.
    for (size_t i = 0; i < std::min(rows.size(), tiles.size()); ++i) {
        tiles[i]->Setup(*rows[i]);
        co_await NextFrame();
    }
    curTileIdx = 0;
    MovePiece(curTileIdx);
    const Seconds arriving = UntilDone(sg, "dash_end");
    co_await arriving;
}

void CUIInGameSpecialEventPopup_MarblePanel::OnClickMarbleCompletedRewardCard(int) {
    if (IsMovingCharacter()) return AlertText("Msg_CurrentlyMoving");
    // Asked without an index, so the tapped card makes no difference. The board stays as it is,
    // and the bottom panel alone is redrawn.
    const auto rewards = EventMarble::ReceiveLapRewards();
    if (rewards.empty()) return;
    SetupBottomPanel();
    Open<CUIRewardPopup>()->ShowRewards(rewards);
}

}  // namespace lamp
