#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Responds to a touch by calling `onClick`, which layouts can set, and all operations named `functionName` on the
// target.
class UIButtonMessage : public host::Component {
public:
    enum class Trigger { OnClick, OnPress, OnRelease } trigger = Trigger::OnClick;
    std::function<void()> onClick;
    Ref<host::SceneObject> target;
    std::string functionName;
    bool includeChildren = false;  // also calls the operations on all active objects below the target

    void OnClick() { Send(Trigger::OnClick); }
    void OnPress(bool isPressed) { Send(isPressed ? Trigger::OnPress : Trigger::OnRelease); }
    static void Fields(auto& field) {
        Component::Fields(field), field("trigger", &UIButtonMessage::trigger),
            field("onClick", &UIButtonMessage::onClick);
        field("target", &UIButtonMessage::target, true), field("functionName", &UIButtonMessage::functionName);
        field("includeChildren", &UIButtonMessage::includeChildren);
        field("OnClick", &UIButtonMessage::OnClick), field("OnPress", &UIButtonMessage::OnPress);
    }

private:
    void Send(Trigger event);
};

}
