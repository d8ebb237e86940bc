#pragma once
#include <memory>

#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/framework/FollowingScreen.h"

namespace lamp {

// Cards that show one thing of the game: each is given a chart's row, and the player's entry where his level
// counts. They only display, and can be filled again and again.

using ItemEntry = std::shared_ptr<const CUserItemDetailData>;
using SkillEntry = std::shared_ptr<const CUserSkillDetailData>;
using PartnerEntry = std::shared_ptr<const CUserPartnerDetailData>;

// An item, a skill, a partner or a reward.
class UIInGameIconCard : public CardFace {
 public:
    void Setup(const CRewardDataBase* reward);
    void Setup(const CItemDataBase* item);
    void Setup(const CSkillData* skill);
    void Setup(const CPartnerData* partner);
    void Setup(const CItemDataBase* item, ItemEntry userItem);
    void Setup(const CSkillData* skill, SkillEntry userSkill);
    void Setup(const CPartnerData* partner, const PartnerEntry& userPartner);
    void SetAwakenPanel(bool isActive, int awakenLevel);

    const CItemDataBase* GetItemData() const { return itemDataBase; }
    const ItemEntry& GetUserItemDetailData() const { return userItemDetailData; }
    const CSkillData* GetSkillData() const { return skillData; }
    const SkillEntry& GetUserSkillDetailData() const { return userSkillDetailData; }

 private:
    const CItemDataBase* itemDataBase = nullptr;
    ItemEntry userItemDetailData;
    const CSkillData* skillData = nullptr;
    SkillEntry userSkillDetailData;
};

// An item with the level rules of its family.
class UIInGameItemCard : public CardFace {
 public:
    void Setup(const CItemDataBase* item);
    void Setup(const CDropItemData* drop);
    void Setup(const CItemDataBase* item, ItemEntry userItem);
    void SetAwakenPanel(bool isActive);

    Ref<Rect> RectTransform() const { return Get<Rect>(); }
    const CItemDataBase* ItemDataBase() const { return itemDataBase; }
    const ItemEntry& UserItemDetailData() const { return userItemDetailData; }

 private:
    void SetLevelLine();
    const CItemDataBase* itemDataBase = nullptr;
    ItemEntry userItemDetailData;
};

// What an action costs: the action above, below it the goods and how many. Held, it repeats:
//     <UIInGameItemButton id="enhanceButton enhanceButtonCtrl" with="UIButtonCtrl" style="accent"/>
class UIInGameItemButton : public FollowingScreen<Component> {
 public:
    Ref<lamp::Button> button;
    Ref<Image> iconImage;
    Ref<Text> nameText, countText;

    Ref<lamp::Button> Button() const { return button ? button : Get<lamp::Button>(); }
    void ShowPrice(const CItemDataBase* goods, const std::string& action, double price);  // red: too poor
    void ShowTopLevel(const std::string& action);                                         // grey, no price
    void Setup(const CItemDataBase* item, const std::string& name, const std::string& count);
    void Setup(const CSkillData* skill, const std::string& name, const std::string& count);
    void Setup(const CPartnerData* partner, const std::string& name, const std::string& count);
    void Setup(const CAuraItemData* aura, const std::string& count);
    void SetCountText(const std::string& count) { countText->text = count; }
    void SetCountTextColor(Colour color) {
        payment = nullptr;  // it no longer follows what he has
        countText->colour = color;
    }
    void Created() override;

 private:
    void ShowAsTop(bool isTop);
    template <class Row>
    void ShowIcon(const Row*& shown, const Row* row);
    const CItemDataBase* itemDataBase = nullptr;
    const CSkillData* skillData = nullptr;
    const CPartnerData* partnerData = nullptr;
    const CAuraItemData* auraItemData = nullptr;

    void ColourPrice();
    void HandleAddItem(const CItemDataBase* item, double) {
        if (item && item == payment) ColourPrice();
    }
    const CItemDataBase* payment = nullptr;  // whose price is shown; none: it isn't one
    double needed = 0;
};

// A monster, and whether it is a boss.
class UIInGameMonsterCard : public Component {
 public:
    Ref<Image> iconImage, typeImage;
    void Setup(const CMonsterData& monsterData);
};

// One of the goods that the player owns, to choose from.
class UIInGameOwnedGoodsCard : public Component {
 public:
    Ref<lamp::UIInGameItemCard> itemCard;
    Ref<Rect> selectPanel;

    const Ref<lamp::UIInGameItemCard>& UIInGameItemCard() const { return itemCard; }
    const Ref<lamp::Button>& Button() const { return itemCard->Button(); }
    const CGoodsData* GoodsData() const { return goodsData; }
    void Setup(const CGoodsData* goods);
    void SetActiveSelectPanel(bool isActive);

 private:
    const CGoodsData* goodsData = nullptr;
};

// One line: a grade, a stat's name and its value.
class UIInGameGradeStatInfoCard : public Component {
 public:
    Ref<Image> gradeIconImage;
    Ref<Text> nameText, valueText;

    void Setup(GradeType gradeType, const CStatData* statData, double value, bool removeDefaultValue = false);
    void Setup(GradeType gradeType, const CStatData* statData, const std::string& value);
    void SetNameColor(Colour color) { nameText->colour = color; }
    void SetValueColor(Colour color) { valueText->colour = color; }
};

}  // namespace lamp
