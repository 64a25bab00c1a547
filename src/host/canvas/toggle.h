#pragma once
#include "host/canvas/selectable.h"

namespace velmorine::host {

class ToggleGroup;

// Is on or off. Whoever changes it, by a touch or by code, its listeners hear of it at once.
class Toggle : public Selectable {
public:
    std::function<void()> change;  // the layout's: `void OnSound(Toggle& toggle)`
    Listeners<bool> changed;
    Ref<Graphic> check;                // seen while it is on
    Ref<SceneObject> onlyOn, onlyOff;  // shown while it is on, or off
    Ref<SceneObject> knob;             // slides from the left end to the right one
    Ref<ToggleGroup> group;            // unless it is set: the nearest above

    bool on() const { return on_; }
    void Set(bool on);                      // where the value stays, nobody hears of it
    void Join(ToggleGroup& group);          // in place of its own
    void SetQuietly(bool on) { on_ = on; }  // nobody hears of it, and the others of its group stay as they are

    void Created() override;
    void Draw(Place& place) override;
    void OnClick(const Pointer&) override;
    static void Fields(auto& f) {
        Selectable::Fields(f), f("on", &Toggle::on_), f("change", &Toggle::change), f("check", &Toggle::check, true);
        f("onlyOn", &Toggle::onlyOn, true), f("onlyOff", &Toggle::onlyOff, true), f("knob", &Toggle::knob, true),
            f("group", &Toggle::group, true);
    }

private:
    void Tell();
    bool on_ = false;
    float slid_ = -1;  // from 0 = off to 1 = on; below 0 before it was seen
};

// At most one of its toggles is on.
class ToggleGroup : public Component {
public:
    bool mayBeNone = false;  // else the one that is on cannot be touched off
    Toggle* Active() const;  // the first that is on and active
    const std::vector<Ref<Toggle>>& toggles() const { return toggles_; }
    static void Fields(auto& f) { Component::Fields(f), f("mayBeNone", &ToggleGroup::mayBeNone); }

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};

}
