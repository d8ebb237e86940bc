/*
 * Fills and drives a panel of companions: a list, the details of the one chosen, the numbered
 * places of a preset, and buttons to equip, enhance and awaken. Setup redraws all of it from
 * InGamePartnerManager; a click changes the data through that manager and then redraws what
 * depends on it. The position in chosen and the equip mode decide what a click on a place does.
 * Changes set hasChangedData, and saving goes through the SavingPanel base. The awakening view
 * takes the place of the details and is given its companion before it is shown.
 */
#include "lampwright/ui/summon/CUIInGamePartnerPopup_PartnerPanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/AwakenPopups.h"
#include "lampwright/ui/main/PowerChange.h"
#include "lampwright/ui/summon/SkillCards.h"

namespace lamp {

using PartnerPanel = CUIInGamePartnerPopup_PartnerPanel;

DESCRIBE(UIInGamePartnerAwakeningEffectPanel, BonusAwakeningPanel)
DESCRIBE(CUIInGamePartnerPopup_PartnerPanel, CUIPanelBase, uiInGamePartnerDetailCardList, presetButtons,
         slotButtons, SG, gradeImage, nameText, levelText, statPercentInfoText, skillNameText,
         skillCooltimeText, skillDescText, awakenImages, haveEffectStatInfoCard, awakenHaveEffectStatInfoCard,
         equipEffectStatInfoCards, detailPanel, skillInfoPanel, noSkillPanel, inGameSkillCard,
         uiInGameStatAwakenSlotList, equipButton, awakenEffectButton, awakenInfoButton, lockPanel,
         enhanceButton, awakenButton, enhanceButtonCtrl, inGamePartnerAwakeningEffectPanel)

static Ref<InGamePartnerManager> Partners() {
    return InGamePartnerManager::Instance();
}

// --- Awakening

void UIInGamePartnerAwakeningEffectPanel::SetupCards() {
    // Slots are numbered from 1, so the card at index 0 shows slot 1. The entry passed along is
    // null for a companion the player does not own.
    for (size_t i = 0; i < uiInGameStatAwakenSlotList.size(); ++i)
        uiInGameStatAwakenSlotList[i]->Setup(static_cast<int>(i) + 1, partnerData, userPartnerDetailData);
}

GradeType UIInGamePartnerAwakeningEffectPanel::Grade() const {
    return partnerData->Grade;
}

BonusAwakeningPanel::Bonus UIInGamePartnerAwakeningEffectPanel::GetBonus() const {
    return {partnerData->Awakening_HaveStat_Id, partnerData->Awakening_HaveStat_Value};
}

void UIInGamePartnerAwakeningEffectPanel::QueueSlots() {
    Records().AddSaveUserData(*UserPartnerData(), UserPartnerData()->GetPartnerDataParam(partnerData));
}

// Hands over the former stat type together with the changed slot, so the buff manager can tell
// what the slot gave before from what it gives now. The skill view applies its slots only if the
// skill is equipped; here there is no such condition.
void UIInGamePartnerAwakeningEffectPanel::Apply(StatusType previous, const Slot& slot) {
    InGameBuffManager::Instance()->SetupPartnerBuff(previous, partnerData, userPartnerDetailData, slot,
                                                    false);
}

// --- The list and who is chosen in it

void PartnerPanel::Created() {
    // The index that reaches a slot or preset callback starts at 0, while places and presets are
    // numbered from 1; the callbacks add the 1 themselves.
    ListenToEach(slotButtons, this, &PartnerPanel::OnClickSlotButtons);
    ListenToEach(presetButtons, this, &PartnerPanel::OnClickPresetButton);
    for (size_t i = 0; i < presetButtons.size(); ++i) presetButtons[i]->Setup(static_cast<int>(i) + 1);
    equipButton->onClick.Add(this, &PartnerPanel::OnClickEquipButton);
    lockPanel->onClick.Add(this, &PartnerPanel::OnClickLockPanel);
    // Enhancing listens to press and release in place of a click: the press raises the level, the
    // release saves it.
    enhanceButtonCtrl->OnPointerDownCallback = {this, &PartnerPanel::HandlePointerDownEnhanceButton};
    enhanceButtonCtrl->OnPointerUpCallback = {this, &PartnerPanel::HandleEnhanceButtonPointerUp};
    awakenButton->Button()->onClick.Add(this, &PartnerPanel::OnClickAwakenButton);
    awakenEffectButton->onClick.Add(this, &PartnerPanel::OnClickAwakenEffectButton);
    awakenInfoButton->onClick.Add(this, &PartnerPanel::OnClickAwakenInfoButton);
    // A click on an awakening slot in the details opens the same view as the effect button.
    for (const auto& slot : uiInGameStatAwakenSlotList)
        slot->Button()->onClick.Add(this, &PartnerPanel::OnClickAwakenEffectButton);
    inGamePartnerAwakeningEffectPanel->returnButton->onClick.Add(this, &PartnerPanel::OnClickReturnButton);
    // The details and the awakening view exclude each other, and the details come first.
    inGamePartnerAwakeningEffectPanel->Object().SetActive(false);
}

// The list has to be filled first, because the info and button panels read the card that chosen
// points at. The preset is taken from the manager on each call, so the panel returns to the real
// one after a refused change.
void PartnerPanel::Setup() {
    curPresetNum = Partners()->CurPresetNum;
    SetupListPanel();
    SetupSlotPanel();
    SetupInfoPanel();
    SetupButtonPanel();
}

// Drops a choice of place that was still pending, so the panel opens with plain slots and without
// the lock panel over it.
void PartnerPanel::ShowPanel() {
    SavingPanel::ShowPanel();
    SetEquipMode(false);
}

// Leaves the awakening view by the way of its return button, because that is where detailPanel is
// turned on again; without it the details would stay hidden.
void PartnerPanel::ClosePanel() {
    if (inGamePartnerAwakeningEffectPanel->Object().IsActive()) OnClickReturnButton();
    SavingPanel::ClosePanel();
}

// The player's own come first.
void PartnerPanel::SetupListPanel() {
    // A copy on purpose: the companions not owned are appended to it, and the manager's own list
    // must not grow.
    auto all = Partners()->HavePartnerDataList;
    const auto& others = Partners()->NoneHavePartnerDataList;
    all.insert(all.end(), others.begin(), others.end());
    FillCards(uiInGamePartnerDetailCardList, all,
              [this](UIInGamePartnerDetailCard& card, const InGamePartnerDataPtr& partner) {
                  card.Setup(partner, curPresetNum);
              });
    ListenToEach(uiInGamePartnerDetailCardList, this, &PartnerPanel::OnClickInGamePartnerDetailCard);
    // chosen is a position, not a companion. After a refill the mark goes to the card that stands
    // there now, whoever it shows.
    for (int i = 0; i < static_cast<int>(uiInGamePartnerDetailCardList.size()); ++i)
        uiInGamePartnerDetailCardList[i]->SetActiveSelectedPanel(i == chosen);
}

// An empty place is passed on as a null companion. The loop ends at the smaller of the two counts,
// so neither a surplus button nor a surplus place is touched.
void PartnerPanel::SetupSlotPanel() {
    const auto& slots = Partners()->GetEquipInGamePartnerDatas(curPresetNum);
    for (size_t i = 0; i < std::min(slotButtons.size(), slots.size()); ++i)
        slotButtons[i]->Setup(static_cast<int>(i) + 1, slots[i] ? slots[i]->PartnerData : nullptr);
    for (const auto& button : presetButtons) button->SetActiveOnImage(button->presetNum == curPresetNum);
}

// The mark must come off before chosen changes, since Chosen() follows the index at once. An open
// awakening view is then handed the new companion too.
void PartnerPanel::OnClickInGamePartnerDetailCard(int card) {
    Chosen().SetActiveSelectedPanel(false);
    chosen = card;
    Chosen().SetActiveSelectedPanel(true);
    SetupInfoPanel();
    SetupButtonPanel();
    if (inGamePartnerAwakeningEffectPanel->Object().IsActive()) OnClickAwakenEffectButton();
}

void PartnerPanel::SetupInfoPanel() {
    // A card without a companion leaves the details as they were; ShowStats and ShowSkill rely on
    // this check and make none of their own.
    if (!Chosen().PartnerData()) return;
    const CPartnerData& partner = *Chosen().PartnerData();
    if (!partner.SkinName.empty()) SG->SetSkin(partner.SkinName);
    ShowPicture(gradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(partner.Grade));
    nameText->text = Localized(partner.TextCode_Name);
    nameText->colour = CDataManager::GetGradeTypeColor(partner.Grade);
    // The cap shown belongs to the present awakening, not to the last one: level 12 with a row
    // that allows 60 reads Lv.12/60. Without a row it falls back to 50.
    const CPartnerLevelData* row = PartnerLevelOf(Chosen().AwakenLevel());
    levelText->text = Format("Lv.{0}/{1}", Chosen().Level(), row ? row->Partner_Max_Level : 50);
    // At awakening 2 the images 0 and 1 are shown and the rest hidden.
    for (int i = 0; i < static_cast<int>(awakenImages.size()); ++i)
        awakenImages[i]->Object().SetActive(i < Chosen().AwakenLevel());
    ShowStats();
    ShowSkill();
    for (size_t i = 0; i < uiInGameStatAwakenSlotList.size(); ++i)
        uiInGameStatAwakenSlotList[i]->Setup(static_cast<int>(i) + 1, &partner, Chosen().Entry());
}

// Values grow in a straight line: base plus step times level. With a copy value of 0.1, a step of
// 0.002 and level 10, (0.1 + 0.02) * 100 gives 12, shown with at most two decimals.
void PartnerPanel::ShowStats() {
    const CPartnerData& partner = *Chosen().PartnerData();
    const int level = Chosen().Level();
    const double copied =
        (partner.Partner_StatCopy_Value + partner.Partner_StatCopy_Upgrade_Value * level) * 100;
    statPercentInfoText->text = Localized("Name_PartnersStats", {ToText(RoundEven(copied, 2))});
    haveEffectStatInfoCard->Setup(Charts().GetStatData(partner.HaveStat_Id),
                                  partner.HaveStat_Value + partner.HaveStat_Upgrade_Value * level);
    for (size_t i = 0; i < equipEffectStatInfoCards.size(); ++i) {
        // A missing id and an id of 0 both mean that there is no stat, and the card is hidden.
        // Values and steps are read at the index of the id, so the three lists must run parallel.
        const bool isGiven = i < partner.EquipStat_Ids.size() && partner.EquipStat_Ids[i] != 0;
        equipEffectStatInfoCards[i]->Object().SetActive(isGiven);
        if (isGiven)
            equipEffectStatInfoCards[i]->Setup(
                Charts().GetStatData(partner.EquipStat_Ids[i]),
                partner.EquipStat_Values[i] + partner.EquipStat_Upgrade_Values[i] * level);
    }
    const auto& values = partner.Awakening_HaveStat_2_Values;
    const int awakening = Chosen().AwakenLevel();
    // Awakening n reads values[n - 1]: level 3 takes the third entry. Level 0, or a level beyond
    // the list, shows 0.
    const bool isAwakened = awakening >= 1 && awakening <= static_cast<int>(values.size());
    awakenHaveEffectStatInfoCard->Setup(Charts().GetStatData(partner.Awakening_HaveStat_2_Id),
                                        isAwakened ? values[awakening - 1] : 0);
}

// Only the best have one.
void PartnerPanel::ShowSkill() {
    const CPartnerData& partner = *Chosen().PartnerData();
    const CSkillData* skill = nullptr;
    for (const auto* row : SkillDataList())
        if (!skill && row->Skill_Type == SkillType::PartnerSkill && row->Open_Item_Id == partner.Data_Id)
            skill = row;
    // A matching row alone is not enough. The grade must lie above Grade_S, so a companion of
    // Grade_S gets the empty panel even if a skill row names it.
    const bool hasSkill = skill && partner.Grade > GradeType::Grade_S;
    skillInfoPanel->Object().SetActive(hasSkill);
    noSkillPanel->Object().SetActive(!hasSkill);
    if (!hasSkill) return;
    inGameSkillCard->Setup(skill);
    skillNameText->text = Localized(skill->TextCode_Name);
    skillCooltimeText->text = SkillCoolTime(*skill);
    skillDescText->text = SkillText(*skill, 0);
}

void PartnerPanel::SetupButtonPanel() {
    if (!Chosen().PartnerData()) return;
    const CPartnerData& partner = *Chosen().PartnerData();
    // The cap compared here is that of the highest awakening. With 50 allowed now and 300 at the
    // end, level 50 still shows a price and only level 300 shows the top text.
    const int mostAwakened = Tunables().Partner_Max_Awakening;
    const CPartnerLevelData* last = PartnerLevelOf(mostAwakened);
    if (Chosen().Level() < (last ? last->Partner_Max_Level : 300))
        enhanceButton->ShowPrice(
            Items().GetItemData(partner.LevelUp_Item_Id), Localized("Name_Enhance"),
            Chosen().Entry() ? Charts().GetPartnerEnhanceCost(partner, Chosen().Level(), 1) : 0);
    else
        enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    // Comes after ShowPrice and ShowTopLevel so that it has the last word on the button. For a
    // companion not owned the price above is 0, which must not look like an offer.
    if (!Chosen().Entry()) SetGrey(enhanceButton->Button(), true);
    SetGrey(equipButton, !Chosen().Entry());
    // The text reads 3/5 while copies are short and 3/MAX at the top. The button is grey in both
    // cases; at 5/5 it is free to press.
    const bool isTop = Chosen().AwakenLevel() >= mostAwakened;
    awakenButton->Setup(
        &partner, Localized("Name_Awakening"),
        Format("{0}/{1}", ToText(Chosen().Count()), isTop ? "MAX" : ToText(Chosen().NeededCopies())));
    SetGrey(awakenButton->Button(), isTop || Chosen().Count() < Chosen().NeededCopies());
}

// --- Places

void PartnerPanel::SetEquipMode(bool on) {
    // The flag, the lock panel and the marks on the slots belong together, so change the mode
    // through here and not by the flag alone.
    isEquippingPartner = on;
    lockPanel->Object().SetActive(on);  // below the slots, above all else
    for (const auto& slot : slotButtons) slot->SetActiveSelectedPanel(on);
}

void PartnerPanel::OnClickEquipButton() {
    // The mode starts only with an owned companion, and OnClickSlotButtons counts on that when it
    // equips the chosen one.
    if (!Chosen().Entry()) return AlertText("Msg_NotHavePartner");
    SetEquipMode(true);
}

void PartnerPanel::OnClickSlotButtons(int slot) {
    // A locked place answers with its own text in either mode, before anything else is looked at.
    if (slotButtons[slot]->IsLock()) return Game().ShowAlertMsg(slotButtons[slot]->lockDescText->text);
    const CPartnerData* inSlot = slotButtons[slot]->partnerData;
    if (!isEquippingPartner) {
        // Outside the equip mode a place is a short way to its companion's card. For an empty
        // place the loop does not run and nothing happens.
        for (int i = 0; inSlot && i < static_cast<int>(uiInGamePartnerDetailCardList.size()); ++i)
            if (uiInGamePartnerDetailCardList[i]->PartnerData() == inSlot)
                return OnClickInGamePartnerDetailCard(i);
        return;
    }
    // Has to exist before the change it reports; Show follows when places and actors are settled.
    const PowerChange power;
    const CPartnerData* partner = Chosen().PartnerData();
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    // Choosing the place that already holds the same companion takes him out. The manager may
    // refuse either step, and then actors, display and equip mode stay as they are.
    const bool isTakenOut = inSlot && inSlot->Data_Id == partner->Data_Id;
    if (!(isTakenOut ? Partners()->UnequipPartner(curPresetNum, slot + 1)
                     : Partners()->EquipPartner(curPresetNum, slot + 1, partner)))
        return;
    // Whoever stood in the place leaves the field before the new one is spawned. When the
    // companion is taken out, this release is all that is needed.
    if (inSlot) actors->Release(inSlot);
    if (!isTakenOut) {
        actors->Release(partner);  // he may come from another place
        actors->SpawnPartner(partner, slot + 1, false);
    }
    hasChangedData = true;
    SetupListPanel();
    SetupSlotPanel();
    SetEquipMode(false);
    power.Show();
}

void PartnerPanel::OnClickPresetButton(int preset) {
    // The index counts from 0 and the record from 1, so button 0 stores preset 1. The record is
    // written only if the manager accepts the change, but Setup runs either way.
    const PowerChange power;
    if (Partners()->ChangePresetNum(preset + 1)) {
        power.Show();
        CUserPresetData& record = *UserPresetData();
        record.Partner = preset + 1;
        Records().AddSaveUserData(record, record.GetPartnerPresetParam());
        hasChangedData = true;
    }
    Setup();
}

// --- Growth

void PartnerPanel::HandlePointerDownEnhanceButton() {
    const InGamePartnerDataPtr partner = Chosen().inGamePartnerData;
    if (!Chosen().Entry()) return AlertText("Msg_NotHavePartner");
    // A refusal ends here, with nothing applied or marked for saving. After a success both the
    // buffs and the status of the walking companion must follow the new level.
    if (!partner || !Partners()->EnhancePartner(partner, 1)) return;
    const PowerChange power;
    InGameBuffManager::Instance()->SetupPartnerBuff(partner->PartnerData, partner->UserPartnerDetailData,
                                                    false);
    InGameCharacterManager::Instance()->SetupPartnerStatus(partner);
    power.Show();
    hasChangedData = true;
    // The card is refreshed before the panels, because they take level and entry from the card.
    Chosen().Setup(partner, curPresetNum);
    SetupInfoPanel();
    SetupButtonPanel();
    Chosen().ShowEnhanceEffect();
}

void PartnerPanel::HandleEnhanceButtonPointerUp() {
    // A release after a refused press saves nothing unless an earlier change still waits. The
    // collection is checked here too, once the raising is over.
    if (!hasChangedData) return;
    SaveInGameData(2);
    InGameCollectionManager::Instance()->CheckCanEnhanceCollection(CollectionType::Partner);
}

void PartnerPanel::OnClickAwakenButton() {
    const auto entry = Chosen().Entry();
    // The row of the present awakening names the copies needed for the next. It is kept past the
    // awakening, so the log gets the price that was paid, while the level logged is read
    // afterwards.
    const CPartnerLevelData* row = PartnerLevelOf(Chosen().AwakenLevel());
    if (!entry || !row) return;
    if (entry->AwakenLevel >= Tunables().Partner_Max_Awakening) return AlertText("Msg_AlreadyMaxLevel");
    if (row->Partner_Need_Value > entry->Count) return AlertText("Msg_NotEnoughMaterial");
    if (!Partners()->AwakenPartner(Chosen().inGamePartnerData, row)) return;
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    CBackendLogManager::Instance()->AddLog_Partner_Awakening(Chosen().PartnerData(), entry->AwakenLevel,
                                                             row->Partner_Need_Value);
    hasChangedData = true;
    SaveInGameData(2);
    // The redraw comes first, and the effect then plays on the card that is chosen after it.
    Refresh();
    Chosen().ShowAwakeningEffect();
}

void PartnerPanel::OnClickAwakenInfoButton() {
    Open<CUIInGameAwakenPercentInfoPopup>(static_cast<int>(Chosen().PartnerData()->Grade));
}

void PartnerPanel::OnClickAwakenEffectButton() {
    const auto& panel = inGamePartnerAwakeningEffectPanel;
    // Both fields are set before the view draws, since its cards, grade and bonus come from them.
    // An open view is only refreshed; that is how a new choice in the list reaches it.
    panel->partnerData = Chosen().PartnerData();
    panel->userPartnerDetailData = Chosen().Entry();
    detailPanel->Object().SetActive(false);
    panel->Object().IsActive() ? panel->Refresh() : panel->ShowPanel();
}

void PartnerPanel::OnClickReturnButton() {
    inGamePartnerAwakeningEffectPanel->ClosePanel();
    detailPanel->Object().SetActive(true);
    // The details show awakening slots as well, and these may have changed in the view.
    SetupInfoPanel();
}

void PartnerPanel::Save() {
    SavingPanel::Save();
    CBackendLogManager::Instance()->InsertLog_Partner();
}

}  // namespace lamp
