/*
 * Forwards a matching button event to a callback first and then to named operations on the target.
 */
#include "widgets/input/button_message.h"

#include "host/layout/operation.h"

namespace velmorine {

static void SendToActiveObjects(host::SceneObject& object, std::string_view message, const Argument& argument) {
    if (!object.isActive()) return;
    host::Send(object, message, argument);
    // Reads the size anew in each step because an operation may add or remove children.
    for (size_t i = 0; i < object.children().size(); ++i) SendToActiveObjects(*object.children()[i], message, argument);
}

void UIButtonMessage::Send(Trigger event) {
    if (!enabled || event != trigger) return;
    // Calls a copy, which stays intact if the callback replaces `onClick`.
    if (const auto callback = onClick) callback();
    if (!target || functionName.empty()) return;
    const Argument argument{.sender = &object()};
    if (includeChildren) SendToActiveObjects(*target, functionName, argument);
    else host::Send(*target, functionName, argument);
}

}
