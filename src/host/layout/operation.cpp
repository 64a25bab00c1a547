#include "host/layout/operation.h"

namespace velmorine::host {

void Call(Component& owner, const Field& operation, Component* sender, Argument argument) {
    void* const at = owner.value().data;
    argument.sender = sender;
    if (operation.operation(at, argument) || !sender) return;
    for (SceneObject* object = &sender->object(); object; object = object->parent()) {
        argument.sender = object;
        if (operation.operation(at, argument)) return;
        for (auto& component : object->components()) {
            argument.sender = component.get();
            if (operation.operation(at, argument)) return;
        }
    }
}

bool Send(SceneObject& object, std::string_view operation, const Argument& argument) {
    bool sent = false;
    for (size_t i = 0; i < object.components().size(); ++i) {
        Component& component = *object.components()[i];
        const Field* field = component.value().type->Find(operation);
        if (field && field->operation) sent |= field->operation(component.value().data, argument);
    }
    return sent;
}

bool SendUpwards(SceneObject& object, std::string_view operation, const Argument& argument) {
    for (SceneObject* above = &object; above; above = above->parent())
        if (Send(*above, operation, argument)) return true;
    return false;
}

}
