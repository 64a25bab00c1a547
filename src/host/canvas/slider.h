#pragma once
#include "host/canvas/selectable.h"

namespace velmorine::host {

// A slider for choosing a number between `min` and `max` by touching or dragging.
class Slider : public Selectable {
public:
    float min = 0, max = 1;
    bool whole = false, vertical = false;  // `whole` only allows integers
    // Called when the value changes, except by SetQuietly().
    std::function<void()> change;
    Listeners<float> changed;
    Ref<SceneObject> handle;  // moves to the position of the current value
    Ref<SceneObject> bar;     // fills the slider from its start to the current value

    float value() const { return value_; }
    void Set(float value);  // changes the value, within its limits, and calls the listeners
    void SetQuietly(float value);

    void Draw(DrawContext& context) override;
    void OnDown(const Pointer& pointer) override;
    bool TakesDrags(Vec2) const override { return true; }
    void OnDrag(const Pointer& pointer) override;
    static void Fields(auto& field) {
        Selectable::Fields(field), field("min", &Slider::min), field("max", &Slider::max),
            field("value", &Slider::value_);
        field("whole", &Slider::whole), field("vertical", &Slider::vertical), field("change", &Slider::change);
        field("handle", &Slider::handle, true), field("bar", &Slider::bar, true);
    }

protected:
    float handleLength_ = 0;  // length of the handle, as a fraction of the slider's

private:
    float FractionAt(const Pointer& pointer) const;
    float value_ = 0, gripOffset_ = 0;
    Affine toScreen_;
    Rect rect_;
};

// The scrollbar of a ScrollView or List. The value 0 is the bottom or left end.
class Scrollbar : public Slider {
public:
    float size = 1;  // visible fraction of the content, from 0 to 1, which determines the handle's length
    void Draw(DrawContext& context) override { handleLength_ = size, Slider::Draw(context); }
    static void Fields(auto& field) { Slider::Fields(field), field("size", &Scrollbar::size); }
};

}
