#pragma once
#include "host/canvas/canvas.h"

#include <any>
#include <array>

namespace velmorine {

class UIPanel;

// Base class for everything that a UIPanel draws. A widget belongs to the nearest panel on or above its object. A
// panel's widgets are sorted by z (greatest first), `depth` (lowest first) and tree order. Their position, size and
// pivot come from the object's box.
class UIWidget : public host::Component {
public:
    host::Color color;
    int depth = 0;
    std::shared_ptr<host::Material> material;  // if null, the atlas's material is used, if there is one
    bool additive = false;
    class UICollider* collider = nullptr;  // the collider on the same object, if any
    static constexpr int TAG_CAPACITY = 4;
    std::array<std::any, TAG_CAPACITY> uiTag;  // free for use by other code

    host::Vec2 size() const;  // in units; to change it, set the object's box
    UIPanel* panel() const;   // null if there is none, in which case the widget isn't drawn
    void CheckLayer();        // moves the object to the panel's layer if necessary

    // Compares the drawing order of two widgets of a panel: negative if `left` is drawn first, 0 if tree order decides.
    static int CompareFunc(const UIWidget& left, const UIWidget& right);

    // Draws the widget, tinted with `color`.
    virtual void OnFill(const host::DrawContext& context, const host::Paint& paint) = 0;

    // The natural size of the content. MakePixelPerfect() normally applies it, and aligns the widget to whole units.
    virtual host::Vec2 NativeSize() { return size(); }
    virtual void MakePixelPerfect();

    // Margins that were trimmed from the image, as fractions of the remaining size. `min` holds left and bottom, `max`
    // right and top.
    virtual host::Rect TrimmedMargins() { return {}; }
    // Returns `rect`, the object's rectangle, moved to allow for trimmed margins.
    host::Rect ImageRect(const host::Rect& rect);

    void OnStarted() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("color", &UIWidget::color), visit("depth", &UIWidget::depth);
        visit("additive", &UIWidget::additive);
    }

protected:
    void Resize(host::Vec2 size);
};

}
