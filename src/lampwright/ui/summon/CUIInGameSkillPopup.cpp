/*
 * Runs the skill screens: a shared tab that lists skills by grade and shows the chosen one, an
 * active tab that equips, enhances, awakens and takes apart, and a passive tab that shows which
 * item a skill belongs to. SetupList chooses a first card if there is none, and the other steps
 * read the skill and the player's entry from that card; the entry is null for a skill not owned.
 * Changes go to the managers first and the view is redrawn from them. While the awakening view is
 * open it replaces the details and also changes which goods the popup shows.
 */
#include "lampwright/ui/summon/CUIInGameSkillPopup.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/AwakenPopups.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(UIInGameSkillAwakeningEffectPanel, OwnedAwakeningPanel, descPrevButton, descNextButton,
         descTitleText, descText)
DESCRIBE(SkillTab, CUIPanelBase, UIInGameActiveSkillListPanelList, uiInGameSkillCard, nameText, cooltimeText,
         skillDescTitleText, skillDescText, inGameStatInfoCard)
DESCRIBE(CUIInGameSkillPopup_ActiveSkillPanel, SkillTab, presetButtonList, arrUIInGameSkillSlotButtons,
         levelText, manaCostText, uiInGameStatAwakenSlotList, awakenInfoButton, equipButton, decompButton,
         decompositionAllButton, awakenEffectButton, lockPanel, enhanceButton, awakenButton,
         enhanceButtonCtrl, detailPanel, awakeningEffectPanel)
DESCRIBE(CUIInGameSkillPopup_PassiveSkillPanel, SkillTab, conditionItemCard, conditionText)
DESCRIBE(CUIInGameSkillPopup, CTabbedPopup)

static Ref<InGameSkillManager> Skills() {
    return InGameSkillManager::Instance();
}

// The price shown and the price paid both come from here, so they cannot differ. The fraction is
// cut off: a base of 10 with 1.5 more per level costs 14 at level 3, not 14.5.
static double PriceOfLevel(const CSkillData& skill, int level) {
    return std::trunc(skill.LevelUp_Item_Value + skill.LevelUp_Item_Increase_Value * level);
}

// --- Awakening

void UIInGameSkillAwakeningEffectPanel::Created() {
    using Panel = UIInGameSkillAwakeningEffectPanel;
    descPrevButton->onClick.Add(this, &Panel::OnClickDescPrevButton);
    descNextButton->onClick.Add(this, &Panel::OnClickDescNextButton);
    AwakeningPanel::Created();
}

void UIInGameSkillAwakeningEffectPanel::Setup(const CSkillData* skill,
                                              const std::shared_ptr<CUserSkillDetailData>& entry) {
    // Both fields must be set before the base's Setup, because the cards are filled from them. The
    // description comes last and starts at the awakening level of the row passed in.
    skillData = skill;
    userSkillDetailData = entry;
    AwakeningPanel::Setup();
    SetupInfoPanel();
}

void UIInGameSkillAwakeningEffectPanel::SetupInfoPanel() {
    // The level described is that of the row in skillData, which can differ from what the player
    // has reached. The buttons vanish at the ends, at 0 and at the highest awakening. The numbers
    // in the text use the player's level, or 0 without an entry.
    const int level = skillData->Awakening_Level;
    descPrevButton->Object().SetActive(level > 0);
    descNextButton->Object().SetActive(level < Tunables().Skill_Max_Awakening);
    descTitleText->text = Localized("Name_SkillDesc", {ToText(level)});
    descText->text = PlainSkillText(*skillData, userSkillDetailData ? userSkillDetailData->Level : 0);
}

void UIInGameSkillAwakeningEffectPanel::ShowLevel(int level) {
    // The row is taken only if it is exactly the level asked for, so a lookup that yields another
    // level leaves the description where it was. Browsing replaces skillData itself: what reads it
    // later gets the browsed row, while the player's entry stays the same.
    const CSkillData* row = Charts().GetSkillData(skillData->Data_Id, level);
    if (row && row->Awakening_Level == level) skillData = row;
    SetupInfoPanel();
}

