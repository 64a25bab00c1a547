/*
 * Opens the popup for choosing a favorite member with three items and records its callbacks in one
 * string, so that a single comparison checks both which ones ran and in what order.
 */
#include "screens/account/favorite_member_popup.h"
#include "support/served_ui.h"

namespace velmorine {

TEST_F(ServedUiTest, FavoriteMemberPopupReportsEveryPress) {
    host::Register<FavoriteMemberCell>("FavoriteMemberCell");
    host::Register<SelectFavoriteMember>("SelectFavoriteMember");
    std::string events;
    SelectFavoriteMemberParam param;
    param.btnOkText = "OK";
    param.itemCount = 3;  // items without a profile; the callback below fills them
    param.createItemCallback = [](Popup&, int index, host::SceneObject& item) {
        item.Find("memberName")->Get<host::Text>()->text = fmt::format("Guest {}", index);
    };
    param.selectCallback = [&](Popup& popup, int index) {
        events += fmt::format("selects {}, ", index);
        popup.SetBtnOkEnable(false);  // this member can't be chosen
    };
    param.onClickedProfileHandler = [&](Popup&, int index) { events += fmt::format("presses {}, ", index); };
    param.onClickedSelectHandler = [&](Popup&) { events += "takes "; };
    Popup::Open(SelectFavoriteMember::layout, param), player.Run(0.5);
    EXPECT_EQ(player.Read("memberName"), "Guest 0");
    Press("toggle"), Press("toggle"), Press("btnOk");
    dynamic_cast<SelectFavoriteMember&>(*Popup::Focused()).SetSelectedIndex(2);
    // The first item is selected once, although its toggle is pressed twice. The press on btnOk
    // adds no "takes " because the select callback disabled the button. Selecting an item from
    // code reports a selection but no press.
    EXPECT_EQ(events, "selects 0, presses 0, presses 0, selects 2, ");
}

}
