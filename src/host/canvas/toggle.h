#pragma once
#include "host/canvas/selectable.h"

namespace velmorine::host {

class ToggleGroup;

// An on/off control. Listeners are called immediately when it is switched, by touch or with Set().
class Toggle : public Selectable {
public:
    // Called when the value changes. Layouts set it, for example to `void OnSound(Toggle& toggle)`.
    std::function<void()> change;
    Listeners<bool> changed;
    Ref<Graphic> check;                // visible while it is on
    Ref<SceneObject> onlyOn, onlyOff;  // visible only while it is on, or off
    Ref<SceneObject> knob;             // slides to the right when it is switched on
    Ref<ToggleGroup> group;            // if null, the toggle joins the nearest group above it

    bool on() const { return on_; }
    void Set(bool on);                      // only calls listeners if the value changes
    void Join(ToggleGroup& group);          // leaves its current group
    void SetQuietly(bool on) { on_ = on; }  // doesn't call listeners or change others in its group

    void Created() override;
    void Draw(DrawContext& context) override;
    void OnClick(const Pointer&) override;
    static void Fields(auto& field) {
        Selectable::Fields(field), field("on", &Toggle::on_), field("change", &Toggle::change),
            field("check", &Toggle::check, true);
        field("onlyOn", &Toggle::onlyOn, true), field("onlyOff", &Toggle::onlyOff, true),
            field("knob", &Toggle::knob, true), field("group", &Toggle::group, true);
    }

private:
    void NotifyChanged();
    bool on_ = false;
    float slidePosition_ = -1;  // from 0 (off) to 1 (on); below 0 until it is first drawn
};

// Switches off its other toggles when one is switched on.
class ToggleGroup : public Component {
public:
    bool mayBeNone = false;  // if false, the toggle that is on can't be switched off
    Toggle* Active() const;  // the first toggle that is on and whose object is active
    const std::vector<Ref<Toggle>>& toggles() const { return toggles_; }
    static void Fields(auto& field) { Component::Fields(field), field("mayBeNone", &ToggleGroup::mayBeNone); }

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};

}
