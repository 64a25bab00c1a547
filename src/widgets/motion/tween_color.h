#pragma once
#include "widgets/image/mesh_renderer.h"
#include "widgets/motion/tweener.h"
#include "widgets/widget.h"

namespace velmorine {

// Animates the colour of the first widget on or below its object, the mesh on its object, and all added widgets.
class TweenColor : public UITweener {
public:
    host::Color from, to;

    host::Color color();
    void SetColor(host::Color color);
    void AddWidget(UIWidget* widget) { addedWidgets_.push_back(widget); }
    void RemoveWidget(UIWidget* widget) {
        std::erase_if(addedWidgets_, [&](UIWidget* other) { return other == widget; });
    }

    // Animates the colour from its current value to `color`. If `duration` is 0, applies `color` immediately.
    static TweenColor& Begin(host::SceneObject& object, float duration, host::Color color);

    static void VisitFields(auto& visit) {
        UITweener::VisitFields(visit), visit("from", &TweenColor::from), visit("to", &TweenColor::to);
    }

private:
    void OnUpdate(float value, bool isFinished) override;
    void FindTargets();
    Ref<UIWidget> widget_;
    Ref<UIMeshRenderer> mesh_;
    std::vector<Ref<UIWidget>> addedWidgets_;
};

}
