#pragma once
#include "host/canvas/listeners.h"
#include "host/clips/clips.h"
#include "widgets/widget.h"

namespace velmorine {

// A checkbox. Checkboxes with the same radioButtonRoot form a radio group.
class UICheckbox : public host::Component {
public:
    enum FLAG { Unchecked, Checked, Auto };  // Auto marks changes that the player didn't make

    Ref<UIWidget> checkSprite;  // visible while checked
    float time = 0.2f;          // fade duration of the sprite in seconds; 0 to disable
    std::vector<Ref<host::SceneObject>> checkVisibles, uncheckVisibles;
    std::vector<Ref<host::Component>> checkEnables, uncheckEnables;
    Ref<host::Clips> checkAnimation;  // played forwards when checked, backwards when unchecked
    bool startsChecked = true;
    Ref<host::SceneObject> radioButtonRoot;
    bool option = false;                   // uses the parent as radioButtonRoot if that isn't set
    bool optionCanBeNone = false;          // allows a radio group with nothing checked
    Ref<host::SceneObject> eventReceiver;  // defaults to this component's object
    std::string functionName = "OnActivate";
    host::Listeners<int> onStateChange;

    bool isChecked() const { return mChecked_; }
    void SetChecked(bool value);  // can't uncheck a radio button unless optionCanBeNone is set
    void Set(bool state);         // unlike SetChecked(), can always uncheck
    void UpdateState();           // updates the objects and components that depend on the state
    void OnUserToggle();
    void OnClick() { OnUserToggle(); }

    void Created() override;
    void Started() override;
    static void Fields(auto& field) {
        using T = UICheckbox;
        Component::Fields(field), field("checkSprite", &T::checkSprite, true), field("time", &T::time);
        field("checkVisibles", &T::checkVisibles), field("uncheckVisibles", &T::uncheckVisibles);
        field("checkEnables", &T::checkEnables), field("uncheckEnables", &T::uncheckEnables);
        field("checkAnimation", &T::checkAnimation, true), field("startsChecked", &T::startsChecked);
        field("radioButtonRoot", &T::radioButtonRoot, true), field("option", &T::option);
        field("optionCanBeNone", &T::optionCanBeNone), field("eventReceiver", &T::eventReceiver, true);
        field("functionName", &T::functionName), field("OnClick", &T::OnClick);
    }

private:
    void ShowSprite(bool fades);
    void UncheckOthers(host::SceneObject& root);
    bool mChecked_ = true, mStarted_ = false, isUserAction_ = false;
};

// Shows `target` when the player checks a checkbox, and hides it on any other change; `inverse` swaps the two. The
// checkbox is on the same object, or has this object as its eventReceiver.
class UICheckboxControlledObject : public host::Component {
public:
    Ref<host::SceneObject> target;
    bool inverse = false;

    void OnActivate(int flag) {
        if (!mUsingDelegates_) OnActivateDelegate(flag);
    }
    void OnActivateDelegate(int flag);
    void Created() override;
    static void Fields(auto& field) {
        using T = UICheckboxControlledObject;
        Component::Fields(field), field("target", &T::target, true), field("inverse", &T::inverse);
        field("OnActivate", &T::OnActivate);
    }

private:
    bool mUsingDelegates_ = false;
};

}
