/*
 * Fills the cards on which the player raises a stat. Setup passes its row to ShowRow, which finds
 * the player's entry, the stat and the goods; the other Show methods read these, so ShowRow has to
 * run first. After that a card ends up locked, at its top level, or with a level, a value and a
 * price. The cost and addLevel left behind describe the next purchase, and SetupButtonPanel can
 * draw the price again from them without a new Setup.
 */
#include "lampwright/ui/growth/GrowthCards.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

DESCRIBE(GrowthCard, Component, IconImage, NameText, LevelText, ValueText, enhanceButton, ButtonCtrl,
         LockPanel, lockText)
DESCRIBE(UIInGameCharacterEnhanceCard, GrowthCard)
DESCRIBE(UIInGameCharacterStatPointCard, GrowthCard)

void GrowthCard::ShowRow(const CCharacterEnhanceDataBase& row) {
    isMaxLevel = false;
    // Entry and stat are looked up again only if the card gets a row with another id or stat, so
    // refilling it with the same row is cheap.
    if (!curUserEnhanceDetailData || curUserEnhanceDetailData->Id != row.Data_Id)
        curUserEnhanceDetailData = UserStatEnhanceData()->GetUserStatEnhanceDetailData(&row);
    if (!statData || statData->Status_Type != row.Stat_Type) {
        statData = Charts().GetStatData(row.Stat_Type);
        if (statData) ShowPicture(IconImage, AtlasType::IconAtlas, statData->Icon);
    }
    NameText->text = statData ? Localized(statData->TextCode_Name) : "";
    upgradeGoodsData = Items().GetItemData(row.Upgrade_Goods_Id);
}

// Without an entry the row's default level counts, and without a row 0.
float GrowthCard::Level() const {
    if (curUserEnhanceDetailData) return curUserEnhanceDetailData->Level;
    return CurEnhanceData() ? static_cast<float>(CurEnhanceData()->Default_Level) : 0;
}

void GrowthCard::ShowLevel(float level) {
    LevelText->text = Format("Lv.{0}", ToText(level));
}

void GrowthCard::ShowValue(float value) {
    ValueText->text = statData ? StatText(*statData, value) : "";
}

void GrowthCard::ShowTop() {
    isMaxLevel = true;
    LevelText->text = "Lv.Max";
    enhanceButton->ShowTopLevel(Localized("Name_LevelUp"));
}

// The lock panel goes up last. From then on IsLock holds, and SetupButtonPanel leaves the dash on
// the button alone.
void GrowthCard::ShowLocked(const std::string& reason) {
    ShowLevel(0);
    ValueText->text = "-";
    enhanceButton->Setup(upgradeGoodsData, Localized("Name_LevelUp"), "-");
    enhanceButton->SetCountTextColor({});
    lockText->text = reason;
    SetActiveLockPanel(true);
}

// A locked card or one at its top has no price; drawing one would overwrite what ShowLocked or
// ShowTop put on the button.
void GrowthCard::SetupButtonPanel() {
    if (isMaxLevel || IsLock()) return;
    enhanceButton->ShowPrice(upgradeGoodsData, Localized("Name_LevelUp"), cost);
}

// The panel's active state is itself the lock flag that IsLock reads, so panel and button must
// change together here.
void GrowthCard::SetActiveLockPanel(bool isActive) {
    LockPanel->Object().SetActive(isActive);
    enhanceButton->Button()->interactable = !isActive;
}

bool GrowthCard::IsPaidFor() const {
    return Items().GetItemCount(upgradeGoodsData) >= cost;
}

// The two critical kinds stop at the maximum of their own row, even if another row follows.
bool UIInGameCharacterEnhanceCard::EndsHere() const {
    const EnhanceType kind = curEnhanceData->EnhanceType;
    return !nextEnhanceData || kind == EnhanceType::Critical || kind == EnhanceType::CriticalDamage;
}

