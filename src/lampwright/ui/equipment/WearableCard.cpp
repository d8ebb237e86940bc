/*
 * Draws one suit or aura and handles its equip and raise buttons. Show keeps the row and looks up
 * the owned item, and the level, the stats and the buttons all follow from these two. The handlers
 * change the item, bring the fighting hero up to date, show the change of power and only then call
 * OnWear or OnRaise. How an item is raised and drawn again is left to the derived class.
 */
#include "lampwright/ui/equipment/WearableCard.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/equipment/HeroClothes.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(WearableCard, Component, nameText, levelText, SG, haveStatCards, equipStatCards, enhanceButton,
         enhanceButtonCtrl, equipButton, progressButton)

// Quests about clothes know one number for suits and auras.
static void CountForQuests(int times) {
    Quests().CheckAndAddQuest(ProgressType::EquipItem, 3, times);
}

void WearableCard::Created() {
    equipButton->onClick.Add(this, &WearableCard::OnClickEquipButton);
    progressButton->onClick.Add(this, &WearableCard::OnClickProgressButton);
    enhanceButtonCtrl->OnPointerDownCallback = {this, &WearableCard::HandleEnhanceButtonPointerDown};
    enhanceButtonCtrl->OnPointerUpCallback = {this, &WearableCard::HandleEnhanceButtonPointerUp};
}

int WearableCard::Level() const {
    // An item that is not owned counts as level 0, so its stats show their starting values.
    return inGameEquipItemData ? inGameEquipItemData->UserItemDetailData->Level : 0;
}

void WearableCard::Show(const CEquipItemData& itemRow, int highest, const Stats& owned, const Stats& worn) {
    row = &itemRow;
    // This must come before any use of Level, which reads the item found here.
    inGameEquipItemData = Items().GetInGameEquipItemData(row);
    const bool isOwned = inGameEquipItemData != nullptr, isWorn = isOwned && inGameEquipItemData->IsEquip;
    nameText->text = Localized(row->TextCode_Name);
    levelText->text = Format("Lv.{0}/{1}", Level(), highest);
    SG->SetSkin(row->Resource);
    ShowStats(haveStatCards, owned, highest);
    ShowStats(equipStatCards, worn, highest);
    equipButton->Object().SetActive(isOwned && !isWorn);
    progressButton->Object().SetActive(isWorn);
    enhanceButton->Object().SetActive(isOwned);
    // At the highest level there is no next price to show, so it ends here.
    if (Level() >= highest) return enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    enhanceButton->ShowPrice(Items().GetItemData(row->LevelUp_Item_Id), Localized("Name_Enhance"),
                             Charts().GetEquipItemEnhanceCost(*row, Level(), 1));
}

void WearableCard::ShowStats(const std::vector<Ref<UIInGameStatChangeCard>>& cards, const Stats& stats,
                             int highest) const {
    for (size_t i = 0; i < cards.size(); ++i) {
        // The lists in stats are read by the same index and must be equally long. Cards beyond the
        // end of ids are hidden.
        const CStatData* stat = i < stats.ids.size() ? Charts().GetStatData(stats.ids[i]) : nullptr;
        cards[i]->Object().SetActive(stat != nullptr);
        if (!stat) continue;
        // A start value of 10 with 2 for each level gives 16 at level 3 and 18 on the next. The
        // next value is shown only if the item is owned, can still rise and the stat would change.
        const double now = stats.values[i] + Level() * stats.upgrades[i], next = now + stats.upgrades[i];
        if (inGameEquipItemData && Level() < highest && next != now)
            cards[i]->Setup(stat, now, next, false);
        else
            cards[i]->Setup(stat, now, false);
    }
}

void WearableCard::OnClickEquipButton() {
    // Made before the item is put on and shown after the hero is dressed; the order matters, as it
    // spans the change.
    const PowerChange power;
    if (!Items().EquipItem(inGameEquipItemData, true)) return;
    DressFightingHero();
    power.Show();
    OnWear();
}

void WearableCard::OnClickProgressButton() {
    CountForQuests(1);
}

void WearableCard::HandleEnhanceButtonPointerDown() {
    const PowerChange power;
    // If nothing can be raised, the hold is stopped, so the button does not go on asking.
    if (!inGameEquipItemData || !Raise()) return enhanceButtonCtrl->StopPointerDown();
    // There may be no buff manager; the level has risen all the same, and the card is still drawn
    // again.
    if (const auto hero = InGameBuffManager::Instance()) hero->SetEquipItemBuff(inGameEquipItemData);
    power.Show();
    ShowAgain();
    OnRaise();
}

void WearableCard::HandleEnhanceButtonPointerUp() {
    // Quests are told on release, so a long hold that raises several levels makes a single call.
    CountForQuests(3);
}

}  // namespace lamp
