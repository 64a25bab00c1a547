/*
 * Declares a popup with a list of members and the cell that displays one of them. The cells show
 * data and report taps, while the popup holds the selected index and passes the new state back to
 * the cells.
 */
#pragma once
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "state/account/favorite_member.h"

namespace velmorine {

class FavoriteMemberCell : public View {
public:
    void SetData(Profile* profile, bool isSelected);  // `profile` is null for an empty item
    // Doesn't notify, so a change made by code isn't mistaken for a tap and sent to OnChoose.
    void SetSelected(bool isSelected) { toggle->SetWithoutNotifying(isSelected); }
    static void VisitFields(auto& visit) {
        using Self = FavoriteMemberCell;
        View::VisitFields(visit), visit("toggle", &Self::toggle), visit("image", &Self::image),
            visit("memberName", &Self::memberName);
        visit("realName", &Self::realName), visit("OnChoose", &Self::OnChoose);
    }

private:
    void OnChoose(host::Toggle&);
    Ref<host::Toggle> toggle;
    Ref<host::RawImage> image;
    Ref<host::Text> memberName, realName;
};

// Lets the player choose their favourite member of the group.
class SelectFavoriteMember : public MessagePopup {
public:
    using Param = SelectFavoriteMemberParam;
    static constexpr auto layout = "Popup_SelectFavoriteMember";
    static constexpr int chooseMemberTextId = 100;
    int SelectedIndex() const { return selectedIndex_; }  // -1 if no member is selected
    // Calls selectCallback only if the index changes and isn't negative. Passing -1 clears the
    // selection and disables OK.
    void SetSelectedIndex(int index);
    // Calls onClickedProfileHandler after the selection is updated, even if the member was already
    // selected.
    void OnMemberTapped(int index);
    void SetSelectName(const std::string& name) {
        if (selectedName) selectedName->text = name;
    }
    static void VisitFields(auto& visit) {
        using Self = SelectFavoriteMember;
        MessagePopup::VisitFields(visit), visit("list", &Self::memberList);
        visit("selectedName", &Self::selectedName, true);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::List> memberList;
    Ref<host::Text> selectedName;  // null if the layout has no such text
    int selectedIndex_ = -1;
};

}
