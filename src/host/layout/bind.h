#pragma once
#include "host/object/scene_object.h"

#include <string>
#include <vector>

namespace velmorine::host {

// Points a field of a component above `object` to `object` or one of its components. `path` names the field, such as
// "price" or "rows[2].icon". Uses the nearest component with a suitable field. Returns false if there is none.
bool TryBindToField(SceneObject& object, std::string_view path);

// Returns the paths of all required fields that haven't been bound yet.
std::vector<std::string> FindUnboundFields(Value record);

}
