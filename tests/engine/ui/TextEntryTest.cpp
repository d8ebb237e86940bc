/*
 * Types into text entries and checks their text, their callbacks and who holds the keyboard. The
 * first tests put input in directly and run a frame before they look; the last two send SDL events
 * through a window and its Poll. Much of it concerns text that an input method is still composing:
 * it is shown in the entry, but becomes part of its text only when it is typed or when the entry
 * or the cursor leaves it.
 */
#include "engine/ui/Controls.h"

#include <SDL.h>

#include <cstring>

#include "support/InterfaceTest.h"

namespace lamp {

namespace {

// Notes the events of its entry in order. Changed writes the text down before it edits it, so a
// text with '!' comes first and the one without it next, through the nested event; that one has no
// '!' left, which ends the nesting.
class Form final : public Component {
 public:
    Ref<TextEntry> entry;
    std::vector<std::string> changes, ends;

    void Created() override {
        entry->OnChange.Add(this, &Form::Changed);
        entry->OnEndEdit.Add(this, &Form::Ended);
    }
    void Changed(std::string text) {
        changes.push_back(text);
        if (text.find('!') != text.npos) entry->SetText(Replaced(text, "!", ""));
    }
    void Ended(std::string text) { ends.push_back(text); }
};
DESCRIBE(Form, Component, entry)

}  // namespace

TEST_F(InterfaceTest, TheTouchedEntryGetsWhatIsTyped) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><Form><entry id='entry' limit='6'><text id='label'/><text "
        "id='hint'>Name</text></entry></Form>"
        "</canvas>");
    const Ref<Form> form = canvas->GetBelow<Form>();
    input.Type("unheard");
    Frame();
    EXPECT_TRUE(form->entry->hint->visible);
    Tap({960, 540});
    // Counted in UTF-16 units: 2, then 2 + 4 = 6 with the '!', which Changed cuts to 5. The 'a'
    // makes 6 again, and the emoji would need two more.
    for (const char* piece : {"등불", "<b>!", "a😀"}) input.Type(piece);
    Frame();
    EXPECT_EQ(form->entry->GetText(), "등불<b>a") << "six UTF-16 units; half a pair is no character";
    EXPECT_FALSE(form->entry->hint->visible);
    input.Erase();
    input.Erase();
    Frame();
    EXPECT_EQ(form->entry->GetText(), "등불<b");
    const std::vector<std::string> changes{"등불", "등불<b>!", "등불<b>", "등불<b>a", "등불<b>", "등불<b"};
    EXPECT_EQ(form->changes, changes);
    EXPECT_TRUE(form->ends.empty());
    input.Type("지");
    input.Compose("ㄱ");
    Frame();
    EXPECT_TRUE(form->entry->label->text.starts_with("등불<b지ㄱ")) << "shown, though not typed yet";
    EXPECT_EQ(form->changes.back(), "등불<b지");
    input.Compose("");
    input.Erase();
    Frame();
    EXPECT_EQ(form->entry->GetText(), "등불<b");
    Tap({100, 100});
    EXPECT_EQ(form->ends, std::vector<std::string>{"등불<b"}) << "it lost the keyboard";
    // Nobody holds the keyboard any more, so this must not end the edit a second time.
    input.Enter();
    Frame();
    EXPECT_EQ(form->ends.size(), 1u);
}

TEST_F(InterfaceTest, AWordThatAnInputMethodHasNotFinishedStaysWhereItWasBegun) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><entry name='name'><text id='label'/></entry>"
        "<entry name='greeting' place='0 300'><text id='label'/></entry></canvas>");
    Tap({960, 540});
    input.Type("등");
    input.Compose("불");
    // Leaving settles the composed syllable in the first entry, and the copy that arrives
    // afterwards must be dropped instead of landing in the second.
    Tap({960, 840});
    input.Type("불");  // sent once more by the input method that was left
    Frame();
    const auto textOf = [&](const char* name) { return canvas->Find(name)->Get<TextEntry>()->GetText(); };
    EXPECT_EQ(textOf("name"), "등불");
    EXPECT_EQ(textOf("greeting"), "");
    input.Compose("불");
    input.Type("불");
    Frame();
    EXPECT_EQ(textOf("greeting"), "불") << "this time by the player";
    // The blank arrives while the letter is still being composed, yet has to stand behind it, and
    // the letter typed later must not appear twice: '잔' adds '잔 '.
    for (const char* letter : {"잔", "ㅋ", "한글"}) {
        input.Compose(letter);
        input.Type(" ");  // some send it before the letter
        input.Compose("");
        input.Type(letter);
        input.Compose("");
    }
    Frame();
    EXPECT_EQ(textOf("greeting"), "불잔 ㅋ 한글 ");
    input.Compose("n");
    Tap({960, 540});
    // After a second of listening a late copy is no longer expected, so the 'n' counts as new.
    mainLoop.Advance(1);
    input.Type("n");  // the input method has sent nothing and is off
    Frame();
    EXPECT_EQ(textOf("name"), "등불n");
    input.Compose("잔");
    Tap({100, 100});
    // Here nobody listens during that second, so the copy is still expected and is dropped after
    // the next entry is touched.
    mainLoop.Advance(1);
    Tap({960, 840});
    input.Type("잔");  // some wait until somebody listens again
    Frame();
    EXPECT_EQ(textOf("greeting"), "불잔 ㅋ 한글 n");
}

