/*
 * Draws one world of the road: its banner and reward, the list of its stages, and what the chosen
 * stage holds. Setup() starts from the player's own stage and hands its world to Setup(world),
 * which picks a stage and then redraws the parts one after another from curWorldData,
 * stageDataList and curStageData. A click in the list changes only the stage, so only ShowStage
 * runs again; the arrows and changes on the road go through Setup(world) once more. Rewards and
 * moves are checked against the player's records or the map manager before anything happens.
 */
#include "lampwright/ui/main/CUIInGameStagePopup.h"

#include <algorithm>

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

DESCRIBE(UIInGameStageMenuButton, UIInGameMenuButton, reachedImage)
DESCRIBE(CUIInGameStagePopup, CBasicPopup, bannerImage, worldNameText, monsterHPInfoText, leftButton,
         rightButton, minButton, maxButton, moveButton, whereText, leftButtonRedDot, rightButtonRedDot,
         worldReachedRewardItemCard, menuListPanel, menuPanelContent, menuPanelContentVLG, menuButtons,
         arrUIInGameMonsterCards, arrUIRewardItemCards)

static CUserStageData& Road() {
    return *UserStageData();
}

void CUIInGameStagePopup::Created() {
    using Popup = CUIInGameStagePopup;
    minButton->onClick.Add(this, &Popup::OnClickMinButton);
    maxButton->onClick.Add(this, &Popup::OnClickMaxButton);
    leftButton->onClick.Add(this, &Popup::OnClickLeftButton);
    rightButton->onClick.Add(this, &Popup::OnClickRightButton);
    moveButton->onClick.Add(this, &Popup::OnClickMoveButton);
    worldReachedRewardItemCard->Button()->onClick.Add(this, &Popup::OnClickRewardItemCard);
    InGameMapManager& road = *InGameMapManager::Instance();
    // Both events redraw the world on screen through ShowProgress. The chosen stage survives this,
    // because SelectStageOfWorld keeps a stage that already belongs to that world.
    Follow(road, &InGameMapManager::OnChangeStage, &Popup::ShowProgress);
    Follow(road, &InGameMapManager::OnChangedRetreatReward, &Popup::ShowProgress);
    CBasicPopup::Created();
}

void CUIInGameStagePopup::Setup() {
    // Emptied first, or a second Setup would list each world twice.
    worldDataList.clear();
    for (const CWorldData* world : WorldDataList())
        if (world->World_Type == WorldType::StageWorld) worldDataList.push_back(world);
    // Set before the world, so that SelectStageOfWorld finds it and keeps it. If the charts have
    // no row for CurStage, world 1 opens and the selection there starts from nothing.
    curStageData = Charts().GetStageData(Road().CurStage);
    Setup(Charts().GetWorldData(curStageData ? curStageData->World_Id : 1));
    MoveMenuPanelContent(menuIdx);
}

void CUIInGameStagePopup::Setup(const CWorldData* world) {
    const auto* stages = world ? Charts().GetStageDataList(world->World_Id) : nullptr;
    // A world that is unknown or has no stages leaves the screen as it was. Past this line front()
    // and back() are valid, and curStageData is never null once the selection is made.
    if (!stages || stages->empty()) return;
    curWorldData = world;
    stageDataList.assign(stages->begin(), stages->end());
    // Must come before the drawing: ShowStages marks the selected stage and ShowStage reads its
    // row.
    SelectStageOfWorld();
    ShowBanner();
    ShowWorldReward();
    ShowStages();
    ShowStage();
}

// A world that lies ahead opens at its beginning, one that was crossed at its end.
void CUIInGameStagePopup::SelectStageOfWorld() {
    if (curStageData && curStageData->World_Id == curWorldData->World_Id) return;
    const CStageData* farthest = Charts().GetStageData(Road().MaxStage);
    // Stage ids rise along the road. In a world with stages 11 to 20, a MaxStage of 5 selects 11,
    // 14 selects 14 itself, and 25 selects 20.
    if (Road().MaxStage < stageDataList.front()->Stage_Id)
        curStageData = stageDataList.front();
    else if (farthest && farthest->World_Id == curWorldData->World_Id)
        curStageData = farthest;
    else
        curStageData = stageDataList.back();
}

