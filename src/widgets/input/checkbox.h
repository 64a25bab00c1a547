#pragma once
#include "host/canvas/listeners.h"
#include "host/clips/clips.h"
#include "widgets/widget.h"

namespace velmorine {

// Is checked or not, and shows it in several ways. Those with the same root are a radio group.
class UICheckbox : public host::Component {
public:
    enum FLAG { Unchecked, Checked, Auto };  // Auto is added where it was not the player

    Ref<UIWidget> checkSprite;  // seen while it is checked
    float time = 0.2f;          // in which that fades; at 0 it comes and goes at once
    std::vector<Ref<host::SceneObject>> checkVisibles, uncheckVisibles;
    std::vector<Ref<host::Component>> checkEnables, uncheckEnables;
    Ref<host::Clips> checkAnimation;  // forwards, or back
    bool startsChecked = true;
    Ref<host::SceneObject> radioButtonRoot;
    bool option = false;                   // its parent is the root
    bool optionCanBeNone = false;          // the group may be left with nothing checked
    Ref<host::SceneObject> eventReceiver;  // without one, its own object
    std::string functionName = "OnActivate";
    host::Listeners<int> onStateChange;

    bool isChecked() const { return mChecked_; }
    void SetChecked(bool value);  // in a group, only another one can take the check away
    void Set(bool state);         // whatever its group says
    void UpdateState();           // shows again what is visible and enabled by it
    void OnUserToggle();
    void OnClick() { OnUserToggle(); }

    void Created() override;
    void Started() override;
    static void Fields(auto& f) {
        using T = UICheckbox;
        Component::Fields(f), f("checkSprite", &T::checkSprite, true), f("time", &T::time);
        f("checkVisibles", &T::checkVisibles), f("uncheckVisibles", &T::uncheckVisibles);
        f("checkEnables", &T::checkEnables), f("uncheckEnables", &T::uncheckEnables);
        f("checkAnimation", &T::checkAnimation, true), f("startsChecked", &T::startsChecked);
        f("radioButtonRoot", &T::radioButtonRoot, true), f("option", &T::option);
        f("optionCanBeNone", &T::optionCanBeNone), f("eventReceiver", &T::eventReceiver, true);
        f("functionName", &T::functionName), f("OnClick", &T::OnClick);
    }

private:
    void ShowSprite(bool fades);
    void ClearOthers(host::SceneObject& below);
    bool mChecked_ = true, mStarted_ = false, isUserAction_ = false;
};

// Shows an object while a checkbox is checked by the player: the one beside it, or one that has it as its receiver.
class UICheckboxControlledObject : public host::Component {
public:
    Ref<host::SceneObject> target;
    bool inverse = false;

    void OnActivate(int flag) {
        if (!mUsingDelegates_) OnActivateDelegate(flag);
    }
    void OnActivateDelegate(int flag);
    void Created() override;
    static void Fields(auto& f) {
        using T = UICheckboxControlledObject;
        Component::Fields(f), f("target", &T::target, true), f("inverse", &T::inverse);
        f("OnActivate", &T::OnActivate);
    }

private:
    bool mUsingDelegates_ = false;
};

}
