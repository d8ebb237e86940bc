/*
 * Turns skill rows, the player's skill records and the hero's stats into texts and cards. The text
 * functions compute damage and rest time from the stats at the moment of the call, so they must be
 * called again after stats change. A list panel picks the rows of one kind and grade, gives each
 * to a detail card, and passes clicks on with the card itself. Detail cards look up the player's
 * record on each Setup, which is why Refresh can simply repeat it.
 */
#include "lampwright/ui/summon/SkillCards.h"

#include "lampwright/battle/Damage.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ChartLookups.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

DESCRIBE(InGameSkillDetailCard, CollectedCard, inGameSkillCard)
DESCRIBE(UIInGameActiveSkillListPanel, Component, gradeIconImage, gradeLineImage, inGameSkillDetailCardList)
DESCRIBE(UIInGameSkillSlotButton, Component, button, slotNumText, iconImage, selectedPanel,
         inGameContentsLockPanel)

static const Status& HeroStats() {
    // A reference to the live stats: copy them before changing anything, as StatsFor does.
    return *InGameBuffManager::Instance()->CharacterStatus.Status;
}

// Small percentages keep one to three decimals, since rounding would hide the gain of a level;
// from 100 on the currency form is used.
static std::string DamageText(double percent) {
    constexpr double wholeFrom = 100;
    return percent < wholeFrom ? Number(percent, "0.0##") : CGameUtils::ToCurrencyString(percent);
}

// Healing and the mark on a foe are no blows: what strengthens blows leaves them as they are.
static Status StatsFor(const CSkillData& skill) {
    constexpr int healing = 20303, mark = 20304;
    // A copy, so the neutral factors set below stay out of the hero's own stats. The mark still
    // gains from PartnerSkillDamage_Per, while healing does not.
    Status stats = HeroStats();
    if (skill.Data_Id == healing || skill.Data_Id == mark)
        stats.SkillAttackDamage_Per = stats.DecoSkill_Per = 1;
    if (skill.Data_Id == healing) stats.PartnerSkillDamage_Per = 1;
    return stats;
}

// A skill has up to three shares of damage, each strengthened by its own kind of multiple. Shares
// of 1.5, 0 and 0.5 with a multiple of 2 throughout give 3 + 0 + 1, shown as 400. A share of 0
// adds nothing.
static double SkillPercent(const Status& stats, const CSkillData& skill, int level) {
    const std::pair<SkillDamageType, float> parts[] = {{SkillDamageType::Damage, skill.SkillDamage_1},
                                                       {SkillDamageType::DotDamage, skill.SkillDamage_2},
                                                       {SkillDamageType::BigDamage, skill.SkillDamage_3}};
    double sum = 0;
    for (const auto& [kind, share] : parts)
        sum += share * SkillMultiple(stats, {.damageType = DamageType::SkillAttack,
                                             .skillData = &skill,
                                             .skillDamageType = kind,
                                             .skillLevel = level});
    return sum * 100;
}

std::string SkillText(const CSkillData& skill, int level) {
    // The skill's description has one placeholder filled here, the sum of its shares, not one
    // number per share.
    const double percent = SkillPercent(StatsFor(skill), skill, level);
    return Localized(skill.TextCode_Desc, {GoodText(DamageText(percent))});
}

std::string PlainSkillText(const CSkillData& skill, int level) {
    // Default stats go in directly, without StatsFor, which would start from the hero's.
    const double percent = SkillPercent(DefaultStats().Status(), skill, level);
    return Localized(skill.TextCode_Desc, {Number(percent, "0.0#")});  // its floats hold no third decimal
}

std::string SkillCoolTime(const CSkillData& skill) {
    const Status& stats = HeroStats();
    // Types other than partner and passive skills take the active reduction. It is a fraction of
    // the rest time: 10 with 0.2 becomes 8.
    const double shorter = skill.Skill_Type == SkillType::PartnerSkill ? stats.PartnerSkillCR_Per
                           : skill.Skill_Type == SkillType::Passive    ? stats.PassiveSkillCR_Per
                                                                       : stats.ActiveSkillCR_Per;
    return CGameUtils::ToCurrencyString(skill.CoolTime - skill.CoolTime * shorter);
}

const CSkillLevelData* SkillLevelOf(int awakeningLevel) {
    // Null when no row has that awakening level, so callers have to check.
    for (const auto* row : SkillLevelDataList())
        if (row->Skill_Awakening_Level == awakeningLevel) return row;
    return nullptr;
}

