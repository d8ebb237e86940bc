/*
 * Turns one summoned reward into a card that can show its back, flip to its face and play a figure
 * for a good grade. ShowBack is optional and ShowCard may follow it or come alone, so each sets
 * the visibility of all parts itself. Both share the turn tween and stop the previous one before
 * starting their own. The figure's completion event decides whether its effect ends or goes on as
 * a loop.
 */
#include "lampwright/ui/summon/UISummonRewardCard.h"

#include "engine/motion/Tween.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

DESCRIBE(UISummonRewardCard, Component, rewardCard, effectPanel, backPanel, SG)

GradeType GradeOf(const CRewardDataBase& reward) {
    if (reward.itemData) return reward.itemData->Grade;
    if (reward.skillData) return reward.skillData->Skill_Grade;
    return reward.partnerData ? reward.partnerData->Grade : GradeType::None;
}

void UISummonRewardCard::Created() {
    SG->OnComplete.Add(this, &UISummonRewardCard::HandleAnimComplete);
    rewardCard->Button()->Image()->takesTouches = false;  // taps go to the popup
}

void UISummonRewardCard::ShowBack(const CRewardDataBase& reward) {
    Object().SetActive(true);
    rewardCard->Object().SetActive(false);
    SG->Object().SetActive(false);
    effectPanel->colour.a = 0;
    backPanel->Object().SetActive(true);
    ShowPicture(backPanel, AtlasType::UIAtlas, CDataManager::GetGradeBGName(GradeOf(reward)));
    Object().SetLocalScale({0.9f, 0.9f, 1});
    // A tween left from an earlier showing would go on changing the same scale. The new one grows
    // the back from 0.9 to 1.12 in 0.4 seconds.
    turn.Kill();
    turn = Tween(Ref<SceneObject>(&Object()), Property::Scale, 1.12f, 0.4f);
}

void UISummonRewardCard::ShowCard(const CRewardDataBase& reward) {
    Object().SetActive(true);
    backPanel->Object().SetActive(false);
    rewardCard->Object().SetActive(true);
    rewardCard->Setup(&reward);
    Celebrate(GradeOf(reward));
    // Only the width starts at 0, so the card seems to turn about its upright axis. OutBack
    // carries it slightly past full width before it settles at 1.
    Object().SetLocalScale({0, 1, 1});
    turn.Kill();
    turn = Tween(Ref<SceneObject>(&Object()), Property::Scale, 1, turnLength).SetEase(Ease::OutBack);
    effectPanel->colour = {1, 1, 1, 1};
    Tween(effectPanel, Property::Opacity, 0, flashLength);
}

void UISummonRewardCard::Celebrate(GradeType grade) {
    // Max is excluded as well as everything up to B. The grade's name becomes part of the
    // animation name, which HandleAnimComplete compares literally, so the two must agree.
    const bool isGood = grade > GradeType::Grade_B && grade < GradeType::Max;
    SG->Object().SetActive(isGood);
    if (!isGood) return;
    SG->timeScale = 2;
    SG->Play(Format("got_{0}_grade", CDataManager::GetGradeTypeName(grade)), false);
}

// The best go on glowing.
void UISummonRewardCard::HandleAnimComplete(const FigureEntry& entry) {
    if (entry.name == "got_A_grade") return SG->Object().SetActive(false);
    // The opening ran at double speed, and the loop needs normal speed. A loop's own name matches
    // neither test below, so its completion starts nothing new.
    SG->timeScale = 1;
    if (entry.name == "got_S_grade") SG->Play("ing_S_grade", true);
    if (entry.name == "got_SS_grade") SG->Play("ing_SS_grade", true);
}

void UISummonRewardCard::CloseCard() {
    SG->Clear();
    Object().SetActive(false);
}

}  // namespace lamp
