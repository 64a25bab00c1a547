#pragma once
#include <string>

namespace velmorine {

// Returns the path of a layout, such as "store/Popup_Buy_Confirm" for "Popup_Buy_Confirm". If there is no such layout,
// returns `name` unchanged.
std::string FindLayout(const std::string& name);

}
