#include "host/input/input_reader.h"

#include "host/device/device.h"
#include "host/draw/window.h"
#include "host/time/clock.h"

#include <SDL2/SDL.h>

#include <cmath>

namespace velmorine::host {

InputReader::InputReader() {
    SDL_StopTextInput();  // otherwise keys used for playing would be composed into text
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // otherwise only a part of a long composition arrives
}

static bool IsKorean(const std::string& text) {
    return (text >= "ㄱ" && text < "㆏") || (text >= "가" && text < "힤");
}

// By default, the Korean input method of ibus takes every key from SDL, and returns unused keys in a form that SDL
// doesn't understand. This recovers them: they are the keys that changed nothing, or only completed a character.
void InputReader::Gather() {
    const std::string composing = next_.composing, finished = next_.typed + composing;
    std::vector<SDL_Event> taken;
    bool isAnswered = false;
    for (SDL_Event event; SDL_PollEvent(&event); Take(event)) {
        if (event.type == SDL_SYSWMEVENT) std::ranges::copy(PressOf(event), std::back_inserter(taken));
        if (event.type == SDL_KEYDOWN) taken.clear();
        if (event.type == SDL_TEXTEDITING || event.type == SDL_TEXTEDITING_EXT) isAnswered = true;
    }
    if (isAnswered && next_.composing.empty() && next_.typed == finished && (composing.empty() || IsKorean(composing)))
        for (const SDL_Event& event : taken) Take(event);
}

const Input& InputReader::Frame(Vec2 window) {
    window_ = window;
    Gather();
    Input::now = next_;
    Input::now.touches = fingers_.Frame(Device::multiTouch);
    Input::now.otherButtons = otherButtons_.Frame(true);
    next_ = {.mouse = next_.mouse,
             .held = next_.held,
             .composing = next_.composing,
             .stick = next_.stick,
             .away = next_.away};
    composed_ = next_.composing, composedAt_ = 0;
    return Input::now;
}

void InputReader::Take(const SDL_Event& event) {
    const int64_t time = Clock::monotonic() - (SDL_GetTicks() - event.common.timestamp);
    auto pixels = [&](float x, float y) { return Vec2{x, 1 - y} * window_; };  // from fractions of the window, y down
    auto mouse = [&](int x, int y) {  // from the desktop's units, which can be larger than pixels
        int width = 1, height = 1;
        SDL_GetWindowSize(Window::Current(), &width, &height);
        return pixels(float(x) / width, float(y) / height);
    };
    auto touch = [&](Touch::Phase phase, const SDL_TouchFingerEvent& event) {
        fingers_.Take({phase, event.fingerId + 1, pixels(event.x, event.y), time});
    };
    auto press = [&](Touch::Phase phase, int button, const auto& event) {
        if (event.which == SDL_TOUCH_MOUSEID) return;  // simulated by a touch, which has its own events
        const Vec2 at = mouse(event.x, event.y);
        next_.mouse = at;
        if (button == SDL_BUTTON_LEFT) fingers_.Take({phase, 0, at, time});
        if (button == SDL_BUTTON_RIGHT) otherButtons_.Take({phase, Touch::kRightButton, at, time});
        if (button == SDL_BUTTON_MIDDLE) otherButtons_.Take({phase, Touch::kMiddleButton, at, time});
    };
    switch (event.type) {
        case SDL_QUIT: next_.quit = true; break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: TakeKey(event); break;
        case SDL_TEXTINPUT: TakeText(event.text.text); break;
        case SDL_TEXTEDITING: TakeComposing(event.edit.text); break;
        case SDL_TEXTEDITING_EXT:
            TakeComposing(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_USEREVENT: leftOver_ = std::exchange(next_.composing, {}); break;  // sent by StopTyping
        case SDL_MOUSEBUTTONDOWN:
            next_.away = false;  // the player is back, even if the desktop hasn't returned the keyboard focus
            press(Touch::Began, event.button.button, event.button);
            break;
        case SDL_MOUSEBUTTONUP: press(Touch::Ended, event.button.button, event.button); break;
        case SDL_MOUSEMOTION:
            for (int button : {SDL_BUTTON_LEFT, SDL_BUTTON_RIGHT, SDL_BUTTON_MIDDLE})
                press(Touch::Moved, button, event.motion);
            break;
        case SDL_FINGERDOWN: touch(Touch::Began, event.tfinger); break;
        case SDL_FINGERMOTION: touch(Touch::Moved, event.tfinger); break;
        case SDL_FINGERUP: touch(Touch::Ended, event.tfinger); break;
        case SDL_MOUSEWHEEL:
            next_.wheel += event.wheel.preciseY;
            next_.wheelAt = mouse(event.wheel.mouseX, event.wheel.mouseY);
            break;
        case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); break;
        case SDL_CONTROLLERAXISMOTION: {
            const float value = event.caxis.value / 32767.f, part = std::abs(value) < 0.2f ? 0 : value;  // dead zone
            if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTX) next_.stick.x = part;
            if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTY) next_.stick.y = -part;
            break;
        }
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            if (event.cbutton.button <= SDL_CONTROLLER_BUTTON_Y)
                Turn(size_t(Key::Button0) + event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN);
            break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_MINIMIZED: Suspend(true); break;
                case SDL_WINDOWEVENT_RESTORED: Suspend(false); break;
                case SDL_WINDOWEVENT_FOCUS_LOST: next_.away = true; break;  // the game goes on, unlike when minimised
                case SDL_WINDOWEVENT_FOCUS_GAINED: next_.away = false; break;
            }
            break;
    }
}

