#include "lampwright/program/Pupil.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "engine/Input.h"
#include "engine/base/Clock.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/DungeonRow.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonResultPopup.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

static Ref<InGamePanel> Hud() {
    return UIInGameManager::Instance()->InGamePanel;
}

static bool KnowsTheGame() {
    return UserStageData()->MaxStage >= knowsTheGameAt;
}

static bool IsGuided() {
    const InGameQuestDataPtr quest = Quests().curGuideQuest;
    return quest && !quest->userQuestDetailData->IsReceivedReward;
}

// Who has won goes on to the next step; but the gate pays its emblems only for steps that he knows.
static bool GoOn(const CBasicPopup& screen) {
    const auto* result = dynamic_cast<const CUIInGameDungeonResultPopup*>(&screen);
    if (!result || !result->canChallengeNextStep || !KnowsTheGame()) return false;
    if (result->curDungeonData->DungeonType == DungeonType::Penet) return false;
    Tap(result->nextButton);
    return true;
}

bool Pupil::WorkOn(const CBasicPopup& screen) {
    constexpr double rest = 8;  // to watch the fight
    if (GoOn(screen)) return true;
    if (!visit || !visit->IsAt(screen)) return false;
    if (visit->GoOn(screen)) return true;
    visit.reset();
    restsUntil = clock.RealTime() + rest;
    input.Back();
    return true;
}

void Pupil::UseMainScreen() {
    if (InGameSceneManager::Instance()->CurInGameType != InGameType::Stage_Normal) return;
    visit.reset();
    if (learned.empty()) Remember();
    const Ref<UIGuideQuestPanel> guide = Hud()->guideQuestPanel;
    if (guide->IsClearGuideQuest() && guide->Object().IsShown()) {
        isQuestsTurn = true;
        return Tap(guide->Button());
    }
    if (CallBoss() || clock.RealTime() < restsUntil) return;
    if (IsGuided() && std::exchange(isQuestsTurn, !isQuestsTurn))
        return DoWork(*Quests().curGuideQuest->questBaseData);
    const Ref<UIInGameExpandMenuPanel> menus = Hud()->inGameExpandMenuPanel;
    menus->isMenuPanelExpanded ? Tap(menus->expandButton) : Practise();
}

// One that was too strong waits until the hero has grown; who has fallen back returns first.
bool Pupil::CallBoss() {
    constexpr double patience = 40;
    const Ref<UIInGameGaugeBarPanel> gauge = Hud()->InGameGaugeBarPanel;
    const int stage = UserStageData()->MaxStage;
    const bool hasFallenBack = gauge->loopImage->Object().IsShown();
    if (!gauge->bossCallPanel->IsShown() && !hasFallenBack) return false;
    if (stage == calledStage && clock.RealTime() < calledAt + patience * std::min(calls, 3)) return false;
    if (!hasFallenBack) {
        calls = stage == calledStage ? calls + 1 : 1;
        calledStage = stage;
        calledAt = clock.RealTime();
    }
    Tap(gauge->Button());
    return true;
}

void Pupil::Learn(const std::vector<Lesson>& lessons) {
    for (const Lesson& lesson : lessons)
        if (std::ranges::find(learned, lesson) == learned.end()) learned.push_back(lesson);
}

void Pupil::DoWork(const CQuestBaseData& quest) {
    const std::vector<Lesson> lessons = LessonsOf(quest);
    Learn(lessons);
    if (!lessons.empty()) visit.emplace(lessons.front());
    const Ref<Component> button = ButtonFor(quest);
    if (button) Tap(button);
    // What it asks for lies in the menu that has opened: else the next turn would close it again, for ever.
    isQuestsTurn = button && button == Hud()->inGameExpandMenuPanel->expandButton;
}

// What is pressed on the main screen: as a rule the quest itself, which opens what it leads to.
Ref<Component> Pupil::ButtonFor(const CQuestBaseData& quest) const {
    const bool isMenu = quest.Progress_Type == ProgressType::OpenMenu;
    if (!isMenu && quest.Progress_Type != ProgressType::UseAuto)
        return visit ? Ref<Component>(Hud()->guideQuestPanel->Button()) : Ref<Component>();
    const Ref<UIInGameExpandMenuPanel> menus = Hud()->inGameExpandMenuPanel;
    if (isMenu && !menus->isMenuPanelExpanded) return menus->expandButton;
    return Hud()->ButtonFor(quest);
}

// The guide's earlier steps are known after a start, too.
void Pupil::Remember() {
    const int current = IsGuided() ? Quests().curGuideQuest->questBaseData->Quest_Id : INT_MAX;
    for (const CGuideQuestData* step : GuideQuestDataList())
        if (step->Quest_Id < current) Learn(LessonsOf(*step));
}

// What gold buys, again and again; between that the rest by turns.
void Pupil::Practise() {
    if (learned.empty()) return;
    if (KnowsTheGame()) Learn(habits);
    const size_t goldsTurn = IsGuided() ? 2 : 4;
    const size_t turn = next++;
    const Lesson& lesson = learned[turn % goldsTurn ? (turn - turn / goldsTurn - 1) % learned.size() : 0];
    visit.emplace(lesson);
    lesson.place.Open();
}

}  // namespace lamp
