#pragma once
#include "host/object/scene_object.h"

namespace velmorine::host {

// Calls an operation that a component lists among its fields. One that asks for a sender gets the nearest that fits:
// the component that was touched, its object, or a component of the objects above, such as the row that it stands in.
void Call(Component& owner, const Field& operation, Component* sender, Argument argument = {});

// Calls the operation of that name on every component of the object that has it. False if none has.
bool Send(SceneObject& object, std::string_view operation, const Argument& argument = {});
// The same on the nearest object, from this one up, that has it.
bool SendUpwards(SceneObject& object, std::string_view operation, const Argument& argument = {});

}
