#pragma once
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "state/account/favorite_member.h"

namespace velmorine {

class FavoriteMemberCell : public View {
public:
    void SetData(Profile* profile, bool isSelected);  // `profile` is null for an empty item
    void SetSelected(bool isSelected) { toggle->SetQuietly(isSelected); }
    static void Fields(auto& field) {
        using T = FavoriteMemberCell;
        View::Fields(field), field("toggle", &T::toggle), field("image", &T::image),
            field("memberName", &T::memberName);
        field("realName", &T::realName), field("OnChoose", &T::OnChoose);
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
    static constexpr int chooseMemberTexts = 100;
    int SelectedIndex() const { return selectedIndex_; }  // -1 if no member is selected
    void SetSelectedIndex(int index);
    void SelectMember(int index);  // selects a member as if the player had tapped her
    void SetSelectName(const std::string& name) {
        if (selectedName) selectedName->text = name;
    }
    static void Fields(auto& field) {
        using T = SelectFavoriteMember;
        MessagePopup::Fields(field), field("list", &T::list);
        field("selectedName", &T::selectedName, true);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::List> list;
    Ref<host::Text> selectedName;  // null if the layout has no such text
    int selectedIndex_ = -1;
};

}
