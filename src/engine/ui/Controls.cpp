#include "engine/ui/Controls.h"

#include "engine/base/Clock.h"
#include "engine/drawing/Screen.h"

namespace lamp {

DESCRIBE(Button, Component, interactable)
DESCRIBE(Toggle, Component, interactable)
OPTIONAL_FIELDS(Toggle, mark)
DESCRIBE_SETTERS(Toggle, {MakeField("isOn", &Toggle::SetSilently)})
DESCRIBE(Slider, Component, interactable)
OPTIONAL_FIELDS(Slider, fillImage, knob)
DESCRIBE_SETTERS(Slider, {MakeField("value", &Slider::SetSilently)})
DESCRIBE(TextEntry, Component, limit, masked, textColour, label)
OPTIONAL_FIELDS(TextEntry, hint)
DESCRIBE(ScrollView, Component, horizontal, vertical, content)
OPTIONAL_FIELDS(ScrollView, viewport)

void Button::Click() {
    if (interactable) onClick.Raise();
}

void Toggle::SetSilently(bool on) {
    isOn = on;
    if (mark) mark->SetActive(on);
}

void Toggle::Set(bool on) {
    if (on == isOn) return;
    SetSilently(on);
    OnChange.Raise(on);
}

void Toggle::Click() {
    if (interactable) Set(!isOn);
}

void Slider::SetSilently(float to) {
    value = std::clamp(to, 0.f, 1.f);
    if (fillImage) fillImage->fill = value;
    if (knob) knob->anchorMin.x = knob->anchorMax.x = value;
}

void Slider::Set(float to) {
    const float before = value;
    SetSilently(to);
    if (value != before) OnChange.Raise(value);
}

void Slider::PointerDown(const PointerEvent& event) {
    Follow(event);
}
void Slider::PointerDrag(const PointerEvent& event) {
    Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
    const Rect& rect = *Object().GetRect();
    if (interactable && rect.Width() > 0)
        Set(rect.LocalPoint(event.position).x / rect.Width() + rect.pivot.x);
}

// Text entry

static Ref<TextEntry> keyboardOwner;
// Unfinished, and kept when its entry was left. Its input method may still send it, piece by piece, to the
// next entry.
static std::string keptWord;

Ref<TextEntry> TextEntry::WithKeyboard() {
    return keyboardOwner;
}

bool TextEntry::HasKeyboard() const {
    return keyboardOwner == this;
}

void TextEntry::Created() {
    Show();
}

void TextEntry::PointerDown(const PointerEvent&) {
    TakeKeyboard();
}

void TextEntry::TakeKeyboard() {
    if (HasKeyboard()) return;
    if (keyboardOwner) keyboardOwner->LoseKeyboard();
    keyboardOwner = Ref<TextEntry>(this);
    screen.ShowKeyboard(Object().GetRect()->InWorld());
    Show();
}

void TextEntry::LoseKeyboard() {
    if (!HasKeyboard()) return;
    keyboardOwner = nullptr;
    keptWord = std::exchange(composed, {});
    screen.HideKeyboard();
    SetText(text + keptWord + std::exchange(early, {}));
    OnEndEdit.Raise(text);
}

void TextEntry::Disabled() {
    LoseKeyboard();
}

void TextEntry::SetSilently(std::string to) {
    if (limit > 0 && Utf16Length(to) > limit) {
        std::u32string kept = CodePoints(to);
        while (Utf16Length(FromCodePoints(kept)) > limit) kept.pop_back();
        to = FromCodePoints(kept);
    }
    text = std::move(to);
    Show();
}

void TextEntry::SetText(std::string to) {
    const std::string before = text;
    SetSilently(std::move(to));
    if (text != before) OnChange.Raise(text);
}

static bool IsKoreanLetter(std::string_view composed) {
    const std::u32string letters = CodePoints(composed);
    return letters.size() == 1 &&
           (IsHangulSyllable(letters[0]) || (letters[0] > 0x3130 && letters[0] < 0x318F));
}

void TextEntry::Type(std::string_view typed) {
    if (keptWord.starts_with(typed)) {
        keptWord.erase(0, typed.size());
        return;
    }
    keptWord.clear();
    if (IsKoreanLetter(composed) && static_cast<unsigned char>(typed[0]) < 0x80) {
        early += typed;
        return;
    }
    composed.clear();
    SetText(text + Replaced(Replaced(std::string(typed), "\n", ""), "\r", ""));
}

void TextEntry::Erase() {
    std::u32string kept = CodePoints(text);
    if (kept.empty()) return;
    kept.pop_back();
    SetText(FromCodePoints(kept));
}

void TextEntry::Compose(std::string unfinished) {
    if (!unfinished.empty()) keptWord.clear();
    // The last letter has come, and no other one follows it.
    if (unfinished.empty() && composed.empty()) SetText(text + std::exchange(early, {}));
    composed = std::move(unfinished);
    Show();
}

void TextEntry::Frame() {
    if (!early.empty() && composed.empty()) Compose("");
    constexpr double blink = 0.5;
    const bool isOn = HasKeyboard() && std::fmod(clock.RealTime(), 2 * blink) < blink;
    if (isOn == isCursorShown) return;
    isCursorShown = isOn;
    Show();
}

void TextEntry::Show() {
    if (!label) return;
    constexpr const char* dot = "\u2022";
    std::string shown = text + composed;
    if (masked) {
        const size_t length = CodePoints(shown).size();
        shown.clear();
        for (size_t i = 0; i < length; ++i) shown += dot;
    }
    label->colour = textColour;
    label->isRich = false;
    // Between two blinks a blank keeps its room, or centred text would jump.
    const char* cursor = isCursorShown ? "|" : "\u00a0";
    label->text = shown + (HasKeyboard() ? cursor : "");
    if (hint) hint->visible = shown.empty();
}

}  // namespace lamp