void CUIInGameStagePopup::ShowBanner() {
    const int world = curWorldData->World_Id;
    leftButton->Object().SetActive(world > 1);
    // Compares with the last entry, so the highest world id has to stand at the end of the list.
    rightButton->Object().SetActive(world < worldDataList.back()->World_Id);
    worldNameText->text =
        Format("{0} : {1}", Localized("Name_World", {ToText(world)}), Localized(curWorldData->TextCode_Name));
    ShowPicture(bannerImage, AtlasType::BgAtlas, curWorldData->World_Resource + "_Up");
    const auto& waiting = InGameMapManager::Instance()->CanReceiveRetreatRewardList;
    // The list holds world ids. In world 3, with 1 and 5 waiting, both arrows get a dot; 3 itself
    // would light neither, as its own dot sits on the reward card.
    leftButtonRedDot->SetActive(std::ranges::any_of(waiting, [world](int each) { return each < world; }));
    rightButtonRedDot->SetActive(std::ranges::any_of(waiting, [world](int each) { return each > world; }));
}

void CUIInGameStagePopup::ShowWorldReward() {
    const CItemDataBase* item = Items().GetItemData(curWorldData->World_Reward_Id);
    if (item) worldReachedRewardItemCard->Setup(item, curWorldData->World_Reward);
    const bool isReceived = std::ranges::count(Road().ReceivedWorldRewardList, curWorldData->World_Id) > 0;
    const CStageData* farthest = Charts().GetStageData(Road().MaxStage);
    // A world counts as reached from its first stage on, not when it is finished. With the
    // farthest stage in world 4, worlds 1 to 4 are reached.
    const bool isReached = farthest && farthest->World_Id >= curWorldData->World_Id;
    worldReachedRewardItemCard->SetActiveReceivedPanel(isReceived);
    worldReachedRewardItemCard->SetActiveRedDot(isReached && !isReceived);
}

void CUIInGameStagePopup::ShowStages() {
    FillCards(menuButtons, stageDataList, [this](UIInGameStageMenuButton& button, const CStageData* stage) {
        button.SetText(Localized("Name_StageNumber", {ToText(stage->Stage_Number)}));
        button.SetReached(Road().MaxStage >= stage->Stage_Id);
        button.SetActiveOnImage(stage == curStageData);
    });
    ListenToEach(menuButtons, this, &CUIInGameStagePopup::OnClickMenuButtons);
    // Rows are compared by address, so both chart lookups must hand out the same objects;
    // otherwise menuIdx would lie one past the last button.
    menuIdx = static_cast<int>(std::ranges::find(stageDataList, curStageData) - stageDataList.begin());
}

void CUIInGameStagePopup::ShowStage() {
    std::vector<const CMonsterData*> monsters;  // those that look different
    // One card for each icon, taken from the first monster that has it: icons A, A, B give two
    // cards. Ids without a row are skipped.
    for (const int id : curStageData->Monster_Ids)
        if (const CMonsterData* monster = Charts().GetMonsterData(id);
            monster && std::ranges::count(monsters, monster->Icon, &CMonsterData::Icon) == 0)
            monsters.push_back(monster);
    FillCards(arrUIInGameMonsterCards, monsters,
              [](UIInGameMonsterCard& card, const CMonsterData* monster) { card.Setup(*monster); });
    const double hp = curStageData->Monster_Hps.empty() ? 0 : curStageData->Monster_Hps[0];
    monsterHPInfoText->text = Localized("Name_MonsterHp", {CGameUtils::ToCurrencyString(hp)});

    std::vector<CDropItemData> rewards;
    const auto add = [&rewards](int id, double count) {
        if (const CItemDataBase* item = Items().GetItemData(id)) rewards.push_back({item, count});
    };
    // Ids and amounts are parallel lists, and the shorter one decides: four ids with three amounts
    // give three rewards.
    const size_t drops = std::min(curStageData->DropItem_Ids.size(), curStageData->DropItem_Value.size());
    for (size_t i = 0; i < drops; ++i) add(curStageData->DropItem_Ids[i], curStageData->DropItem_Value[i]);
    add(DataId::Gold, curStageData->Gold_Value);
    add(DataId::Exp, curStageData->Exp_Value);
    FillCards(arrUIRewardItemCards, rewards,
              [](UIRewardItemCard& card, const CDropItemData& reward) { card.Setup(&reward); });

    const bool isReached = Road().MaxStage >= curStageData->Stage_Id;
    const bool isHere = Road().CurStage == curStageData->Stage_Id;
    // The button and the text are exact opposites, so one of them is visible at a time. With
    // CurStage 12 and MaxStage 14, stage 13 offers the button, 12 says the player is here, and 15
    // says it lies ahead.
    moveButton->Object().SetActive(isReached && !isHere);
    whereText->Object().SetActive(!isReached || isHere);
    whereText->text = Localized(isHere ? "Info_StageHere" : "Info_StageAhead");
}

