#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>

namespace velmorine {

// Popups to be looked at while they are made, each filled as the game would. Whoever makes one adds its row.
struct ListedPopup {
    std::string_view name;
    void (*open)();
};
std::span<const ListedPopup> PopupList();
const ListedPopup* FindPopup(std::string_view name);  // null if it isn't listed
std::string PopupNames();                             // of all, as the command line shows them

}
