#pragma once
#include "host/engine.h"

namespace velmorine {

// Plays like a person, without a window and on a clock of its own: sees what was drawn, touches what can be touched.
class Player {
public:
    Player();
    host::Engine engine;
    host::Scene& scene = engine.scene;
    host::Canvas& canvas = engine.canvas;

    void Run(double seconds = 0);  // in frames of 1/60 s, at least one
    bool isAway = false;           // at another window

    // The first thing of that name whose middle a finger reaches. False if there is none: it is not to be seen, or
    // something lies over it.
    bool Press(std::string_view name, double seconds = 0);
    // Pixels of the window, y up. A drag comes to rest before it lets go; a flick does not.
    void Drag(host::Vec2 from, host::Vec2 to);
    void Flick(host::Vec2 from, host::Vec2 to);
    void Turn(host::Vec2 at, float steps);         // the wheel
    void Touch(std::vector<host::Touch> fingers);  // all that are there in this frame
    void Type(const std::string& text);
    void Stroke(host::Key key, bool control = false);

    std::string Read(std::string_view name);    // the text that stands there, empty if none is to be seen
    void TakePicture(const std::string& name);  // build/pictures/<name>.png
    // The last picture is as if all of it had been painted anew, also where nothing seemed to have changed.
    bool IsPictureWhole();

private:
    void Frame(host::Input input = {});
    void Hold(host::Vec2 at);
    void LetGo();
    std::vector<host::Touch> held_;
};

}
