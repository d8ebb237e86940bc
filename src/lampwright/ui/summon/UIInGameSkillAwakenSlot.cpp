/*
 * Shows one awakening slot of a skill and sells either its opening or a new roll, depending on
 * whether it is still locked. Setup stores the skill and the prices, and Show draws everything
 * from them and from the player's skill record. Each click handler changes the record and ends
 * with Show, so the view is rebuilt from the data rather than adjusted piece by piece. Setup must
 * come before any tap, because the handlers dereference skillData.
 */
#include "lampwright/ui/summon/UIInGameSkillAwakenSlot.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/SkillAwakening.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameSkillAwakenSlot, Component, uiInGameStatAwakenSlot, openButton, awakenButton)

void UIInGameSkillAwakenSlot::Created() {
    openButton->Button()->onClick.Add(this, &UIInGameSkillAwakenSlot::OnClickOpenButton);
    awakenButton->Button()->onClick.Add(this, &UIInGameSkillAwakenSlot::OnClickAwakenButton);
    uiInGameStatAwakenSlot->lockButton->onClick.Add(this, &UIInGameSkillAwakenSlot::OnClickLockButton);
}

void UIInGameSkillAwakenSlot::Setup(const CSkillData* skill, const CSkillAwakeningData& prices) {
    // The skill is kept as a pointer and must outlive this slot's use of it, while the prices are
    // copied.
    skillData = skill;
    skillAwakeningData = prices;
    Show();
}

void UIInGameSkillAwakenSlot::Show() {
    const CSkillAwakeningData& prices = skillAwakeningData;
    uiInGameStatAwakenSlot->Setup(prices.Skill_Awakening_Id, skillData,
                                  UserSkillData()->GetUserSkillDetailData(skillData));
    // Exactly one of the two buttons is visible, though both get their prices on each call.
    const bool isOpen = !uiInGameStatAwakenSlot->IsLockSlot();
    openButton->Object().SetActive(!isOpen);
    awakenButton->Object().SetActive(isOpen);
    openButton->ShowPrice(Items().GetItemData(prices.Open_Goods_Id), Localized("Name_OpenInAdvance"),
                          prices.Open_Cost);
    awakenButton->ShowPrice(Items().GetItemData(prices.Awakening_Goods_Id), Localized("Name_RollDice"),
                            prices.Awakening_Cost);
}

// Nothing is paid for what cannot be done.
static void Buy(int goodsId, double price, bool (*change)(const CSkillData&, int), const CSkillData& skill,
                int slotId) {
    // The change is tried before the price is taken, and a false result leaves the goods
    // untouched. Holding exactly the price is enough: with a price of 50, 50 pass and 49 bring the
    // alert.
    const CItemDataBase* goods = Items().GetItemData(goodsId);
    if (Items().GetItemCount(goods) < price) return AlertText("Msg_NotEnoughMaterial");
    if (change(skill, slotId)) Items().AddItem(goods, -price);
}

void UIInGameSkillAwakenSlot::OnClickOpenButton() {
    const CSkillAwakeningData& prices = skillAwakeningData;
    Buy(prices.Open_Goods_Id, prices.Open_Cost, &OpenAwakenSlot, *skillData, prices.Skill_Awakening_Id);
    Show();
}

void UIInGameSkillAwakenSlot::OnClickAwakenButton() {
    const CSkillAwakeningData& prices = skillAwakeningData;
    Buy(prices.Awakening_Goods_Id, prices.Awakening_Cost, &AwakenSkillSlot, *skillData,
        prices.Skill_Awakening_Id);
    Show();
}

void UIInGameSkillAwakenSlot::OnClickLockButton() {
    // The flag is flipped in the data that the nested slot holds, so the record must be queued for
    // saving here; Buy is not involved and nothing is charged.
    const auto& slot = uiInGameStatAwakenSlot->userStatAwakenDetailData;
    slot->IsLock = !slot->IsLock;
    CUserSkillData& record = *UserSkillData();
    Records().AddSaveUserData(record, record.GetParam(skillData));
    Show();
}

}  // namespace lamp
