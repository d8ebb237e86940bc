#pragma once
#include "lampwright/types/SkillTypes.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"
#include "lampwright/ui/framework/UIInGameSkillCard.h"
#include "lampwright/ui/summon/CollectedCard.h"

namespace lamp {

struct CSkillLevelData;

// What a skill's text says of it at a level, with the hero's own stats; and how long it rests.
std::string SkillText(const CSkillData& skill, int level);
std::string PlainSkillText(const CSkillData& skill, int level);  // as if he had none
std::string SkillCoolTime(const CSkillData& skill);
const CSkillLevelData* SkillLevelOf(int awakeningLevel);

class InGameSkillDetailCard : public CollectedCard {
 public:
    using Entry = std::shared_ptr<CUserSkillDetailData>;

    Ref<UIInGameSkillCard> inGameSkillCard;
    const CSkillData* skillData = nullptr;  // of the player's awakening level
    Entry userSkillDetailData;              // none: not owned

    const Ref<lamp::Button>& Button() const { return inGameSkillCard->Button(); }
    void Setup(const CSkillData* skill);
    void Refresh() { Setup(skillData); }
    int Level() const { return userSkillDetailData ? userSkillDetailData->Level : 0; }
    int AwakenLevel() const override { return userSkillDetailData ? userSkillDetailData->AwakenLevel : 0; }
    double NeededCopies() const;
};

// All skills of a kind and grade.
class UIInGameActiveSkillListPanel : public Component {
 public:
    Ref<Image> gradeIconImage, gradeLineImage;
    std::vector<Ref<InGameSkillDetailCard>> inGameSkillDetailCardList;
    Action<Ref<InGameSkillDetailCard>> OnClickSkillDetailCard;

    void Setup(SkillType skillType, GradeType gradeType);
    // None where there is none.
    Ref<InGameSkillDetailCard> GetInGameSkillDetailCard(int skillId) const;
    Ref<InGameSkillDetailCard> GetInGameSkillDetailCardToIndex(int idx) const;
    Ref<InGameSkillDetailCard> GetCurEquippedInGameSkillDetailCard() const;  // the first

 private:
    void OnClickInGameSkillDetailCards(int card) { OnClickSkillDetailCard(inGameSkillDetailCardList[card]); }
};

// A slot of a preset: its number, what is in it, and from which level on it is open.
class UIInGameSkillSlotButton : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Text> slotNumText;
    Ref<Image> iconImage;
    Ref<Rect> selectedPanel;
    Ref<UIInGameContentsLockPanel> inGameContentsLockPanel;
    const CSkillData* skillData = nullptr;  // none: empty

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(int slotNum, const CSkillData* skill);
    void SetActiveSelectedPanel(bool isActive) { selectedPanel->Object().SetActive(isActive); }

 private:
    int lockLevel = -1;
};

}  // namespace lamp
