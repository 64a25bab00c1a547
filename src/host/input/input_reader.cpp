/*
 * Turns SDL events into the input of the next frame. PollEvents() hands events to HandleEvent(),
 * which updates `nextInput_` and queues touches in two Fingers objects: one for fingers, the left
 * mouse button and keys that have a screen position, the other for the remaining mouse buttons.
 * ReadInput() polls once more, publishes the result as `Input::now` and carries only lasting
 * states over. Typed text needs extra state, because an input method can deliver it late or after
 * typing has ended.
 */
#include "host/input/input_reader.h"

#include "host/device/device.h"
#include "host/draw/window.h"
#include "host/time/clock.h"

#include <SDL2/SDL.h>

#include <cmath>

namespace velmorine::host {

InputReader::InputReader() {
    SDL_StopTextInput();  // otherwise, the keys for playing songs would also produce text
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    // Otherwise, SDL may split up or cut off long texts that are being composed.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
}

static bool IsKorean(const std::string& text) {
    // Strings compare byte by byte, and UTF-8 keeps the order of the code points, so the first
    // character decides. The two ranges hold single Korean letters and complete syllables.
    return (text >= "ㄱ" && text < "㆏") || (text >= "가" && text < "힤");
}

// Handles all pending SDL events, and recovers key presses that SDL misses with the Korean input method of ibus.
void InputReader::PollEvents() {
    // The text as it will be if the input method merely commits the current composition and adds
    // nothing.
    const std::string previousComposition = nextInput_.composition,
                      previousText = nextInput_.typedText + previousComposition;
    std::vector<SDL_Event> recoveredKeyEvents;
    bool hasTextEvent = false;
    for (SDL_Event event; SDL_PollEvent(&event); HandleEvent(event)) {
        if (event.type == SDL_SYSWMEVENT)
            std::ranges::copy(RecoverKeyPress(event), std::back_inserter(recoveredKeyEvents));
        // SDL reported this key press itself, so replaying the ones recovered so far could handle
        // a key twice.
        if (event.type == SDL_KEYDOWN) recoveredKeyEvents.clear();
        if (event.type == SDL_TEXTEDITING || event.type == SDL_TEXTEDITING_EXT) hasTextEvent = true;
    }
    // Replays keys only if the text events brought nothing new. For example, if a space ends the
    // composition "한" and only "한" arrives, the typed text equals `previousText` and the space is
    // replayed. If it had arrived, the texts would differ.
    if (hasTextEvent && nextInput_.composition.empty() && nextInput_.typedText == previousText &&
        (previousComposition.empty() || IsKorean(previousComposition)))
        for (const SDL_Event& event : recoveredKeyEvents) HandleEvent(event);
}

const Input& InputReader::ReadInput(Vec2 windowSize) {
    windowSize_ = windowSize;
    PollEvents();
    Input::now = nextInput_;
    // Touches come from the Fingers objects rather than from `nextInput_`, because some events may
    // have to wait for a later frame.
    Input::now.touches = fingers_.UpdateTouches(Device::multiTouch);
    Input::now.otherButtonTouches = otherButtonTouches_.UpdateTouches(true);
    // Keeps what lasts until an event changes it. The other members, such as keystrokes, typed
    // text and pressed keys, start afresh, or they would be reported again in the next frame.
    nextInput_ = {.mouse = nextInput_.mouse,
                  .heldKeys = nextInput_.heldKeys,
                  .composition = nextInput_.composition,
                  .stick = nextInput_.stick,
                  .isUnfocused = nextInput_.isUnfocused};
    // The typed text is empty again, so a composition that is still open now begins at its start.
    undeliveredText_ = nextInput_.composition, undeliveredStart_ = 0;
    return Input::now;
}

void InputReader::HandleEvent(const SDL_Event& event) {
    // Converts SDL's timestamp to the game's clock: an event that waited 5 ms in the queue gets a
    // time 5 ms before now.
    const int64_t eventTime = Clock::monotonicTime() - (SDL_GetTicks() - event.common.timestamp);
    // Converts normalized coordinates with y pointing down to pixels with y pointing up.
    auto toPixels = [&](float x, float y) { return Vec2{x, 1 - y} * windowSize_; };
    auto mousePosition = [&](int x, int y) {  // converts the desktop's units, which can differ from pixels
        // Starting at 1 avoids a division by zero if SDL can't fill in the size.
        int width = 1, height = 1;
        SDL_GetWindowSize(Window::Current(), &width, &height);
        return toPixels(float(x) / width, float(y) / height);
    };
    auto addTouch = [&](Touch::Phase phase, const SDL_TouchFingerEvent& event) {
        // Adding 1 moves SDL's finger 0 away from ID 0, which the left mouse button uses below.
        fingers_.AddEvent({phase, event.fingerId + 1, toPixels(event.x, event.y), eventTime});
    };
    auto addButtonEvent = [&](Touch::Phase phase, int button, const auto& event) {
        // Ignores the mouse events that SDL simulates for touches, which are handled separately.
        if (event.which == SDL_TOUCH_MOUSEID) return;
        const Vec2 at = mousePosition(event.x, event.y);
        nextInput_.mouse = at;
        if (button == SDL_BUTTON_LEFT) fingers_.AddEvent({phase, 0, at, eventTime});
        if (button == SDL_BUTTON_RIGHT) otherButtonTouches_.AddEvent({phase, Touch::kRightButton, at, eventTime});
        if (button == SDL_BUTTON_MIDDLE) otherButtonTouches_.AddEvent({phase, Touch::kMiddleButton, at, eventTime});
    };
    switch (event.type) {
        case SDL_QUIT: nextInput_.quit = true; break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: HandleKey(event); break;
        case SDL_TEXTINPUT: HandleText(event.text.text); break;
        case SDL_TEXTEDITING: HandleComposition(event.edit.text); break;
        case SDL_TEXTEDITING_EXT:
            HandleComposition(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        // StopTyping() sends this event.
        case SDL_USEREVENT: ignoredText_ = std::exchange(nextInput_.composition, {}); break;
        case SDL_MOUSEBUTTONDOWN:
            nextInput_.isUnfocused = false;  // a click means that the player is using the game again
            addButtonEvent(Touch::Began, event.button.button, event.button);
            break;
        case SDL_MOUSEBUTTONUP: addButtonEvent(Touch::Ended, event.button.button, event.button); break;
        case SDL_MOUSEMOTION:
            // A motion event doesn't belong to one button, so it is queued for all three.
            // UpdateTouches() drops it for buttons that have no touch.
            for (int button : {SDL_BUTTON_LEFT, SDL_BUTTON_RIGHT, SDL_BUTTON_MIDDLE})
                addButtonEvent(Touch::Moved, button, event.motion);
            break;
        case SDL_FINGERDOWN: addTouch(Touch::Began, event.tfinger); break;
        case SDL_FINGERMOTION: addTouch(Touch::Moved, event.tfinger); break;
        case SDL_FINGERUP: addTouch(Touch::Ended, event.tfinger); break;
        case SDL_MOUSEWHEEL:
            nextInput_.wheel += event.wheel.preciseY;
            nextInput_.wheelPosition = mousePosition(event.wheel.mouseX, event.wheel.mouseY);
            break;
        // SDL sends axis and button events only for controllers that have been opened.
        case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); break;
        case SDL_CONTROLLERAXISMOTION: {
            // Ignores small movements, because a stick doesn't always rest exactly in its centre.
            const float value = event.caxis.value / 32767.f, tilt = std::abs(value) < 0.2f ? 0 : value;
            if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTX) nextInput_.stick.x = tilt;
            // SDL's axis is negative when the stick is pushed up, whereas y points up here.
            if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTY) nextInput_.stick.y = -tilt;
            break;
        }
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            // SDL numbers A, B, X and Y from 0 to 3, so X becomes Key::Button2. Buttons with
            // higher numbers are ignored.
            if (event.cbutton.button <= SDL_CONTROLLER_BUTTON_Y)
                SetKeyState(size_t(Key::Button0) + event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN);
            break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_MINIMIZED: SetSuspended(true); break;
                case SDL_WINDOWEVENT_RESTORED: SetSuspended(false); break;
                // Unlike a minimised window, a window without the focus doesn't count as suspended.
                case SDL_WINDOWEVENT_FOCUS_LOST: nextInput_.isUnfocused = true; break;
                case SDL_WINDOWEVENT_FOCUS_GAINED: nextInput_.isUnfocused = false; break;
            }
            break;
    }
}

