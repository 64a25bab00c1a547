#pragma once
#include "host/object/scene_object.h"

#include <string>
#include <vector>

namespace velmorine::host {

// Points a field of a component above to this object, or to its first component of the right type. `path` names the
// field, such as "price" or "rows[2].icon"; the nearest component that has it is used. Returns false if there is none.
bool Bind(SceneObject& object, std::string_view path);

std::vector<std::string> Unbound(Value record);  // paths of required references that are still null

}