void UIInGameCharacterEnhanceCard::Setup(const CCharacterEnhanceDataBase* row, float levels) {
    curEnhanceData = row;
    nextEnhanceData = nullptr;
    Object().SetActive(row != nullptr);
    if (!row) return;
    ShowRow(*row);
    nextEnhanceData = Charts().GetCharacterStatEnhanceData(row->Data_Id + 1);
    // A finished row hands over to the next of its kind, and so on until one is unfinished or the
    // last. The new id makes ShowRow fetch a new entry.
    if (curUserEnhanceDetailData && curUserEnhanceDetailData->IsMaxLevel && nextEnhanceData &&
        nextEnhanceData->EnhanceType == row->EnhanceType)
        return Setup(nextEnhanceData, levels);
    // A closed row without an entry is locked, and the reason names the tower floor that opens it.
    if (!curUserEnhanceDetailData && row->Open == OpenType::Close) {
        const auto* floor = DicTowerData().Find(row->Open_Floor);
        const std::string name = floor ? CDataManager::GetDungeonLocalizeText(*floor, row->Open_Floor) : "";
        return ShowLocked(Localized("Name_StatCondition", {BadText(name)}));
    }
    if (!curUserEnhanceDetailData && row->Open == OpenType::Open)  // its first step queues it
        curUserEnhanceDetailData = UserStatEnhanceData()->CreateUserStatEnhanceDetailData(
            row, static_cast<float>(row->Default_Level));

    const float level = Level();
    // Only levels above the default one add value: with a default value of 10 at level 100 and 2
    // per level, level 105 is worth 10 + 2 * 5 = 20.
    ShowValue(row->Default_Value + row->Enhance_Value * (level - static_cast<float>(row->Default_Level)));
    SetActiveLockPanel(false);
    if (level >= row->Max_Level && EndsHere()) return ShowTop();
    ShowLevel(std::trunc(level));
    // A purchase may run on into the next row, so the last row it reaches sets the limit. From
    // level 95 with 10 wanted, a last maximum of 100 leaves 5, while 200 allows all 10.
    const auto* last = InGameEnhanceManager::RowsUpTo(level + levels, row, nextEnhanceData).back();
    addLevel = std::min(levels, last->Max_Level - level);
    cost = std::trunc(Charts().GetCharacterEnhanceCost(row, nextEnhanceData, level, addLevel));
    SetupButtonPanel();
}

// Empty: it can be raised.
std::string UIInGameCharacterStatPointCard::LockReason() const {
    // Rows of this type ask the manager whether they are open. Of the others, only one stat point
    // row is held back, until the player's level reaches the limit.
    if (const auto* flare = dynamic_cast<const CStatPoint2Data*>(curEnhanceData))
        return InGameEnhanceManager::IsOpen(*flare) ? "" : Localized("Msg_AwakeningMaxCondition");
    const int limit = Tunables().Statpoint_Limit_Level;
    const bool isLimited =
        curEnhanceData->EnhanceType == EnhanceType::StatPoint && curEnhanceData->Data_Id == 10;
    return isLimited && UserProfileData()->Level < limit ? Localized("Msg_StatPointLimit", {ToText(limit)})
                                                         : "";
}

// Here every level counts from 0, the default level included: 5 at the start and 0.5 per level
// give 10 at level 10.
float UIInGameCharacterStatPointCard::Value(float level) const {
    const auto* flare = dynamic_cast<const CStatPoint2Data*>(curEnhanceData);
    const double each = flare ? flare->Stat_Upgrade_Value : curEnhanceData->Upgrade_Value;
    return static_cast<float>(curEnhanceData->Default_Value + each * level);
}

void UIInGameCharacterStatPointCard::Setup(const CCharacterEnhanceDataBase* row, float levels) {
    // A row of another type becomes null here and hides the card, just as no row does. Each early
    // return below leaves canEnhance false.
    curEnhanceData = dynamic_cast<const CStatPointDataBase*>(row);
    canEnhance = false;
    Object().SetActive(curEnhanceData != nullptr);
    if (!curEnhanceData) return;
    ShowRow(*curEnhanceData);
    if (const std::string reason = LockReason(); !reason.empty()) return ShowLocked(reason);
    const float level = Level(), left = curEnhanceData->Max_Level - level;
    if (level < 0) return ShowLocked("");
    SetActiveLockPanel(false);
    ShowLevel(level);
    ShowValue(Value(level));
    if (left <= 0) return ShowTop();
    // These are only sold in whole steps.
    if (levels > left && curEnhanceData->EnhanceType == EnhanceType::StatPoint2) {
        // With 5 levels left and 10 wanted nothing can be bought. ShowTop marks the card so that
        // no price is drawn later, then the dash and the real level replace its texts.
        ShowTop();
        enhanceButton->SetCountText("-");
        return ShowLevel(level);
    }
    // The other kinds are cut to what is left: 10 wanted with 4 left buys 4.
    addLevel = std::min(levels, left);
    cost = Charts().GetCharacterEnhanceCost(curEnhanceData, nullptr, level, addLevel);
    canEnhance = true;
    SetupButtonPanel();
}

}  // namespace lamp
