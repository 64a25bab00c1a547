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
    const float scale = width / Device::frameSize.x;
    const SDL_Rect inputArea{int(textArea.min.x * scale), height - int(textArea.max.y * scale),
                             int(textArea.size().x * scale), int(textArea.size().y * scale)};
    SDL_SetTextInputRect(&inputArea);
    SDL_StartTextInput();
    // SDL_SYSWMEVENT reveals key presses that SDL misses with the input method ibus. With other input methods, it could
    // cause keys to be handled twice.
    const char* const inputMethod = SDL_getenv("XMODIFIERS");
    SDL_version version;
    SDL_GetVersion(&version);
    const bool sdlMissesKeys = version.patch < 50;  // patch versions from 50 are based on SDL 3
    SDL_EventState(SDL_SYSWMEVENT, sdlMissesKeys && inputMethod && std::strstr(inputMethod, "@im=ibus"));
}

void StopTyping() {
    SDL_EventState(SDL_SYSWMEVENT, SDL_DISABLE);
    SDL_StopTextInput();
    Input::now.composition.clear();  // otherwise, a text field selected in the same frame would also show this text
    // Tells InputReader that typing has ended, because the input method may still send text.
    SDL_Event typingEnded{.type = SDL_USEREVENT};
    SDL_PushEvent(&typingEnded);
}

std::vector<SDL_Event> InputReader::RecoverKeyPress(const SDL_Event& event) {
    const SDL_SysWMmsg& message = *event.syswm.msg;
    if (message.subsystem != SDL_SYSWM_X11) return {};
    static unsigned lastKeycode = 0;
    const int type = message.msg.x11.event.type;
    if (type == KeyRelease) lastKeycode = 0;
    if (type != KeyPress) return {};
    XKeyEvent keyPress = message.msg.x11.event.xkey;
    const Uint8 isRepeated = std::exchange(lastKeycode, keyPress.keycode) == keyPress.keycode;
    char typedText[8]{};
    KeySym keySymbol = NoSymbol;
    XLookupString(&keyPress, typedText, sizeof(typedText) - 1, &keySymbol, nullptr);
    const int shortcutModifiers = ControlMask | Mod1Mask | Mod4Mask | (keySymbol == XK_space ? ShiftMask : 0);
    // Some of these shortcuts switch between Korean and Latin letters. They must not reach the text field.
    if (keyPress.state & shortcutModifiers) return {};

    std::vector<SDL_Event> events;
    const char* const keyName = XKeysymToString(keySymbol == XK_KP_Enter ? XK_Return : keySymbol);
    if (const SDL_Scancode scancode = SDL_GetScancodeFromName(keyName ? keyName : ""))
        for (const unsigned eventType : {SDL_KEYDOWN, SDL_KEYUP})
            events.push_back({.key = {.type = eventType,
                                      .timestamp = event.common.timestamp,
                                      .repeat = isRepeated,
                                      .keysym = {.scancode = scancode}}});
    if (typedText[0] >= ' ' && typedText[0] < 127)
        events.push_back({.text = {.type = SDL_TEXTINPUT, .text = {typedText[0]}}});
    return events;
}

}
