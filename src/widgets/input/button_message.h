#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// When `trigger` occurs, calls `onClick`, which layouts can set, and all operations named `functionName` on the target.
class UIButtonMessage : public host::Component {
public:
    enum class Trigger { OnClick, OnPress, OnRelease } trigger = Trigger::OnClick;
    std::function<void()> onClick;
    Ref<host::SceneObject> target;
    std::string functionName;
    bool includeChildren = false;  // also calls the operations on objects below the target; skips inactive ones

    void OnClick() { Send(Trigger::OnClick); }
    void OnPress(bool isPressed) { Send(isPressed ? Trigger::OnPress : Trigger::OnRelease); }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("trigger", &UIButtonMessage::trigger),
            visit("onClick", &UIButtonMessage::onClick);
        visit("target", &UIButtonMessage::target, true), visit("functionName", &UIButtonMessage::functionName);
        visit("includeChildren", &UIButtonMessage::includeChildren);
        visit("OnClick", &UIButtonMessage::OnClick), visit("OnPress", &UIButtonMessage::OnPress);
    }

private:
    void Send(Trigger event);
};

}
