#pragma once
#include "masterdata/tables/profiles.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// "Popup_SelectFavoriteMember": who the player likes best. It stays open until one of these closes it.
struct SelectFavoriteMemberParam : MessagePopup::Param {
    std::vector<Profile*> profileItems;
    int selectedIndex = -1;
    std::function<void(Popup& popup, int index)> selectCallback;  // another one is marked
    std::function<void(Popup& popup)> onClickedSelectHandler;     // the marked one shall be it
};

}
