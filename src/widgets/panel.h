#pragma once
#include "widgets/widget.h"

namespace velmorine {

class UIRectCulling;
class UIRoot;

// Draws all widgets below it, except those of a panel further down, where it stands in the tree: with the opacity and
// clip of its place and of the Groups and Masks on the way, and under the texts, buttons and other things of the canvas
// that stand below it. Panels below a UIRoot are drawn with that instead: the one with the greatest z first, then by
// `sorting`, then as they stand.
class UIPanel : public host::Component {
public:
    enum Clipping { None, HardClip, AlphaClip, SoftClip };
    Clipping clipping = None;         // what of its widgets lies outside the clip area is not seen
    host::Vec2 clipCenter, clipSize;  // from its pivot, in its own units; a size of 0 is that of the screen
    host::Vec2 clipSoftness{40, 40};  // units over which a SoftClip fades
    int sorting = 0;
    bool isHit = true;  // set by the input: the last touch lay inside the clip area

    host::Rect ClipArea() const;                 // in its own units
    host::Rect ScreenArea() const;               // that of a panel in the middle of the screen that shows all of it
    bool Shows(host::Vec2 worldPosition) const;  // that point is not clipped

    std::vector<Ref<UIWidget>> widgets() const;         // that it draws, as they stand in the tree
    int FindWidgetIndex(const UIWidget& widget) const;  // among these; -1 if it is none of them
    int FindWidgetIndexByTrans(const host::SceneObject& object) const;
    bool CheckVisible(UIWidget& widget) const;  // a part of it is not clipped
    bool IsVisible(UIWidget& widget) const;     // and neither it nor anything above it is switched off or hidden

    // The one that an object's widgets belong to. Where there is none, the topmost object above it gets one, if wanted.
    static UIPanel* Find(host::SceneObject& object, bool createIfMissing = true);
    // Widgets share the layer of their panel. This puts all below an object on one, except for panels and what is
    // theirs; a panel that goes to another layer takes its own along.
    static void SetChildLayer(host::SceneObject& object, int layer);

    // Lets objects below it sleep for as long as they are not to be seen, with a UIRectCulling beside it.
    UIRectCulling& OpenRectCulling();
    void ResetRectCulling();  // anew, with none
    void CloseRectCulling();  // they stay as they are
    void AddCullingObject(host::SceneObject& object, bool includeInactive);
    void AddCullingObjects(const std::vector<Ref<host::SceneObject>>& objects, bool includeInactive) {
        OpenRectCulling();
        for (host::SceneObject* each : objects)
            if (each) AddCullingObject(*each, includeInactive);
    }

    // How far a rectangle, in the panel's units, must move to lie inside the clip area.
    host::Vec2 CalculateConstrainOffset(const host::Rect& rect) const;
    // Brings the widgets on and below the target back into the clip area, at once or with a spring. False if they lie
    // inside. Whoever knows their bounds, in the panel's units, can give them: at once, they move along.
    bool ConstrainTargetToBounds(host::SceneObject& target, bool immediate);
    bool ConstrainTargetToBounds(host::SceneObject& target, host::Rect& bounds, bool immediate);

    UIRoot* root() const;
    void Clip(host::Place& place) const;  // to its clip area
    void CheckLayer();                    // as it is drawn

    void Enabled() override;
    void Disabled() override;
    void Draw(host::Place& place) override;
    static void Fields(auto& f) {
        Component::Fields(f), f("clipping", &UIPanel::clipping), f("clipCenter", &UIPanel::clipCenter);
        f("clipSize", &UIPanel::clipSize), f("clipSoftness", &UIPanel::clipSoftness), f("sorting", &UIPanel::sorting);
    }

private:
    std::optional<int> layer_;  // that its widgets are on
};

}
