#pragma once
#include "host/canvas/listeners.h"
#include "host/clips/clips.h"
#include "widgets/widget.h"

namespace velmorine {

// A checkbox. Checkboxes with the same radioButtonRoot above them form a radio group.
class UICheckbox : public host::Component {
public:
    enum FLAG { Unchecked, Checked, Auto };  // Auto is added to either value unless the player toggled the checkbox

    Ref<UIWidget> checkSprite;  // visible while checked
    float time = 0.2f;          // fade duration of the sprite in seconds; 0 for no fading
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
    void SetChecked(bool value);  // once started, can't uncheck a radio button unless optionCanBeNone is set
    void Set(bool state);         // unlike SetChecked(), can always uncheck
    void UpdateState();           // applies the state to checkVisibles, checkEnables and their counterparts
    void OnUserToggle();
    void OnClick() { OnUserToggle(); }

    void OnCreated() override;
    void OnStarted() override;
    static void VisitFields(auto& visit) {
        using Self = UICheckbox;
        Component::VisitFields(visit), visit("checkSprite", &Self::checkSprite, true), visit("time", &Self::time);
        visit("checkVisibles", &Self::checkVisibles), visit("uncheckVisibles", &Self::uncheckVisibles);
        visit("checkEnables", &Self::checkEnables), visit("uncheckEnables", &Self::uncheckEnables);
        visit("checkAnimation", &Self::checkAnimation, true), visit("startsChecked", &Self::startsChecked);
        visit("radioButtonRoot", &Self::radioButtonRoot, true), visit("option", &Self::option);
        visit("optionCanBeNone", &Self::optionCanBeNone), visit("eventReceiver", &Self::eventReceiver, true);
        visit("functionName", &Self::functionName), visit("OnClick", &Self::OnClick);
    }

private:
    void UpdateCheckSprite(bool isAnimated);
    void UncheckOthers(host::SceneObject& root);
    bool mChecked_ = true, mStarted_ = false, isUserAction_ = false;
};

// Shows `target` when the player checks a checkbox and hides it on any other change; `inverse` swaps the two. The
// checkbox must be on the same object, or have this object as its eventReceiver.
class UICheckboxControlledObject : public host::Component {
public:
    Ref<host::SceneObject> target;
    bool inverse = false;

    void OnActivate(int stateChange) {
        if (!mUsingDelegates_) OnActivateDelegate(stateChange);
    }
    void OnActivateDelegate(int stateChange);
    void OnCreated() override;
    static void VisitFields(auto& visit) {
        using Self = UICheckboxControlledObject;
        Component::VisitFields(visit), visit("target", &Self::target, true), visit("inverse", &Self::inverse);
        visit("OnActivate", &Self::OnActivate);
    }

private:
    bool mUsingDelegates_ = false;
};

}
