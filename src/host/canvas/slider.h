#pragma once
#include "host/canvas/selectable.h"

namespace velmorine::host {

// A slider for choosing a number between `min` and `max`.
class Slider : public Selectable {
public:
    float min = 0, max = 1;
    bool integersOnly = false, vertical = false;  // `integersOnly` rounds values
    // Called when the value changes, except by SetWithoutNotifying().
    std::function<void()> changeAction;
    Listeners<float> onChanged;
    Ref<SceneObject> handle;  // moves to the position of the current value
    Ref<SceneObject> bar;     // fills the slider from its start to the current value

    float value() const { return value_; }
    void Set(float value);  // sets the value, limited to the range, and calls the listeners if it changes
    void SetWithoutNotifying(float value);

    void Draw(DrawContext& context) override;
    void OnDown(const Pointer& pointer) override;
    bool AcceptsDrag(Vec2) const override { return true; }
    void OnDrag(const Pointer& pointer) override;
    static void VisitFields(auto& visit) {
        Selectable::VisitFields(visit), visit("min", &Slider::min), visit("max", &Slider::max),
            visit("value", &Slider::value_);
        visit("whole", &Slider::integersOnly), visit("vertical", &Slider::vertical),
            visit("change", &Slider::changeAction);
        visit("handle", &Slider::handle, true), visit("bar", &Slider::bar, true);
    }

protected:
    float handleLength_ = 0;  // length of the handle as a fraction of the slider's length

private:
    float FractionAt(const Pointer& pointer) const;
    float value_ = 0, gripOffset_ = 0;
    Affine toScreen_;
    Rect rect_;
};

// The scrollbar of a ScrollView or List. The value 0 is the bottom or left end.
class Scrollbar : public Slider {
public:
    float size = 1;  // length of the handle as a fraction of the scrollbar's; set by the ScrollView or List
    void Draw(DrawContext& context) override { handleLength_ = size, Slider::Draw(context); }
    static void VisitFields(auto& visit) { Slider::VisitFields(visit), visit("size", &Scrollbar::size); }
};

}
