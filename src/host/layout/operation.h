#pragma once
#include "host/object/scene_object.h"

namespace velmorine::host {

// Calls an operation that a component lists in `Fields`. If the operation takes a sender, it receives the nearest one
// of the right type: the component that was touched, its object, or an object or component above, such as the row of a
// list.
void Call(Component& owner, const Field& operation, Component* sender, Argument argument = {});

// Calls the named operation on every component of the object that has it. Returns false if there is none.
bool Send(SceneObject& object, std::string_view operation, const Argument& argument = {});
// Calls the named operation on the nearest object that has it: this one or an ancestor. Returns false if there is none.
bool SendUpwards(SceneObject& object, std::string_view operation, const Argument& argument = {});

}
