/*
 * Runs the board of one constellation: its stars, the lines between them, and the details and
 * buttons of the star chosen. Setup starts with no choice made, Select moves the board to a star,
 * and the handlers that act on a star take it from curSelectedSlot. Lighting, levelling and level
 * resets all pass through Changed, which renews the star's buff, asks for a save and redraws. A
 * reset of the whole constellation goes its own way, as it can release many buffs at once.
 */
#include "lampwright/ui/collections/ConstellationPanel.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameConstellationSlot, Component, slotImage, iconImage, lockPanel, selectPanel, sg)
DESCRIBE(CUIInGameObservatoryPopup_ConstellationPanel, CUIPanelBase, slotPanel, slotPanelContent, bgImage,
         titleText, lineImages, inGameConstellationSlots, infoPanel, iconImage, nameText, levelText, statCard,
         enhanceButton, activateButton, enhanceButtonCtrl, levelResetButton, resetButton, touchPanel, sgs)

constexpr Colour white{1, 1, 1}, inactiveColor{0.25f, 0.25f, 0.25f};

// --- A star

void UIInGameConstellationSlot::Created() {
    sg->OnComplete.Add(this, &UIInGameConstellationSlot::HandleComplete);
}

static float ScaleOf(StarSlotType kind) {
    switch (kind) {
        case StarSlotType::Small:
        case StarSlotType::Skill:
            return 0.65f;
        case StarSlotType::Medium:
            return 0.8f;
        case StarSlotType::Large:
            return 0.95f;
        case StarSlotType::Root:
            return 1.05f;
    }
    // Reached only by a value that has no case above, which then keeps its full size.
    return 1;
}

void UIInGameConstellationSlot::Setup(const InGameStarDataPtr& star) {
    inGameStarData = star;
    const CStarData& row = *star->starData;
    if (const CStatData* stat = Charts().GetStatData(row.Stat_Id))
        ShowPicture(iconImage, AtlasType::IconAtlas, stat->Icon);
    const std::string mark = CDataManager::GetObservatorySlotIconName(row.Slot_Type);
    slotImage->Object().SetActive(!mark.empty());
    if (!mark.empty()) ShowPicture(slotImage, AtlasType::UIAtlas, mark);
    ShowPicture(Get<Image>(), AtlasType::UIAtlas,
                row.Slot_Type == StarSlotType::Skill ? "Ui_Observatory_circle2" : "Ui_Observatory_circle");
    const float scale = ScaleOf(row.Slot_Type);
    Object().SetLocalScale({scale, scale, 1});
    Get<Rect>()->anchoredPosition = row.Position;
    ShowState();
}

// Three looks come out of this: a locked star is dark, one that can be lit has a bright circle
// with a dark icon and a playing figure, and a lit one is bright with the figure off.
void UIInGameConstellationSlot::ShowState() {
    const bool canBeLit = !IsActivate() && !IsLockSlot();
    lockPanel->Object().SetActive(IsLockSlot());
    Get<Image>()->colour = IsLockSlot() ? inactiveColor : white;
    slotImage->colour = iconImage->colour = IsActivate() ? white : inactiveColor;
    sg->Object().SetActive(canBeLit);
    if (canBeLit) sg->Play("able_stat", true);
}

// Borrows the figure that otherwise marks a star as ready to be lit; HandleComplete gives it back
// when the clip ends.
void UIInGameConstellationSlot::ShowEarnEffect() {
    const char* clip = "earn_mini";
    switch (inGameStarData->starData->Slot_Type) {
        case StarSlotType::Small:
        case StarSlotType::Skill:
            break;
        case StarSlotType::Medium:
            clip = "earn_midium";
            break;
        case StarSlotType::Large:
            clip = "earn_large";
            break;
        case StarSlotType::Root:
            clip = "earn_Xlarge";
            break;
    }
    sg->Object().SetActive(true);
    sg->Play(clip, false);
}

// Only the earn clips lead back to the normal look. Reacting to able_stat as well would start that
// clip afresh from its own end.
void UIInGameConstellationSlot::HandleComplete(const FigureEntry& entry) {
    if (entry.clip->name.starts_with("earn_")) ShowState();
}

// --- The board

