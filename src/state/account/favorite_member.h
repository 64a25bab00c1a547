#pragma once
#include "masterdata/tables/profiles.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Parameters of "Popup_SelectFavoriteMember", where the player selects their favourite member. The OK button doesn't
// close this popup, so onClickedSelectHandler must do that.
struct SelectFavoriteMemberParam : MessagePopup::Param {
    std::vector<Profile*> profileItems;
    std::optional<int> itemCount;  // number of items in the list; if empty, there is one for each profile
    int selectedIndex = -1;
    // Called when an item comes into view. Items without a profile stay empty unless this callback fills them.
    std::function<void(Popup& popup, int index, host::SceneObject& item)> createItemCallback;
    std::function<void(Popup& popup, int index)> selectCallback;           // another item has been selected
    std::function<void(Popup& popup, int index)> onClickedProfileHandler;  // an item has been clicked, selected or not
    std::function<void(Popup& popup)> onClickedSelectHandler;              // OK has been pressed
};

}
