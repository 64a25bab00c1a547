/*
 * Fills the member list, tracks the selected index and hands taps to the callbacks in the popup's
 * parameters. A tapped cell finds the popup among its parents and reports its own tag, which
 * serves as the index. SetSelectedIndex then updates the toggles and the OK button.
 */
#include "screens/account/favorite_member_popup.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void FavoriteMemberCell::SetData(Profile* profile, bool isSelected) {
    WWWManaged::SetCdnTexture(image, profile ? profile->FavoriteImagePath() : WWWFile::DownloadPath());
    const Artist* artist = profile ? profile->ArtistData() : nullptr;
    memberName->text = artist ? artist->Name() : "", realName->text = artist ? artist->RealName() : "";
    SetSelected(isSelected);
}

void FavoriteMemberCell::OnChoose(host::Toggle&) {
    object().GetInParents<SelectFavoriteMember>()->OnMemberTapped(object().tag);
}

void SelectFavoriteMember::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    selectedIndex_ = param.selectedIndex;
    const int profileCount = static_cast<int>(param.profileItems.size());
    // itemCount may exceed the number of profiles. With 3 profiles and an itemCount of 5, the
    // cells 3 and 4 get a null profile.
    memberList->Show<FavoriteMemberCell>(
        param.itemCount.value_or(profileCount), [this, profileCount](auto& cell, int index) {
            const auto& param = GetParam<Param>();
            cell.SetData(index < profileCount ? param.profileItems[index] : nullptr, index == selectedIndex_);
            if (param.createItemCallback) param.createItemCallback(*this, index, cell.object());
        });
    if (selectedIndex_ >= 0) memberList->JumpTo(selectedIndex_, {.viewAnchor = 0.5f, .cellAnchor = 0.5f});
    SetBtnOkEnable(selectedIndex_ >= 0);
}

void SelectFavoriteMember::SetSelectedIndex(int index) {
    const bool hasChanged = std::exchange(selectedIndex_, index) != index;
    // Done even if the index is unchanged, so a second tap on the chosen member can't leave its
    // toggle off.
    memberList->ForEachCell<FavoriteMemberCell>([&](auto& cell) { cell.SetSelected(cell.object().tag == index); });
    if (!hasChanged) return;
    SetBtnOkEnable(index >= 0);  // the default, which `selectCallback` can override
    if (const auto callback = GetParam<Param>().selectCallback; callback && index >= 0) callback(*this, index);
}

void SelectFavoriteMember::OnMemberTapped(int index) {
    SetSelectedIndex(index);
    if (const auto handler = GetParam<Param>().onClickedProfileHandler) handler(*this, index);
}

// Reads and clears the stored result in one step. After OK, closing the popup is up to
// onClickedSelectHandler.
bool SelectFavoriteMember::OnClickOverride(host::SceneObject*) {
    if (!std::exchange(GetResult(), {}).isOk) return true;
    if (const auto handler = GetParam<Param>().onClickedSelectHandler) handler(*this);
    return false;
}

}
