#pragma once
#include <string>

namespace velmorine {

// Screens and popups are opened by name, but their layouts are stored in one folder per feature. This returns
// "store/Popup_Buy_Confirm" for "Popup_Buy_Confirm", or the name itself if there is no such layout.
std::string FindLayout(const std::string& name);

}
