/*
 * Lists the blessings as cards and lets the player light them. A press either spends a free use
 * from the user's record or asks for a rewarded advertisement; both ways lead to
 * HandleUserEarnedReward, which adds the time, applies the buff, saves and fills the popup anew.
 * Each card reads the state of its blessing every frame, so the popup need not tell it when one
 * runs out.
 */
#include "lampwright/ui/store/CUIInGameAdBuffPopup.h"

#include <algorithm>
#include <utility>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/store/CAdsManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "lampwright/ui/main/UIInGameAdBuffPanel.h"

namespace lamp {

DESCRIBE(UIInGameAdBuffCard, Component, SG, lineImage, nameText, statText, remainBuffTimeText, lightButton,
         noticeText)
DESCRIBE(CUIInGameAdBuffPopup, CBasicPopup, infoText, uiInGameAdBuffCards, adSkipPurchaseButton)

// What sets the kinds apart: how they look, and the record's counter of free uses.
struct BlessingKind {
    StatusType stat;
    const char* skin;
    // Points to a member of the record, not to a number; null for a kind that has no free uses.
    int CUserAdBuffData::*freeUses;
};
// The result points into a static table and so stays valid. It is null for a stat that the table
// lacks, which callers have to check.
static const BlessingKind* KindOf(const CAdBuffData& blessing) {
    static constexpr BlessingKind kinds[] = {
        {StatusType::AdGold_Per, "gold", &CUserAdBuffData::FreeAdGold},
        {StatusType::AdExp_Per, "exp", &CUserAdBuffData::FreeAdExp},
        {StatusType::AdDash, "dash", &CUserAdBuffData::FreeAdDash},
        {StatusType::DamageIncrease_Per, "finaldamage", nullptr},
    };
    const auto kind =
        std::ranges::find(kinds, static_cast<StatusType>(blessing.Stat_Id), &BlessingKind::stat);
    return kind == std::end(kinds) ? nullptr : kind;
}

// None when there are none left.
static int* FreeUses(const CAdBuffData& blessing) {
    const BlessingKind* kind = KindOf(blessing);
    // Points at the counter inside the record itself, so a caller that lowers it changes what will
    // be saved.
    int* uses = kind && kind->freeUses ? &((*UserAdBuffData()).*kind->freeUses) : nullptr;
    return uses && *uses > 0 ? uses : nullptr;
}

void UIInGameAdBuffCard::Setup(const CAdBuffData* buff) {
    adBuffData = buff;
    nameText->text = Localized(adBuffData->TextCode_Name);
    if (const CStatData* stat = Charts().GetStatData(adBuffData->Stat_Id))
        statText->text = Localized(stat->TextCode_Name) + " +" + StatText(*stat, adBuffData->Stat_Value);
    if (const BlessingKind* kind = KindOf(*adBuffData)) SG->SetSkin(kind->skin);
    // A time of zero or less marks a blessing that nobody has to light, so its button is hidden
    // and a notice stands there instead.
    const bool comesByItself = adBuffData->Buff_Time <= 0;
    const bool isForever = UserAdBuffData()->AdSkip;
    lightButton->Object().SetActive(!comesByItself && !isForever);
    lightButton->SetText(Localized(FreeUses(*adBuffData) ? "Name_Free" : "Name_WatchAd"));
    // The skip item is asked about first, so its notice wins where both would apply.
    noticeText->text = isForever       ? Localized("Info_AdBuff_Forever")
                       : comesByItself ? Localized("Info_AdBuff_Bonus")
                                       : "";
    // Brings colour, animation and time up to date at once instead of a frame later.
    LateFrame();
}

void UIInGameAdBuffCard::LateFrame() {
    if (!adBuffData) return;
    const AdBuffState state(*adBuffData);
    // exchange stores the new state and returns the old one, so Play is called only when the two
    // differ: from false to true starts "animation", from true to false "done".
    if (std::exchange(isBuffActive, state.isActive) != state.isActive)
        SG->Play(state.isActive ? "animation" : "done", true);
    lineImage->colour = state.isActive ? Colour() : CGameUtils::ConvertHexcodeToColor("323232");
    remainBuffTimeText->text = state.timeLeft;
}

void CUIInGameAdBuffPopup::Created() {
    adSkipPurchaseButton->Get<Button>()->onClick.Add(this,
                                                     &CUIInGameAdBuffPopup::OnClickAdSkipPurchaseButton);
    CBasicPopup::Created();
}

void CUIInGameAdBuffPopup::Setup() {
    FillCards(uiInGameAdBuffCards, AdBuffDataList(),
              [](UIInGameAdBuffCard& card, const CAdBuffData* blessing) { card.Setup(blessing); });
    // Follows FillCards, so that the list is complete when the listeners are added.
    ListenToEach(uiInGameAdBuffCards, this, &CUIInGameAdBuffPopup::OnClickLightButton);
    const bool isForever = UserAdBuffData()->AdSkip;
    infoText->text = Localized(isForever ? "Info_AdBuff_Skipped" : "Info_AdBuff");
    adSkipPurchaseButton->Object().SetActive(!isForever);
}

void CUIInGameAdBuffPopup::OnClickLightButton(int card) {
    const CAdBuffData* blessing = uiInGameAdBuffCards[card]->adBuffData;
    if (int* freeUses = FreeUses(*blessing)) {
        // Lowered before the reward is handled, so that the save and the redrawn button both see
        // the new count: from 1 it falls to 0, and the button then offers an advertisement.
        --*freeUses;
        return HandleUserEarnedReward(blessing);
    }
    const auto ads = CAdsManager::Instance();
    // Has to be set before the advertisement is shown. It keeps the blessing and not the card's
    // index, so a refill of the cards in the meantime can't change what is lit.
    ads->OnUserEarnedRewardAction = {this, [this, blessing] { HandleUserEarnedReward(blessing); }};
    ads->ShowRewardedAd();
}

void CUIInGameAdBuffPopup::HandleUserEarnedReward(const CAdBuffData* blessing) {
    const InGameAdBuffDataPtr buff = AdBuffOf(blessing);
    if (!buff) return;
    // The time is added first, so that the buff is already extended when it is handed over and
    // saved.
    buff->AddBuffTime(blessing->Buff_Time);
    InGameBuffManager::Instance()->SetAdBuff(buff);
    Records().AddSaveUserData(*UserAdBuffData(), UserAdBuffData()->GetParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Setup();
    Quests().CheckAndAddQuest(ProgressType::AdBuff, 1, 1);
}

void CUIInGameAdBuffPopup::OnClickAdSkipPurchaseButton() {
    if (!MayOpenMenus()) return;
    const Ref<CBasicPopup> shop = OpenScreen(UIInGameManager::Instance()->SubPopupPanel, "UIInGameShopPopup");
    // If the shop did not open, or has no tabs, no tab is chosen.
    if (auto* tabs = shop ? dynamic_cast<PopupWithTabs*>(shop.Get()) : nullptr) tabs->OnClickMenuButtons(0);
}

}  // namespace lamp
