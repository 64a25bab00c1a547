#pragma once
#include "host/input/fingers.h"

#include <map>

union SDL_Event;

namespace velmorine::host {

// Collects the player's input from SDL events.
class InputReader {
public:
    InputReader();
    void PollEvents();  // call this several times per frame to get more precise timestamps
    void HandleEvent(const SDL_Event& event);
    const Input& ReadInput(Vec2 windowSize);  // returns the input since the last call; `windowSize` is in pixels

private:
    // Creates the events for a key press that SDL may have missed.
    static std::vector<SDL_Event> RecoverKeyPress(const SDL_Event& event);
    void HandleComposition(const std::string& text);
    void HandleText(const std::string& text);
    void HandleKey(const SDL_Event& event);
    void SetKeyState(size_t key, bool isDown);
    void SetSuspended(bool suspended);

    Fingers fingers_, otherButtonTouches_;
    Input nextInput_;
    Vec2 windowSize_;
    std::string undeliveredText_;  // composed text that the input method may still deliver
    size_t undeliveredStart_ = 0;  // where to insert that text into `nextInput_.typedText`
    // Text that was still being composed when typing ended. InputField keeps it, so it is ignored if the input method
    // delivers it later.
    std::string ignoredText_;
    std::map<size_t, Vec2> keyPositions_;
    bool isSuspended_ = false;
};

}
