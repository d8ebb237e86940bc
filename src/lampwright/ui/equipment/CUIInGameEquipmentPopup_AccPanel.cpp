/*
 * Runs the tab for rings, necklaces and earrings: listing, wearing in presets, locking, enhancing
 * and taking apart. Setup reads the preset and then draws four parts in a fixed order, since the
 * list settles which piece is chosen and the later parts read that choice, down to the marks on
 * its card. Clicks change the choice or the player's data and mostly end in Setup again. Changes
 * are noted in hasChangedData, and the list is sorted only when a tab is left or the panel closes.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AccPanel.h"

#include <utility>

#include "engine/ui/Controls.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/equipment/CUIInGameAccDecompAllPopup.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

using EquipmentAccPanel = CUIInGameEquipmentPopup_AccPanel;

DESCRIBE(UIInGameEquipAccItemCard, WornItemCard)
DESCRIBE(UIInGameAccItemDetailCard, Component, uiInGameItemCard, anotherEquippedPanel, equippedPanel,
         selectedPanel, lockOnPanel, enhanceEffectSG)
DESCRIBE(CUIInGameEquipmentPopup_AccPanel, CUIPanelBase, menuButtons, menuLocalText, inGameAccItemDetailCards,
         emptyInfoPanel, decompositionAllButton, invenCountText, presetButtons, arrUIInGameEquipAccItemCards,
         ringInfoPanel, uiInGameItemCard, nameText, levelText, lockButton, lockOffImage, lockOnImage,
         equipStatInfoCards, equipGrantedStatInfoCards, equipButton, enhanceButton, enhanceButtonCtrl,
         decompositionButton)

constexpr int roomInBox = 40;

void UIInGameAccItemDetailCard::Created() {
    enhanceEffectSG->OnComplete.Add(this, &UIInGameAccItemDetailCard::HandleComplete);
}

void UIInGameAccItemDetailCard::Setup(int presetNum, const InGameItemDataPtr& item) {
    const CAccItemData* row = AccessoryRow(item);
    const auto piece = AccessoryPiece(item);
    uiInGameItemCard->Setup(row, piece);
    // A piece is known by Id and SubId together. One worn in presets 1 and 3 gets equippedPanel
    // while preset 1 is shown, and anotherEquippedPanel while 2 is. The present preset wins, so
    // the two marks never show together.
    bool isWornHere = false, isWornElsewhere = false;
    for (int preset = 1; preset <= CItemManager::maxPresetNum; ++preset) {
        const auto worn = UserProfileData()->GetEquippedUserAccDetailData(preset, row->Acc_Type);
        if (worn && worn->Id == piece->Id && worn->SubId == piece->SubId)
            (preset == presetNum ? isWornHere : isWornElsewhere) = true;
    }
    equippedPanel->Object().SetActive(isWornHere);
    anotherEquippedPanel->Object().SetActive(isWornElsewhere && !isWornHere);
    lockOnPanel->Object().SetActive(piece->Lock);
    // A card may be filled again for another piece, so an effect still running is put out here;
    // ShowEnhanceEffect has to come after Setup.
    enhanceEffectSG->Object().SetActive(false);
}

// Reads the marks that Setup has set, so it covers all presets but is right only once the card has
// been set up for its piece.
bool UIInGameAccItemDetailCard::IsWorn() const {
    return equippedPanel->Object().IsActive() || anotherEquippedPanel->Object().IsActive();
}

void UIInGameAccItemDetailCard::ShowEnhanceEffect() {
    enhanceEffectSG->Object().SetActive(true);
    enhanceEffectSG->Play("success", false);
}

void EquipmentAccPanel::Created() {
    ListenToEach(menuButtons, this, &EquipmentAccPanel::OnClickMenuButtons);
    ShowChoice(menuButtons, menuIdx);
    std::vector<Ref<Button>> presets;
    for (const auto& preset : presetButtons) {
        preset->Setup(static_cast<int>(presets.size()) + 1);
        presets.push_back(preset->GetButton());
    }
    ListenToEach(presets, this, &EquipmentAccPanel::OnClickPresetButton);
    ListenToEach(arrUIInGameEquipAccItemCards, this, &EquipmentAccPanel::OnClickInGameEquipItemCard);
    decompositionAllButton->onClick.Add(this, &EquipmentAccPanel::OnClickDecompAllButton);
    decompositionButton->onClick.Add(this, &EquipmentAccPanel::OnClickDecompButton);
    lockButton->onClick.Add(this, &EquipmentAccPanel::OnClickLockButton);
    equipButton->Get<Button>()->onClick.Add(this, &EquipmentAccPanel::OnClickEquipButton);
    enhanceButtonCtrl->OnPointerDownCallback = {this, &EquipmentAccPanel::HandlePointerDownEnhanceButton};
}

void EquipmentAccPanel::Setup() {
    presetNum = Items().CurPresetNum();
    SetupListPanel();
    SetupEquippedPanel();
    SetupInfoPanel();
    SetupButtonPanel();
}

const std::vector<InGameItemDataPtr>& EquipmentAccPanel::Owned() const {
    return Items().InGameAccItemDataList[Kind()];
}

// Relies on card i showing piece i, so the list must not be sorted between SetupListPanel and this
// call. A choice that isn't in the list gives an empty Ref.
Ref<UIInGameAccItemDetailCard> EquipmentAccPanel::ChosenCard() const {
    const auto& owned = Owned();
    const auto found = std::ranges::find(owned, chosen);
    return found == owned.end() ? Ref<UIInGameAccItemDetailCard>()
                                : inGameAccItemDetailCards.at(found - owned.begin());
}

// The first one is chosen until the player does it.
void EquipmentAccPanel::SetupListPanel() {
    const auto& owned = Owned();
    // The choice is kept while its piece is in the list. After a change of tab, or once it is
    // taken apart, the first takes its place, and an empty list leaves null.
    if (std::ranges::count(owned, chosen) == 0) chosen = owned.empty() ? nullptr : owned[0];
    FillCards(inGameAccItemDetailCards, owned,
              [this](UIInGameAccItemDetailCard& card, const InGameItemDataPtr& item) {
                  card.Setup(presetNum, item);
                  card.SetActiveSelectedPanel(item == chosen);
              });
    ListenToEach(inGameAccItemDetailCards, this, &EquipmentAccPanel::OnClickInGameAccItemDetailCard);
    emptyInfoPanel->Show(owned.empty());
    // 40 pieces still show in the plain colour, 41 in the bad one.
    const std::string count = ToText(owned.size());
    invenCountText->text =
        Format("( {0} / {1} )", owned.size() > roomInBox ? BadText(count) : count, ToText(roomInBox));
}

// Gives null for an empty slot, which is either no record at all or one with an Id of 0 or less.
InGameItemDataPtr EquipmentAccPanel::WornIn(AccItemType kind) const {
    const auto worn = UserProfileData()->GetEquippedUserAccDetailData(presetNum, kind);
    return worn && worn->Id > 0 ? Items().GetUserAccInGameData(kind, worn->Id, worn->SubId) : nullptr;
}

void EquipmentAccPanel::SetupEquippedPanel() {
    for (int i = 0; i < static_cast<int>(presetButtons.size()); ++i)
        presetButtons[i]->SetActiveOnImage(i + 1 == presetNum);
    for (int i = 0; i < static_cast<int>(arrUIInGameEquipAccItemCards.size()); ++i)
        arrUIInGameEquipAccItemCards[i]->Setup(WornIn(static_cast<AccItemType>(i + 1)));
}

void EquipmentAccPanel::SetupInfoPanel() {
    ringInfoPanel->Object().SetActive(chosen != nullptr);
    if (!chosen) return;
    const CAccItemData& row = *AccessoryRow(chosen);
    const CUserAccDetailData& piece = *AccessoryPiece(chosen);
    uiInGameItemCard->Setup(&row);
    nameText->text = Localized(row.TextCode_Name);
    nameText->colour = CDataManager::GetGradeTypeColor(row.Grade);
    levelText->text = Format("Lv.{0}/{1}", ToText(piece.Level), ToText(row.Max_Level));
    lockOnImage->Object().SetActive(piece.Lock);
    lockOffImage->Object().SetActive(!piece.Lock);
    // The row's three stat lists run side by side. With a value of 10 and 2 more for each level,
    // level 3 shows growth from 16 to 18; at Max_Level the value stands alone, as there is no next
    // one. Cards beyond the row's stats are hidden.
    for (size_t i = 0; i < equipStatInfoCards.size(); ++i) {
        const CStatData* stat = i < row.EquipStats.size() ? Charts().GetStatData(row.EquipStats[i]) : nullptr;
        equipStatInfoCards[i]->Object().SetActive(stat != nullptr);
        if (!stat) continue;
        const auto valueAt = [&](int level) {
            return StatText(*stat, row.EquipStat_Value[i] + row.EquipStat_Upgrade_Value[i] * level);
        };
        equipStatInfoCards[i]->Setup(stat, piece.Level < row.Max_Level
                                               ? GrowthText(valueAt(piece.Level), valueAt(piece.Level + 1))
                                               : valueAt(piece.Level));
    }
    FillCards(equipGrantedStatInfoCards, piece.StatDataList,
              [](UIInGameGradeStatInfoCard& card, const auto& line) {
                  card.Setup(line->Grade, Charts().GetStatData(line->Id), line->Value);
              });
}

void EquipmentAccPanel::SetupButtonPanel() {
    const CAccItemData* row = AccessoryRow(chosen);
    equipButton->SetText(Localized(IsWorn() ? "Name_Undress" : "Name_Equip"));
    // The order matters: without a row there is neither a piece nor a card to ask.
    // OnClickDecompButton refuses on the same terms, so change both together.
    SetGrey(decompositionButton, !row || AccessoryPiece(chosen)->Lock || ChosenCard()->IsWorn());
    SetGrey(decompositionAllButton, Owned().empty());
    const int level = row ? AccessoryPiece(chosen)->Level : 0;
    if (row && level >= row->Max_Level) return enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    enhanceButton->ShowPrice(Items().GetItemData(DataId::AccStone), Localized("Name_Enhance"),
                             row ? Charts().GetAccItemEnhanceCost(*row, level, 1) : 0);
    // With nothing chosen a price of 0 would look free, so a dash takes its place.
    if (!row) enhanceButton->SetCountText("-");
}

void EquipmentAccPanel::OnClickMenuButtons(int idx) {
    static constexpr std::array labels{"Name_EquipEffect_RingGrade", "Name_EquipEffect_NecklaceGrade",
                                       "Name_EquipEffect_Earrings"};
    if (idx < 0 || idx >= static_cast<int>(menuButtons.size())) return;
    // Sorted before menuIdx changes, because Kind() must still mean the tab that is left.
    if (hasChangedData) Items().SortAccItemDataList(Kind());
    if (std::exchange(menuIdx, idx) != idx) GetBelow<ScrollView>()->Rewind();
    ShowChoice(menuButtons, menuIdx);
    // A fourth menu button needs a fourth label, or at() throws.
    menuLocalText->SetStringToUseLocalizeKey(labels.at(idx));
    Setup();
}

void EquipmentAccPanel::OnClickPresetButton(int idx) {
    // Made before the change and shown after it, so that it can tell the difference in power.
    const PowerChange power;
    ChangeAccPresetNum(idx + 1);
    power.Show();
    CUserPresetData& record = *UserPresetData();
    record.Acc = idx + 1;
    Records().AddSaveUserData(record, record.GetAccPresetParam());
    isChangedPresetNum = true;
    Setup();
}

void EquipmentAccPanel::OnClickInGameAccItemDetailCard(int card) {
    chosen = Owned().at(card);
    Setup();
}

// Cards and menu buttons share their order, so the index serves for both. The worn piece is chosen
// after the tab has changed, since that change picks a first piece of its own; that is why Setup
// runs again.
void EquipmentAccPanel::OnClickInGameEquipItemCard(int kind) {
    if (kind != menuIdx) OnClickMenuButtons(kind);
    if (const InGameItemDataPtr worn = WornIn(Kind())) chosen = worn;
    Setup();
}

void EquipmentAccPanel::HasChanged() {
    hasChangedData = true;
    SaveInGameData(2);
    Setup();
}

void EquipmentAccPanel::OnClickEquipButton() {
    const PowerChange power;
    if (!EquipAccItem(chosen)) return;
    power.Show();
    HasChanged();
}

void EquipmentAccPanel::OnClickLockButton() {
    const auto piece = AccessoryPiece(chosen);
    if (!piece) return;
    LockAccItem(chosen, !piece->Lock);
    // Only marked as changed; unlike HasChanged this asks for no save of its own.
    hasChangedData = true;
    Setup();
}

void EquipmentAccPanel::HandlePointerDownEnhanceButton() {
    const CAccItemData* row = AccessoryRow(chosen);
    const auto piece = AccessoryPiece(chosen);
    if (!row || piece->Level >= row->Max_Level) return enhanceButtonCtrl->StopPointerDown();
    // Kept aside, for EnhanceAccItem raises the level in the same piece, and the log needs the one
    // before and the one after.
    const int level = piece->Level;
    const double cost = Charts().GetAccItemEnhanceCost(*row, level, 1);
    // A cost equal to the stones in hand can still be paid. Stopping the press keeps a held button
    // from repeating the message.
    if (cost > Items().GetItemCount(Items().GetItemData(DataId::AccStone))) {
        enhanceButtonCtrl->StopPointerDown();
        return AlertText("Msg_NotEnoughMaterial");
    }
    const PowerChange power;
    if (!EnhanceAccItem(chosen, 1)) return;
    CBackendLogManager::Instance()->AddLog_Acc(piece, level, piece->Level, cost);
    // Only a worn piece counts towards the hero's power, so its buff is set up again before the
    // change is shown.
    if (IsWorn()) {
        InGameBuffManager::Instance()->SetupAccBuff(row, piece, true);
        power.Show();
    }
    hasChangedData = true;
    SaveInGameData(2);
    // Held, this runs many times a frame: only what it touches is drawn again.
    ChosenCard()->Setup(presetNum, chosen);
    ChosenCard()->ShowEnhanceEffect();
    SetupInfoPanel();
    SetupButtonPanel();
}

// No rewards means that nothing was taken apart. Otherwise the result is saved at once, and the
// screen is drawn without the gone pieces before the popup opens.
void EquipmentAccPanel::ShowYield(const std::vector<CRewardDataBase>& rewards) {
    if (rewards.empty()) return;
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Setup();
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewards(rewards);
}

void EquipmentAccPanel::OnClickDecompButton() {
    const auto piece = AccessoryPiece(chosen);
    if (piece && (piece->Lock || ChosenCard()->IsWorn())) return AlertText("Msg_PieceStays");
    ShowYield(DecompositionAccItemData(chosen));
}

void EquipmentAccPanel::OnClickDecompAllButton() {
    // The popup drops the callback once it is used, so it is set at each opening.
    if (const auto popup = Open<CUIInGameAccDecompAllPopup>(Kind()))
        popup->OnDecomposition = {this, &EquipmentAccPanel::HandleDecompositionAllComplete};
}

void EquipmentAccPanel::HandleDecompositionAllComplete(std::vector<InGameItemDataPtr> items) {
    // The list is empty when the button was pressed with no grade chosen.
    if (!items.empty()) ShowYield(DecompositionAccItemDatas(items));
}

void EquipmentAccPanel::Save() {
    SavingPanel::Save();
    CBackendLogManager::Instance()->InsertLog_Acc();
}

// A changed preset is saved even when nothing else was done.
void EquipmentAccPanel::ClosePanel() {
    // Only the open kind is left to sort; OnClickMenuButtons sorts a changed one as its tab is
    // left.
    if (hasChangedData)
        Items().SortAccItemDataList(Kind());
    else if (isChangedPresetNum)
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    isChangedPresetNum = false;
    SavingPanel::ClosePanel();
}

}  // namespace lamp
