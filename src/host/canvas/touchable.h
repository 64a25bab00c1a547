#pragma once
#include "host/canvas/canvas.h"
#include "host/canvas/listeners.h"

namespace velmorine::host {

// Receives touches and keeps them from reaching the objects below. A drag goes to the nearest object that accepts it:
// the touched object or one of its ancestors. For example, dragging a button in a list scrolls the list instead of
// clicking the button.
class Touchable : public Component {
public:
    void Draw(DrawContext& context) override;

    virtual void OnDown(const Pointer&) {}
    virtual void OnHold(const Pointer&) {}  // called each frame until OnUp(), even if the touch has left the object
    virtual void OnExit(const Pointer&) {}
    virtual void OnEnter(const Pointer&) {}
    virtual void OnUp(const Pointer&) {}
    virtual void OnClick(const Pointer&) {}  // called if the touch ended on the object that was pressed, without a drag

    virtual bool AcceptsDrag(Vec2 /*movement*/) const { return false; }
    virtual void OnGrab() {}  // called when this object or one of its descendants is pressed
    virtual void OnBeginDrag(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnEndDrag(const Pointer&) {}
    virtual void OnGrabEnd() {}
    virtual bool AcceptsWheel() const { return false; }
    virtual void OnWheel(float /*steps*/) {}

    virtual void OnSelect() {}  // called when this object starts to receive typed text
    virtual void OnDeselect() {}
    virtual void OnType(const Input&) {}  // called each frame while this object receives typed text
};

// Reports touches to callbacks, so that simple cases don't need their own subclass of Touchable.
class TouchEvents : public Touchable {
public:
    bool drags = false;
    std::function<void()> downAction, upAction, exitAction, clickAction;  // can be set by layouts
    Listeners<const Pointer&> onDown, onUp, onEnter, onExit, onClick, onBeginDrag, onDrag, onEndDrag;

    void OnDown(const Pointer& pointer) override { Notify(downAction, onDown, pointer); }
    void OnUp(const Pointer& pointer) override { Notify(upAction, onUp, pointer); }
    void OnEnter(const Pointer& pointer) override { onEnter(pointer); }
    void OnExit(const Pointer& pointer) override { Notify(exitAction, onExit, pointer); }
    void OnClick(const Pointer& pointer) override { Notify(clickAction, onClick, pointer); }
    bool AcceptsDrag(Vec2) const override { return drags; }
    void OnBeginDrag(const Pointer& pointer) override { onBeginDrag(pointer); }
    void OnDrag(const Pointer& pointer) override { onDrag(pointer); }
    void OnEndDrag(const Pointer& pointer) override { onEndDrag(pointer); }
    static void VisitFields(auto& visit) {
        Touchable::VisitFields(visit), visit("drags", &TouchEvents::drags), visit("down", &TouchEvents::downAction);
        visit("up", &TouchEvents::upAction), visit("exit", &TouchEvents::exitAction),
            visit("click", &TouchEvents::clickAction);
    }

private:
    static void Notify(std::function<void()> actionFromLayout, Listeners<const Pointer&>& listeners,
                       const Pointer& pointer) {
        if (actionFromLayout) actionFromLayout();
        listeners(pointer);
    }
};

}
