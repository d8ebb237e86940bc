#include "lampwright/program/Pupil.h"

#include <algorithm>
#include <utility>

#include "engine/base/Clock.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

static Ref<InGamePanel> Hud() {
    return UIInGameManager::Instance()->InGamePanel;
}

bool Pupil::WorkOn(const CBasicPopup& screen) {
    constexpr double rest = 8;  // to watch the fight
    if (!visit || !visit->IsAt(screen)) return false;
    if (visit->GoOn(screen)) return true;
    visit.reset();
    restsUntil = clock.RealTime() + rest;
    return false;
}

void Pupil::UseMainScreen() {
    if (InGameSceneManager::Instance()->CurInGameType != InGameType::Stage_Normal) return;
    visit.reset();
    const Ref<UIGuideQuestPanel> guide = Hud()->guideQuestPanel;
    const bool isGuided = guide->Object().IsShown();  // not after the last quest
    if (isGuided && guide->IsClearGuideQuest()) {
        isQuestsTurn = true;
        return Tap(guide->Button());
    }
    if (CallBoss() || clock.RealTime() < restsUntil) return;
    const InGameQuestDataPtr quest = isGuided ? Quests().curGuideQuest : nullptr;
    if (quest && std::exchange(isQuestsTurn, !isQuestsTurn)) return DoWork(*quest->questBaseData);
    const Ref<UIInGameExpandMenuPanel> menus = Hud()->inGameExpandMenuPanel;
    menus->bIsExpandMenuPanel ? Tap(menus->expandButton) : Practise();
}

// One that was too strong waits until the hero has grown; who has fallen back returns first.
bool Pupil::CallBoss() {
    constexpr double patience = 40;
    const Ref<UIInGameGaugeBarPanel> gauge = Hud()->InGameGaugeBarPanel;
    const int stage = Records().UserStageData->MaxStage;
    const bool hasFallenBack = gauge->loopImage->Object().IsShown();
    if (!gauge->bossCallPanel->IsShown() && !hasFallenBack) return false;
    if (stage == calledStage && clock.RealTime() < calledAt + patience) return false;
    calledStage = hasFallenBack ? 0 : stage;
    calledAt = clock.RealTime();
    Tap(gauge->Button());
    return true;
}

void Pupil::DoWork(const CQuestBaseData& quest) {
    const std::vector<Lesson> lessons = LessonsOf(quest);
    for (const Lesson& lesson : lessons)
        if (std::ranges::find(learned, lesson) == learned.end()) learned.push_back(lesson);
    if (!lessons.empty()) visit.emplace(lessons.front());
    if (const Ref<Component> button = ButtonFor(quest)) Tap(button);
}

// What is pressed on the main screen: as a rule the quest itself, which opens what it leads to.
Ref<Component> Pupil::ButtonFor(const CQuestBaseData& quest) const {
    const Ref<UIInGameExpandMenuPanel> menus = Hud()->inGameExpandMenuPanel;
    const Ref<UIInGameSkillPanel> skills = Hud()->UIInGameSkillPanel;
    if (quest.Progress_Type == ProgressType::UseAuto)
        return quest.Progress_Id == 1 ? skills->DashAutoButton : skills->AutoButton;
    if (quest.Progress_Type != ProgressType::OpenMenu)
        return visit ? Ref<Component>(Hud()->guideQuestPanel->Button()) : Ref<Component>();
    if (!menus->bIsExpandMenuPanel) return menus->expandButton;
    return menus->ButtonOf(static_cast<MenuId>(quest.Menu_Open))->Button();
}

// What gold buys, again and again; between that the rest by turns.
void Pupil::Practise() {
    if (learned.empty()) return;
    const size_t turn = next++;
    const Lesson& lesson = learned[turn % 2 ? turn / 2 % learned.size() : 0];
    visit.emplace(lesson);
    lesson.place.Open();
}

}  // namespace lamp