TEST_F(InterfaceTest, ATextIsMendedInItsMiddle) {
    const Ref<SceneObject> canvas = Show("<canvas><entry limit='6'><text id='label'/></entry></canvas>");
    const Ref<TextEntry> entry = canvas->GetBelow<TextEntry>();
    Tap({960, 540});
    input.Type("등_불x");
    // The cursor goes between '_' and '불'. Erase() then takes the character before it, Erase(1)
    // the one behind it.
    input.MoveCursor(-2);
    input.Erase();
    input.Type("잔");
    input.Compose("ㄱ");
    Frame();
    EXPECT_EQ(entry->label->text, "등잔ㄱ|불x");
    input.Compose("");
    input.MoveCursor(1);
    input.Erase(1);
    input.Erase(1);
    Frame();
    EXPECT_EQ(entry->GetText(), "등잔불");
    // The cursor stops at the beginning. Three of the 6 units are taken, so only '123' of '1234'
    // finds room.
    input.MoveCursor(-9);
    input.Type("1234");
    Frame();
    EXPECT_EQ(entry->GetText(), "123등잔불") << "what there is no room for is not taken from its end";
    entry->SetText("");
    input.Compose("등");
    // Moving the cursor settles '등' where it was begun and goes before it; the later copy is
    // dropped and '불' comes in front.
    input.MoveCursor(-1);
    input.Compose("");
    input.Type("등");  // only now: the cursor has left it
    input.Type("불");
    Frame();
    EXPECT_EQ(entry->GetText(), "불등");
}

TEST_F(InterfaceTest, AWindowPassesItsKeyboardOn) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    screen.OpenWindow("test");
    ASSERT_TRUE(screen.HasWindow());
    const Ref<SceneObject> canvas =
        Show("<canvas><entry><text id='label'/></entry><entry><text id='label'/></entry></canvas>");
    const Ref<TextEntry> entry = canvas->GetBelow<TextEntry>();
    entry->TakeKeyboard();
    const auto press = [](SDL_Keycode key, int modifiers = 0, int repeat = 0) {
        SDL_Event event{SDL_KEYDOWN};
        event.key.repeat = static_cast<Uint8>(repeat);
        event.key.keysym.sym = key;
        event.key.keysym.mod = static_cast<Uint16>(modifiers);
        SDL_PushEvent(&event);
    };
    // Control characters are left out of the paste, so 'LAMP' goes in. Home and Delete take the
    // 'L', and the syllable left unfinished at the front is kept, which gives '불AMP'.
    SDL_SetClipboardText("\tLAMP\r\n");
    press(SDLK_v, KMOD_LCTRL);
    press(SDLK_HOME);
    press(SDLK_DELETE);
    SDL_Event composing{SDL_TEXTEDITING}, left{SDL_WINDOWEVENT};
    std::strcpy(composing.edit.text, "불");
    SDL_PushEvent(&composing);
    left.window.event = SDL_WINDOWEVENT_FOCUS_LOST;  // the library then ends what is unfinished
    SDL_PushEvent(&left);
    // SDL copies an event into its queue when it is pushed, so the same variable can be changed
    // before Poll runs.
    composing.edit.text[0] = '\0';
    SDL_PushEvent(&composing);
    screen.Poll();
    Frame();
    EXPECT_EQ(entry->GetText(), "불AMP");
    press(SDLK_TAB);
    press(SDLK_TAB, 0, 1);
    screen.Poll();
    Frame();
    EXPECT_FALSE(entry->HasKeyboard()) << "a held key goes on once";
    screen.StayOffscreen(screen.Width(), screen.Height());
}

// Windows count in points; here each is two pixels wide.
TEST_F(InterfaceTest, AWindowTellsWhereItWasClicked) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    screen.OpenWindow("test");
    ASSERT_TRUE(screen.HasWindow());
    screen.Poll();
    screen.Resize(screen.Width() * 2, screen.Height() * 2);
    const Ref<SceneObject> canvas =
        Show("<canvas><entry anchor='right' size='300 100'><text id='label'/></entry></canvas>");
    const Ref<TextEntry> entry = canvas->GetBelow<TextEntry>();
    const Vector2 seen = entry->Object().GetRect()->InWorld().Centre();
    SDL_Event click{SDL_MOUSEBUTTONDOWN};
    click.button.button = SDL_BUTTON_LEFT;
    // Half the pixels make the points, and SDL counts y from the top while the screen here counts
    // from the bottom. The entry stands at the right edge, where a click that is not scaled back
    // misses it.
    click.button.x = ToInt(seen.x / 2);
    click.button.y = ToInt((screen.Size().y - seen.y) / 2);
    SDL_PushEvent(&click);
    screen.Poll();
    Frame();
    EXPECT_TRUE(entry->HasKeyboard());
    screen.StayOffscreen(screen.Width(), screen.Height());
}

}  // namespace lamp
