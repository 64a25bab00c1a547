/*
 * Feeds SDL events to an input reader and checks the touches, keys and text that a frame gets from
 * them. Events pushed between two frames are collected, and reading a frame turns them into its
 * touches and updates the shared input state that the tests then inspect. Screen size is fixed at
 * 1000 x 500, with y pointing up, so an SDL position at the top becomes 500. Much of the text
 * input covers input methods that deliver composed words late or in an unexpected order.
 */
#include "host/device/device.h"
#include "host/draw/window.h"
#include "host/input/input_reader.h"
#include "support/player.h"

#include <SDL2/SDL.h>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace velmorine::host {

class InputTest : public testing::Test {
protected:
    InputTest() { ReadFrame(); }  // passes a window size to the reader
    // These settings are global and would otherwise carry over to the next test.
    ~InputTest() { Device::multiTouch = false, getKeyPosition = {}; }
    // Bypasses SDL's event queue, because queued events lose their text if SDL 2 runs on top of SDL 3.
    void Push(SDL_Event event) {
        event.common.timestamp = SDL_GetTicks();
        // Handles events that are already waiting in the real queue first, so that they can't come
        // between this event and later ones.
        reader.PollEvents(), reader.HandleEvent(event);
    }
    // SDL gives finger positions as fractions of the window, measured from the top: (0.1, 0.5)
    // becomes 100,250.
    void PushFinger(unsigned type, int finger, float x, float y) {
        Push({.tfinger = {.type = type, .fingerId = finger, .x = x, .y = y}});
    }
    // The scancode tells where a key is on the keyboard, while `sym` tells which letter it types.
    // The cast works because keys share their numbers with SDL's scancodes.
    void Press(Key key, bool isDown = true, int letter = 0) {
        Push({.key = {.type = isDown ? SDL_KEYDOWN : SDL_KEYUP,
                      .keysym = {.scancode = SDL_Scancode(key), .sym = letter}}});
    }
    // Returns the touches of the next frame as "finger phase x,y".
    std::string ReadFrame() {
        std::string text;
        for (auto& touch : reader.ReadInput({1000, 500}).touches) {
            // Indexed by the phase, so the order must match the one in Touch.
            const char* phases[] = {"began", "moved", "stays", "ended", "cancelled"};
            text +=
                fmt::format("{} {} {},{}; ", touch.fingerId, phases[touch.phase], touch.position.x, touch.position.y);
        }
        return text;
    }
    Player player;  // creates the window, if there is none yet
    InputReader reader;
};

TEST_F(InputTest, InsertsComposedWordBeforeFinalSpace) {
    Push({.edit = {.type = SDL_TEXTEDITING, .text = "한"}});
    Push({.text = {.type = SDL_TEXTINPUT, .text = "한"}}), Push({.edit = {.type = SDL_TEXTEDITING, .text = "글"}});
    ReadFrame();
    EXPECT_EQ(Input::now.typedText + "|" + Input::now.composition, "한|글");
    // The space that ends the word arrives before the word itself. The reader must put the word in
    // front of it, while the later "!" stays at the end.
    Push({.text = {.type = SDL_TEXTINPUT, .text = " "}}), Push({.text = {.type = SDL_TEXTINPUT, .text = "글"}});
    Push({.text = {.type = SDL_TEXTINPUT, .text = "!"}});
    ReadFrame();
    EXPECT_EQ(Input::now.typedText + "|" + Input::now.composition, "글 !|");
}

TEST_F(InputTest, KeepsLongComposedPhrasesInOrder) {
    // SDL passes this kind of text in allocated memory that the receiver frees, so a string
    // literal can't be used.
    Push({.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("よろしくおねがいします")}});
    ReadFrame();
    EXPECT_EQ(Input::now.typedText + "|" + Input::now.composition, "|よろしくおねがいします");
    // The phrase takes 33 bytes, but an SDL text event holds 32 with the final zero, so it comes
    // in two parts. Both must go before the punctuation mark, which arrives first.
    for (const char* chunk : {"！", "よろしくおねがいしま", "す"}) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        SDL_strlcpy(event.text.text, chunk, sizeof(event.text.text));
        Push(event);
    }
    ReadFrame();
    EXPECT_EQ(Input::now.typedText + "|" + Input::now.composition, "よろしくおねがいします！|");
}

