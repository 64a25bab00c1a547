#pragma once
#include "host/canvas/selectable.h"

namespace velmorine::host {

// A value between two others, set by a touch or a drag along its rectangle.
class Slider : public Selectable {
public:
    float min = 0, max = 1;
    bool whole = false, vertical = false;  // whole: only integers
    std::function<void()> change;          // the layout's: `void OnVolume(Slider& slider)`
    Listeners<float> changed;
    Ref<SceneObject> handle;  // stands at the value
    Ref<SceneObject> bar;     // reaches from the start to the value

    float value() const { return value_; }
    void Set(float value);  // between min and max; whoever listens hears of a change at once
    void SetQuietly(float value);

    void Draw(Place& place) override;
    void OnDown(const Pointer& pointer) override;
    bool TakesDrags(Vec2) const override { return true; }
    void OnDrag(const Pointer& pointer) override;
    static void Fields(auto& f) {
        Selectable::Fields(f), f("min", &Slider::min), f("max", &Slider::max), f("value", &Slider::value_);
        f("whole", &Slider::whole), f("vertical", &Slider::vertical), f("change", &Slider::change);
        f("handle", &Slider::handle, true), f("bar", &Slider::bar, true);
    }

protected:
    float length_ = 0;  // of the handle, as a part of the whole

private:
    float PartAt(const Pointer& pointer) const;
    float value_ = 0, grip_ = 0;
    Affine toScreen_;
    Rect rect_;
};

// Shows which part of something is seen, and moves it: 0 is the bottom, or the left. A ScrollView or List that knows it
// keeps it in step.
class Scrollbar : public Slider {
public:
    float size = 1;  // of the part that is seen, from 0 to 1; the handle is as long
    void Draw(Place& place) override { length_ = size, Slider::Draw(place); }
    static void Fields(auto& f) { Slider::Fields(f), f("size", &Scrollbar::size); }
};

}