void UIInGameSkillAwakeningEffectPanel::SetupCards() {
    for (size_t i = 0; i < uiInGameStatAwakenSlotList.size(); ++i)
        uiInGameStatAwakenSlotList[i]->Setup(static_cast<int>(i) + 1, skillData, userSkillDetailData);
}

void UIInGameSkillAwakeningEffectPanel::QueueSlots() {
    // Queues the parameters of this one skill, not those of the whole collection.
    Records().AddSaveUserData(*UserSkillData(), UserSkillData()->GetParam(skillData));
}

void UIInGameSkillAwakeningEffectPanel::Apply(StatusType previous, const Slot& slot) {
    // Only a skill equipped in the preset in use has an effect to correct. The manager's
    // CurPresetNum is asked for this, not the preset the player may be looking at in the panel.
    if (Skills()->IsEquipInGameActiveSkillData(Skills()->CurPresetNum, skillData))
        InGameBuffManager::Instance()->SetActiveSkillEquipAwakenStatData(previous, userSkillDetailData, slot);
}

// --- The chosen skill

void SkillTab::Setup() {
    // The list comes first because it can choose the first card, and without a chosen card the
    // info panel draws nothing.
    SetupList();
    SetupInfoPanel();
}

// The first skill is chosen until the player chooses another.
void SkillTab::SetupListPanel(SkillType kind, std::initializer_list<GradeType> grades) {
    auto& lists = UIInGameActiveSkillListPanelList;
    size_t next = 0;
    for (const GradeType grade : grades) {
        // The scene needs to hold only one list as a pattern; the missing ones are copied from it.
        // With one list and five grades, four copies are made the first time, and later calls find
        // all five and reuse them.
        if (next == lists.size()) lists.push_back(SceneObject::Copy(lists[0], lists[0]->Object().Parent()));
        const auto& list = lists[next++];
        list->Setup(kind, grade);
        list->OnClickSkillDetailCard = {this, &SkillTab::HandleOnClickSkillDetailCard};
        // Runs only while nothing is chosen, so a refresh keeps the player's choice. The first
        // active card of the first grade that has one wins. Every list must hold at least one
        // card, since index 0 is read directly.
        if (!curSelectedUIInGameSkillCard && list->inGameSkillDetailCardList[0]->Object().IsActive()) {
            curSelectedUIInGameSkillCard = list->inGameSkillDetailCardList[0];
            curSelectedUIInGameSkillCard->SetActiveSelectedPanel(true);
        }
    }
}

void SkillTab::HandleOnClickSkillDetailCard(Ref<InGameSkillDetailCard> card) {
    // CardOf can come back empty for a skill in a slot, and such a call leaves the choice alone.
    if (!card) return;
    // The old mark is removed before the new one is set, so clicking the chosen card again leaves
    // it marked.
    if (curSelectedUIInGameSkillCard) curSelectedUIInGameSkillCard->SetActiveSelectedPanel(false);
    curSelectedUIInGameSkillCard = card;
    card->SetActiveSelectedPanel(true);
    SetupInfoPanel();
}

void SkillTab::SetupInfoPanel() {
    if (!curSelectedUIInGameSkillCard) return;
    const InGameSkillDetailCard& card = *curSelectedUIInGameSkillCard;
    // The card must carry a skill by now; only the choice of a card is checked above.
    const CSkillData& skill = *card.skillData;
    uiInGameSkillCard->Setup(&skill, card.userSkillDetailData);
    nameText->text = Localized(skill.TextCode_Name);
    nameText->colour = CDataManager::GetGradeTypeColor(skill.Skill_Grade);
    cooltimeText->text = SkillCoolTime(skill);
    // The stat grows in a straight line with the level: a base of 5 with 0.5 more per level shows
    // 10 at level 10.
    inGameStatInfoCard->Setup(Charts().GetStatData(skill.HaveStat_Id),
                              skill.HaveStat_Value + skill.HaveStat_Upgrade_Value * card.Level());
    skillDescText->text = SkillText(skill, card.Level());
}

// --- Active skills

