#pragma once
#include "widgets/input/collider.h"

namespace velmorine {

// A button that a screen finds by itself, from where its finger is.
class UIButtonCode : public host::Component {
public:
    host::Rect rect;         // in its parent's units, from the pivot of that. Without one, it is its collider's
    bool isDynamic = false;  // it is taken anew each time that it becomes active, since it may have moved

    UICollider* buttonCollider();  // that of its own object, if it was given none
    void SetButtonCollider(UICollider* collider);

    void Enabled() override {
        if (rect.Empty() || isDynamic) SetButtonCollider(buttonCollider());
    }
    void Switched() override {
        if (enabled) Enabled();
    }
    static void Fields(auto& f) {
        Component::Fields(f), f("rect", &UIButtonCode::rect), f("isDynamic", &UIButtonCode::isDynamic);
        f("buttonCollider", &UIButtonCode::buttonCollider_, true);
    }

private:
    Ref<UICollider> buttonCollider_;
};

}
