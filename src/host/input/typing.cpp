#include "host/device/device.h"
#include "host/draw/window.h"
#include "host/input/input_reader.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/Xutil.h>

#include <cstring>
#include <utility>

namespace velmorine::host {

void StartTyping(const Rect& place) {
    int width = 1, height = 1;
    SDL_GetWindowSize(Window::Current(), &width, &height);
    const float scale = width / Device::screen.x;
    const SDL_Rect rect{int(place.min.x * scale), height - int(place.max.y * scale), int(place.size().x * scale),
                        int(place.size().y * scale)};
    SDL_SetTextInputRect(&rect);
    SDL_StartTextInput();
    // Only for ibus: with other input methods, SDL reports a key before X11 does, and it could be handled twice.
    const char* const method = SDL_getenv("XMODIFIERS");
    SDL_version version;
    SDL_GetVersion(&version);
    const bool missesKeys = version.patch < 50;  // from 50 on, it is a layer over SDL 3, which reports all keys
    SDL_EventState(SDL_SYSWMEVENT, missesKeys && method && std::strstr(method, "@im=ibus"));
}

void StopTyping() {
    SDL_EventState(SDL_SYSWMEVENT, SDL_DISABLE);
    SDL_StopTextInput();
    Input::now.composing.clear();            // otherwise the next text field would show it too
    SDL_Event ended{.type = SDL_USEREVENT};  // marks the end of typing in the queue: the input method may respond later
    SDL_PushEvent(&ended);
}

std::vector<SDL_Event> InputReader::PressOf(const SDL_Event& event) {
    const SDL_SysWMmsg& message = *event.syswm.msg;
    if (message.subsystem != SDL_SYSWM_X11) return {};
    static unsigned held = 0;
    const int type = message.msg.x11.event.type;
    if (type == KeyRelease) held = 0;
    if (type != KeyPress) return {};
    XKeyEvent press = message.msg.x11.event.xkey;
    const Uint8 isRepeated = std::exchange(held, press.keycode) == press.keycode;
    char letter[8]{};
    KeySym symbol = NoSymbol;
    XLookupString(&press, letter, sizeof(letter) - 1, &symbol, nullptr);
    const int others = ControlMask | Mod1Mask | Mod4Mask | (symbol == XK_space ? ShiftMask : 0);
    if (press.state & others) return {};  // such shortcuts switch between Korean and Latin letters

    std::vector<SDL_Event> events;
    const char* const name = XKeysymToString(symbol == XK_KP_Enter ? XK_Return : symbol);
    if (const SDL_Scancode code = SDL_GetScancodeFromName(name ? name : ""))
        for (const unsigned what : {SDL_KEYDOWN, SDL_KEYUP})
            events.push_back({.key = {.type = what,
                                      .timestamp = event.common.timestamp,
                                      .repeat = isRepeated,
                                      .keysym = {.scancode = code}}});
    if (letter[0] >= ' ' && letter[0] < 127) events.push_back({.text = {.type = SDL_TEXTINPUT, .text = {letter[0]}}});
    return events;
}

}