double InGameSkillDetailCard::NeededCopies() const {
    const CSkillLevelData* row = SkillLevelOf(AwakenLevel());
    // The need follows the awakening level reached so far; 0 stands for a level without a row.
    return row ? row->Skill_Need_Value : 0;
}

void InGameSkillDetailCard::Setup(const CSkillData* skill) {
    const InGameSkillDataPtr owned = InGameSkillManager::Instance()->GetInGameSkillData(skill);
    // For an owned skill the manager's row replaces the one passed in, so the card follows the
    // player's awakening. The result is dereferenced below, so skill must be a real row, also when
    // it comes from Refresh.
    skillData = owned ? owned->SkillData : skill;
    userSkillDetailData = owned ? owned->UserSkillData : nullptr;
    inGameSkillCard->Setup(skillData, userSkillDetailData);
    ShowAsOwned(userSkillDetailData != nullptr);
    // Active skills count copies towards the next awakening. The others leave here with a full
    // gauge and "MAX" when owned, an empty one when not, and no red dot.
    if (skillData->Skill_Type == SkillType::Active)
        return ShowCopies(userSkillDetailData ? userSkillDetailData->Count : 0, NeededCopies(),
                          AwakenLevel() >= Tunables().Skill_Max_Awakening);
    GaugeImage->fill = userSkillDetailData ? 1 : 0;
    GaugeText->text = userSkillDetailData ? "MAX" : "";
    redDot->SetActive(false);
}

void UIInGameActiveSkillListPanel::Setup(SkillType skillType, GradeType gradeType) {
    ShowPicture(gradeIconImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(gradeType));
    gradeLineImage->colour = CDataManager::GetGradeTypeColor(gradeType);
    std::vector<const CSkillData*> skills;
    // Rows of higher awakening levels are left out, so a skill gets one card; Setup then swaps in
    // the row of the player's own level.
    for (const auto* row : SkillDataList())
        if (row->Skill_Type == skillType && row->Skill_Grade == gradeType && row->Awakening_Level == 0)
            skills.push_back(row);
    FillCards(inGameSkillDetailCardList, skills,
              [](InGameSkillDetailCard& card, const CSkillData* skill) { card.Setup(skill); });
    // A click arrives as an index into the card list, and the private handler turns it into the
    // card for OnClickSkillDetailCard.
    ListenToEach(inGameSkillDetailCardList, this,
                 &UIInGameActiveSkillListPanel::OnClickInGameSkillDetailCards);
}

Ref<InGameSkillDetailCard> UIInGameActiveSkillListPanel::GetInGameSkillDetailCard(int skillId) const {
    // Hidden cards are passed over, as they may still hold the skill of an earlier Setup.
    for (const auto& card : inGameSkillDetailCardList)
        if (card->Object().IsActive() && card->skillData && card->skillData->Data_Id == skillId) return card;
    return {};
}

Ref<InGameSkillDetailCard> UIInGameActiveSkillListPanel::GetInGameSkillDetailCardToIndex(int idx) const {
    // Unlike the two searches beside it, this one counts hidden cards and may return one.
    const bool isThere = idx >= 0 && idx < std::ssize(inGameSkillDetailCardList);
    return isThere ? inGameSkillDetailCardList[idx] : Ref<InGameSkillDetailCard>();
}

Ref<InGameSkillDetailCard> UIInGameActiveSkillListPanel::GetCurEquippedInGameSkillDetailCard() const {
    for (const auto& card : inGameSkillDetailCardList)
        if (card->Object().IsActive() && card->IsEquipped()) return card;
    return {};
}

void UIInGameSkillSlotButton::Setup(int slotNum, const CSkillData* skill) {
    slotNumText->text = ToText(slotNum);
    const auto& levels = Tunables().SkillSlot_OpenLevel;
    // Slots count from 1, so slot 1 reads levels[0]. Once a level of 1 or more is stored, later
    // calls change the number and skill but leave the lock alone. A number outside the list leaves
    // the lock panel untouched.
    if (lockLevel < 1 && slotNum >= 1 && slotNum <= static_cast<int>(levels.size())) {
        lockLevel = levels[slotNum - 1];
        inGameContentsLockPanel->SetLevelLock(lockLevel);
        inGameContentsLockPanel->Setup();
    }
    skillData = skill;
    iconImage->Object().SetActive(skill != nullptr);
    if (skill) ShowPicture(iconImage, AtlasType::IconAtlas, skill->Icon);
}

}  // namespace lamp
