/*
 * Hands an object's input events to any number of registered listeners. Each handler is registered
 * by name in VisitFields() and calls the matching listener list. OnDrag() receives no argument and
 * passes on UICamera's current touch, so it needs one to be set.
 */
#pragma once
#include "host/canvas/listeners.h"
#include "widgets/input/camera.h"

#include <any>

namespace velmorine {

// Lets any code listen to an object's input events without writing a component for them.
class UIEventListener : public host::Component {
public:
    host::Listeners<> onSubmit, onClick;
    host::Listeners<bool> onPress, onSelect;
    host::Listeners<const MouseOrTouch&> onDrag;
    host::Listeners<host::SceneObject&> onDrop;
    host::Listeners<std::string> onInput;
    host::Listeners<int> onKey;
    std::any parameter;  // free for use by the listeners

    // Repeated calls return the same component, so the listeners of different callers collect
    // there.
    static UIEventListener& Get(host::SceneObject& object) {  // adds a listener component if there is none
        auto* listener = object.Get<UIEventListener>();
        return listener ? *listener : object.Add<UIEventListener>();
    }

    void OnSubmit() { onSubmit(); }
    void OnClick() { onClick(); }
    void OnPress(bool isPressed) { onPress(isPressed); }
    void OnSelect(bool isSelected) { onSelect(isSelected); }
    void OnDrag() { onDrag(*UICamera::currentTouch); }
    void OnDrop(host::SceneObject& dragged) { onDrop(dragged); }
    void OnInput(std::string text) { onInput(text); }
    void OnKey(int key) { onKey(key); }
    static void VisitFields(auto& visit) {
        using Self = UIEventListener;
        Component::VisitFields(visit), visit("OnSubmit", &Self::OnSubmit), visit("OnClick", &Self::OnClick),
            visit("OnPress", &Self::OnPress);
        // Registering "OnDrag" also makes UICollider::AcceptsDrag() return true for the object,
        // even if `onDrag` has no listeners.
        visit("OnSelect", &Self::OnSelect), visit("OnDrag", &Self::OnDrag), visit("OnDrop", &Self::OnDrop);
        visit("OnInput", &Self::OnInput), visit("OnKey", &Self::OnKey);
    }
};

}
