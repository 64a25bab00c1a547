#pragma once
#include "host/canvas/selectable.h"

namespace velmorine::host {

class ToggleGroup;

// An on/off switch.
class Toggle : public Selectable {
public:
    // Called when the toggle is switched on or off, except by SetWithoutNotifying().
    std::function<void()> changeAction;
    Listeners<bool> onChanged;
    Ref<Graphic> check;                // visible while the toggle is on
    Ref<SceneObject> onlyOn, onlyOff;  // objects that are only visible while the toggle is on, or while it is off
    Ref<SceneObject> knob;             // slides to the right when the toggle is switched on
    Ref<ToggleGroup> group;            // the toggle's group; if null, the toggle joins the nearest group above it

    bool isOn() const { return isOn_; }
    void Set(bool on);                 // calls the listeners if the value changes
    void Join(ToggleGroup& newGroup);  // moves the toggle to this group
    // Doesn't call listeners or switch off other toggles in the group.
    void SetWithoutNotifying(bool on) { isOn_ = on; }

    void OnCreated() override;
    void Draw(DrawContext& context) override;
    void OnClick(const Pointer&) override;
    static void VisitFields(auto& visit) {
        Selectable::VisitFields(visit), visit("on", &Toggle::isOn_), visit("change", &Toggle::changeAction),
            visit("check", &Toggle::check, true);
        visit("onlyOn", &Toggle::onlyOn, true), visit("onlyOff", &Toggle::onlyOff, true),
            visit("knob", &Toggle::knob, true), visit("group", &Toggle::group, true);
    }

private:
    void NotifyChanged();
    bool isOn_ = false;
    // Position of the knob, from 0 (off) to 1 (on); negative until the toggle is first drawn.
    float slidePosition_ = -1;
};

// A group of toggles. Switching one on switches off the others.
class ToggleGroup : public Component {
public:
    bool allowsAllOff = false;     // whether the toggle that is on can be switched off
    Toggle* ActiveToggle() const;  // returns the toggle that is on and whose object is active, or null
    const std::vector<Ref<Toggle>>& toggles() const { return toggles_; }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("mayBeNone", &ToggleGroup::allowsAllOff);
    }

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};

}