void CUIInGameSkillPopup_ActiveSkillPanel::Created() {
    using Panel = CUIInGameSkillPopup_ActiveSkillPanel;
    ListenToEach(presetButtonList, this, &Panel::OnClickPresetButton);
    ListenToEach(arrUIInGameSkillSlotButtons, this, &Panel::OnClickSkillSlotButton);
    for (size_t i = 0; i < presetButtonList.size(); ++i) presetButtonList[i]->Setup(static_cast<int>(i) + 1);
    equipButton->onClick.Add(this, &Panel::OnClickEquipButton);
    lockPanel->onClick.Add(this, &Panel::OnClickLockPanel);
    // Press and release are heard apart: the press pays and raises, the release saves.
    enhanceButtonCtrl->OnPointerDownCallback = {this, &Panel::HandleEnhanceButtonPointerDown};
    enhanceButtonCtrl->OnPointerUpCallback = {this, &Panel::HandleEnhanceButtonPointerUp};
    awakenButton->Button()->onClick.Add(this, &Panel::OnClickAwakenButton);
    decompButton->onClick.Add(this, &Panel::OnClickDecompButton);
    decompositionAllButton->onClick.Add(this, &Panel::OnClickDecompositionAllButton);
    awakenEffectButton->onClick.Add(this, &Panel::OnClickAwakenEffectButton);
    // A click on an awakening slot in the details leads to the same view as the effect button.
    for (const auto& slot : uiInGameStatAwakenSlotList)
        slot->Button()->onClick.Add(this, &Panel::OnClickAwakenEffectButton);
    awakeningEffectPanel->returnButton->onClick.Add(this, &Panel::OnClickReturnButton);
    awakenInfoButton->onClick.Add(this, &Panel::OnClickAwakenInfoButton);
    awakeningEffectPanel->Object().SetActive(false);
}

void CUIInGameSkillPopup_ActiveSkillPanel::Setup() {
    // A negative number means that no preset has been looked at yet. After that the player's view
    // is kept, so a refresh does not jump back to the preset in use.
    if (curPresetNum < 0) curPresetNum = Skills()->CurPresetNum;
    SkillTab::Setup();
    SetupSlotPanel();
}

void CUIInGameSkillPopup_ActiveSkillPanel::ShowPanel() {
    SkillTab::ShowPanel();
    // A choice of place left pending must not greet the player at the next opening.
    SetEquipMode(false);
}

void CUIInGameSkillPopup_ActiveSkillPanel::ClosePanel() {
    // The return button's way out turns detailPanel on again, which closing the view alone would
    // not do.
    if (awakeningEffectPanel->Object().IsActive()) OnClickReturnButton();
    SetEquipMode(false);
    SkillTab::ClosePanel();
}

void CUIInGameSkillPopup_ActiveSkillPanel::SetupList() {
    SetupListPanel(SkillType::Active, {GradeType::Grade_C, GradeType::Grade_B, GradeType::Grade_A,
                                       GradeType::Grade_S, GradeType::Grade_SS});
    // The equipped marks belong to the preset being viewed, so this must run again after a change
    // of preset or of a place. Cards without a skill are passed over.
    for (const auto& list : UIInGameActiveSkillListPanelList)
        for (const auto& card : list->inGameSkillDetailCardList)
            if (card->skillData)
                card->SetActiveEquippedPanel(
                    Skills()->IsEquipInGameActiveSkillData(curPresetNum, card->skillData));
}

void CUIInGameSkillPopup_ActiveSkillPanel::SetupSlotPanel() {
    const auto& slots = Skills()->GetEquipInGameActiveSkillData(curPresetNum);
    // An empty place is passed on as a null skill, and surplus buttons or places are left alone.
    for (size_t i = 0; i < std::min(arrUIInGameSkillSlotButtons.size(), slots.size()); ++i)
        arrUIInGameSkillSlotButtons[i]->Setup(static_cast<int>(i) + 1,
                                              slots[i] ? slots[i]->SkillData : nullptr);
    for (const auto& button : presetButtonList) button->SetActiveOnImage(button->presetNum == curPresetNum);
}

