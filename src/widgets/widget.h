#pragma once
#include "host/canvas/canvas.h"

#include <any>
#include <array>

namespace velmorine {

class UIPanel;

// One thing that a panel draws. Place, size and pivot are those of its object's box. The nearest panel above draws it:
// those with a greater z first, then those of a lesser depth, then as they stand in the tree. What changes shows in the
// same frame; nobody needs to be told.
class UIWidget : public host::Component {
public:
    host::Color color;
    int depth = 0;
    std::shared_ptr<host::Material> material;  // none: a plain picture
    bool additive = false;
    class UICollider* collider = nullptr;  // the one beside it, if there is one
    static constexpr int TAG_CAPACITY = 4;
    std::array<std::any, TAG_CAPACITY> uiTag;  // whatever others want to keep with it

    host::Vec2 size() const;  // reference units; to change it, set the size of the box
    UIPanel* panel() const;   // null if nothing draws it
    void CheckLayer();        // its object goes to that of the panel, where it isn't

    // How two widgets of a panel follow each other: below 0 if the left one is drawn first, 0 if the tree decides.
    static int CompareFunc(const UIWidget& left, const UIWidget& right);

    // Draws it, in each frame in which it is seen. The colour is yet to be applied, opacity and clip come with `place`.
    virtual void OnFill(const host::Place& place, const host::Paint& paint) = 0;

    // The size that its picture has, and a place on whole units.
    virtual host::Vec2 NativeSize() { return size(); }
    virtual void MakePixelPerfect();

    // How much was trimmed off its picture, as parts of what is left: `min` on the left and below, `max` on the right
    // and above.
    virtual host::Rect Trimmed() { return {}; }
    // Where it shows: beside its object's rectangle, if its picture was trimmed on one side.
    host::Rect ShownIn(const host::Rect& rect);

    void Started() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("color", &UIWidget::color), f("depth", &UIWidget::depth);
        f("additive", &UIWidget::additive);
    }

protected:
    void Resize(host::Vec2 size);
};

}
