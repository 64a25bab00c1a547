#pragma once
#include "host/input/fingers.h"

#include <map>

union SDL_Event;

namespace velmorine::host {

// Gathers what the player does, from the system's events.
class InputReader {
public:
    InputReader();
    void Gather();                      // may be called often within a frame: touches then know their time better
    void Take(const SDL_Event& event);  // one event, as Gather does with each
    const Input& Frame(Vec2 window);    // its size in pixels; what was gathered since the last frame

private:
    static std::vector<SDL_Event> PressOf(const SDL_Event& event);  // of a key, as the window system tells it
    void TakeComposing(const std::string& text);
    void TakeText(const std::string& text);
    void TakeKey(const SDL_Event& event);
    void Turn(size_t key, bool down);
    void Suspend(bool suspended);

    Fingers fingers_, otherButtons_;
    Input next_;
    Vec2 window_;
    std::string composed_;   // what the input method last put together,
    size_t composedAt_ = 0;  // and where it belongs in what is typed
    std::string leftOver_;   // what it still put together when typing ended, which the text field has kept
    std::map<size_t, Vec2> keyPlaces_;
    bool suspended_ = false;
};

}