void InputReader::HandleComposition(const std::string& text) {
    nextInput_.composition = text;
    // An empty composition leaves the undelivered text alone, because the input method may clear
    // the composition before it delivers the text. A new composition means that typing goes on, so
    // nothing is ignored any longer.
    if (!text.empty()) undeliveredText_ = text, undeliveredStart_ = nextInput_.typedText.size(), ignoredText_.clear();
}

// Inserts typed text. Composed text goes where its composition began, because some input methods deliver a word only
// after the space that ends it.
void InputReader::HandleText(const std::string& text) {
    // Removes only the delivered part, since the rest may follow separately: if "안녕" is ignored
    // and "안" arrives, "녕" is still ignored.
    if (ignoredText_.starts_with(text)) return void(ignoredText_.erase(0, text.size()));
    // If "한" was composed after "ab" and the space arrives first, the space doesn't match and is
    // appended. Then "한" matches and goes in at byte 2, which gives "ab한 ". The start moves on by
    // the 3 bytes of "한", so that further composed text follows it.
    const bool isComposed = undeliveredText_.starts_with(text);
    nextInput_.typedText.insert(isComposed ? undeliveredStart_ : nextInput_.typedText.size(), text);
    if (isComposed) undeliveredText_.erase(0, text.size()), undeliveredStart_ += text.size();
    nextInput_.composition.clear();
}

