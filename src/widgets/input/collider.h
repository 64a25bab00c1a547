#pragma once
#include "host/canvas/touchable.h"

namespace velmorine {

// Lets fingers touch the widget beside it, wherever that is drawn and nothing lies over it. Without a picture, a
// UITexture does. Its object hears of them from UICamera.
class UICollider : public host::Touchable {
public:
    void Cover(host::Place place);  // for the panel, as it draws the widget

    void Created() override;
    void Draw(host::Place&) override {}  // not in the order of the tree
    void OnDown(const host::Pointer& pointer) override;
    void OnHold(const host::Pointer& pointer) override;
    void OnUp(const host::Pointer& pointer) override;
    bool TakesDrags(host::Vec2 way) const override;
    void OnDeselect() override;
    void OnType(const host::Input& input) override;
};

}
