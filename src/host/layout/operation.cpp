/*
 * Calls functions that components list among their fields. An operation returns whether it ran,
 * which steers the rest: CallOperation() tries one sender after another until one is accepted, and
 * SendUpwards() climbs until Send() has reached a function.
 */
#include "host/layout/operation.h"

namespace velmorine::host {

void CallOperation(Component& owner, const Field& operationField, Component* sender, Argument argument) {
    void* const ownerData = owner.value().data;
    argument.sender = sender;
    if (operationField.operation(ownerData, argument) || !sender) return;
    for (SceneObject* object = &sender->object(); object; object = object->parent()) {
        // On each level, the object is tried before its components, beginning with the sender's
        // own object.
        argument.sender = object;
        if (operationField.operation(ownerData, argument)) return;
        for (auto& component : object->components()) {
            argument.sender = component.get();
            if (operationField.operation(ownerData, argument)) return;
        }
    }
}

bool Send(SceneObject& object, std::string_view operation, const Argument& argument) {
    bool isCalled = false;
    for (size_t i = 0; i < object.components().size(); ++i) {
        Component& component = *object.components()[i];
        const Field* field = component.value().type->Find(operation);
        // Later components are called even if an earlier one has already accepted the call.
        if (field && field->operation) isCalled |= field->operation(component.value().data, argument);
    }
    return isCalled;
}

bool SendUpwards(SceneObject& object, std::string_view operation, const Argument& argument) {
    for (SceneObject* ancestor = &object; ancestor; ancestor = ancestor->parent())
        if (Send(*ancestor, operation, argument)) return true;
    return false;
}

}