void InputReader::HandleKey(const SDL_Event& event) {
    const SDL_Scancode scancode = event.key.keysym.scancode;
    const size_t keyCode = scancode == SDL_SCANCODE_KP_ENTER ? SDL_SCANCODE_RETURN : scancode;
    // SDL has scancodes beyond the range of the key arrays, which are indexed with this code.
    if (keyCode >= nextInput_.heldKeys.size()) return;
    const Key key = Key(keyCode);
    // Keystrokes include repeats and follow the player's keyboard layout, while the key states
    // below go by position and ignore repeats. A new press also means that later text is wanted
    // again.
    if (event.type == SDL_KEYDOWN)
        nextInput_.keystrokes.push_back(ToLetterKey(key, event.key.keysym.sym)), ignoredText_.clear();
    if (event.key.repeat) return;
    const bool isDown = event.type == SDL_KEYDOWN;
    SetKeyState(keyCode, isDown);

    // A key can act as a finger. Its ID is the negated key code, such as -4 for Key::A, which
    // keeps it apart from the mouse's ID 0.
    const int64_t fingerId = -int64_t(keyCode),
                  eventTime = Clock::monotonicTime() - (SDL_GetTicks() - event.common.timestamp);
    // The release uses the position stored at the press, because getKeyPosition() may by now
    // return another one or none. If the press began no touch, UpdateTouches() drops this event.
    if (!isDown) fingers_.AddEvent({Touch::Ended, fingerId, keyPositions_[keyCode], eventTime});
    else if (const auto position = getKeyPosition ? getKeyPosition(key) : std::nullopt)
        fingers_.AddEvent({Touch::Began, fingerId, keyPositions_[keyCode] = *position, eventTime});
}

void InputReader::SetKeyState(size_t keyCode, bool isDown) {
    // A key that goes down and up between two frames is no longer held, but it appears in both the
    // pressed and the released keys, so the press isn't lost.
    nextInput_.heldKeys[keyCode] = isDown;
    (isDown ? nextInput_.pressedKeys : nextInput_.releasedKeys)[keyCode] = true;
}

void InputReader::SetSuspended(bool suspended) {
    // Only a change counts, so a repeated window event neither sets the flags nor cancels touches
    // again.
    if (suspended == isSuspended_) return;
    isSuspended_ = suspended;
    (suspended ? nextInput_.suspended : nextInput_.resumed) = true;
    if (!suspended) return;
    // Ends the touches that are down, so that none stays held while the window is minimised.
    fingers_.CancelAll(Clock::monotonicTime());
    otherButtonTouches_.CancelAll(Clock::monotonicTime());
}

}
