#include "widgets/input/button_message.h"

#include "host/layout/operation.h"

namespace velmorine {

static void SendBelow(host::SceneObject& object, std::string_view message, const Argument& argument) {
    if (!object.active()) return;
    host::Send(object, message, argument);
    for (size_t i = 0; i < object.children().size(); ++i) SendBelow(*object.children()[i], message, argument);
}

void UIButtonMessage::Send(Trigger what) {
    if (!enabled || what != trigger) return;
    if (const auto call = onClick) call();
    if (!target || functionName.empty()) return;
    const Argument argument{.sender = &object()};
    if (includeChildren) SendBelow(*target, functionName, argument);
    else host::Send(*target, functionName, argument);
}

}
