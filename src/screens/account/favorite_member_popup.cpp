#include "screens/account/favorite_member_popup.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void FavoriteMemberCell::SetData(Profile& profile, bool isSelected) {
    WWWManaged::SetCdnTexture(image, profile.FavoriteImagePath());
    const Artist* artist = profile.ArtistData();
    memberName->text = artist ? artist->Name() : "", realName->text = artist ? artist->RealName() : "";
    Mark(isSelected);
}

void FavoriteMemberCell::OnChoose(host::Toggle&) {
    object().GetInParents<SelectFavoriteMember>()->Choose(object().tag);
}

void SelectFavoriteMember::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    selectedIndex_ = GetParam<Param>().selectedIndex;
    list->Show<FavoriteMemberCell>(std::ssize(GetParam<Param>().profileItems), [this](auto& cell, int index) {
        cell.SetData(*GetParam<Param>().profileItems[index], index == selectedIndex_);
    });
    if (selectedIndex_ >= 0) list->JumpTo(selectedIndex_, {.view = 0.5f, .cell = 0.5f});
    SetBtnOkEnable(selectedIndex_ >= 0);
}

void SelectFavoriteMember::Choose(int index) {
    const bool isNew = std::exchange(selectedIndex_, index) != index;
    list->ForEachCell<FavoriteMemberCell>([&](auto& cell) { cell.Mark(cell.object().tag == index); });
    SetBtnOkEnable(true);
    if (const auto& callback = GetParam<Param>().selectCallback; isNew && callback) callback(*this, index);
}

bool SelectFavoriteMember::OnClickOverride(host::SceneObject*) {
    if (!std::exchange(GetResult(), {}).isOk) return true;
    if (const auto listener = GetParam<Param>().onClickedSelectHandler) listener(*this);
    return false;
}

}
