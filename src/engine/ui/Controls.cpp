/*
 * Holds the state of buttons, toggles, sliders and text entries and answers their input.
 * SetSilently updates the value and its picture, while Set and SetText also raise OnChange if the
 * value has changed. One text entry at a time has the keyboard. Type brings it finished text and
 * Compose the letters an input method is still working on; finished text goes in at the cursor
 * through Insert, and Show rebuilds the label from text, composed letters and cursor.
 */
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
    // Compared after clamping: dragging from 1 on to 1.2 leaves 1 and raises nothing.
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
    // The local point counts from the pivot: with a width of 200 and a pivot of 0.5, x = 50 gives
    // 0.25 + 0.5 = 0.75. The check of the width prevents a division by zero.
    if (interactable && rect.Width() > 0)
        Set(rect.LocalPoint(event.position).x / rect.Width() + rect.pivot.x);
}

// Text entry

static Ref<TextEntry> keyboardOwner;
// Unfinished, and kept when its entry was left. Its input method may still send it, piece by piece: as soon
// as an entry has the keyboard, or never.
static std::string keptWord;
static double keptUntil = 0;
constexpr double longestWay = 0.5;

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
    // The former owner finishes its text and raises OnEndEdit before the keyboard changes hands.
    if (keyboardOwner) keyboardOwner->LoseKeyboard();
    keyboardOwner = Ref<TextEntry>(this);
    // The word may come from the entry just left, and its wait starts again now that it can be
    // sent.
    keptUntil = clock.RealTime() + longestWay;
    screen.ShowKeyboard(Object().GetRect()->InWorld());
    Show();
}

void TextEntry::LoseKeyboard() {
    if (!HasKeyboard()) return;
    // Cleared first, so that the label is rebuilt without a cursor. The event comes last, when the
    // text has the composed letters in it.
    keyboardOwner = nullptr;
    screen.HideKeyboard();
    KeepComposed();
    behindCursor = 0;
    OnEndEdit.Raise(text);
}

void TextEntry::Disabled() {
    LoseKeyboard();
}

void TextEntry::SetSilently(std::string to) {
    if (Utf16Length(to) > limit) {
        // The limit counts UTF-16 units, but whole code points are dropped, so a character of two
        // units is not split.
        std::u32string kept = CodePoints(to);
        while (Utf16Length(FromCodePoints(kept)) > limit) kept.pop_back();
        to = FromCodePoints(kept);
    }
    text = std::move(to);
    behindCursor = std::min(behindCursor, CodePoints(text).size());
    Show();
}

void TextEntry::SetText(std::string to) {
    const std::string before = text;
    SetSilently(std::move(to));
    if (text != before) OnChange.Raise(text);
}

static bool IsKorean(std::string_view composed) {
    return !composed.empty() && std::ranges::all_of(CodePoints(composed), [](char32_t c) {
        return IsHangulSyllable(c) || (c > 0x3130 && c < 0x318F);
    });
}

void TextEntry::Type(std::string_view typed) {
    // The last frame's time is taken off, so that one slow frame does not use up the wait.
    if (clock.RealTime() - clock.RealFrameTime() > keptUntil) keptWord.clear();
    // These letters are in the text already, by KeepComposed. If two are kept and the first
    // arrives, it is swallowed and the second is still awaited; anything else ends the wait. Empty
    // input returns here too, so typed[0] exists below.
    if (keptWord.starts_with(typed)) {
        keptWord.erase(0, typed.size());
        return;
    }
    keptWord.clear();
    std::string line(typed);
    std::erase_if(line, [](unsigned char c) { return c < ' ' || c == 0x7F; });  // a pasted text's line ends
    // A space, say, can arrive before the syllable it ends. It waits in early, so that it lands
    // behind that syllable and not in front.
    if (IsKorean(composed) && static_cast<unsigned char>(typed[0]) < 0x80) {
        early += line;
        return;
    }
    composed.clear();
    Insert(line);
}

// At the cursor, as far as there is room.
void TextEntry::Insert(std::string_view added) {
    std::u32string whole = CodePoints(text);
    int room = limit - Utf16Length(text);
    for (const char32_t c : CodePoints(added)) {
        room -= c > 0xFFFF ? 2 : 1;
        if (room < 0) break;
        // The cursor is counted from the end, so it moves along by itself: "ab" with one letter
        // behind the cursor becomes "acb" and still has one behind.
        whole.insert(whole.size() - behindCursor, 1, c);
    }
    SetText(FromCodePoints(whole));
}

void TextEntry::Erase(int behind) {
    std::u32string kept = CodePoints(text);
    // With behind 0 the letter before the cursor goes, with 1 the one after it: in "abc" with one
    // letter behind, that is b or c. At either end of the text there may be none, and nothing
    // happens.
    const size_t cursor = kept.size() - behindCursor, place = cursor + behind;
    if (place == 0 || place > kept.size()) return;
    kept.erase(place - 1, 1);
    behindCursor -= behind;
    SetText(FromCodePoints(kept));
}

void TextEntry::KeepComposed() {
    // The word goes into the text now and is remembered, so that Type can swallow it if it is sent
    // later.
    keptWord = std::exchange(composed, {});
    keptUntil = clock.RealTime() + longestWay;
    Insert(keptWord + std::exchange(early, {}));
}

void TextEntry::MoveCursor(int by) {
    if (!composed.empty()) KeepComposed();  // the input method sends it only now
    const int length = static_cast<int>(CodePoints(text).size());
    // A positive step goes towards the end, which leaves fewer letters behind the cursor.
    behindCursor = std::clamp(static_cast<int>(behindCursor) - by, 0, length);
    Show();
}

void TextEntry::Compose(std::string unfinished) {
    if (!unfinished.empty()) keptWord.clear();
    // The last letter has come, and no other one follows it.
    if (unfinished.empty() && composed.empty()) Insert(std::exchange(early, {}));
    composed = std::move(unfinished);
    Show();
}

void TextEntry::Frame() {
    // Brings in the early characters even if no Compose call follows the last letter.
    if (!early.empty() && composed.empty()) Compose("");
    constexpr double blink = 0.5;
    const bool isOn = HasKeyboard() && std::fmod(clock.RealTime(), 2 * blink) < blink;
    if (isOn == isCursorShown) return;
    isCursorShown = isOn;
    Show();
}

void TextEntry::Show() {
    if (!label) return;
    std::u32string shown = CodePoints(text);
    shown.insert(shown.size() - behindCursor, CodePoints(composed));
    if (hint) hint->visible = shown.empty();
    // Masked after the composed letters are in, so they are hidden as well, and before the cursor
    // is, so it stays a cursor.
    if (masked) shown.assign(shown.size(), U'\u2022');
    // Between two blinks a blank keeps its room, or centred text would jump. Within a text it stands still.
    const char32_t cursor = isCursorShown || behindCursor > 0 ? U'|' : U'\u00a0';
    if (HasKeyboard()) shown.insert(shown.size() - behindCursor, 1, cursor);
    label->colour = textColour;
    label->isRich = false;
    label->text = FromCodePoints(shown);
}

}  // namespace lamp