// When typing ends, the text field keeps any uncommitted text. Some input methods deliver that text later, when it must
// be ignored.
TEST_F(InputTest, DropsTextThatPreviousFieldHasKept) {
    Push({.edit = {.type = SDL_TEXTEDITING, .text = "지"}});
    ReadFrame();
    StopTyping();
    StartTyping({});
    ReadFrame();
    EXPECT_EQ(Input::now.composition, "");
    // The first of these is the late text of the previous field and must be dropped. The second is
    // new and must be kept, even though it's the same.
    Push({.text = {.type = SDL_TEXTINPUT, .text = "지"}}), Push({.text = {.type = SDL_TEXTINPUT, .text = "지"}});
    ReadFrame();
    EXPECT_EQ(Input::now.typedText, "지");
    StopTyping();
}

// Other input methods never deliver the uncommitted text. In that case, new input that starts with the same letters
// must be kept.
TEST_F(InputTest, KeepsNewTextThatResemblesUnfinishedText) {
    Push({.edit = {.type = SDL_TEXTEDITING, .text = "ni"}});
    ReadFrame();
    StopTyping();
    StartTyping({});
    // Here each letter comes with a key press, which the late text in the test above lacks. This
    // is what marks "ni" as newly typed.
    for (const char letter : std::string("nina"))
        Press(Key::N), Push({.text = {.type = SDL_TEXTINPUT, .text = {letter}}}), Press(Key::N, false);
    ReadFrame();
    EXPECT_EQ(Input::now.typedText, "nina");
    StopTyping();
}

TEST_F(InputTest, MapsShortcutsByLetterAndPlayingKeysByPosition) {
    // Shortcuts follow the letter if it's a Latin one. A Cyrillic letter such as 0x444 falls back
    // to the position of the key, while a full stop gives no shortcut at all.
    const struct {
        Key physicalKey;
        int letter;
        Key expectedKeystroke;
    } cases[] = {{Key::Q, 'a', Key::A},     // French keyboard
                 {Key::K, 'v', Key::V},     // V has moved to this key
                 {Key::V, '.', Key::None},  // a full stop has taken the place of V
                 {Key::A, 0x444, Key::A},   // Russian keyboard
                 {Key::Home, 0x4000004A, Key::Home}};
    for (auto& [physicalKey, letter, expectedKeystroke] : cases) {
        // The key goes down and up within one frame, and the press must still be seen.
        Press(physicalKey, true, letter), Press(physicalKey, false, letter);
        ReadFrame();
        EXPECT_EQ(Input::now.keystrokes, std::vector{expectedKeystroke}) << letter;
        EXPECT_TRUE(Input::now.WasPressed(physicalKey)) << letter;
    }
}

