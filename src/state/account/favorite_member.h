#pragma once
#include "masterdata/tables/profiles.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// "Popup_SelectFavoriteMember": the player selects their favourite member. The OK button doesn't close the popup, so
// onClickedSelectHandler must do that.
struct SelectFavoriteMemberParam : MessagePopup::Param {
    std::vector<Profile*> profileItems;
    std::optional<int> itemCount;  // number of items in the list; if empty, one per profile
    int selectedIndex = -1;
    // Called when an item comes into view. Items beyond the last profile are empty until the callback fills them.
    std::function<void(Popup& popup, int index, host::SceneObject& item)> createItemCallback;
    std::function<void(Popup& popup, int index)> selectCallback;           // another item has been selected
    std::function<void(Popup& popup, int index)> onClickedProfileHandler;  // an item was clicked, even the selected one
    std::function<void(Popup& popup)> onClickedSelectHandler;              // the player has confirmed the selection
};

}
