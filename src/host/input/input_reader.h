#pragma once
#include "host/input/fingers.h"

#include <map>

union SDL_Event;

namespace velmorine::host {

// Collects the player's input from SDL events.
class InputReader {
public:
    InputReader();
    void Gather();                      // call this several times a frame to get more precise touch times
    void Take(const SDL_Event& event);  // handles a single event, as Gather does
    const Input& Frame(Vec2 window);    // the input since the last call; `window` is its size in pixels

private:
    static std::vector<SDL_Event> PressOf(const SDL_Event& event);  // for a key press that only X11 has reported
    void TakeComposing(const std::string& text);
    void TakeText(const std::string& text);
    void TakeKey(const SDL_Event& event);
    void Turn(size_t key, bool down);
    void Suspend(bool suspended);

    Fingers fingers_, otherButtons_;
    Input next_;
    Vec2 window_;
    std::string composed_;   // what the input method last composed
    size_t composedAt_ = 0;  // its position in `next_.typed`
    std::string leftOver_;   // unfinished text when typing ended, which the text field has kept
    std::map<size_t, Vec2> keyPlaces_;
    bool suspended_ = false;
};

}