TEST_F(InputTest, ReportsOnePhasePerFingerAndFrame) {
    Device::multiTouch = true;
    PushFinger(SDL_FINGERMOTION, 1, 0, 0);  // ignored: this finger hasn't touched down yet
    // The first finger touches, moves twice, lifts and touches again before any frame is read. A
    // frame reports one phase per finger, so this takes four frames, with both moves merged into
    // one. Ids are one higher than SDL's, as 0 belongs to the mouse.
    PushFinger(SDL_FINGERDOWN, 0, 0.1f, 0.5f);
    PushFinger(SDL_FINGERMOTION, 0, 0.2f, 0.5f);
    PushFinger(SDL_FINGERMOTION, 0, 0.3f, 0.5f);
    PushFinger(SDL_FINGERDOWN, 1, 0.5f, 0);
    PushFinger(SDL_FINGERUP, 0, 0.3f, 0.5f);
    PushFinger(SDL_FINGERDOWN, 0, 0.4f, 0.5f);
    EXPECT_EQ(ReadFrame(), "1 began 100,250; 2 began 500,500; ");
    EXPECT_EQ(ReadFrame(), "1 moved 300,250; 2 stays 500,500; ");
    EXPECT_EQ(ReadFrame(), "1 ended 300,250; 2 stays 500,500; ");
    EXPECT_EQ(ReadFrame(), "2 stays 500,500; 1 began 400,250; ");
    PushFinger(SDL_FINGERUP, 1, 0.5f, 0);
    // Minimizing the window cancels both touches, even the one whose finger has just been lifted,
    // so nothing counts as a click.
    Push({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
    EXPECT_EQ(ReadFrame(), "2 cancelled 500,500; 1 cancelled 400,250; ");
    EXPECT_TRUE(Input::now.suspended);
    EXPECT_EQ(ReadFrame(), "");
}

TEST_F(InputTest, IgnoresFurtherFingersWithoutMultiTouch) {
    PushFinger(SDL_FINGERDOWN, 0, 0, 0);
    PushFinger(SDL_FINGERDOWN, 1, 0, 0);
    EXPECT_EQ(ReadFrame(), "1 began 0,500; ");
    // Moving the ignored finger mustn't move the first one.
    PushFinger(SDL_FINGERMOTION, 1, 0, 1);
    EXPECT_EQ(ReadFrame(), "1 stays 0,500; ");
}

TEST_F(InputTest, OnlyLeftMouseButtonCountsAsTouch) {
    int width, height;
    // Mouse events use window coordinates rather than fractions, so the real width is needed to
    // hit the middle, x = 500.
    SDL_GetWindowSize(Window::Current(), &width, &height);
    for (Uint8 button : {SDL_BUTTON_RIGHT, SDL_BUTTON_MIDDLE, SDL_BUTTON_LEFT})
        Push({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = button, .x = width / 2}});
    Push({.cbutton = {.type = SDL_CONTROLLERBUTTONDOWN, .button = SDL_CONTROLLER_BUTTON_B}});
    EXPECT_EQ(ReadFrame(), "0 began 500,500; ");
    ASSERT_EQ(Input::now.otherButtonTouches.size(), 2u);
    EXPECT_EQ(Input::now.otherButtonTouches[0].fingerId, Touch::kRightButton);
    EXPECT_TRUE(Input::now.WasPressed(Key::Button1));
    // The buttons are released in another order, but the touches keep the places they got when
    // pressed.
    for (Uint8 button : {SDL_BUTTON_LEFT, SDL_BUTTON_RIGHT, SDL_BUTTON_MIDDLE})
        Push({.button = {.type = SDL_MOUSEBUTTONUP, .button = button, .x = width / 2}});
    EXPECT_EQ(ReadFrame(), "0 ended 500,500; ");
    EXPECT_EQ(Input::now.otherButtonTouches[1].phase, Touch::Ended);
    EXPECT_EQ(ReadFrame(), "");
    EXPECT_TRUE(Input::now.otherButtonTouches.empty());
    EXPECT_EQ(Input::now.mouse, (Vec2{500, 500}));
}

TEST_F(InputTest, KeysTouchTheirAssignedPositions) {
    Device::multiTouch = true;
    // Only F has a position on the screen. G stays an ordinary key and creates no touch.
    getKeyPosition = [](Key key) { return key == Key::F ? std::optional<Vec2>({300, 80}) : std::nullopt; };
    Press(Key::F);
    Press(Key::G);
    // The id is the negative scancode of F, which is 9, so it can't clash with the mouse or a
    // finger.
    EXPECT_EQ(ReadFrame(), "-9 began 300,80; ");
    EXPECT_TRUE(Input::now.WasPressed(Key::G) && Input::now.IsHeld(Key::G));
    Press(Key::F, false);
    EXPECT_EQ(ReadFrame(), "-9 ended 300,80; ");
    // A press and a release are reported for a single frame, but a key counts as held until it's
    // let go.
    EXPECT_TRUE(Input::now.WasReleased(Key::F) && !Input::now.WasPressed(Key::G) && Input::now.IsHeld(Key::G));
}

}
