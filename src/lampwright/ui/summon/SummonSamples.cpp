/*
 * Registers samples of the summon, rune, partner and skill screens, each a name and a function
 * that fills the popup, panel or card handed to it. Many first write goods, draws or runes into
 * the player's records, so that Setup meets something worth showing; those steps have to stay
 * before it. Tabs and inner panels are opened afterwards through the same handlers that buttons
 * use. The records are shared, so helpers such as Own leave existing entries alone.
 */
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup_MergePanel.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup_PartnerPanel.h"
#include "lampwright/ui/summon/CUIInGameRunePopups.h"
#include "lampwright/ui/summon/CUIInGameSkillPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonLevelInfoPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonResultPopup.h"
#include "lampwright/ui/summon/PartnerCards.h"
#include "lampwright/ui/summon/SummonInfoCards.h"
#include "lampwright/ui/summon/SummonLevels.h"
#include "lampwright/ui/summon/UIInGameSkillAwakenSlot.h"

namespace lamp {

SAMPLE(UIInGameSummonPopup, [](Ref<CUIInGameSummonPopup> popup) { popup->Setup(); })

static void DrawOften(SummonType kind, int draws) {
    CUserSummonData& record = *UserSummonData();
    const CSummonData* first = SummonLevelRow(kind, 1);
    auto progress = record.GetSummonDetailData(kind);
    // A kind without progress starts from its level 1 row, because the level is read from progress
    // below. Draws are merely counted; no items are handed out here.
    if (!progress) progress = record.CreateSummonDetailData(first);
    record.CreateReceivedRewardData(first);
    record.AddSummonCount(SummonLevelRow(kind, progress->Level), progress, draws);
}

SAMPLE(UIInGameSummonPopup.Armor, [](Ref<CUIInGameSummonPopup> popup) {
    Items().AddItem(DataId::Jewel, 123456);
    // Goods and draws are booked before Setup, and the tab is chosen after it.
    DrawOften(SummonType::Armor, 1234);
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

// So many different weapons, the better ones last.
static void ShowWeapons(const Ref<CUIInGameSummonResultPopup>& popup, int count) {
    CSummonRewardData rewards;
    const auto& weapons = WeaponItemDataList();
    // Spreads the picks evenly from the first weapon to the last. With 41 weapons and a count of
    // 10, the places are 0, 4, 8 and so on up to 40. The max avoids a division by zero for a count
    // of 1, which takes place 0. They are all different only if the list has at least count
    // weapons. Amounts cycle through 1, 2 and 3.
    for (int i = 0; i < count; ++i)
        rewards.AddRewardData(weapons[i * (weapons.size() - 1) / std::max(count - 1, 1)], 1 + i % 3);
    // The lookup returns the general item type, so the cast is needed to pass the jewels as goods.
    const auto* jewels = dynamic_cast<const CGoodsData*>(Items().GetItemData(DataId::Jewel));
    Items().AddItem(jewels, 250);
    popup->ShowResult(SummonLevelRow(SummonType::Weapon, 7), 380, jewels, rewards, count);
}

SAMPLE(UIInGameSummonResultPopup, [](Ref<CUIInGameSummonResultPopup> popup) { ShowWeapons(popup, 10); })
SAMPLE(UIInGameSummonResultPopup.One, [](Ref<CUIInGameSummonResultPopup> popup) { ShowWeapons(popup, 1); })
SAMPLE(UIInGameSummonResultPopup.Many, [](Ref<CUIInGameSummonResultPopup> popup) { ShowWeapons(popup, 30); })

static CUserRuneDetailData SampleRune(int slot, int color, int level) {
    // The chart must have this slot and colour, with at least four stat ids. The second is
    // skipped, so the stats are not simply the first ones of the row.
    const std::vector<int>& stats = FindRune(slot, color)->HaveStat_Ids;
    return {slot, color, level, {stats[0], stats[2], stats[3]}};
}

static void Own(const CUserRuneDetailData& rune) {
    CUserRuneData& runes = *UserRuneData();
    // A slot that already has a rune keeps it, so the sample's own values appear only in empty
    // slots.
    if (!runes.GetUserRuneDetailData(rune.SlotNum))
        runes.CreateRuneDetailData(*FindRune(rune.SlotNum, rune.Color), rune.Level, rune.StatIds);
}

SAMPLE(UIInGameSummonPopup.Runes, [](Ref<CUIInGameSummonPopup> popup) {
    // Slot 3 gets nothing, to show an empty socket beside filled ones. Three of the four share
    // colour 3, which gives the colour effect something to count, and one stands apart.
    for (const auto& rune :
         {SampleRune(1, 3, 21), SampleRune(2, 3, 18), SampleRune(4, 5, 24), SampleRune(5, 3, 9)})
        Own(rune);
    popup->Setup();
    popup->OnClickMenuButtons(3);
})

SAMPLE(UIInGameRuneSummonResultPopup, [](Ref<CUIInGameRuneSummonResultPopup> popup) {
    // Puts a rune into slot 2 first, so that the new one of another colour and higher level meets
    // an occupied slot.
    Own(SampleRune(2, 4, 17));
    popup->Setup(SampleRune(2, 3, 23));
    popup->SG->Object().SetActive(false);
})

SAMPLE(UIInGameRuneInfoPopup, [](Ref<CUIInGameRuneInfoPopup> popup) { popup->Setup(); })

SAMPLE(UIInGameSummonLevelInfoPopup, [](Ref<CUIInGameSummonLevelInfoPopup> popup) {
    // The draws give the weapon kind some progress before the popup reads it.
    DrawOften(SummonType::Weapon, 1234);
    popup->Setup(SummonLevelRow(SummonType::Weapon, 12));
})

SAMPLE(UIInGameSummonLevelInfoPopup.Partner,
       [](Ref<CUIInGameSummonLevelInfoPopup> popup) { popup->Setup(SummonLevelRow(SummonType::Partner, 1)); })

SAMPLE(UIInGameSummonInfoPanel, [](Ref<CUIInGameSummonPopup_SummonInfoPanel> panel) {
    // Level 3 lies above the first, so the left arrow is visible.
    panel->Setup(SummonLevelRow(SummonType::Weapon, 3));
})

SAMPLE(UIInGamePartnerPopup, [](Ref<CUIInGamePartnerPopup> popup) {
    Items().AddItem(DataId::PartnerSummon, 12);
    popup->Setup();
})

template <int tab>
static void ShowPartners(Ref<CUIInGamePartnerPopup> popup) {
    // The tab is a template argument because SAMPLE takes a function of the popup alone;
    // ShowPartners<1> is such a function and can be named directly.
    popup->Setup();
    popup->OnClickMenuButtons(tab);
}
SAMPLE(UIInGamePartnerPopup.List, ShowPartners<1>)
SAMPLE(UIInGamePartnerPopup.Merge, ShowPartners<2>)
SAMPLE(UIInGamePartnerPopup.Shop, ShowPartners<3>)
SAMPLE(UIInGamePartnerPopup.Awaken, [](Ref<CUIInGamePartnerPopup> popup) {
    ShowPartners<1>(popup);
    // CurOpenedPanel is taken as the partner panel, so tab 1 has to be open before this.
    popup->CurOpenedPanel.As<CUIInGamePartnerPopup_PartnerPanel>()->OnClickAwakenEffectButton();
})
SAMPLE(UIInGamePartnerPopup.Equip, [](Ref<CUIInGamePartnerPopup> popup) {
    ShowPartners<1>(popup);
    popup->CurOpenedPanel.As<CUIInGamePartnerPopup_PartnerPanel>()->OnClickEquipButton();
})
SAMPLE(UIInGamePartnerPopup.Merging, [](Ref<CUIInGamePartnerPopup> popup) {
    ShowPartners<2>(popup);
    // Here the open panel must be the merge panel, which is why tab 2 is opened first.
    popup->CurOpenedPanel.As<CUIInGamePartnerPopup_MergePanel>()->HandleOnClickBulkRegister(6);
})
SAMPLE(UIInGamePartnerRegistPopup, [](Ref<CUIInGamePartnerRegistPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameSkillPopup.Equip, [](Ref<CUIInGameSkillPopup> popup) {
    popup->Setup();
    // No menu button is pressed first: this counts on Setup having opened the active skill panel.
    popup->CurOpenedPanel.As<CUIInGameSkillPopup_ActiveSkillPanel>()->OnClickEquipButton();
})
SAMPLE(UIInGamePartnerMergeInfoPopup, [](Ref<CUIInGamePartnerMergeInfoPopup> popup) { popup->Setup(); })

SAMPLE(UIInGameEquipPartnerCard, [](Ref<UIInGameEquipPartnerCard> card) {
    // The entry is made for the card alone and does not enter the player's records. The partner
    // chart must not be empty, as its last row is used.
    card->Setup(PartnerDataList().back(), std::make_shared<CUserPartnerDetailData>(0, 1, 0, 3));
})

static void ShowAwakenSlot(const Ref<UIInGameSkillAwakenSlot>& slot, int slotId) {
    // Enough of both goods to pay the opening cost of 500 and the awakening cost of 100 set below.
    Items().AddItem(DataId::Jewel, 1000);
    Items().AddItem(DataId::AwakeningDice, 1000);
    const CSkillData* skill = SkillDataList().front();
    CUserSkillData& record = *UserSkillData();
    // A skill already on record is left as it is. Otherwise it is added with a result for
    // awakening slot 1 alone.
    if (!record.GetUserSkillDetailData(skill)) {
        const CStatData* stat = Charts().GetStatData(StatusType::CriticalDamage_Per);
        record.AddUserSkillDetailData(skill, 1)->SetAwakenDetailData(1, GradeType::Grade_S, *stat, 0.25,
                                                                     false);
    }
    // The prices are set by hand instead of read from the chart, so the sample does not shift with
    // it.
    CSkillAwakeningData prices;
    prices.Skill_Awakening_Id = slotId;
    prices.Open_Goods_Id = DataId::Jewel;
    prices.Open_Cost = 500;
    prices.Awakening_Goods_Id = DataId::AwakeningDice;
    prices.Awakening_Cost = 100;
    slot->Setup(skill, prices);
}
// Slot 1 matches the result stored by the helper, while slot 2 gets none from it and so serves for
// the closed state.
SAMPLE(UIInGameSkillAwakenSlot, [](Ref<UIInGameSkillAwakenSlot> slot) { ShowAwakenSlot(slot, 1); })
SAMPLE(UIInGameSkillAwakenSlot.Closed, [](Ref<UIInGameSkillAwakenSlot> slot) { ShowAwakenSlot(slot, 2); })

SAMPLE(UIInGameSkillPopup, [](Ref<CUIInGameSkillPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameSkillPopup.Passive, [](Ref<CUIInGameSkillPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(1);
})
SAMPLE(UIInGameSkillPopup.Awaken, [](Ref<CUIInGameSkillPopup> popup) {
    popup->Setup();
    // As in the Equip sample, the active skill panel must be the one that Setup leaves open.
    popup->CurOpenedPanel.As<CUIInGameSkillPopup_ActiveSkillPanel>()->OnClickAwakenEffectButton();
})

}  // namespace lamp
