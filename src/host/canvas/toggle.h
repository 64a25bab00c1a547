#pragma once
#include "host/canvas/selectable.h"

namespace velmorine::host {

class ToggleGroup;

// An on/off control. Listeners are called when it is switched, except by SetQuietly().
class Toggle : public Selectable {
public:
    // Called when the toggle is switched.
    std::function<void()> change;
    Listeners<bool> changed;
    Ref<Graphic> check;                // visible while the toggle is on
    Ref<SceneObject> onlyOn, onlyOff;  // objects that are only visible while the toggle is on, or while it is off
    Ref<SceneObject> knob;             // slides to the right when the toggle is switched on
    Ref<ToggleGroup> group;            // the group of this toggle; if null, the toggle joins the nearest group above it

    bool on() const { return on_; }
    void Set(bool on);                      // calls the listeners if the value changes
    void Join(ToggleGroup& newGroup);       // moves the toggle to this group
    void SetQuietly(bool on) { on_ = on; }  // doesn't call listeners, and doesn't switch off other toggles in the group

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
    // Position of the knob, from 0 (off) to 1 (on); negative until the toggle is first drawn.
    float slidePosition_ = -1;
};

// A group of toggles of which only one can be on.
class ToggleGroup : public Component {
public:
    bool mayBeNone = false;  // whether all toggles of the group may be off
    Toggle* Active() const;  // returns the toggle that is on, or null
    const std::vector<Ref<Toggle>>& toggles() const { return toggles_; }
    static void Fields(auto& field) { Component::Fields(field), field("mayBeNone", &ToggleGroup::mayBeNone); }

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};

}
