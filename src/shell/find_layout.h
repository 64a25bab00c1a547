#pragma once
#include <string>

namespace velmorine {

// "store/Popup_Buy_Confirm" for "Popup_Buy_Confirm": screens and popups are asked for by name alone, and lie with the
// feature that they belong to. The name itself if no folder has it.
std::string FindLayout(const std::string& name);

}
