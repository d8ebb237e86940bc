/*
 * Takes a typed coupon code, asks the backend about it and gives the player the items and skills
 * that it brings. The confirm handler tidies the code and queues the request, HandleAnswer turns
 * the answer into chart rows, and Grant gives them, shows them and writes the log. The code
 * travels along as a copy, so typing in the meantime doesn't change which coupon is used.
 */
#include "lampwright/ui/social/CUIInGameCouponPopup.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Strings.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/social/CBackendPostManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(CUIInGameCouponPopup, CBasicPopup, inputField, confirmButton)

void CUIInGameCouponPopup::Created() {
    confirmButton->onClick.Add(this, &CUIInGameCouponPopup::OnClickConfirmButton);
    inputField->OnEnter.Add(this, &CUIInGameCouponPopup::OnClickConfirmButton);
    CBasicPopup::Created();
}

void CUIInGameCouponPopup::Setup() {
    inputField->SetText("");
    inputField->TakeKeyboard();
}

// Codes are in capitals and without blanks around them, however they are typed or pasted.
static std::string CodeIn(const std::string& typed) {
    std::string text = Trimmed(typed);
    // The parameter must be unsigned char: toupper is undefined for negative values other than
    // EOF, and bytes beyond ASCII can be negative as plain char.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::toupper(c); });
    return text;
}

void CUIInGameCouponPopup::OnClickConfirmButton() {
    const std::string code = CodeIn(inputField->GetText());
    if (code.empty()) return AlertText("Msg_EmptyCoupon");
    backend.Queue(
        UseCoupon(code), [this, code](const BackendAnswer& answer) { HandleAnswer(code, answer); }, this);
}

void CUIInGameCouponPopup::HandleAnswer(const std::string& code, const BackendAnswer& answer) {
    if (!answer.success) return AlertText("Msg_WrongCoupon");
    std::vector<CDropItemData> items;
    std::vector<CDropSkillData> skills;
    // An answer without itemObject counts as an empty list and grants nothing.
    for (const Json& entry : answer.Flat().value("itemObject", Json::array())) {
        const int id = TryParse<int>("Data_Id", entry.value("item", Json::object()));
        const double count = TryParse<double>("itemCount", entry);
        // An id is tried as an item first and as a skill only if no item has it; ids below 1 are
        // not looked up as skills. An id found in neither chart is skipped and the other entries
        // still count.
        if (const CItemDataBase* item = Items().GetItemData(id))
            AddTo(items, item, count);
        else if (const CSkillData* skill = id < 1 ? nullptr : Charts().GetSkillData(id, 0))
            AddTo(skills, skill, count);
    }
    if (!items.empty() || !skills.empty()) Grant(code, items, skills);
}

void CUIInGameCouponPopup::Grant(const std::string& code, const std::vector<CDropItemData>& items,
                                 const std::vector<CDropSkillData>& skills) {
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_CouponLog();
    log->AddLog_Coupon_CouponName(code);
    // Must come before Give, which changes what the player owns; its counterpart for the state
    // afterwards comes after it.
    log->AddLog_Coupon_BeforeGoods();
    Rewards gained;
    // Passed to Give instead of being called here, so that a coupon that can't be closed brings
    // nothing. It fills gained by reference, and gained is read right after Give returns.
    const auto give = [&] {
        Items().AddItems(items, &gained);
        InGameSkillManager::Instance()->SummonSkills(skills);
    };
    if (!CBackendPostManager::Give("coupon " + code, CloseCoupon(code), give))
        return AlertText("Msg_WrongCoupon");
    // AddItems reports the items into gained, but SummonSkills is given no such list. Without this
    // loop the reward popup would leave the skills out.
    for (const CDropSkillData& skill : skills) gained.emplace_back(skill.SkillData, skill.Count);
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewards(gained);
    log->AddLog_Coupon_GainItem(items, skills);
    log->AddLog_Coupon_AfterGoods();
    log->InsertLog_Coupon();
}

}  // namespace lamp