void InputReader::TakeComposing(const std::string& text) {
    next_.composing = text;
    if (!text.empty()) composed_ = text, composedAt_ = next_.typed.size(), leftOver_.clear();
}

// Some input methods deliver a word only after the key that ends it, so the space arrives first. Long words arrive in
// pieces. Some methods also deliver a word that was unfinished when typing ended, once it resumes.
void InputReader::TakeText(const std::string& text) {
    if (leftOver_.starts_with(text)) return void(leftOver_.erase(0, text.size()));
    const bool isComposed = composed_.starts_with(text);
    next_.typed.insert(isComposed ? composedAt_ : next_.typed.size(), text);
    if (isComposed) composed_.erase(0, text.size()), composedAt_ += text.size();
    next_.composing.clear();
}

void InputReader::TakeKey(const SDL_Event& event) {
    const SDL_Scancode scancode = event.key.keysym.scancode;
    const size_t code = scancode == SDL_SCANCODE_KP_ENTER ? SDL_SCANCODE_RETURN : scancode;
    if (code >= next_.held.size()) return;
    const Key key = Key(code);
    if (event.type == SDL_KEYDOWN) next_.strokes.push_back(ByLetter(key, event.key.keysym.sym)), leftOver_.clear();
    if (event.key.repeat) return;
    const bool down = event.type == SDL_KEYDOWN;
    Turn(code, down);

    const int64_t finger = -int64_t(code), time = Clock::monotonic() - (SDL_GetTicks() - event.common.timestamp);
    if (!down) fingers_.Take({Touch::Ended, finger, keyPlaces_[code], time});
    else if (const auto place = placeOfKey ? placeOfKey(key) : std::nullopt)
        fingers_.Take({Touch::Began, finger, keyPlaces_[code] = *place, time});
}

void InputReader::Turn(size_t key, bool down) {
    next_.held[key] = down;
    (down ? next_.down : next_.up)[key] = true;
}

void InputReader::Suspend(bool suspended) {
    if (suspended == suspended_) return;
    suspended_ = suspended;
    (suspended ? next_.suspended : next_.resumed) = true;
    if (!suspended) return;
    fingers_.CancelAll(Clock::monotonic());
    otherButtons_.CancelAll(Clock::monotonic());
}

}
