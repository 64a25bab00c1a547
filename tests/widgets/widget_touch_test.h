#pragma once
#include "host/device/device.h"
#include "widgets/widget_test.h"

namespace velmorine {

// Simulates touches. Positions are relative to the centre of the screen.
class WidgetTouchTest : public WidgetTest {
protected:
    WidgetTouchTest() { player.canvas.doubleClickTime = 0; }  // these tests tap faster than any player
    void Touch(host::Touch::Phase phase, host::Vec2 at, int finger = 1) {
        host::Input input;
        input.touches = {{phase, finger, player.canvas.ToPixels(at)}};
        player.engine.RunFrame(input, 1 / 60.0, false);
    }
    void TouchDown(host::Vec2 at) { Touch(host::Touch::Began, at); }
    void Move(host::Vec2 at) { Touch(host::Touch::Moved, at); }
    void TouchUp(host::Vec2 at) { Touch(host::Touch::Ended, at); }
    void Tap(host::Vec2 at) { TouchDown(at), TouchUp(at); }
};

}
