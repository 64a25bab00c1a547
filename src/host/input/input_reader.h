#pragma once
#include "host/input/fingers.h"

#include <map>

union SDL_Event;

namespace velmorine::host {

// Collects the player's input from SDL events.
class InputReader {
public:
    InputReader();
    void PollEvents();  // call several times a frame for more precise touch timestamps
    void HandleEvent(const SDL_Event& event);
    const Input& Frame(Vec2 window);  // the input since the last call; `window` is its size in pixels

private:
    // Creates the SDL events for a key press that only X11 has reported.
    static std::vector<SDL_Event> RecoverKeyPress(const SDL_Event& event);
    void HandleComposition(const std::string& text);
    void HandleText(const std::string& text);
    void HandleKey(const SDL_Event& event);
    void SetKeyState(size_t key, bool isDown);
    void Suspend(bool suspended);

    Fingers fingers_, otherButtons_;
    Input nextInput_;
    Vec2 window_;
    std::string composed_;        // the text that the input method last composed
    size_t composedStart_ = 0;    // its position in `nextInput_.typed`
    std::string unfinishedText_;  // unfinished text when typing ended, which the text field has kept
    std::map<size_t, Vec2> keyPositions_;
    bool suspended_ = false;
};

}
