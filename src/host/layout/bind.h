#pragma once
#include "host/object/scene_object.h"

#include <string>
#include <vector>

namespace velmorine::host {

// Finds the nearest component above that has the field `path`, such as "price" or "rows[2].icon", and makes that field
// refer to the object, or to its first component of the right type. Returns false if there is no such field.
bool Bind(SceneObject& object, std::string_view path);

std::vector<std::string> FindUnbound(Value record);  // paths of required references that are still null

}
