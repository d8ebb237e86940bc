/*
 * Fills a card with a stage's name, its monsters and its drops, then picks which of two buttons to
 * show. Setup gathers plain lists first and hands them to FillCards, and compares the stage with
 * the player's own progress last. A null stage changes nothing.
 */
#include "lampwright/ui/dungeon/UIInGameStageInfoCard.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(UIInGameStageInfoCard, Component, stageText, uiInGameMonsterCardList, uiRewardItemCardList,
         moveButton, progressButton)

void UIInGameStageInfoCard::Setup(const CStageData* stage) {
    if (!stage) return;
    stageData = stage;
    stageText->text = Charts().ConvertStageToStringFormat(stage);
    std::vector<const CMonsterData*> monsters;
    // Ids without a monster row are left out, since the card is given a reference and needs a real
    // row.
    for (const int id : stage->Monster_Ids)
        if (const CMonsterData* monster = Charts().GetMonsterData(id)) monsters.push_back(monster);
    FillCards(uiInGameMonsterCardList, monsters,
              [](UIInGameMonsterCard& card, const CMonsterData* monster) { card.Setup(*monster); });
    std::vector<CDropItemData> drops;
    // Ids and values belong together by index, so the shorter list decides: 3 ids with 2 values
    // give 2 drops.
    for (size_t i = 0; i < std::min(stage->DropItem_Ids.size(), stage->DropItem_Value.size()); ++i)
        AddTo(drops, Items().GetItemData(stage->DropItem_Ids[i]), stage->DropItem_Value[i]);
    FillCards(uiRewardItemCardList, drops,
              [](UIRewardItemCard& card, const CDropItemData& drop) { card.Setup(&drop); });
    const CUserStageData& road = *UserStageData();
    // The furthest stage itself is not behind. With MaxStage 10, stage 9 gets one button, progress
    // if he is there and move if not, while stage 10 gets neither.
    const bool isBehind = stage->Stage_Id < road.MaxStage, isHere = stage->Stage_Id == road.CurStage;
    moveButton->Object().SetActive(isBehind && !isHere);
    progressButton->Object().SetActive(isBehind && isHere);
}

}  // namespace lamp
