#pragma once
#include "host/input/fingers.h"

#include <map>

union SDL_Event;

namespace velmorine::host {

// Collects the player's input from SDL events.
class InputReader {
public:
    InputReader();
    void PollEvents();  // call this several times a frame, for more precise timestamps
    void HandleEvent(const SDL_Event& event);
    const Input& Frame(Vec2 window);  // returns the input since the last call; `window` is the window's size in pixels

private:
    // Creates the events for a pressed key that SDL has missed.
    static std::vector<SDL_Event> RecoverKeyPress(const SDL_Event& event);
    void HandleComposition(const std::string& text);
    void HandleText(const std::string& text);
    void HandleKey(const SDL_Event& event);
    void SetKeyState(size_t key, bool isDown);
    void Suspend(bool suspended);

    Fingers fingers_, otherButtons_;
    Input nextInput_;
    Vec2 window_;
    std::string composed_;      // the text that the input method was last composing
    size_t composedStart_ = 0;  // position of this text in `nextInput_.typed`
    // The text that was still being composed when typing ended; the text field has already kept it.
    std::string unfinishedText_;
    std::map<size_t, Vec2> keyPositions_;
    bool suspended_ = false;
};

}
