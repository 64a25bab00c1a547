#pragma once
#include "host/canvas/canvas.h"
#include "host/canvas/listeners.h"

namespace velmorine::host {

// Anything that takes a finger. It covers what lies below it. All of them on one object are told of a touch.
//
// What is touched hears OnDown, OnHold, OnUp and OnClick; OnExit and OnEnter where the finger slides off it and back.
// Once the finger drags, the nearest one from there up that takes such a drag hears of it. If that is another object,
// such as the list that a button stands in, the button is let go first, and not clicked.
class Touchable : public Component {
public:
    void Draw(Place& place) override;

    virtual void OnDown(const Pointer&) {}
    virtual void OnHold(const Pointer&) {}  // each frame until OnUp
    virtual void OnExit(const Pointer&) {}
    virtual void OnEnter(const Pointer&) {}
    virtual void OnUp(const Pointer&) {}
    virtual void OnClick(const Pointer&) {}  // released where it was pressed, without a drag

    virtual bool TakesDrags(Vec2 /*way*/) const { return false; }
    virtual void OnGrab() {}  // a finger is down on it, or on something in it that does not move by itself
    virtual void OnBeginDrag(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnEndDrag(const Pointer&) {}
    virtual void OnLetGo() {}
    virtual bool TakesWheel() const { return false; }
    virtual void OnWheel(float /*steps*/) {}

    virtual void OnSelect() {}  // see Canvas::Select
    virtual void OnDeselect() {}
    virtual void OnType(const Input&) {}  // each frame while it is selected
};

// The same for who does not want a class of his own for it.
class TouchEvents : public Touchable {
public:
    bool drags = false;
    std::function<void()> down, up, exit, click;  // the layout's
    Listeners<const Pointer&> onDown, onUp, onEnter, onExit, onClick, onBeginDrag, onDrag, onEndDrag;

    void OnDown(const Pointer& pointer) override { Tell(down, onDown, pointer); }
    void OnUp(const Pointer& pointer) override { Tell(up, onUp, pointer); }
    void OnEnter(const Pointer& pointer) override { onEnter(pointer); }
    void OnExit(const Pointer& pointer) override { Tell(exit, onExit, pointer); }
    void OnClick(const Pointer& pointer) override { Tell(click, onClick, pointer); }
    bool TakesDrags(Vec2) const override { return drags; }
    void OnBeginDrag(const Pointer& pointer) override { onBeginDrag(pointer); }
    void OnDrag(const Pointer& pointer) override { onDrag(pointer); }
    void OnEndDrag(const Pointer& pointer) override { onEndDrag(pointer); }
    static void Fields(auto& f) {
        Touchable::Fields(f), f("drags", &TouchEvents::drags), f("down", &TouchEvents::down);
        f("up", &TouchEvents::up), f("exit", &TouchEvents::exit), f("click", &TouchEvents::click);
    }

private:
    static void Tell(std::function<void()> own, Listeners<const Pointer&>& others, const Pointer& pointer) {
        if (own) own();
        others(pointer);
    }
};

}
