#pragma once
#include <string>

namespace velmorine {

// Returns the path of a layout, such as "store/shop/Popup_Store_Buy" for "Popup_Store_Buy". If there is no such layout,
// returns `name` unchanged.
std::string FindLayout(const std::string& name);

}
