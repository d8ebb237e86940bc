/*
 * Sells walks for shoes: a walk draws a blessing at random, which waits in PendingData and
 * slotStatValue while the reels tell of it, until the player applies it or walks again. Setup
 * draws the popup in one of three states: a buff is running, a draw is waiting, or neither. The
 * running buff belongs to InGameBuffManager, while the waiting draw lives in this popup alone and
 * enters the user's record only when applied. The card counts down what is left of a running buff,
 * and WalkReminder opens the popup again when the manager reports that one has ended.
 */
#include "lampwright/ui/growth/CUIInGameTakeWalkPopup.h"

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/store/CAdsManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"

namespace lamp {

DESCRIBE(UIInGameWalkBuffCard, Component, image, nameText, remainBuffTimeText)
DESCRIBE(CUIInGameTakeWalkPopup, CBasicPopup, SG, bgImage, takeWalkButton, resistanceButton, applyButton,
         infoButton, buffcard, slotTextSpinner, hintText)

DESCRIBE(WalkReminder, Component)

static const CItemDataBase* Shoes() {
    return Items().GetItemData(DataId::Shoes);
}

static std::string Gain(double value) {
    // The value is a fraction and F0 leaves no decimals: 0.15 gives "+15%".
    return "+" + Number(value * 100, "F0") + "%";
}

static std::string Coloured(const char* colour, const std::string& text) {
    return Format("<color={0}>{1}</color>", colour, text);
}

void UIInGameWalkBuffCard::ShowStat(int stat, const std::string& gain) {
    const CStatData* row = Charts().GetStatData(stat);
    // A stat without a chart row leaves the picture and the name as they were.
    if (!row) return;
    ShowPicture(image, AtlasType::IconAtlas, row->Icon);
    nameText->text = Localized(row->TextCode_Name) + gain;
}

void UIInGameWalkBuffCard::Setup(const InGameWalkBuffDataPtr& buff) {
    inGameWalkBuffData = buff;
    remainBuffTimeText->Object().SetActive(true);
    // The gain is read from the user's record and not from the buff, so the record must hold the
    // new value before a card is set up for that buff.
    ShowStat(buff->walkBuffData->Stat_Id, " " + GoodText(Gain(UserWalkBuffData()->TakeWalkStatValue)));
    // Writes the time right away, so that no older text stands until the next frame.
    LateFrame();
}

void UIInGameWalkBuffCard::Setup(const CTakeWalkData* walk) {
    // Letting go of the buff stops LateFrame from writing a time for a mere preview.
    inGameWalkBuffData = nullptr;
    ShowStat(walk->Stat_Id, "");
    remainBuffTimeText->Object().SetActive(false);
}

void UIInGameWalkBuffCard::LateFrame() {
    if (inGameWalkBuffData)
        remainBuffTimeText->text = CGameUtils::ConvertTimeToString(inGameWalkBuffData->RemainBuffTime());
}

void CUIInGameTakeWalkPopup::Created() {
    using Popup = CUIInGameTakeWalkPopup;
    takeWalkButton->Button()->onClick.Add(this, &Popup::OnClickTakeWalkButton);
    resistanceButton->Button()->onClick.Add(this, &Popup::OnClickResistanceButton);
    applyButton->Get<Button>()->onClick.Add(this, &Popup::OnClickApplyButton);
    infoButton->onClick.Add(this, &Popup::OpenInfoPanel);
    CBasicPopup::Created();
}

InGameWalkBuffDataPtr CUIInGameTakeWalkPopup::RunningBuff() const {
    const auto& buffs = InGameBuffManager::Instance()->InGameWalkBuffDataList;
    // Only the last buff in the list counts, and one whose time has run out is treated as none,
    // even while it is still listed.
    return buffs.empty() || buffs.back()->RemainBuffTime() <= 0 ? nullptr : buffs.back();
}

void CUIInGameTakeWalkPopup::Setup() {
    inGameTitlePanel->ShowGoods({DataId::Shoes});
    DressHero(*SG, *UserProfileData());
    if (const CWorldData* world = InGameMapManager::Instance()->WorldData())
        ShowPicture(bgImage, AtlasType::BgAtlas, world->World_Resource + "_Up");

    const InGameWalkBuffDataPtr buff = RunningBuff();
    // A running buff goes before a waiting draw, but does not clear it. Without either, the walk
    // button shows; with a draw waiting, the buttons to walk again and to apply; with a buff, none
    // of the three.
    const bool hasSeen = !buff && PendingData;
    takeWalkButton->Object().SetActive(!buff && !hasSeen);
    resistanceButton->Object().SetActive(hasSeen);
    applyButton->Object().SetActive(hasSeen);
    takeWalkButton->ShowPrice(Shoes(), Localized("Name_TakeWalk"), cost);
    resistanceButton->ShowPrice(Shoes(), Localized("Name_WalkAgain"), cost);
    // Must follow ShowPrice, whose picture and count it replaces while the next try is free. The
    // other branch puts the shoes back, as the same button may have carried the advertisement
    // sign.
    if (CanAdResistance) {
        resistanceButton->iconImage->SetPictureByName("Sign_Ad");
        resistanceButton->SetCountText(Localized("Name_Free"));
        resistanceButton->SetCountTextColor({});
    } else {
        resistanceButton->iconImage->SetPictureByName(Shoes()->Icon);
    }

    // The reels tell first.
    buffcard->Object().SetActive(buff || (hasSeen && !slotTextSpinner->IsSpinning()));
    // During the spin the card is filled but hidden. Setup runs again as the callback of the spin
    // and then shows it.
    if (buff)
        buffcard->Setup(buff);
    else if (hasSeen)
        buffcard->Setup(PendingData);
    slotTextSpinner->Object().SetActive(hasSeen);
    hintText->Get<UILocalizeText>()->SetStringToUseLocalizeKey(buff ? "Info_WalkLater" : "Info_Walk");
    hintText->Object().SetActive(!hasSeen);
}

bool CUIInGameTakeWalkPopup::Pay() {
    // Too few shoes change nothing. Otherwise they are taken and saved before the walk is drawn,
    // so leaving the popup afterwards does not bring them back.
    if (Items().GetItemCount(Shoes()) < cost) {
        AlertText("Msg_NotEnoughMaterial");
        return false;
    }
    Items().AddItem(Shoes(), -cost);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    return true;
}

void CUIInGameTakeWalkPopup::OnClickTakeWalkButton() {
    if (!Pay()) return;
    SG->Play("move", true);
    // Each first walk that is paid for brings one free repeat. It is set before Walk, because Walk
    // ends in Setup, which picks the face of the repeat button by it.
    CanAdResistance = true;
    Walk();
}

void CUIInGameTakeWalkPopup::OnClickResistanceButton() {
    if (!CanAdResistance) {
        if (Pay()) WalkAgain();
        return;
    }
    const auto ads = CAdsManager::Instance();
    // Set before the advertisement starts, so that it is in place when the reward comes. The free
    // try is not used up here: if no reward comes, it remains.
    ads->OnUserEarnedRewardAction = {this, &CUIInGameTakeWalkPopup::WalkAgainForAd};
    ads->ShowRewardedAd();
}

// The blessing may have been taken home while the advertisement was shown.
void CUIInGameTakeWalkPopup::WalkAgainForAd() {
    // The exchange comes first, so the free try is spent even when no draw is waiting, and a
    // second reward finds false and ends here. With the flag down, the Setup within Walk shows the
    // price in shoes again.
    if (!std::exchange(CanAdResistance, false) || !PendingData) return;
    WalkAgain();
}

void CUIInGameTakeWalkPopup::WalkAgain() {
    SG->Play("attack_1", false);
    SG->Queue("move", true);
    Walk();
}

// What a reel says, out of its tales.
static std::string Tale(int reel, const std::vector<std::string>& words) {
    std::vector<std::string> keys;
    for (const CTakeWalkStringData* tale : TakeWalkStringList())
        if (tale->Event_String_Slot_Type == reel) keys.push_back(tale->String_Key);
    // A reel without tales stays blank. The draw relies on the whole-number GetRandomRange leaving
    // out its upper bound: with 3 keys it may give 0 to 2, and 3 would lie past the end.
    return keys.empty()
               ? ""
               : Localized(keys[CGameUtils::GetRandomRange(0, static_cast<int>(keys.size()))], words);
}

void CUIInGameTakeWalkPopup::Walk() {
    const auto& walks = TakeWalkDataList();
    if (walks.empty()) return;
    // Replaces any draw still waiting, so whoever walks again gives up the earlier blessing.
    PendingData = walks[CGameUtils::GetRandomRange(0, static_cast<int>(walks.size()))];
    // The casts choose the drawing of fractions. As whole numbers, bounds such as 0.05 and 0.15
    // would both be 0.
    slotStatValue = CGameUtils::GetRandomRange(static_cast<float>(PendingData->Min_Stat_Value),
                                               static_cast<float>(PendingData->Max_Stat_Value));
    const CStatData* stat = Charts().GetStatData(PendingData->Stat_Id);
    const std::string name = Coloured("#FFCC00", stat ? Localized(stat->TextCode_Name) : "");
    const std::string value = GoodText(Gain(slotStatValue));
    // The duration is in seconds: 7200 reads as 2 hours.
    const std::string time =
        Coloured("#66CCFF", Localized("Name_Hours", {ToText(PendingData->Duration_Time / 3600)}));
    slotTextSpinner->Object().SetActive(true);
    slotTextSpinner->StartSpin({Tale(1, {name}), Tale(2, {name, value}), Tale(3, {time})},
                               {this, &CUIInGameTakeWalkPopup::Setup});
    // Needed now as well as after the spin, to swap the buttons. It comes after StartSpin, so that
    // the reels already count as spinning and the card does not give the result away.
    Setup();
}

void CUIInGameTakeWalkPopup::OnClickApplyButton() {
    const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance();
    // The draw leaves PendingData as it is read, so the Setup at the end no longer offers it, and
    // a late reward finds nothing to replace.
    const InGameWalkBuffDataPtr buff = WalkBuffOf(std::exchange(PendingData, nullptr));
    if (!buff) return;
    SG->Play("idle", true);
    CUserWalkBuffData& record = *UserWalkBuffData();
    // The old buffs go before the new one is set, so that two walks do not add up. The record
    // takes the drawn value before the last Setup, whose card reads it from there.
    buffs->ReleaseAllWalkBuff();
    record.TakeWalkStatValue = slotStatValue;
    buff->AddWalkBuffTime(buff->walkBuffData->Duration_Time);
    buffs->SetWalkBuff(buff, slotStatValue);
    UIInGameManager::Instance()->SetupInGamePanel();
    Records().AddSaveUserData(record, record.GetParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    // The free try ends with the draw that it belonged to, and without the callback a reward still
    // on its way no longer reaches this popup.
    CanAdResistance = false;
    CAdsManager::Instance()->OnUserEarnedRewardAction = {};
    Setup();
}

void CUIInGameTakeWalkPopup::OpenInfoPanel() {
    Open<CUIInfoPopup>(Localized("Title_WalkInfo"), Localized("Info_Walk"));
}

void WalkReminder::Started() {
    InGameBuffManager::Instance()->OnEndWalkBuff.Add(this, &WalkReminder::Offer);
}

void WalkReminder::Offer() {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const auto popup = root->ShowPopup<CUIInGameTakeWalkPopup>(root->SubPopupPanel);
    // ShowPopup may return nothing. Setup then draws by the buffs as they stand after the end of
    // the last one.
    if (popup) popup->Setup();
}

}  // namespace lamp
