/*
 * Covers the game with a dark, seldom redrawn screen while the battle goes on behind it. Setup
 * starts Hide, which takes the actors and then the interface out of the drawing. A touch held long
 * enough fills the gauge in Frame, which starts Wake to bring them back and close the popup.
 * Meanwhile HandleAddItem gathers what is gained, and LateFrame shows it on every tenth frame.
 */
#include "lampwright/ui/main/CUIInGamePowerSaveModePopup.h"

#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "engine/drawing/Screen.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

DESCRIBE(CUIInGamePowerSaveModePopup, CBasicPopup, worldNameText, timeText, rewardCardList, darkness,
         closeImage, openImage, SG)

void CUIInGamePowerSaveModePopup::Created() {
    Follow(Items(), &CItemManager::OnAddItem, &CUIInGamePowerSaveModePopup::HandleAddItem);
    CBasicPopup::Created();
}

void CUIInGamePowerSaveModePopup::Setup() {
    // The time shown is counted from here.
    curTimestamp = ServerClock().GetCurrentTimeStamp();
    ShowStageAndTime();
    rewardItemDatas.clear();
    // Makes LateFrame fill the cards even if nothing is gained, which clears those of the last
    // time.
    isListOld = true;
    isTouched = false;
    ShowGauge(0);
    DressHero(*SG, *UserProfileData());
    PlayOnce("dead3");
    // A routine left from before must not run beside the new Hide and show what it hides.
    StopAllRoutines();
    Start(Hide());
    CSoundManager::Instance()->SetQuiet(true);  // levels, lamps and results come all night long
    InGameSceneManager::Instance()->isPowerSaveMode = true;
}

void CUIInGamePowerSaveModePopup::PlayOnce(const char* clip) {
    if (const EntryRef entry = SG->Play(clip, false)) entry->timeScale = 1;
}

void CUIInGamePowerSaveModePopup::ShowStageAndTime() {
    worldNameText->text = Charts().ConvertStageToStringFormat(UserStageData()->CurStage);
    const auto seconds = ServerClock().GetCurrentTimeStamp() - curTimestamp;
    timeText->text = CGameUtils::ConvertTimeToString(static_cast<float>(seconds), 3);
}

// Keeps the touch time and both pictures in step. A part of 0.25 fills openImage to 0.25 and
// closeImage to 0.75, and sets a quarter of touchTimeLength.
void CUIInGamePowerSaveModePopup::ShowGauge(float part) {
    curTouchTime = part * touchTimeLength;
    openImage->fill = part;
    closeImage->fill = 1 - part;
}

static Routine ShowActors(bool isShown) {
    constexpr int inOneFrame = 10;  // a full field must not hold the game up
    int count = 0;
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    // Goes through a copy, because monsters may come and go while the routine waits between
    // frames.
    for (const Ref<MonsterBase>& monster : std::vector(actors->Monsters)) {
        if (monster) monster->SetActiveMeshRenderer(isShown);
        // Waits after the 1st, 11th, 21st monster and so on: 25 monsters take three waits.
        if (count++ % inOneFrame == 0) co_await NextFrame();
    }
    if (actors->Player) actors->Player->SetActiveMeshRenderer(isShown);
    for (const Ref<CPartnerBase>& partner : actors->Partners) partner->SetActiveMeshRenderer(isShown);
    for (const Ref<CCharacterBase>& ally : actors->Characters) ally->SetActiveMeshRenderer(isShown);
    // Effects come back only if the player's setting allows them, which it does when never set.
    // Hiding turns them off in any case.
    const bool hasEffects = isShown && settings.GetInt("SkillEffect", 1) == 1;
    InGameSkillManager::Instance()->SetActiveAllActiveSkillMeshRenderers(hasEffects);
    co_await NextFrame();
}

static void ShowInterface(bool isShown) {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    root->InGamePanel->Canvas->visible = isShown;
    root->MainPopupPanel->Get<Canvas>()->visible = isShown;
    root->SubPopupPanel->Get<Canvas>()->visible = isShown;
}

Routine CUIInGamePowerSaveModePopup::Hide() {
    // The interface goes only after the actors are done.
    co_await Start(ShowActors(false));
    ShowInterface(false);
}

// Whoever comes while the others are being shown is seen from the start.
Routine CUIInGamePowerSaveModePopup::Wake() {
    InGameSceneManager::Instance()->ResetPowerSaveTime();
    // Cleared before the actors return, so that IsStill turns false and LateFrame no longer keeps
    // the old picture.
    InGameSceneManager::Instance()->isPowerSaveMode = false;
    co_await Start(ShowActors(true));
    ShowInterface(true);
    CSoundManager::Instance()->SetQuiet(false);
    CPopupManager::Instance()->ClosePopup(Ref<CBasicPopup>(this));
}

void CUIInGamePowerSaveModePopup::HandleAddItem(const CItemDataBase* item, double count) {
    // Leaves out amounts below 1 and items of the type GotchaItem.
    if (count < 1 || !item || item->ItemType == ItemType::GotchaItem) return;
    AddTo(rewardItemDatas, item, count);
    // However many gains come between two refreshes, the cards are filled once.
    isListOld = true;
}

void CUIInGamePowerSaveModePopup::PointerDown(const PointerEvent&) {
    // A second finger does not start the gauge again.
    if (std::exchange(isTouched, true)) return;
    ShowGauge(0);
    PlayOnce("dead2");
}

void CUIInGamePowerSaveModePopup::PointerUp(const PointerEvent&) {
    // Once the gauge is full, Frame has ended the touch itself. The finger lifted afterwards must
    // not empty the gauge while Wake runs.
    if (!std::exchange(isTouched, false)) return;
    ShowGauge(0);
    PlayOnce("dead3");
}

void CUIInGamePowerSaveModePopup::Frame() {
    if (!isTouched) return;
    curTouchTime += clock.FrameTime() * clock.TimeScale();
    // Also sets curTouchTime back to the capped value. Were touchTimeLength 2, a time of 2.1 would
    // become 2, which still passes the test below.
    ShowGauge(std::min(curTouchTime / touchTimeLength, 1.f));
    if (curTouchTime < touchTimeLength) return;
    isTouched = false;
    // Hide may still be running and would otherwise hide the interface again after Wake.
    StopAllRoutines();
    Start(Wake());
}

// As long as he sleeps and nobody touches the lamp, only what is filled in here changes.
bool CUIInGamePowerSaveModePopup::IsStill() const {
    // Until the clip has ended the hero still moves, and a kept picture would freeze him.
    const EntryRef& clip = SG->Current();
    return InGameSceneManager::Instance()->isPowerSaveMode && !isTouched && clip && clip->isCompleted;
}

void CUIInGamePowerSaveModePopup::LateFrame() {
    const bool isStill = IsStill();
    darkness->isSolid = isStill;  // before it brightens, what is behind is drawn: it may be new
    // On nine frames of ten nothing is filled in, and a still picture is kept. The tenth is drawn,
    // so the new time and cards are seen.
    if (clock.FrameCount() % 10 != 0) {
        if (isStill) screen.KeepPicture();
        return;
    }
    ShowStageAndTime();
    // Takes the mark off as it reads it, so the cards are filled again only after another gain or
    // Setup.
    if (!std::exchange(isListOld, false)) return;
    FillCards(rewardCardList, rewardItemDatas,
              [](UIRewardCard& card, const CDropItemData& gained) { card.Setup(&gained); });
}

}  // namespace lamp