void CUIInGameObservatoryPopup_ConstellationPanel::Created() {
    using Panel = CUIInGameObservatoryPopup_ConstellationPanel;
    enhanceButtonCtrl->OnPointerDownCallback = {this, &Panel::HandlePointerDown};
    activateButton->Button()->onClick.Add(this, &Panel::OnClickActivateButton);
    levelResetButton->onClick.Add(this, &Panel::OnClickLevelResetButton);
    resetButton->onClick.Add(this, &Panel::OnClickResetButton);
    touchPanel->onClick.Add(this, &Panel::OnClickTouchPanel);
}

void CUIInGameObservatoryPopup_ConstellationPanel::Setup() {
    // A move still running would go on shifting the board after it has been put back, so it is
    // stopped first.
    sequence.Kill();
    slotPanelContent->anchoredPosition = {};
    slotPanelContent->Object().SetLocalScale({1, 1, 1});
    // Cleared before the slots are drawn, since each is compared with it to show or hide its
    // selection mark.
    curSelectedSlot = {};
    touchPanel->Object().SetActive(false);
    SetupSlotPanel();
    SetupInfoPanel();
}

void CUIInGameObservatoryPopup_ConstellationPanel::SetupSlotPanel() {
    ShowPicture(bgImage, AtlasType::UIAtlas, CDataManager::GetObservatoryBgSpriteName(starType));
    titleText->text = Localized(CDataManager::GetObservatoryKeyName(starType));
    const auto stars = InGameStarManager::Instance()->GetInGameStarDatas(starType);
    const auto lit = std::ranges::count_if(stars, [](const auto& star) { return star->IsActive(); });
    // The background grows from 0.3 to full opacity with the stars lit: 5 of 10 give 0.65. The
    // floor of 1 keeps an empty constellation from dividing by zero.
    bgImage->colour.a = 0.3f + 0.7f * static_cast<float>(lit) / std::max(1.f, float(stars.size()));
    FillCards(inGameConstellationSlots, stars,
              [this](UIInGameConstellationSlot& slot, const InGameStarDataPtr& star) {
                  slot.Setup(star);
                  slot.selectPanel->Object().SetActive(curSelectedSlot == &slot);
              });
    ListenToEach(inGameConstellationSlots, this,
                 &CUIInGameObservatoryPopup_ConstellationPanel::OnClickInGameConstellationSlots);

    // A star whose predecessor lies in another constellation gets no line, as that one has no
    // place on this board. The plain pointers rely on stars staying alive until the lines are
    // filled.
    std::vector<const InGameStarData*> linked;
    for (const auto& star : stars)
        if (star->prevNode && star->prevNode->starData->Star_Type == starType) linked.push_back(star.get());
    FillCards(lineImages, linked, [](Image& line, const InGameStarData* star) {
        // The line is placed at the predecessor, then stretched and turned towards the star. A way
        // of (3, 4) gives a width of 5 and an angle of about 53 degrees.
        const Vector2 from = star->prevNode->starData->Position;
        const Vector2 way = star->starData->Position - from;
        line.colour = star->IsActive() ? white : inactiveColor;
        line.SetPictureByName(star->starData->Slot_Type == StarSlotType::Skill ? "BarGold" : "BarBlue");
        line.GetRect()->anchoredPosition = from;
        line.GetRect()->SetWidth(std::hypot(way.x, way.y));
        line.Object().SetRotation({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
    });
}

// The price of leaving the given level for the next: with 10 to start and 5 more a level, the step
// from 3 to 4 costs 25.
static double PriceOfLevel(const CStarData& star, int level) {
    return star.LevelUp_Item_Value + star.LevelUp_Item_Increase_Value * level;
}

static int LevelOf(const InGameStarData& star) {
    return star.userStarDetailData ? star.userStarDetailData->Level : 0;
}

void CUIInGameObservatoryPopup_ConstellationPanel::SetupInfoPanel() {
    infoPanel->Object().SetActive(static_cast<bool>(curSelectedSlot));
    if (!curSelectedSlot) return;
    const InGameStarData& star = *curSelectedSlot->inGameStarData;
    const CStarData& row = *star.starData;
    const CStatData* stat = Charts().GetStatData(row.Stat_Id);
    const int level = LevelOf(star);
    const bool isTop = level >= row.Max_Level;
    if (stat) ShowPicture(iconImage, AtlasType::IconAtlas, stat->Icon);
    nameText->text = Localized(CDataManager::GetObservatorySlotTypeKeyName(row.Slot_Type));
    levelText->text = isTop ? "Lv.Max" : Format("Lv.{0}/{1}", level, row.Max_Level);
    statCard->Setup(stat, row.Stat_Value + row.Stat_Upgrade_Value * level);
    // A locked star that is not lit shows neither this button nor the one for enhancing; a lit
    // star shows the second until its top level.
    activateButton->Object().SetActive(!star.IsActive() && !curSelectedSlot->IsLockSlot());
    activateButton->ShowPrice(Items().GetItemData(row.SlotOpen_Item_Id), Localized("Name_Active"),
                              row.SlotOpen_Item_Value);
    enhanceButton->Object().SetActive(star.IsActive() && !isTop);
    enhanceButton->ShowPrice(Items().GetItemData(row.LevelUp_Item_Id), Localized("Name_Enhance"),
                             PriceOfLevel(row, level));
    levelResetButton->Object().SetActive(star.IsActive() && level > 0);
}

// --- The chosen star

void CUIInGameObservatoryPopup_ConstellationPanel::OnClickInGameConstellationSlots(int slot) {
    Select(inGameConstellationSlots[slot]);
}

// An empty slot clears the choice: the board goes back to its normal size and place, and the info
// panel is hidden.
void CUIInGameObservatoryPopup_ConstellationPanel::Select(const Ref<UIInGameConstellationSlot>& slot) {
    constexpr float near = 1.5f;
    if (curSelectedSlot) curSelectedSlot->selectPanel->Object().SetActive(false);
    curSelectedSlot = slot;
    touchPanel->Object().SetActive(static_cast<bool>(slot));
    if (slot) {
        slot->selectPanel->Object().SetActive(true);
        const Vector2 place = slot->Get<Rect>()->anchoredPosition;
        // Aims the star half the info panel's width left of centre. A star at (100, 40) with a
        // panel 400 wide gives (-350, -60): at 1.5 times its place, the star lands at -200 across
        // and 0 up, unless the edge of the board comes first.
        MoveSlotPanelContent(near, {-near * place.x - infoPanel->Width() / 2, -near * place.y});
    } else {
        MoveSlotPanelContent(1, {});
    }
    SetupInfoPanel();
}

// The board covers its window wherever it is moved.
void CUIInGameObservatoryPopup_ConstellationPanel::MoveSlotPanelContent(float scale, Vector2 target) {
    constexpr float seconds = 0.2f;
    // The board may move by half of what it sticks out over the window: 1500 scaled against 900
    // allows 300 each way, so -350 becomes -300. clamp needs a limit that is not negative, so the
    // scaled board must be at least as large as the window.
    const Vector2 most = (slotPanelContent->Size() * scale - slotPanel->Size()) * 0.5f;
    target = {std::clamp(target.x, -most.x, most.x), std::clamp(target.y, -most.y, most.y)};
    // The old move is stopped and a new sequence begun, so a quick second choice doesn't leave two
    // moves pulling at the board.
    sequence.Kill();
    sequence = {};
    sequence.Append(Tween(slotPanelContent, Property::Scale, scale, seconds))
        .Join(Tween(slotPanelContent, Property::Place, target, seconds))
        .Play();
}

void CUIInGameObservatoryPopup_ConstellationPanel::Changed() {
    // Callers must have a star chosen and its data already altered, as the buff is set from it.
    InGameBuffManager::Instance()->SetupStarBuff(curSelectedSlot->inGameStarData, true);
    hasChangedData = true;
    SaveInGameData(2);
    SetupSlotPanel();
    SetupInfoPanel();
}

void CUIInGameObservatoryPopup_ConstellationPanel::OnClickActivateButton() {
    if (!curSelectedSlot) return;
    const InGameStarDataPtr star = curSelectedSlot->inGameStarData;
    const CItemDataBase* points = Items().GetItemData(star->starData->SlotOpen_Item_Id);
    const double price = star->starData->SlotOpen_Item_Value;
    if (Items().GetItemCount(points) < price) return AlertText("Msg_NotEnoughMaterial");
    // Points are taken only after the star has accepted, so a refusal costs nothing.
    if (!InGameStarManager::Instance()->ActiveStar(star)) return;
    Items().AddItem(points, -price);
    Changed();
    // Comes after Changed, whose redraw would switch off the figure of a star that is now lit and
    // so cut the effect short.
    curSelectedSlot->ShowEarnEffect();
}

void CUIInGameObservatoryPopup_ConstellationPanel::HandlePointerDown() {
    if (!curSelectedSlot) return;
    const InGameStarDataPtr star = curSelectedSlot->inGameStarData;
    const CItemDataBase* dust = Items().GetItemData(star->starData->LevelUp_Item_Id);
    // Worked out before EnhanceStar, so the price is that of the level held now and not of the one
    // reached.
    const double price = PriceOfLevel(*star->starData, LevelOf(*star));
    if (Items().GetItemCount(dust) < price) {
        enhanceButtonCtrl->StopPointerDown();
        return AlertText("Msg_NotEnoughMaterial");
    }
    if (!InGameStarManager::Instance()->EnhanceStar(star)) return;
    const auto serverLog = CBackendLogManager::Instance();
    serverLog->AddLog_Star_BeforeGoods(dust);
    Items().AddItem(dust, -price);
    serverLog->AddLog_Star_AfterGoods(dust);
    serverLog->AddLog_Star(star->starData, star->userStarDetailData);
    Changed();
    // The effects take turns through sgs. If the one due is still active, this step plays none and
    // the turn stays where it is.
    if (sgs[effectIdx]->Object().IsActive()) return;
    sgs[effectIdx]->Play("enhance_stat");
    effectIdx = (effectIdx + 1) % sgs.size();
}

void CUIInGameObservatoryPopup_ConstellationPanel::OnClickLevelResetButton() {
    if (const auto popup = curSelectedSlot ? CUIConfirmPopup::Ask(Localized("Msg_LevelReset")) : nullptr)
        popup
            ->SetConfirm(Localized("Name_Reset"),
                         {this, &CUIInGameObservatoryPopup_ConstellationPanel::HandleLevelReset})
            ->SetClose("", {});
}

void CUIInGameObservatoryPopup_ConstellationPanel::HandleLevelReset() {
    if (!curSelectedSlot) return;
    const InGameStarDataPtr star = curSelectedSlot->inGameStarData;
    const double refund = InGameStarManager::Instance()->ResetStarLevel(star);
    // A refund below 1 counts as a failure, and neither goods nor buffs are touched.
    if (refund < 1) return AlertText("Msg_ResetFail");
    const CItemDataBase* dust = Items().GetItemData(star->starData->LevelUp_Item_Id);
    const auto serverLog = CBackendLogManager::Instance();
    serverLog->AddLog_Star_ResetBeforeGoods(dust);
    Items().AddItem(dust, refund);
    serverLog->AddLog_Star_ResetAfterGoods(dust);
    serverLog->AddLog_Star_Reset(star->starData, star->userStarDetailData);
    Changed();
    AlertText("Msg_ResetComplete");
}

void CUIInGameObservatoryPopup_ConstellationPanel::OnClickResetButton() {
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_StarReset2")))
        popup
            ->SetConfirm(Localized("Name_Reset"),
                         {this, &CUIInGameObservatoryPopup_ConstellationPanel::HandleReset})
            ->SetClose("", {});
}

void CUIInGameObservatoryPopup_ConstellationPanel::HandleReset() {
    const auto putOut = InGameStarManager::Instance()->ResetStarDatas(starType);
    // No result and an empty one bring different messages, and the first has to be ruled out
    // before the list is looked into.
    if (!putOut) return AlertText("Msg_ResetFail");
    if (putOut->empty()) return AlertText("Msg_ResetFail2");
    AlertText("Msg_ResetComplete");
    InGameBuffManager::Instance()->ReleaseStarBuffs(*putOut, true);
    hasChangedData = true;
    SaveInGameData(0);
    Refresh();
}

// The star log gathered by the handlers is inserted before the base class saves.
void CUIInGameObservatoryPopup_ConstellationPanel::Save() {
    CBackendLogManager::Instance()->InsertLog_Star();
    SavingPanel::Save();
}

}  // namespace lamp
