#include "lampwright/program/Pupil.h"

#include <algorithm>

#include "engine/Input.h"
#include "engine/base/Clock.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/GrowthCards.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WeaponArmorPanel.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/QuestShortcuts.h"

namespace lamp {

static Ref<InGamePanel> Hud() {
    return UIInGameManager::Instance()->InGamePanel;
}

static void Tap(const Ref<Component>& widget) {
    input.Tap(Ref<SceneObject>(&widget->Object()));
}

static int learnedNow, idNow;
bool Pupil::WorkOn(const CBasicPopup& screen) {
    constexpr double rest = 2;
    const bool isThere = visit && (screen.PopupName == place || screen.PopupName == "UIInGameDungeonPopup");
    if (!isThere) return false;
    static double was = 0;
    const double is = InGameBuffManager::Instance()->CharacterStatus.Status->TotalDamage();
    if (getenv("CLAIMS") && was > 0 && is > 1.15 * was) fprintf(stderr, "%6.0f    x%.2f in %s %d/%d stage %d\n", clock.RealTime(), is / was, place.c_str(), (int)learnedNow, idNow, Records().UserStageData->MaxStage);
    was = is;
    if (visit->GoOn(screen)) return true;
    if (getenv("TAPS")) fprintf(stderr, "%.0f leaves %s\n", clock.RealTime(), screen.PopupName.c_str());
    if (getenv("GEAR") && place == "UIInGameEquipmentPopup")
        for (const auto& panel : screen.Object().AllBelow<CUIInGameEquipmentPopup_WeaponArmorPanel>())
            fprintf(stderr, "%6.0f gear %s %s enhance %s merge %s awaken %s\n", clock.RealTime(), panel->nameText->text.c_str(), panel->levelText->text.c_str(), panel->enhanceButton->countText->text.c_str(), panel->mergeButton->countText->text.c_str(), panel->awakenButton->countText->text.c_str());
    if (getenv("CARDS") && screen.PopupName == "UIInGameCharacterPopup")
        for (const auto& card : screen.Object().AllBelow<GrowthCard>())
            fprintf(stderr, "%6.0f stage %d   %s %s %s price %s\n", clock.RealTime(), Records().UserStageData->MaxStage, card->NameText->text.c_str(), card->LevelText->text.c_str(), card->ValueText->text.c_str(), card->enhanceButton->countText->text.c_str());
    visit.reset();
    restsUntil = clock.RealTime() + rest;
    return false;
}

void Pupil::UseMainScreen() {
    if (InGameSceneManager::Instance()->CurInGameType != InGameType::Stage_Normal) return;
    visit.reset();
    const Ref<UIGuideQuestPanel> guide = Hud()->guideQuestPanel;
    if (guide->IsClearGuideQuest() && guide->Object().IsShown()) {
        static double last = 0;
        if (getenv("CLAIMS")) fprintf(stderr, "%6.0f claims %d after %.0f at %d\n", clock.RealTime(), Quests().curGuideQuest->questBaseData->Quest_Id, clock.RealTime() - last, Records().UserStageData->MaxStage);
        last = clock.RealTime();
        isQuestsTurn = true;
        return Tap(guide->Button());
    }
    if (CallBoss() || clock.RealTime() < restsUntil) return;
    const InGameQuestDataPtr quest = Quests().curGuideQuest;
    if (static bool done = false; getenv("QUEST") && !std::exchange(done, true) && quest)
        quest->questBaseData = Charts().GuideQuestDataList[atoi(getenv("QUEST")) - 1];
    if (quest && std::exchange(isQuestsTurn, !isQuestsTurn)) return DoWork(*quest->questBaseData);
    Practise();
}

// One that was too strong waits until the hero has grown.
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
    if (quest.Progress_Type == ProgressType::OpenMenu) return OpenMenu(quest);
    if (quest.Progress_Type == ProgressType::UseAuto) {
        const Ref<UIInGameSkillPanel> skills = Hud()->UIInGameSkillPanel;
        return Tap(quest.Progress_Id == 1 ? skills->DashAutoButton : skills->AutoButton);
    }
    const Lesson* lesson = Lesson::Of(quest);
    if (!lesson) return;
    const auto isKnown = [&](const Learned& each) {
        return each.lesson == lesson && each.quest.Progress_Id == quest.Progress_Id;
    };
    if (std::ranges::none_of(learned, isKnown)) learned.push_back({lesson, quest});
    visit.emplace(*lesson, quest.Progress_Id);
    learnedNow = (int)quest.Progress_Type, idNow = quest.Progress_Id;
    place = QuestShortcut::Of(quest).popup;
    if (getenv("TAPS")) fprintf(stderr, "%.0f quest %d\n", clock.RealTime(), quest.Quest_Id);
    Tap(Hud()->guideQuestPanel->Button());
}

void Pupil::OpenMenu(const CQuestBaseData& quest) {
    const Ref<UIInGameExpandMenuPanel> menus = Hud()->inGameExpandMenuPanel;
    if (menus->bIsExpandMenuPanel)
        Tap(menus->ButtonOf(static_cast<MenuId>(quest.Menu_Open))->Button());
    else
        Tap(menus->expandButton);
}

void Pupil::Practise() {
    if (learned.empty()) return;
    // What gold buys, again and again; between that the rest by turns.
    const size_t turn = next++;
    const Learned& known = learned[turn % 2 ? turn / 2 % learned.size() : 0];
    const QuestShortcut way = QuestShortcut::Of(known.quest);
    visit.emplace(*known.lesson, known.quest.Progress_Id);
    learnedNow = (int)known.quest.Progress_Type, idNow = known.quest.Progress_Id;
    place = way.popup;
    if (getenv("TAPS")) fprintf(stderr, "%.0f practise %d %d\n", clock.RealTime(), (int)known.quest.Progress_Type, known.quest.Progress_Id);
    way.Open();
}

}  // namespace lamp
