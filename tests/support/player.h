#pragma once
#include "host/canvas/canvas.h"

namespace velmorine {

// Plays like a person, without a window and on a clock of its own: sees what was drawn, touches what can be touched.
class Player {
public:
    Player();
    host::Scene scene;
    host::Canvas canvas;

    void Run(double seconds = 0);               // in frames of 1/60 s, at least one
    bool Press(std::string_view name);          // false if it is not to be seen, or if something lies over it
    void Drag(host::Vec2 from, host::Vec2 to);  // pixels of the window, y up
    std::string Read(std::string_view name);    // the text that stands there, empty if none is to be seen
    void TakePicture(const std::string& name);  // "pictures/<name>.png", beside the program
};

}
