#pragma once
#include "host/object/scene_object.h"

namespace velmorine::host {

// Calls an operation, which is a function that `owner` lists in `VisitFields`. If the function takes a sender, it
// receives `sender` or, if that has the wrong type, the nearest suitable object or component, searching upwards from
// the sender's object.
void CallOperation(Component& owner, const Field& operationField, Component* sender, Argument argument = {});

// Calls the named function on every component of the object that has it. Returns whether any function was called.
bool Send(SceneObject& object, std::string_view operation, const Argument& argument = {});
// Calls the named function on this object's components or, if none of them has it, on those of the nearest ancestor
// that does. Returns whether any function was called.
bool SendUpwards(SceneObject& object, std::string_view operation, const Argument& argument = {});

}
