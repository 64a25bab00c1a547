#pragma once
#include "widgets/input/collider.h"

namespace velmorine {

// Stores a button's area.
class UIButtonCode : public host::Component {
public:
    host::Rect rect;         // in the parent's units, relative to its pivot; if empty, taken from the collider
    bool isDynamic = false;  // updates `rect` from the collider whenever the button becomes active

    UICollider* buttonCollider();  // defaults to the collider on the same object
    void SetButtonCollider(UICollider* collider);

    void OnEnabled() override {
        if (rect.IsEmpty() || isDynamic) SetButtonCollider(buttonCollider());
    }
    void OnEnabledChanged() override {
        if (enabled) OnEnabled();
    }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("rect", &UIButtonCode::rect), visit("isDynamic", &UIButtonCode::isDynamic);
        visit("buttonCollider", &UIButtonCode::buttonCollider_, true);
    }

private:
    Ref<UICollider> buttonCollider_;
};

}
