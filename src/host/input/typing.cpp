#include "host/device/device.h"
#include "host/draw/window.h"
#include "host/input/input_reader.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/Xutil.h>

#include <cstring>
#include <utility>

namespace velmorine::host {

void StartTyping(const Rect& textArea) {
    int width = 1, height = 1;
    SDL_GetWindowSize(Window::Current(), &width, &height);
    const float scale = width / Device::screen.x;
    const SDL_Rect rect{int(textArea.min.x * scale), height - int(textArea.max.y * scale),
                        int(textArea.size().x * scale), int(textArea.size().y * scale)};
    SDL_SetTextInputRect(&rect);
    SDL_StartTextInput();
    // These events reveal keys that SDL misses, but only with the input method ibus. With others, SDL reports all keys,
    // and they would be handled twice.
    const char* const inputMethod = SDL_getenv("XMODIFIERS");
    SDL_version version;
    SDL_GetVersion(&version);
    const bool sdlMissesKeys = version.patch < 50;  // patch versions from 50 are based on SDL 3, which reports all keys
    SDL_EventState(SDL_SYSWMEVENT, sdlMissesKeys && inputMethod && std::strstr(inputMethod, "@im=ibus"));
}

void StopTyping() {
    SDL_EventState(SDL_SYSWMEVENT, SDL_DISABLE);
    SDL_StopTextInput();
    Input::now.composing.clear();  // otherwise, the next text field would also show this text
    // Tells InputReader that typing has ended, because the input method may still send text.
    SDL_Event ended{.type = SDL_USEREVENT};
    SDL_PushEvent(&ended);
}

std::vector<SDL_Event> InputReader::RecoverKeyPress(const SDL_Event& event) {
    const SDL_SysWMmsg& message = *event.syswm.msg;
    if (message.subsystem != SDL_SYSWM_X11) return {};
    static unsigned lastKeycode = 0;
    const int type = message.msg.x11.event.type;
    if (type == KeyRelease) lastKeycode = 0;
    if (type != KeyPress) return {};
    XKeyEvent press = message.msg.x11.event.xkey;
    const Uint8 isRepeated = std::exchange(lastKeycode, press.keycode) == press.keycode;
    char character[8]{};
    KeySym symbol = NoSymbol;
    XLookupString(&press, character, sizeof(character) - 1, &symbol, nullptr);
    const int shortcutModifiers = ControlMask | Mod1Mask | Mod4Mask | (symbol == XK_space ? ShiftMask : 0);
    // Some of these shortcuts switch between Korean and Latin letters, and must not reach the text field.
    if (press.state & shortcutModifiers) return {};

    std::vector<SDL_Event> events;
    const char* const name = XKeysymToString(symbol == XK_KP_Enter ? XK_Return : symbol);
    if (const SDL_Scancode code = SDL_GetScancodeFromName(name ? name : ""))
        for (const unsigned eventType : {SDL_KEYDOWN, SDL_KEYUP})
            events.push_back({.key = {.type = eventType,
                                      .timestamp = event.common.timestamp,
                                      .repeat = isRepeated,
                                      .keysym = {.scancode = code}}});
    if (character[0] >= ' ' && character[0] < 127)
        events.push_back({.text = {.type = SDL_TEXTINPUT, .text = {character[0]}}});
    return events;
}

}
