#pragma once
#include "host/object/scene_object.h"

#include <string>
#include <vector>

namespace velmorine::host {

// Makes a component's field refer to this object. `path` names the field, such as "price" or "rows[2].icon", and the
// nearest component above that has it is used. Returns false if there is none.
bool Bind(SceneObject& object, std::string_view path);

// Returns the paths of all required fields that don't refer to anything yet.
std::vector<std::string> FindUnbound(Value record);

}
