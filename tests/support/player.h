#pragma once
#include "host/engine.h"

namespace velmorine {

// Simulates a person playing the game, without a window and in simulated time.
class Player {
public:
    Player();
    host::Engine engine;
    host::Scene& scene = engine.scene;
    host::Canvas& canvas = engine.canvas;

    void Run(double seconds = 0);  // in frames of 1/60 s, at least one
    bool isAway = false;           // simulates another window having the focus

    // Presses the first object with this name whose centre can be touched, for `seconds`. Returns false if there is
    // none, for example because the object is hidden or covered.
    bool Press(std::string_view name, double seconds = 0);
    // Positions are in window pixels, with y upwards. A drag pauses before it ends; a flick doesn't.
    void Drag(host::Vec2 from, host::Vec2 to);
    void Flick(host::Vec2 from, host::Vec2 to);
    void TurnWheel(host::Vec2 position, float steps);
    void Touch(std::vector<host::Touch> fingers);  // touches with several fingers in one frame
    void Type(const std::string& text);
    void PressKey(host::Key key, bool control = false);

    std::string Read(std::string_view name);       // the object's text, or "" if it is missing or inactive
    void SaveScreenshot(const std::string& name);  // saves a screenshot as build/pictures/<name>.png
    // Returns whether the last frame looks the same as if everything had been repainted.
    bool IsFullyRepainted();

private:
    void RunFrame(host::Input input = {});
    void Hold(host::Vec2 position);
    void ReleaseTouch();
    std::vector<host::Touch> touches_;
};

}
