/*
 * Holds the interface around the battle together. Created wires the buttons and events once, and
 * Setup fills the child panels from their data and the stored settings. From then on the panel
 * reacts: it keeps one main popup open at a time, slides the corners away, switches the camera,
 * and either pays out the guide quest or points the way to it. CurOpenedPopup, isUIShown and
 * cameraIdx carry the state between clicks.
 */
#include "lampwright/ui/main/InGamePanel.h"

#include "engine/base/Settings.h"
#include "engine/motion/Tween.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "lampwright/ui/main/QuestShortcuts.h"

namespace lamp {

DESCRIBE(InGamePanel, Component, JoystickController, bottomLeftPanel, bottomRightPanel,
         ArrUIInGameMainButtons, UIInGameSkillPanel, uiInGameFeverPanel, leftTopPanel, inGameProfilePanel,
         inGameMiniMapPanel, inGameAdBuffPanel, inGameDPSPanel, inGameChatPanel, rightTopPanel,
         inGameExpandMenuPanel, guideQuestPanel, inGameEventPanel, centerPanel, uiOnOffButton, uiOnOffText,
         InGameGaugeBarPanel, cameraButton, cameraIndexText, glint)

namespace {

// ShowInGameMainPopup picks by position, so the order here has to fit the indices its callers
// pass.
constexpr std::array mainPopups{"UIInGameCharacterPopup",     "UIInGameSkillPopup",
                                "UIInGameEquipmentPopup",     "UIInGameSummonPopup",
                                "UIInGameDungeonSelectPopup", "UIInGamePartnerPopup"};

// What the player reports by opening menus, beside those of the menu itself.
enum OpenedMenu { HiddenInterface = 15, ChangedCamera = 16 };

void ReportMenu(OpenedMenu menu) {
    Quests().CheckAndAddQuest(ProgressType::OpenMenu, menu, 1);
}

bool HasFixedCamera(InGameType type) {
    return type == InGameType::Contents_WorldBoss || type == InGameType::GuildBossRaid_Rabbit ||
           type == InGameType::GuildDPS || type == InGameType::Dungeon_Creator;
}

}  // namespace

void InGamePanel::Created() {
    Canvas = GetAbove<lamp::Canvas>();
    // The sequence is built at compile time, with one index for each entry of menuIds.
    ListenToMainButtons(std::make_index_sequence<menuIds.size()>());
    uiOnOffButton->onClick.Add(this, &InGamePanel::OnClickUIOnOffButton);
    uiOnOffText->text = "UI ON";
    uiOnOffText->colour = {};
    cameraButton->onClick.Add(this, &InGamePanel::OnClickCameraButton);
    // When the event column or the guide quest changes, the expanding menu has to be placed anew;
    // both share one handler.
    inGameEventPanel->OnChangeContent.Add(this, &InGamePanel::HandleChangeEventPanel);
    guideQuestPanel->Button()->onClick.Add(this, &InGamePanel::OnClickGuideQuestButton);
    guideQuestPanel->OnChangeContent.Add(this, &InGamePanel::HandleChangeEventPanel);
}

void InGamePanel::Setup() {
    SetupInGameMainButtons();
    inGameProfilePanel->Setup();
    UIInGameSkillPanel->Setup();
    uiInGameFeverPanel->Setup();
    guideQuestPanel->Setup();
    inGameAdBuffPanel->Setup();
    SetupChatPanel();
    cameraIdx = settings.GetInt("InGameCamera", 1);
    cameraIndexText->text = ToText(cameraIdx);
    inGameEventPanel->Setup();
    inGameExpandMenuPanel->Setup();
}

void InGamePanel::SetupInGameMainButtons() {
    // at() throws if there are fewer buttons than menu ids, instead of reading past the end.
    for (size_t i = 0; i < menuIds.size(); ++i) ArrUIInGameMainButtons.at(i)->Setup(menuIds[i]);
}

void InGamePanel::SetupChatPanel() {
    // Chat is on unless the setting says otherwise, and its panel is set up only while it is on.
    const bool isOn = settings.GetInt("Chatting", 1) == 1;
    inGameChatPanel->Object().SetActive(isOn);
    if (isOn) inGameChatPanel->Setup();
}

void InGamePanel::ShowInGameMainPopup(int idx) {
    if (!MayOpenMenus()) return;
    const bool isKnown = idx >= 0 && idx < static_cast<int>(mainPopups.size());
    const std::string name = isKnown ? mainPopups[idx] : "";
    if (CurOpenedPopup && CurOpenedPopup->isOpened()) {
        // A second click on the same button only closes. With the skill popup open, index 1 closes
        // it, while index 2 closes it and opens the equipment. The names are compared first,
        // because closing empties CurOpenedPopup.
        const bool isSame = CurOpenedPopup->PopupName == name;
        CloseCurOpenedPopup();
        if (isSame) return;
    }
    CurOpenedPopup = OpenScreen(UIInGameManager::Instance()->MainPopupPanel, name);
}

void InGamePanel::CloseCurOpenedPopup() {
    CPopupManager::Instance()->ClosePopup(CurOpenedPopup);
    CurOpenedPopup = {};
}

void InGamePanel::OnClickUIOnOffButton() {
    // Flipped first: the text, the colour and SlideCorners all read the new value.
    isUIShown = !isUIShown;
    uiOnOffText->text = isUIShown ? "UI ON" : "UI OFF";
    uiOnOffText->colour = isUIShown ? Colour{} : CGameUtils::ConvertHexcodeToColor("6A6666");
    SlideCorners();
    ReportMenu(HiddenInterface);
}

// Each out of the screen by its own size and what a notch keeps free, or back.
void InGamePanel::SlideCorners() {
    // What the canvas has beyond this panel. A canvas of 2400 by 1080 around a panel of 2200 by
    // 1080 gives 200 by 0, so a top left corner of 500 by 300 moves to (-700, 300).
    const Vector2 kept = Canvas->Size() - Get<Rect>()->Size();
    const std::pair<Ref<Rect>, Vector2> corners[] = {{leftTopPanel, {-1, 1}},
                                                     {rightTopPanel, {1, 1}},
                                                     {bottomLeftPanel, {-1, -1}},
                                                     {bottomRightPanel, {1, -1}}};
    for (const auto& [corner, way] : corners) {
        // Zero is the place of a corner that is shown, so the corners have to be laid out with
        // their anchored place at zero.
        const Vector2 place = isUIShown ? Vector2() : (corner->Size() + kept) * way;
        Tween(Ref<SceneObject>(&corner->Object()), Property::Place, place, 0.2f);
    }
}

void InGamePanel::OnClickCameraButton() {
    // Leaves before anything is stored, so the player's choice outlasts battles with a fixed
    // camera.
    if (HasFixedCamera(InGameSceneManager::Instance()->CurInGameType)) return;
    constexpr int farthest = 3;
    // Runs 1, 2, 3 and back to 1. A stored number above 3 also returns to 1.
    cameraIdx = cameraIdx >= farthest ? 1 : cameraIdx + 1;
    settings.SetInt("InGameCamera", cameraIdx);
    cameraIndexText->text = ToText(cameraIdx);
    InGameSceneManager::Instance()->ChangeCameraSize(cameraIdx);
    ReportMenu(ChangedCamera);
}

void InGamePanel::OnClickGuideQuestButton() {
    const InGameQuestDataPtr quest = guideQuestPanel->InGameGuideQuestData();
    if (!quest) return;
    if (guideQuestPanel->IsClearGuideQuest())
        ClaimGuideQuest(quest);
    else
        OnClickShortCutButton(quest);
}

void InGamePanel::ClaimGuideQuest(const InGameQuestDataPtr& quest) {
    std::vector<CDropItemData> items;
    std::vector<CDropSkillData> skills;
    // Fills both lists, which decide below what the popup shows.
    Quests().ClearGuideQuest(quest, items, skills);
    // Must come before the reward popup opens, or that would be closed along with the others.
    CPopupManager::Instance()->CloseAllPopup();
    const auto reward =
        CPopupManager::Instance()->ShowPopup<CUIRewardPopup>(UIInGameManager::Instance()->InGameSubPanel);
    if (!reward) return;
    // Skills are shown only if there are no items.
    if (!items.empty())
        reward->ShowRewardItems(items);
    else
        reward->ShowRewardSkills(skills);
    if (!quest->userQuestDetailData->IsReceivedReward) return;
    // The end of the chain has an offer of its own, also for who quits before he closes this.
    const CSuddenShopData* package = Offers().CheckOpenNewSuddenShopItemByGuideClear();
    // The package is captured by value, since the callback runs after this method has returned.
    reward->OnClosePopup = {this, [package] { OfferPackage(package); }};
}

void InGamePanel::OnClickShortCutButton(const InGameQuestDataPtr& inGameQuestData) {
    if (!MayOpenMenus() || !inGameQuestData || !inGameQuestData->questBaseData) return;
    const CQuestBaseData& quest = *inGameQuestData->questBaseData;
    // A quest with a popup of its own is done here; the others need a button to point at.
    if (const QuestShortcut way = QuestShortcut::Of(quest); way.popup) return way.Open();
    // The menu is unfolded before one of its buttons is pointed at. It is asked first whether it
    // is open already, so that the click is not made needlessly.
    if (quest.Progress_Type == ProgressType::OpenMenu && !inGameExpandMenuPanel->isMenuPanelExpanded)
        inGameExpandMenuPanel->OnClickExpandButton();
    const Ref<Component> button = ButtonFor(quest);
    // Without a button for the quest, the glint goes to its reward card.
    GlintOn(button ? *button : *guideQuestPanel->rewardCard);
}

// Finds the widget that leads on to the quest's goal. Boss and stage quests share the button of
// the gauge bar, and for automatic play Progress_Id 1 means the dash button. Other kinds give an
// empty Ref, which the caller has to expect.
Ref<Component> InGamePanel::ButtonFor(const CQuestBaseData& quest) const {
    switch (quest.Progress_Type) {
        case ProgressType::UseAuto:
            return quest.Progress_Id == 1 ? UIInGameSkillPanel->DashAutoButton
                                          : UIInGameSkillPanel->AutoButton;
        case ProgressType::OpenMenu:
            return inGameExpandMenuPanel->ButtonOf(static_cast<MenuId>(quest.Menu_Open));
        case ProgressType::KillBoss:
        case ProgressType::StageClear:
            return InGameGaugeBarPanel->Button();
        default:
            return {};
    }
}

void InGamePanel::GlintOn(const Component& widget) {
    // There is a single glint, moved from widget to widget, so a new target takes it away from the
    // last. Its local placement is kept, which puts it at the same offset within each parent.
    glint->Object().SetParent(&widget.Object(), Keep::Local);
    glint->Play("animation");
}

void InGamePanel::SetActiveMinimapPanel(bool isActive) {
    inGameMiniMapPanel->Object().SetActive(isActive);
}

void InGamePanel::SetActiveDPSPanel(bool isActive) {
    // Showing and closing go through the panel's own methods, and a call that changes nothing must
    // not run them a second time.
    if (inGameDPSPanel->Object().IsActive() == isActive) return;
    if (isActive)
        inGameDPSPanel->ShowPanel();
    else
        inGameDPSPanel->ClosePanel();
}

void InGamePanel::HandleChangeEventPanel() {
    inGameExpandMenuPanel->SetExpandPanelPosition();
}

}  // namespace lamp
