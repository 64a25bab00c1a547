#pragma once
#include "host/object/scene_object.h"

#include <string>
#include <vector>

namespace velmorine::host {

// Puts the object, or the first of its components that fits, into the place "price" or "rows[2].icon" of the nearest
// component above that has it. False if none has.
bool Bind(SceneObject& object, std::string_view path);

std::vector<std::string> Unbound(Value record);  // its places that need somebody and have nobody

}