std::vector<int> CUIInGameSkillPopup_ActiveSkillPanel::Goods() const {
    // The open awakening view goes before the chosen skill, because its slots use other goods than
    // enhancing. Otherwise the lab type decides, and types without a case of their own share
    // SkillStone.
    if (awakeningEffectPanel->Object().IsActive()) return {DataId::AwakeningDice};
    if (!curSelectedUIInGameSkillCard) return {};
    switch (Chosen().skillData->Skill_Lab_Type) {
        case SkillLabType::Fire:
            return {DataId::SkillStoneFire};
        case SkillLabType::Water:
            return {DataId::SkillStoneFrozen};
        case SkillLabType::Holy:
            return {DataId::SkillStoneHoly};
        case SkillLabType::Dark:
            return {DataId::SkillStoneDark};
        default:
            return {DataId::SkillStone};
    }
}

void CUIInGameSkillPopup_ActiveSkillPanel::SetupInfoPanel() {
    // The shared part is drawn first, then what only active skills have. All of it depends on the
    // chosen card.
    if (!curSelectedUIInGameSkillCard) return;
    SkillTab::SetupInfoPanel();
    const InGameSkillDetailCard& card = Chosen();
    const CSkillData& skill = *card.skillData;
    // The level text shows the cap of the present awakening, with 300 if there is no row. The
    // button further down goes by the skill's own Max_Level, so at a cap of 50 out of 300 it still
    // shows a price, though pressing it is refused.
    const CSkillLevelData* row = SkillLevelOf(card.AwakenLevel());
    levelText->text = Format("Lv.{0}/{1}", card.Level(), row ? row->Skill_Max_Level : 300);
    manaCostText->text = ToText(skill.Mana_Cost);
    skillDescTitleText->text = Localized("Name_SkillDesc", {ToText(card.AwakenLevel())});
    for (size_t i = 0; i < uiInGameStatAwakenSlotList.size(); ++i)
        uiInGameStatAwakenSlotList[i]->Setup(static_cast<int>(i) + 1, &skill, card.userSkillDetailData);
    if (card.Level() < skill.Max_Level)
        enhanceButton->ShowPrice(Items().GetItemData(skill.LevelUp_Item_Id), Localized("Name_Enhance"),
                                 PriceOfLevel(skill, card.Level()));
    else
        enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    // Must follow ShowPrice and ShowTopLevel to have the last word on the button.
    if (!card.userSkillDetailData) SetGrey(enhanceButton->Button(), true);
    SetGrey(equipButton, !card.userSkillDetailData);
    const bool isTop = card.AwakenLevel() >= Tunables().Skill_Max_Awakening;
    awakenButton->Setup(
        &skill, Localized("Name_Awakening"),
        Format("{0}/{1}", ToText(card.userSkillDetailData ? card.userSkillDetailData->Count : 0),
               isTop ? "MAX" : ToText(card.NeededCopies())));
    // Grey at the highest awakening, without an entry, or with too few copies: 4 of 5 is grey, 5
    // of 5 is not.
    SetGrey(awakenButton->Button(),
            isTop || !card.userSkillDetailData || card.userSkillDetailData->Count < card.NeededCopies());
    // Another skill may need another stone, so the popup's goods are shown again along with the
    // details. Without a popup above, this is skipped.
    if (const auto popup = GetAbove<CUIInGameSkillPopup>()) popup->ShowGoods();
}

void CUIInGameSkillPopup_ActiveSkillPanel::HandleOnClickSkillDetailCard(Ref<InGameSkillDetailCard> card) {
    SkillTab::HandleOnClickSkillDetailCard(card);
    // The open awakening view has its own skill and entry and would otherwise go on showing the
    // former choice.
    if (card && awakeningEffectPanel->Object().IsActive())
        awakeningEffectPanel->Setup(card->skillData, card->userSkillDetailData);
}

