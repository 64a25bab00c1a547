#pragma once
#include "masterdata/tables/profiles.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// "Popup_SelectFavoriteMember": who the player likes best. It stays open until one of these closes it.
struct SelectFavoriteMemberParam : MessagePopup::Param {
    std::vector<Profile*> profileItems;
    std::optional<int> itemCount;  // none: as many as there are profiles
    int selectedIndex = -1;
    // An item comes into view. Behind the last profile it is empty, to be filled here.
    std::function<void(Popup& popup, int index, host::SceneObject& item)> createItemCallback;
    std::function<void(Popup& popup, int index)> selectCallback;           // another one is marked
    std::function<void(Popup& popup, int index)> onClickedProfileHandler;  // one was pressed, be it marked or not
    std::function<void(Popup& popup)> onClickedSelectHandler;              // the marked one shall be it
};

}
