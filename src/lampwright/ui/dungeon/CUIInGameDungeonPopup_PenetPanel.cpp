/*
 * Shows a step together with two stats: one follows from the clear level, the other is raised by
 * paying goods. The helpers at the top derive the paid stat's price, cap and text from the
 * tunables and its stored level, so the button's label and the purchase rest on the same numbers.
 * ShowStep fills both parts, while a purchase or a sweep refreshes only the paid one.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_PenetPanel.h"

#include <cmath>

#include "lampwright/battle/modes/RewardStat.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

using DungeonPenetPanel = CUIInGameDungeonPopup_PenetPanel;

DESCRIBE(CUIInGameDungeonPopup_PenetPanel, ArrowTab, curDamageStatNameTxt, curDamageStatValueTxt,
         getDamageStatValueTxt, getAttackStatNameTxt, getAttackStatValueTxt, upgradeButton, upgradeButtonCtrl)

static const CDungeonPenetData& PenetRow(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonPenetData&>(step);
}

// The stat that is raised for goods.
static int UpgradeStat() {
    return Tunables().Penet_Dungeon_Stat_Upgrade_Stat_Id;
}
static const CCharacterEnhanceDataBase* UpgradeRow() {
    return RewardStatRow(PenetStatDataList(), UpgradeStat());
}
static const CItemDataBase* UpgradeGoods() {
    return Items().GetItemData(Tunables().Penet_Dungeon_Stat_Upgrade_Require_Goods_Id);
}
// The price rises evenly with the whole levels already bought: with a base of 10 and an increase
// of 2, going on from level 3 costs 10 + 2 * 3 = 16. The floor drops any fraction of the stored
// level.
static double UpgradePrice() {
    return Tunables().Penet_Dungeon_Stat_Upgrade_Goods_Value +
           Tunables().Penet_Dungeon_Stat_Upgrade_Increase_Goods_Value *
               std::floor(RewardStatLevel(UpgradeRow()));
}
static bool IsAtTop() {
    const CCharacterEnhanceDataBase* row = UpgradeRow();
    // A missing chart row counts as the top, so nothing can be bought without one.
    return !row ||
           RewardStatLevel(row) >= static_cast<float>(Tunables().Penet_Dungeon_Stat_Upgrade_Stat_Max_Level);
}

static std::string StatName(int stat) {
    const CStatData* row = Charts().GetStatData(stat);
    return row ? Localized(row->TextCode_Name) : "";
}
static std::string Gain(const CCharacterEnhanceDataBase* row, float levels, const char* sign = "") {
    // Upgrade_Value is a fraction per level. Rounding after the factor 1000 and then dividing by
    // 10 keeps one decimal of the percentage: 0.0123 over 3 levels is 0.0369, which becomes 37 and
    // then 3.7. A missing row gives 0.
    const double percent = row ? std::round(row->Upgrade_Value * levels * 1000) / 10 : 0;
    return GoodText(Format("{0}{1}%", sign, percent));
}

void DungeonPenetPanel::Created() {
    ArrowTab::Created();
    upgradeButtonCtrl->OnPointerDownCallback = {this, &DungeonPenetPanel::PointerDownUpgradeButton};
}

std::vector<int> DungeonPenetPanel::GoodsOfTab() const {
    std::vector<int> goods = ArrowTab::GoodsOfTab();
    goods.push_back(Tunables().Penet_Dungeon_Stat_Upgrade_Require_Goods_Id);
    return goods;
}

void DungeonPenetPanel::ShowStep() {
    ArrowTab::ShowStep();
    SetupRewardStatPanel();
    SetupUpgradePanel();
}

void DungeonPenetPanel::SetupRewardStatPanel() {
    const int stat = PenetRow(*step).Clear_Reward_Stat_Ids;
    const CCharacterEnhanceDataBase* row = RewardStatRow(PenetStatDataList(), stat);
    // The clear level serves as the level of the reward stat, so nothing has to be stored for it.
    // With 4 cleared, 5 next and 0.02 per level, the texts give 8 and 10 percent. NextToClear has
    // to yield a step, as it is dereferenced.
    const int cleared = ClearLevelOf(*step), next = NumberOf(*NextToClear(LadderOf(*step)));
    curDamageStatNameTxt->text = StatName(stat);
    curDamageStatValueTxt->text = Gain(row, static_cast<float>(cleared));
    getDamageStatValueTxt->text = Gain(row, static_cast<float>(next));
}

void DungeonPenetPanel::SetupUpgradePanel() {
    getAttackStatNameTxt->text = StatName(UpgradeStat());
    getAttackStatValueTxt->text = Gain(UpgradeRow(), RewardStatLevel(UpgradeRow()), "+");
    if (IsAtTop())
        upgradeButton->ShowTopLevel(Localized("Name_Enhance"));
    else
        upgradeButton->ShowPrice(UpgradeGoods(), Localized("Name_Enhance"), UpgradePrice());
}

// Price and level are queued together, so whatever ends the hold loses neither.
void DungeonPenetPanel::PointerDownUpgradeButton() {
    // Taken before the level goes up, because UpgradePrice depends on the level and would
    // otherwise give the price of the following one.
    const double price = UpgradePrice();
    // The cap is tested first, so a full stat reports the maximum even when the goods are short as
    // well.
    const char* refusal = IsAtTop()                                      ? "Msg_AlreadyMaxLevel"
                          : Items().GetItemCount(UpgradeGoods()) < price ? "Msg_NotEnoughMaterial"
                                                                         : nullptr;
    if (refusal) {
        AlertText(refusal);
        // Ends the hold, so that the same refusal does not come up again while the button stays
        // pressed.
        return upgradeButtonCtrl->StopPointerDown();
    }
    Items().AddItem(UpgradeGoods(), -price);
    SetRewardStatLevel(UpgradeRow(), RewardStatLevel(UpgradeRow()) + 1, "SaveInGameData_Penet");
    OnEnhance.Raise();
    // Has to follow the new level, from which both the gain and the next price are worked out.
    SetupUpgradePanel();
}

Drops DungeonPenetPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    Drops rewards;
    AddTo(rewards, Items().GetItemData(PenetRow(cleared).Clear_Reward_Goods_Ids),
          PenetRow(cleared).Clear_Reward_Goods_Values);
    return rewards;
}

// Some of the host, which comes from all along the road.
std::vector<int> DungeonPenetPanel::FoesOf(const CDungeonDataBase& shown) const {
    constexpr int firstKind = 10001, kinds = 50;
    const int number = NumberOf(shown);
    // The product is formed before the remainder, so ids stay within 10001 to 10050 for step
    // numbers from 0 up. Step 4 gives 10013, 10021 and 10029; step 20 wraps round to 10011, 10001
    // and 10041. Ids may coincide: step 25 gives 10026 three times.
    return {firstKind + number * 3 % kinds, firstKind + number * 5 % kinds, firstKind + number * 7 % kinds};
}

std::string DungeonPenetPanel::TaskOf(const CDungeonDataBase&) const {
    return KillText(Tunables().Penet_Dungeon_Monster_Count);
}

}  // namespace lamp
