#pragma once
#include "host/object/scene_object.h"

namespace velmorine::host {

// Calls a function that a component lists in `Fields`. If the function has a parameter for the sender, passes the
// component that was touched, or the nearest object or component above that has the parameter's type.
void Call(Component& owner, const Field& operation, Component* sender, Argument argument = {});

// Calls the named function on every component of the object that has it. Returns false if there is none.
bool Send(SceneObject& object, std::string_view operation, const Argument& argument = {});
// Calls the named function on this object or, if it has none with this name, on the nearest ancestor that does. Returns
// false if there is none.
bool SendUpwards(SceneObject& object, std::string_view operation, const Argument& argument = {});

}
