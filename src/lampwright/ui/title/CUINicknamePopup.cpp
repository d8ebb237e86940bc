/*
 * Lets the player enter a nickname, checks it on the device and sends it to the backend. Setup
 * chooses between the free first nickname and a paid change, and both buttons go through
 * CheckNickname to Send. Only a successful answer reaches TakeNickname, which takes the price if
 * there is one and stores the name. The answer may arrive after the popup was closed or set up
 * again, so timesSetUp tells whether it still belongs to what is on screen.
 */
#include "lampwright/ui/title/CUINicknamePopup.h"

#include "engine/base/Strings.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CUINicknamePopup, CBasicPopup, titleText, inputField, createButton, changeButton)

constexpr int jewelId = 2, longestNickname = 8;

static void Alert(const char* key) {
    Game().ShowMsg(Localized(key));
}

void CUINicknamePopup::Created() {
    createButton->onClick.Add(this, &CUINicknamePopup::OnClickCreateButton);
    changeButton->Button()->onClick.Add(this, &CUINicknamePopup::OnClickChangeButton);
    inputField->OnChange.Add(this, &CUINicknamePopup::FilterInput);
    inputField->OnEnter.Add(this, &CUINicknamePopup::HandleEnter);
    inputField->limit = longestNickname;
    CBasicPopup::Created();
}

void CUINicknamePopup::Setup(bool isCreateNickname, Action<> onClosed) {
    titleText->text = Localized(isCreateNickname ? "Name_PutNickname" : "Name_ChangeNickname");
    createButton->Object().SetActive(isCreateNickname);
    changeButton->Object().SetActive(!isCreateNickname);
    if (!isCreateNickname) {
        // Looked up once and then kept. OnClickChangeButton does nothing while this is null.
        if (!changeItemData) changeItemData = Items().GetItemData(jewelId);
        changeButton->ShowPrice(changeItemData, Localized("Name_Change"), cost);
    }
    callback = std::move(onClosed);
    nickname = backend.Session().nickname;
    inputField->SetText(nickname);
    inputField->TakeKeyboard();
    ++timesSetUp;
    // Each Setup makes the popup closable again, so a caller that forbids closing must call
    // SetActiveCloseButton(false) afterwards.
    SetActiveCloseButton(true);
}

void CUINicknamePopup::SetActiveCloseButton(bool active) {
    canClose = active;
    closeButton->Object().SetActive(active);
}

void CUINicknamePopup::OnClickCloseButton() {
    if (canClose) CPopupManager::Instance()->ClosePopup(this);
}

void CUINicknamePopup::ClosePopup() {
    callback();
    CBasicPopup::ClosePopup();
}

// What is paid for is tapped.
void CUINicknamePopup::HandleEnter() {
    if (createButton->Object().IsActive()) createButton->Click();
}

void CUINicknamePopup::FilterInput(std::string text) {
    // Only a lone space is wiped; longer text containing spaces passes here.
    if (text == " ") inputField->SetText("");
}

// What the device can judge; the backend has the last word. Whoever refuses it, another can be typed at once.
bool CUINicknamePopup::CheckNickname() {
    inputField->TakeKeyboard();
    nickname = inputField->GetText();
    // An empty field is refused without a message.
    if (nickname.empty()) return false;
    const char* fault = nullptr;
    // The length is counted in UTF-16 units, not bytes: eight Hangul syllables make 8 and pass,
    // though they take 24 bytes in UTF-8. A character outside the basic plane, such as most emoji,
    // counts as 2. The last test refuses any name containing the Korean word for an operator.
    if (nickname == backend.Session().nickname)
        fault = "Msg_SameNickname";
    else if (Utf16Length(nickname) > longestNickname || CGameUtils::CheckNumberAndSpecialChar(nickname) ||
             nickname.find("운영자") != std::string::npos)
        fault = "Msg_NickName";
    if (fault) Alert(fault);
    return !fault;
}

void CUINicknamePopup::OnClickCreateButton() {
    if (CheckNickname()) Send(false);
}

void CUINicknamePopup::OnClickChangeButton() {
    if (!CheckNickname() || !changeItemData) return;
    // Holding exactly the cost is enough. The price is only checked here and is taken once the
    // backend has accepted the name.
    if (Items().GetItemCount(changeItemData) >= cost) Send(true);
}

void CUINicknamePopup::Send(bool isPaid) {
    // One request at a time: a second tap must not pay twice.
    createButton->interactable = changeButton->Button()->interactable = false;
    // The name is captured as sent, because the nickname member can change while the request is
    // under way.
    backend.Send(
        SetNickname(nickname),
        [this, isPaid, sent = nickname, asked = timesSetUp](const BackendAnswer& answer) {
            createButton->interactable = changeButton->Button()->interactable = true;
            // This comes before the return below because an accepted name must be stored and paid
            // for even if the popup has gone. If it was sent at setup 1 and the popup is now at 2,
            // the name is still taken, but the new popup stays open.
            if (answer.success) TakeNickname(sent, isPaid);
            if (!isOpened() || asked != timesSetUp) return;  // closed meanwhile, or opened again
            answer.success ? CPopupManager::Instance()->ClosePopup(this) : TellWhyNot(answer);
        },
        this);
}

void CUINicknamePopup::TellWhyNot(const BackendAnswer& answer) {
    // Any status other than these two, a failed connection included, ends in the general message.
    Alert(answer.statusCode == "400"   ? "Msg_NickName"
          : answer.statusCode == "409" ? "Msg_DuplicateNickname"
                                       : "Msg_TryAgain");
}

void CUINicknamePopup::TakeNickname(const std::string& sent, bool isPaid) {
    if (isPaid) {
        // A paid request comes only from OnClickChangeButton, which has checked that
        // changeItemData is not null.
        Items().AddItem(changeItemData, -cost);
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    }
    Records().UserInfo.ChangeNickname(sent);
}

}  // namespace lamp