Ref<InGameSkillDetailCard> CUIInGameSkillPopup_ActiveSkillPanel::CardOf(const CSkillData* skill) const {
    // The search goes by Data_Id through the lists of all grades. An empty result is allowed, and
    // HandleOnClickSkillDetailCard ignores it.
    for (const auto& list : UIInGameActiveSkillListPanelList)
        if (const auto card = list->GetInGameSkillDetailCard(skill->Data_Id)) return card;
    return {};
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickPresetButton(int preset) {
    // Changes only which preset is viewed: no skill is moved and nothing is marked for saving. The
    // marks in the list and the places are redrawn for it.
    curPresetNum = preset + 1;
    SetupList();
    SetupSlotPanel();
}

void CUIInGameSkillPopup_ActiveSkillPanel::SetEquipMode(bool on) {
    // Flag, lock panel and slot marks change together; a click on the lock panel is the way to
    // give up.
    isEquippingSkill = on;
    lockPanel->Object().SetActive(on);  // below the slots, above all else
    for (const auto& slot : arrUIInGameSkillSlotButtons) slot->SetActiveSelectedPanel(on);
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickEquipButton() {
    // Only an owned skill gets past here, so the slot click can equip the chosen one without
    // asking again.
    if (!curSelectedUIInGameSkillCard || !Chosen().userSkillDetailData) return AlertText("Msg_NotHaveSkill");
    SetEquipMode(true);
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickSkillSlotButton(int slot) {
    const CSkillData* inSlot = arrUIInGameSkillSlotButtons[slot]->skillData;
    if (!isEquippingSkill) {
        // Outside the equip mode a place leads to its skill's card; an empty one does nothing.
        if (inSlot) HandleOnClickSkillDetailCard(CardOf(inSlot));
        return;
    }
    const CSkillData* chosen = Chosen().skillData;
    // Created before the skill moves and shown once all is settled, as the change must fall
    // between the two.
    const PowerChange power;
    // The place that already holds this skill gives it up; with any other place it is equipped
    // there. Places count from 1, so slot 0 is passed as 1. If the manager refuses, the equip mode
    // stays on and another place can be tried.
    const bool isTakenOut = inSlot && inSlot->Data_Id == chosen->Data_Id;
    if (!(isTakenOut ? Skills()->UnequipSkill(curPresetNum, slot + 1)
                     : Skills()->EquipSkill(curPresetNum, slot + 1, chosen, true)))
        return;
    hasChangedData = true;
    SetupList();
    SetupSlotPanel();
    SetEquipMode(false);
    power.Show();
}

void CUIInGameSkillPopup_ActiveSkillPanel::HandleEnhanceButtonPointerDown() {
    if (!curSelectedUIInGameSkillCard) return;
    const InGameSkillDetailCard& card = Chosen();
    const CSkillData& skill = *card.skillData;
    // The checks run from ownership through level to price, so the player is told the first reason
    // that applies. Nothing is changed until all have passed.
    if (!card.userSkillDetailData) return AlertText("Msg_NotHaveSkill");
    const CSkillLevelData* row = SkillLevelOf(card.AwakenLevel());
    // The lower of the two caps holds. With 50 for this awakening and 300 for the skill, level 50
    // is refused and the flag is true, as awakening can still lift the cap; at 300 it is false.
    if (!row || card.Level() >= std::min(row->Skill_Max_Level, skill.Max_Level))
        return TellHighestLevel(card.Level() < skill.Max_Level &&
                                card.AwakenLevel() < Tunables().Skill_Max_Awakening);
    const CItemDataBase* goods = Items().GetItemData(skill.LevelUp_Item_Id);
    // Worked out before the level rises, so the player pays the price that the button showed.
    const double price = PriceOfLevel(skill, card.Level());
    if (!goods) return;
    if (Items().GetItemCount(goods) < price) return AlertText("Msg_NotEnoughMaterial");
    const PowerChange power;
    // Goods are taken, then the level is raised, then the stats are set from the entry, which must
    // hold the new level by then.
    Items().AddItem(goods, -price);
    Skills()->LevelUpSkill(&skill, card.userSkillDetailData, 1);
    InGameBuffManager::Instance()->SetActiveSkillStatData(&skill, card.userSkillDetailData, false);
    hasChangedData = true;
    // The card is refreshed before the details, since these read their level from the card.
    Chosen().Refresh();
    Chosen().ShowEnhanceEffect();
    SetupInfoPanel();
    power.Show();
}

void CUIInGameSkillPopup_ActiveSkillPanel::HandleEnhanceButtonPointerUp() {
    // Nothing is written after a refused press unless an earlier change still waits.
    if (!hasChangedData) return;
    SaveInGameData(2);
    InGameCollectionManager::Instance()->CheckCanEnhanceCollection(CollectionType::Skill);
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickAwakenButton() {
    if (!curSelectedUIInGameSkillCard || !Chosen().userSkillDetailData) return;
    const double needed = Chosen().NeededCopies();
    // A need of 0 or less is treated as the end of awakening, so that such a row cannot be
    // awakened for nothing.
    if (needed <= 0 || Chosen().AwakenLevel() >= Tunables().Skill_Max_Awakening)
        return AlertText("Msg_AlreadyMaxLevel");
    if (needed > Chosen().userSkillDetailData->Count) return AlertText("Msg_NotEnoughMaterial");
    // Below Grade_SS the awakening happens at once. From Grade_SS on the player is asked first,
    // and HandleAwakenComplete runs only if he confirms.
    if (Chosen().skillData->Skill_Grade < GradeType::Grade_SS) return HandleAwakenComplete();
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_RequestAwaken")))
        popup
            ->SetConfirm(Localized("Name_Awakening"),
                         {this, &CUIInGameSkillPopup_ActiveSkillPanel::HandleAwakenComplete})
            ->SetClose("", {});
}

void CUIInGameSkillPopup_ActiveSkillPanel::HandleAwakenComplete() {
    // Reads the choice itself, since it is called either directly or later from the confirmation.
    // The need is fetched once, before the awakening, so that the copies taken and the number
    // logged agree.
    const CSkillData* skill = Chosen().skillData;
    const auto entry = Chosen().userSkillDetailData;
    const double needed = Chosen().NeededCopies();
    entry->Count -= needed;
    Skills()->AwakenSkill(skill, entry);
    // Written at once, because copies have been used up; the redraw and the effect come after it.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    hasChangedData = true;
    Refresh();
    Chosen().ShowAwakeningEffect();
    const Ref<CBackendLogManager> serverLog = CBackendLogManager::Instance();
    // skill is still the row from before the awakening, while the level is read from the entry
    // afterwards.
    serverLog->AddLog_Skill_Awakening(skill, entry->AwakenLevel, needed);
    serverLog->InsertLog_Skill();
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickDecompButton() {
    if (!curSelectedUIInGameSkillCard) return;
    // Copies are still needed for awakening until the highest level, so they cannot be taken apart
    // earlier.
    if (Chosen().AwakenLevel() < Tunables().Skill_Max_Awakening) return AlertText("Msg_MaxAwakening");
    TakeApart({Chosen().userSkillDetailData}, "Msg_NoSpareSkill");
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickDecompositionAllButton() {
    std::vector<std::shared_ptr<CUserSkillDetailData>> spare;
    bool keepsCopies = false;  // for what is still to be awakened
    for (const auto& skill : Skills()->InGameActiveSkillDataList)
        if (skill->AwakenLevel() >= Tunables().Skill_Max_Awakening)
            spare.push_back(skill->UserSkillData);
        else
            keepsCopies |= skill->UserSkillData->Count >= 1;
    TakeApart(spare, keepsCopies ? "Msg_MaxAwakening" : "Msg_NoSpareSkill");
}

// Copies of what is fully awakened become goods: each skill's own.
void CUIInGameSkillPopup_ActiveSkillPanel::TakeApart(
    const std::vector<std::shared_ptr<CUserSkillDetailData>>& skills, const char* refusal) {
    std::vector<const CSkillData*> taken;
    std::vector<CDropItemData> gains;
    double sum = 0;
    for (const auto& entry : skills) {
        // The row for the entry's own awakening is used, as the yield and the kind of goods are
        // read from it.
        const CSkillData* row = Charts().GetSkillData(entry->Id, entry->AwakenLevel);
        const CItemDataBase* goods = row ? Items().GetItemData(row->Decomposition_Goods_Id) : nullptr;
        // Rounded down for each skill, not over the sum. A yield of 0.5 with 3 copies gives 1, and
        // all 3 copies are used. With 1 copy it gives 0, and the skill is skipped and keeps its
        // copy.
        const double amount = row ? std::floor(row->Decomposition * entry->Count) : 0;
        if (!goods || amount < 1) continue;
        AddTo(gains, goods, amount);
        taken.push_back(row);
        sum += amount;
        entry->Count = 0;
    }
    // If no skill gave a whole unit, no count has been touched, so it is enough to tell the
    // caller's reason.
    if (taken.empty()) return AlertText(refusal);
    // The quest counts units of goods over all kinds together, not the number of skills or copies.
    Quests().CheckAndAddQuest(ProgressType::Etc, 4, sum);
    Items().AddItems(gains);
    // The counts were set to 0 in the entries directly, so the list has to be queued here for the
    // save below to include them. The goods are granted before that save too.
    Records().AddSaveUserData(*UserSkillData(), UserSkillData()->GetSkillDataListParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    CBackendLogManager::Instance()->InsertLog_SkillDecomposition(taken, gains);
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewardItems(gains);
    Refresh();
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickAwakenEffectButton() {
    if (!curSelectedUIInGameSkillCard) return;
    detailPanel->Object().SetActive(false);
    // Filled in before ShowPanel so that the view does not open on the former skill. Setup
    // afterwards also draws the description, which starts again at the chosen skill's own level.
    awakeningEffectPanel->skillData = Chosen().skillData;
    awakeningEffectPanel->userSkillDetailData = Chosen().userSkillDetailData;
    awakeningEffectPanel->ShowPanel();
    awakeningEffectPanel->Setup(Chosen().skillData, Chosen().userSkillDetailData);
    // Must come after ShowPanel: Goods asks whether the view is active and only then names the
    // dice.
    if (const auto popup = GetAbove<CUIInGameSkillPopup>()) popup->ShowGoods();
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickReturnButton() {
    // The view is closed first, so that SetupInfoPanel, which has the goods shown again, finds it
    // inactive and returns to the skill's stone. The details slide in from one panel width to the
    // left.
    awakeningEffectPanel->ClosePanel();
    detailPanel->Object().SetActive(true);
    detailSlide.Play(detailPanel, -detailPanel->Width());
    SetupInfoPanel();
}

void CUIInGameSkillPopup_ActiveSkillPanel::OnClickAwakenInfoButton() {
    if (curSelectedUIInGameSkillCard)
        Open<CUIInGameAwakenPercentInfoPopup>(static_cast<int>(Chosen().skillData->Skill_Grade));
}

// --- Passive skills

void CUIInGameSkillPopup_PassiveSkillPanel::SetupList() {
    // Two grades are listed, so fewer lists are needed than for the active skills.
    SetupListPanel(SkillType::Passive, {GradeType::Grade_S, GradeType::Grade_SS});
}

void CUIInGameSkillPopup_PassiveSkillPanel::SetupInfoPanel() {
    if (!curSelectedUIInGameSkillCard) return;
    SkillTab::SetupInfoPanel();
    // Replaces the title after the shared part is drawn; passive skills name no awakening level in
    // it.
    skillDescTitleText->text = Localized("Name_SkillDesc2");
    // The item that opens the skill may have no row. Then its card is hidden and the text stays
    // empty, so nothing is left over from the skill chosen before.
    const CItemDataBase* source = Items().GetItemData(curSelectedUIInGameSkillCard->skillData->Open_Item_Id);
    conditionItemCard->Object().SetActive(source != nullptr);
    conditionText->text.clear();
    if (!source) return;
    conditionItemCard->Setup(source);
    // Having an entry for the item is what counts, not how many there are. Owned, the text takes
    // the colour of the item's grade; otherwise it is grey.
    const bool isOwned = Items().GetUserItemDetailData(source) != nullptr;
    conditionText->text = Localized(isOwned ? "Name_Have" : "Name_NotHave");
    conditionText->colour =
        isOwned ? CDataManager::GetGradeTypeColor(source->Grade) : Colour{0.5f, 0.5f, 0.5f};
}

std::vector<int> CUIInGameSkillPopup::GoodsOfTab() const {
    // The cast is empty for another kind of tab, which then has no goods to show.
    const auto panel = GetPanel().As<CUIInGameSkillPopup_ActiveSkillPanel>();
    return panel ? panel->Goods() : std::vector<int>();
}

}  // namespace lamp
