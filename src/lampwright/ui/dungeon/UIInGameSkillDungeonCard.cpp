/*
 * Shows one step of a hearth with its foes, rewards and prices, and lets the player walk to the
 * steps beside it. An arrow asks Beside for the neighbour and passes it to Setup, which stores it
 * and redraws the whole card, arrows included. The entrance and sweep buttons only get their price
 * here.
 */
#include "lampwright/ui/dungeon/UIInGameSkillDungeonCard.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/items/ElementDays.h"
#include "lampwright/ui/dungeon/StepLadder.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(UIInGameSkillDungeonCard, Component, titleText, noticeText, difficultText, bonusImage, place,
         leftButton, rightButton, uiRewardItemCardList, entranceButton, sweepButton)

void UIInGameSkillDungeonCard::Created() {
    leftButton->onClick.Add(this, &UIInGameSkillDungeonCard::OnClickLeftButton);
    rightButton->onClick.Add(this, &UIInGameSkillDungeonCard::OnClickRightButton);
}

const CDungeonSkillData* UIInGameSkillDungeonCard::Beside(int side) const {
    // The cast gives null for null, so a missing neighbour comes through unchanged. The whole
    // ladder is searched, not just its normal or hard half.
    return dynamic_cast<const CDungeonSkillData*>(
        FindOpenStep(LadderOf(*dungeonSkillData), *dungeonSkillData, side));
}

void UIInGameSkillDungeonCard::Setup(const CWorldData* world, const CDungeonSkillData* step) {
    // An arrow without a neighbour passes null here, and the card keeps the step it shows.
    if (!world || !step) return;
    worldData = world;
    // Has to be stored before the arrows are set below, because Beside starts from this field.
    dungeonSkillData = step;
    const bool isBonusDay = IsDayOf(step->Stage_Type);
    titleText->text = Localized(step->TextCode_Name);
    bonusImage->Object().SetActive(isBonusDay);
    noticeText->text = Localized("Msg_BonusDays_" + ToText(static_cast<int>(step->Stage_Type)));
    // The notice is there every day; only its colour and the image behind it tell whether the
    // bonus counts today.
    noticeText->colour = isBonusDay ? Colour() : CGameUtils::ConvertHexcodeToColor("404040");
    difficultText->text = Localized("Name_Step", {ToText(step->Stage_Level)});
    place->Setup(step->Foes());
    // Step 1 has no left arrow, as there is no step 0. With 5 cleared, step 5 has a right arrow to
    // 6, but step 6 has none.
    leftButton->Object().SetActive(Beside(-1) != nullptr);
    rightButton->Object().SetActive(Beside(1) != nullptr);
    FillCards(uiRewardItemCardList, RewardsOfStep(step),
              [](UIRewardItemCard& card, const CDropItemData& reward) { card.Setup(&reward); });
    const CItemDataBase* ticket = Items().GetItemData(world->Entry_Goods_Id);
    // Entering and sweeping show the same price: one of the world's ticket.
    entranceButton->ShowPrice(ticket, Localized("Name_Enter"), 1);
    sweepButton->ShowPrice(ticket, Localized("Name_Sweep"), 1);
}

}  // namespace lamp