void CUIInGameStagePopup::MoveMenuPanelContent(int entry) {
    // The heights are read right below, so the layout has to be up to date first.
    Rebuild(menuPanelContent);
    const float step = menuPanelContentVLG->spacing + menuButtons[0]->Get<Rect>()->Height();
    const float farthest = std::max(0.f, menuPanelContent->Height() - menuListPanel->Height());
    // Stops at the end of the list, which lets OnClickMaxButton simply pass the number of stages.
    // With 20 buttons of height 100, spacing 10 and a panel of 600, the content is 2190 high:
    // entry 5 scrolls to 550, while entry 20 would be 2200 and is held at 1590.
    menuPanelContent->anchoredPosition.y = std::min(step * static_cast<float>(entry), farthest);
}

void CUIInGameStagePopup::OnClickMenuButtons(int idx) {
    if (idx < 0 || idx >= static_cast<int>(stageDataList.size())) return;
    // The old button goes dark before the new one lights up, so a click on the stage already
    // chosen leaves it lit.
    menuButtons[menuIdx]->SetActiveOnImage(false);
    menuButtons[idx]->SetActiveOnImage(true);
    menuIdx = idx;
    curStageData = stageDataList[idx];
    ShowStage();
}

void CUIInGameStagePopup::ShowWorldBeside(int step) {
    const auto beside =
        std::ranges::find(worldDataList, curWorldData->World_Id + step, &CWorldData::World_Id);
    if (beside == worldDataList.end()) return;
    const CStageData* own = Charts().GetStageData(Road().CurStage);
    // Coming back to the player's own world selects his own stage rather than the farthest: with
    // CurStage 12 and MaxStage 14 it is 12 again.
    if (own && own->World_Id == (*beside)->World_Id) curStageData = own;
    Setup(*beside);
    MoveMenuPanelContent(menuIdx);
}

void CUIInGameStagePopup::OnClickRewardItemCard() {
    std::vector<CDropItemData> rewards;
    if (!InGameMapManager::Instance()->ReceiveRetreatReward(curWorldData, rewards)) return;
    Items().AddItems(rewards);
    // Saved before the popup is shown, so the claim does not depend on the popup opening.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    const auto shown =
        CPopupManager::Instance()->ShowPopup<CUIRewardPopup>(UIInGameManager::Instance()->InGameSubPanel);
    if (shown) shown->ShowRewardItems(rewards);
}

void CUIInGameStagePopup::OnClickMoveButton() {
    // The same rule that shows the button in ShowStage, checked again at the moment of the click.
    if (Road().MaxStage < curStageData->Stage_Id || Road().CurStage == curStageData->Stage_Id) return;
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    map->MoveInGameStage(curStageData->Stage_Id);
    // Switched off before the gauge panel is set up again, so that the panel can show the new
    // state.
    map->isStageAutoChallenge = false;
    UIInGameManager::Instance()->InGamePanel->InGameGaugeBarPanel->SetupAutoChallengePanel();
    OnClickCloseButton();
}

}  // namespace lamp
