#pragma once
#include <functional>
#include <memory>

#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

struct CEquipItemData;
struct CPartnerData;
struct CSkillData;
struct CStatPoint2LevelData;
struct CSuperAwakenLevelData;

// A slot of awakening: the stat that was rolled for it, and a lock that keeps it from being rolled again. One
// that has just opened gets its first stat when it is shown.
class UIInGameStatAwakenSlot : public Component {
 public:
    using Slot = std::shared_ptr<CUserStatAwakenDetailData>;

    Ref<Image> content, iconImage, gradeImage;
    Ref<UIInGameStatInfoCard> uiInGameStatInfoCard;
    Ref<lamp::Button> lockButton;
    Ref<Image> unlockIconImage, lockIconImage, lockPanel;
    Ref<Text> lockPanelText;
    Slot userStatAwakenDetailData;
    GradeType limitedGrade = GradeType::Grade_D;  // decides what its stats can be worth

    const Ref<lamp::Button>& Button() const { return lockButton; }
    bool IsLockSlot() const { return !userStatAwakenDetailData; }  // not open yet
    bool IsAwakenLock() const { return userStatAwakenDetailData && userStatAwakenDetailData->IsLock; }
    bool IsFree() const { return userStatAwakenDetailData && !userStatAwakenDetailData->IsLock; }

    // Of the hero, in a preset; of a skill, a weapon or armour, and a partner. Without an entry it is not
    // owned.
    void Setup(int presetNum, const CStatPoint2LevelData* row);
    void Setup(int slotId, const CSkillData* row, const std::shared_ptr<CUserSkillDetailData>& skill);
    void Setup(int slotId, const CEquipItemData* row, const std::shared_ptr<CUserEquipItemDetailData>& piece);
    void Setup(int slotId, const CPartnerData* row, const std::shared_ptr<CUserPartnerDetailData>& partner);
    void Refresh();  // after its stat or its lock has changed

 protected:
    struct Owner {
        GradeType grade;
        Slot slot;  // none: never opened
        bool isOpen;
        std::string lockReason;
        std::function<Slot(int grade, int stat, double value)> open;
        std::function<void(const Slot& slot)> apply;
    };
    void Show(const Owner& owner);

 private:
    const CStatData* statData = nullptr;
};

// The same for super awakening, whose slots open with the hero's level.
class UIInGameStatSuperAwakenSlot : public UIInGameStatAwakenSlot {
 public:
    void Setup(int presetNum, const CSuperAwakenLevelData* row);
};

}  // namespace lamp
