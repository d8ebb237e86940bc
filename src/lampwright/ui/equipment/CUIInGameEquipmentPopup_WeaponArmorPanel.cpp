/*
 * Runs the weapon and armour tabs: cards by grade, one chosen card, and the details and buttons
 * that belong to it. Select moves the choice, and ShowChosen redraws the info, the buttons and, if
 * open, the awakening panel from the chosen card's row and the player's record, which is missing
 * for gear not owned. Equipping, merging and awakening change the items, then the hero's figures
 * where needed, and redraw through Setup. Enhancing takes a lighter path because it repeats while
 * the button is held: it redraws the chosen card alone and leaves the rest until the button is let
 * go.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WeaponArmorPanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/equipment/HeroClothes.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

using EquipmentWeaponArmorPanel = CUIInGameEquipmentPopup_WeaponArmorPanel;

DESCRIBE(CUIInGameEquipmentPopup_WeaponArmorPanel, CUIPanelBase, equippedRow, uiInGameEquipItemListCardList,
         uiInGameItemCard, nameText, levelText, haveEffectStatInfoCard, awakenHaveEffectStatInfoCard,
         equipEffectStatInfoCards, specialHaveEffectPanel, specialHaveEffectSkillCard,
         specialHaveEffectDescText, specialHaveEffectCooltimeText, mergeAllButton, equipButton, enhanceButton,
         mergeButton, awakenButton, enhanceButtonCtrl, mergeButtonCtrl, listPanel,
         inGameEquipAwakeningEffectPanel, awakenEffectButton)
OPTIONAL_FIELDS(CUIInGameEquipmentPopup_WeaponArmorPanel, equipItemType)

void EquipmentWeaponArmorPanel::Created() {
    // The lists are joined into one, in their order, so a single index can name a card of any
    // grade. ListenToEach gets this same list, which is why its index fits cards in
    // OnClickEquipDetailCard.
    for (const auto& list : uiInGameEquipItemListCardList)
        cards.insert(cards.end(), list->arrUIInGameEquipItemDetailCards.begin(),
                     list->arrUIInGameEquipItemDetailCards.end());
    ListenToEach(cards, this, &EquipmentWeaponArmorPanel::OnClickEquipDetailCard);
    equippedRow->OnAutoEquip.Add(this, &EquipmentWeaponArmorPanel::HandleAutoEquip);
    equipButton->Get<Button>()->onClick.Add(this, &EquipmentWeaponArmorPanel::OnClickEquipButton);
    awakenEffectButton->onClick.Add(this, &EquipmentWeaponArmorPanel::OnClickAwakenEffectButton);
    inGameEquipAwakeningEffectPanel->ReturnButton()->onClick.Add(
        this, &EquipmentWeaponArmorPanel::OnClickReturnButton);
    mergeAllButton->onClick.Add(this, &EquipmentWeaponArmorPanel::OnClickMergeAllButton);
    awakenButton->Button()->onClick.Add(this, &EquipmentWeaponArmorPanel::OnClickAwakenButton);
    // Enhancing and merging answer to the pointer going down, so they can repeat while held, and
    // their handlers must stop the repeating themselves. Equipping and awakening are plain clicks.
    enhanceButtonCtrl->OnPointerDownCallback = {this,
                                                &EquipmentWeaponArmorPanel::HandlePointerDownEnhanceButton};
    enhanceButtonCtrl->OnPointerUpCallback = {this, &EquipmentWeaponArmorPanel::HandleEnhanceButtonPointerUp};
    mergeButtonCtrl->OnPointerDownCallback = {this, &EquipmentWeaponArmorPanel::HandlePointerDownMergeButton};
}

void EquipmentWeaponArmorPanel::Setup() {
    // Grades start at 1 here: list 0 shows grade value 1, list 1 shows grade value 2. The lists
    // must therefore stand in the order of GradeType.
    for (size_t i = 0; i < uiInGameEquipItemListCardList.size(); ++i)
        uiInGameEquipItemListCardList[i]->Setup(equipItemType, static_cast<GradeType>(i + 1));
    equippedRow->Setup();
    // A choice made earlier survives a redraw. What is worn gets chosen only when nothing has been
    // chosen yet.
    if (curSelectedEquipItemDetailCard)
        ShowChosen();
    else
        SelectEquipped();
}

void EquipmentWeaponArmorPanel::SelectEquipped() {
    const auto worn = std::ranges::find_if(cards, [](const auto& card) { return card->IsEquipped(); });
    // With nothing worn the first card is taken. Created must have filled the cards by now, as
    // at(0) throws on an empty list.
    Select(worn == cards.end() ? cards.at(0) : *worn);
}

void EquipmentWeaponArmorPanel::Select(const Ref<UIInGameEquipItemDetailCard>& card) {
    // The old mark is cleared before the new one is set, so choosing the same card twice leaves it
    // marked.
    if (curSelectedEquipItemDetailCard) curSelectedEquipItemDetailCard->SetActiveSelectedPanel(false);
    curSelectedEquipItemDetailCard = card;
    card->SetActiveSelectedPanel(true);
    ShowChosen();
}

void EquipmentWeaponArmorPanel::ShowChosen() {
    // A card that has not been given a row has nothing to show, and the steps below dereference
    // the row.
    if (!curSelectedEquipItemDetailCard->Row()) return;
    SetupInfoPanel();
    SetupButtonPanel();
    if (IsAwakeningShown()) SetupAwakening();
}

// What the chosen one is

void EquipmentWeaponArmorPanel::SetupInfoPanel() {
    const CCombinableItemData& row = *curSelectedEquipItemDetailCard->Row();
    const auto entry = Chosen() ? Chosen()->UserItemDetailData : nullptr;
    const int level = entry ? entry->Level : 0;
    const int awakenLevel = entry ? entry->AwakenLevel : 0;
    // The awakening step sets how far the level can go for now. If there is no step for this
    // awakening level, a dash stands in place of the highest level.
    const auto step = AwakeningStepOf(row, awakenLevel);
    uiInGameItemCard->Setup(&row, entry);
    nameText->text = Localized(row.TextCode_Name);
    nameText->colour = CDataManager::GetGradeTypeColor(row.Grade);
    levelText->text = Format("Lv.{0}/{1}", ToText(level), step ? ToText(step->highestLevel) : "-");
    SetupStats(row, level, awakenLevel);
    SetupSpecialSkill(row);
}

// Beside what a stat is, what the next step makes of it.
static void ShowStat(const Ref<UIInGameStatInfoCard>& card, int kind, double now, double next) {
    const CStatData* stat = Charts().GetStatData(kind);
    // A stat that is not in the chart hides its card, which also clears away what the previous
    // choice left there.
    card->Object().SetActive(stat != nullptr);
    if (!stat) return;
    // The texts are compared, not the numbers, so growth too small to change the displayed figure
    // is not shown as growth.
    const std::string before = StatText(*stat, now), after = StatText(*stat, next);
    card->Setup(stat, before == after ? before : GrowthText(before, after));
}

void EquipmentWeaponArmorPanel::SetupStats(const CCombinableItemData& row, int level, int awakenLevel) {
    const auto step = AwakeningStepOf(row, awakenLevel);
    // The preview looks one level ahead only if that level can be reached now. With a highest
    // level of 50, level 49 previews 50, while level 50 previews itself and so shows no growth.
    // Gear that is not owned previews its own level 0.
    const int nextLevel = Chosen() && step && level < step->highestLevel ? level + 1 : level;
    // The stat grows in a straight line from its base: a base of 10 with an upgrade of 2 gives 20
    // at level 5 and 22 at level 6.
    ShowStat(haveEffectStatInfoCard, row.HaveStat_Id, row.HaveStat_Value + row.HaveStat_Upgrade_Value * level,
             row.HaveStat_Value + row.HaveStat_Upgrade_Value * nextLevel);
    for (size_t i = 0; i < equipEffectStatInfoCards.size(); ++i) {
        // A stat id of 0 marks an unused place. Ids, values and upgrades are read with the same
        // index, so the three lists of a row must match in length.
        const bool isGiven = i < row.EquipStat_Ids.size() && row.EquipStat_Ids[i] != 0;
        equipEffectStatInfoCards[i]->Object().SetActive(isGiven);
        if (!isGiven) continue;
        const double value = row.EquipStat_Values[i], upgrade = row.EquipStat_Upgrade_Values[i];
        ShowStat(equipEffectStatInfoCards[i], row.EquipStat_Ids[i], value + upgrade * level,
                 value + upgrade * nextLevel);
    }
    const auto& awakened = row.Awakening_HaveStat_2_Values;
    // Awakening levels count from 1 and the list from 0, so level 2 reads entry 1. Level 0, or one
    // beyond the list, gives 0.
    const auto valueAt = [&](int at) {
        return at >= 1 && at <= static_cast<int>(awakened.size()) ? awakened[at - 1] : 0;
    };
    const bool canRise = Chosen() && awakenLevel < HighestAwakening(row);
    ShowStat(awakenHaveEffectStatInfoCard, row.Awakening_HaveStat_2_Id, valueAt(awakenLevel),
             valueAt(awakenLevel + (canRise ? 1 : 0)));
}

// Picks the hero's cooldown reduction for the kind of skill, as a fraction. Kinds not named here
// get no reduction.
static double ShareOfCoolTime(SkillType kind, const Status& sheet) {
    switch (kind) {
        case SkillType::Active:
            return sheet.ActiveSkillCR_Per;
        case SkillType::Passive:
            return sheet.PassiveSkillCR_Per;
        case SkillType::PartnerSkill:
            return sheet.PartnerSkillCR_Per;
        default:
            return 0;
    }
}

// Only the best grade brings one.
void EquipmentWeaponArmorPanel::SetupSpecialSkill(const CCombinableItemData& row) {
    const auto& skills = SkillDataList();
    const auto found = std::ranges::find(skills, row.Data_Id, &CSkillData::Open_Item_Id);
    const Ref<InGameBuffManager> hero = InGameBuffManager::Instance();
    // All the conditions are settled before anything is dereferenced: the skill lookup may end
    // without a match, and the hero may be absent.
    const bool hasSkill = row.Grade == GradeType::Grade_SS && found != skills.end() && hero;
    specialHaveEffectPanel->Object().SetActive(hasSkill);
    if (!hasSkill) return;
    const CSkillData& skill = **found;
    const Status& sheet = *hero->CharacterStatus.Status;
    // Each part of the damage is multiplied by its own value, and the products are added. Parts of
    // 2, 1 and 0 with values 1.5, 0.5 and 0 make 3.5, which becomes 350 percent below if both of
    // the hero's factors are 1.
    const float parts = skill.SkillDamage_1 * skill.SkillDamage_1_Value +
                        skill.SkillDamage_2 * skill.SkillDamage_2_Value +
                        skill.SkillDamage_3 * skill.SkillDamage_3_Value;
    const double percent = sheet.SkillAttackDamage_Per * parts * sheet.DecoSkill_Per * 100;
    specialHaveEffectSkillCard->Setup(&skill);
    specialHaveEffectDescText->text =
        Localized(skill.TextCode_Desc, {GoodText(CGameUtils::ToCurrencyString(percent))});
    // A cooldown of 10 with a reduction of 0.2 is shown as 8. A skill whose chart cooldown is 0
    // shows a dash instead.
    const double coolTime = skill.CoolTime * (1 - ShareOfCoolTime(skill.Skill_Type, sheet));
    specialHaveEffectCooltimeText->text =
        Format("{0} : {1}", Localized("Name_CoolTime"),
               skill.CoolTime > 0 ? CGameUtils::ToCurrencyString(coolTime) : "-");
}

// What can be done with it

static std::string Progress(double count, double needed) {
    return Format("{0}/{1}", CGameUtils::ToCurrencyString(count), CGameUtils::ToCurrencyString(needed));
}

static void ShowCopies(const Ref<UIInGameItemButton>& button, const CItemDataBase& row,
                       const std::string& action, double count, double needed) {
    button->ShowPrice(&row, action, needed);
    button->SetCountText(needed > 0 ? Progress(count, needed) : "-");
    // Holding 3 of 5 copies reads 3/5 and stays grey; 5 of 5 lights up. A need of 0 means the
    // action does not exist for this row, so it shows a dash and is grey however many copies there
    // are.
    SetGrey(button->Button(), needed <= 0 || count < needed);
}

void EquipmentWeaponArmorPanel::SetupButtonPanel() {
    const CCombinableItemData& row = *curSelectedEquipItemDetailCard->Row();
    const auto entry = Chosen() ? Chosen()->UserItemDetailData : nullptr;
    const int level = entry ? entry->Level : 0;
    const int awakenLevel = entry ? entry->AwakenLevel : 0;
    const double count = entry ? entry->Count : 0;

    const bool isWorn = curSelectedEquipItemDetailCard->IsEquipped();
    equipButton->SetText(Localized(isWorn ? "Name_Equipped" : "Name_Equip"));
    // Grey for two reasons: it is worn already, or it is not owned. The second keeps the plain
    // label, and a click then answers with a message.
    SetGrey(equipButton->Get<Button>(), isWorn || !entry);

    const auto step = AwakeningStepOf(row, awakenLevel), last = AwakeningStepOf(row, HighestAwakening(row));
    // Two limits apply. The last awakening's highest level ends enhancing for good, while the
    // current step's only pauses it. If those are 200 and 100, level 100 shows a grey price until
    // the next awakening, and level 200 shows the top-level label.
    if (entry && last && level >= last->highestLevel) {
        enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    } else {
        enhanceButton->ShowPrice(Items().GetItemData(row.LevelUp_Item_Id), Localized("Name_Enhance"),
                                 entry ? Charts().GetEquipItemEnhanceCost(row, level, 1) : 0);
        SetGrey(enhanceButton->Button(), !entry || (step && level >= step->highestLevel));
    }

    ShowCopies(mergeButton, row, Localized("Name_Combine"), count, row.Combine_Count);
    // The top is tested first, so that a fully awakened item is not shown as needing copies.
    if (awakenLevel >= HighestAwakening(row))
        awakenButton->ShowTopLevel(Localized("Name_Awakening"));
    else
        ShowCopies(awakenButton, row, Localized("Name_Awakening"), count, step ? step->copies : 0);
}

void EquipmentWeaponArmorPanel::HasChanged() {
    // Used by merging and awakening, which ask for a save at once. Enhancing only sets the flag,
    // since it can run many times in one press.
    hasChangedData = true;
    SaveInGameData(2);
}

void EquipmentWeaponArmorPanel::Save() {
    SavingPanel::Save();
    const auto logs = CBackendLogManager::Instance();
    // Both tabs share this class, so the log to write is picked by the type the panel was set up
    // with.
    if (equipItemType == EquipItemType::Weapon)
        logs->InsertLog_Weapon();
    else
        logs->InsertLog_Armor();
}

void EquipmentWeaponArmorPanel::SetupAwakening() {
    inGameEquipAwakeningEffectPanel->Setup(curSelectedEquipItemDetailCard->Row(),
                                           Chosen() ? Chosen()->UserItemDetailData : nullptr);
}

// Its dice are counted in the header meanwhile.
void EquipmentWeaponArmorPanel::ShowAwakening(bool isShown) {
    // Without a change nothing is touched, so closing a panel whose awakening view is already shut
    // does not disturb the list or the header.
    if (isShown == IsAwakeningShown()) return;
    listPanel->Object().SetActive(!isShown);
    if (isShown) {
        SetupAwakening();
        inGameEquipAwakeningEffectPanel->ShowPanel();
    } else {
        inGameEquipAwakeningEffectPanel->ClosePanel();
    }
    const auto popup = GetAbove<CUIInGameEquipmentPopup>();
    popup->inGameTitlePanel->SetInGameGoodsPanel(1, Items().GetItemData(DataId::AwakeningDice), isShown);
    popup->inGameTitlePanel->SetActiveGoodsPanel(1, isShown);
}

void EquipmentWeaponArmorPanel::ClosePanel() {
    // The awakening view is put away first. Otherwise the dice would stay in the header, which
    // belongs to the popup and not to this panel, and the list would still be hidden at the next
    // opening.
    ShowAwakening(false);
    SavingPanel::ClosePanel();
}

void EquipmentWeaponArmorPanel::OnClickEquipButton() {
    const InGameEquipItemDataPtr item = Chosen();
    if (!item) return AlertText("Msg_NotOwned");
    // Made before the item is equipped and shown after the hero has been dressed, so that it spans
    // the whole change.
    const PowerChange power;
    // A quest to wear something is also done by what is worn already.
    if (!Items().EquipItem(item, true))
        return Quests().CheckAndAddQuest(ProgressType::EquipItem, QuestId(), 1);
    DressFightingHero();
    power.Show();
    hasChangedData = true;
    Setup();
}

void EquipmentWeaponArmorPanel::HandleAutoEquip(bool hasChanged) {
    // Pressing the button counts for the quest even if the best was already worn.
    Quests().CheckAndAddQuest(ProgressType::EquipItem, QuestId(), 1);
    if (!hasChanged) return;
    hasChangedData = true;
    // Setup comes first because SelectEquipped asks the cards which of them is worn, and Setup
    // alone would keep the earlier choice.
    Setup();
    SelectEquipped();
}

// Held, it runs many times a frame: only what it touches is drawn again.
void EquipmentWeaponArmorPanel::HandlePointerDownEnhanceButton() {
    const InGameEquipItemDataPtr item = Chosen();
    const PowerChange power;
    // Nothing owned, or a refused step, also ends the repeating; otherwise a held button would go
    // on trying.
    if (!item || !EnhanceEquipItem(item, 1)) return enhanceButtonCtrl->StopPointerDown();
    InGameBuffManager::Instance()->SetEquipItemBuff(item);
    power.Show();
    hasChangedData = hasEnhanced = true;
    // The card is filled again before ShowChosen, which reads its row and record from that card.
    curSelectedEquipItemDetailCard->Setup(curSelectedEquipItemDetailCard->Row());
    ShowChosen();
    curSelectedEquipItemDetailCard->ShowEnhanceEffect();
}

void EquipmentWeaponArmorPanel::HandleEnhanceButtonPointerUp() {
    Quests().CheckAndAddQuest(ProgressType::EquipItem, 3, QuestId());
    // The flag is read and cleared in one go, so a press that raised nothing skips the work below,
    // and the next press starts afresh. What follows is done once per press rather than at each
    // repeated step.
    if (!std::exchange(hasEnhanced, false)) return;
    Items().CheckAndAddRecommendItem(Chosen());
    equippedRow->Setup();
    if (const auto collections = InGameCollectionManager::Instance())
        collections->CheckCanEnhanceCollection(
            equipItemType == EquipItemType::Weapon ? CollectionType::Weapon : CollectionType::Armor);
}

void EquipmentWeaponArmorPanel::HandlePointerDownMergeButton() {
    if (!MergeItem(Chosen())) {
        // The repeating stops before the message, so a held button does not raise it over and
        // over.
        mergeButtonCtrl->StopPointerDown();
        return AlertText("Msg_NotEnoughMaterial");
    }
    HasChanged();
    // Merging is followed by a full redraw, because the copies of more than the chosen item can
    // change.
    Setup();
}

void EquipmentWeaponArmorPanel::OnClickMergeAllButton() {
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_SelectCombine")))
        popup->SetConfirm("", {this, &EquipmentWeaponArmorPanel::HandleOnClickMergeAll})->SetClose("", {});
}

// Everything below the chosen one, which is what the player is after.
void EquipmentWeaponArmorPanel::HandleOnClickMergeAll() {
    const CCombinableItemData* row = curSelectedEquipItemDetailCard->Row();
    std::vector<CDropItemData> best;
    const PowerChange power;
    // A chosen card without a row and a merge that found nothing to do get the same answer. On
    // success best holds what is to be shown as a reward, and it may be empty.
    if (!row || !MergeToItemA(row, best)) return AlertText("Msg_NotEnoughMaterial");
    power.Show();
    HasChanged();
    Setup();
    if (best.empty()) return;
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewardItems(best);
}

void EquipmentWeaponArmorPanel::OnClickAwakenButton() {
    const InGameEquipItemDataPtr item = Chosen();
    if (!item) return AlertText("Msg_NotOwned");
    const CEquipItemData& row = *item->EquipItemData;
    const CUserEquipItemDetailData& entry = *item->UserItemDetailData;
    // The checks run from owned, to not yet at the top, to enough copies, so the player is told
    // the first thing that stands in the way. The step must be known to exist before its number of
    // copies is read.
    const auto step = AwakeningStepOf(row, entry.AwakenLevel);
    if (entry.AwakenLevel >= HighestAwakening(row) || !step) return AlertText("Msg_AlreadyMaxLevel");
    if (entry.Count < step->copies) return AlertText("Msg_NotEnoughMaterial");
    // Precious gear asks before its copies are spent: grade SS and above, and of grade S just tier
    // 1. An S item of tier 2 is awakened straight away. The comparison relies on GradeType rising
    // with quality.
    const bool isRare =
        row.Grade >= GradeType::Grade_SS || (row.Grade == GradeType::Grade_S && row.Tier == 1);
    if (!isRare) return HandleAwakenComplete();
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_RequestAwaken")))
        popup
            ->SetConfirm(Localized("Name_Awakening"),
                         {this, &EquipmentWeaponArmorPanel::HandleAwakenComplete})
            ->SetClose("", {});
}

void EquipmentWeaponArmorPanel::HandleAwakenComplete() {
    const InGameEquipItemDataPtr item = Chosen();
    const PowerChange power;
    // The item is fetched and tried anew here, because this also runs as the answer to a popup,
    // some time after the click was checked.
    if (!item || !OpenAwakenSlot(item, 1)) return;
    InGameBuffManager::Instance()->SetEquipItemBuff(item);
    // Awakening has its own stats beside the ordinary ones, so both sets are applied to the hero
    // before the change in power is shown.
    InGameBuffManager::Instance()->SetEquipItemAwakenBuff(item);
    power.Show();
    HasChanged();
    Setup();
    // The record is read after the step, so the effect is given the new awakening level.
    curSelectedEquipItemDetailCard->ShowAwakeningEffect(item->UserItemDetailData->AwakenLevel);
}

}  // namespace lamp
