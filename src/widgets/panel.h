#pragma once
#include "widgets/widget.h"

namespace velmorine {

class UIRectCulling;
class UIRoot;

// Draws the widgets on and below its object, except those of nested panels. Groups and Masks apply as usual. Other
// canvas elements below the panel, such as texts, are drawn in front of its widgets. Panels below a UIRoot are drawn by
// that root instead, sorted by z (greatest first), `sorting` and tree order.
class UIPanel : public host::Component {
public:
    enum Clipping { None, HardClip, AlphaClip, SoftClip };
    Clipping clipping = None;         // how the panel's contents are cut off at the clip area
    host::Vec2 clipCenter, clipSize;  // in local units, relative to the pivot; size 0 means the screen's size
    host::Vec2 clipSoftness{40, 40};  // units over which SoftClip fades out
    int sorting = 0;
    bool isHit = true;  // false if the position last checked by UICamera::Raycast() was clipped

    host::Rect ClipArea() const;                       // in local units
    host::Rect ScreenArea() const;                     // as large as the screen, centred on the panel's pivot
    bool IsVisibleAt(host::Vec2 worldPosition) const;  // false if this point is clipped

    std::vector<Ref<UIWidget>> widgets() const;         // active widgets that belong to this panel, in tree order
    int FindWidgetIndex(const UIWidget& widget) const;  // index in widgets(), or -1 if not found
    int FindWidgetIndexByTrans(const host::SceneObject& object) const;
    bool CheckVisible(UIWidget& widget) const;  // false if clipping hides the whole widget
    // Returns false if the widget is clipped completely, or if it or one of its parents is inactive or hidden.
    bool IsVisible(UIWidget& widget) const;

    // Returns the nearest panel on or above `object`, or null. If there is none and `createIfMissing` is true, adds a
    // panel to the topmost parent below the scene's root, if `object` has such a parent.
    static UIPanel* Find(host::SceneObject& object, bool createIfMissing = true);
    // Sets the layer of all objects below `object`, except for nested panels and their contents. Widgets must be on
    // their panel's layer, so the panel calls this when its own layer changes.
    static void SetChildLayer(host::SceneObject& object, int layer);

    // Enables the UIRectCulling on this panel's object, adding it if necessary. Objects added to the culling are
    // deactivated while they are out of view.
    UIRectCulling& OpenRectCulling();
    void ResetRectCulling();  // enables the culling with an empty list of objects
    void CloseRectCulling();  // ends the culling; objects keep their active state
    void AddCullingObject(host::SceneObject& object, bool includeInactive);
    void AddCullingObjects(const std::vector<Ref<host::SceneObject>>& objects, bool includeInactive) {
        OpenRectCulling();
        for (host::SceneObject* object : objects)
            if (object) AddCullingObject(*object, includeInactive);
    }

    // Returns how far `rect`, in local units, must move to be inside the clip area or, if it is larger, to cover it.
    host::Vec2 CalculateConstrainOffset(const host::Rect& rect) const;
    // Moves `target`, immediately or with a spring, to bring the widgets on and below it into the clip area. Returns
    // false if this isn't necessary. Callers that know the widgets' bounding box in local units can pass it as
    // `bounds`, which an immediate move updates.
    bool ConstrainTargetToBounds(host::SceneObject& target, bool immediate);
    bool ConstrainTargetToBounds(host::SceneObject& target, host::Rect& bounds, bool immediate);

    UIRoot* root() const;
    void Clip(host::DrawContext& context) const;  // restricts `context.clip` to the clip area, unless clipping is None
    void CheckLayer();                            // moves the widgets to the panel's layer if that has changed

    void OnEnabled() override;
    void OnDisabled() override;
    void Draw(host::DrawContext& context) override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("clipping", &UIPanel::clipping), visit("clipCenter", &UIPanel::clipCenter);
        visit("clipSize", &UIPanel::clipSize), visit("clipSoftness", &UIPanel::clipSoftness),
            visit("sorting", &UIPanel::sorting);
    }

private:
    std::optional<int> lastLayer_;  // the panel's layer at the last CheckLayer()
};

}
