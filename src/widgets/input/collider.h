#pragma once
#include "host/canvas/touchable.h"

namespace velmorine {

// Makes the widget on the same object touchable, except for parts that are clipped. For an invisible touch area, add a
// UITexture without a texture. UICamera sends the touch events to the object.
class UICollider : public host::Touchable {
public:
    void AddTouchArea(host::DrawContext context);  // called whenever the widget is drawn

    void OnCreated() override;
    void Draw(host::DrawContext&) override {}  // replaced by AddTouchArea(), which follows the widgets' drawing order
    void OnDown(const host::Pointer& pointer) override;
    void OnHold(const host::Pointer& pointer) override;
    void OnUp(const host::Pointer& pointer) override;
    bool AcceptsDrag(host::Vec2 direction) const override;
    void OnDeselect() override;
    void OnType(const host::Input& input) override;
};

}
