/*
 * Fills the picker's picture and country pages, each with a tile list and details of the selected
 * entry. The owner supplies tile contents through callbacks, and the list reuses tiles, so the
 * selection is kept as an index in the view and compared with a tile's index. Touches return to
 * the owner as events carrying that index; the owner then moves the highlight and refreshes the
 * details by separate calls.
 */
#include "screens/profile/card/profile_select_view.h"

namespace velmorine {

void NationItemView::UpdateNation(const WWWFile::DownloadPath& imagePath, bool isAutosize) {
    ShowImageOrPlaceholder(nationImage, imagePath, emptyTexture, isAutosize);
}

void NationItemView::ShowSelectImage(bool isShown) {
    // The toggle may be missing. Setting it without notifying keeps a selection made by code from
    // coming back as a touch.
    if (toggle) toggle->SetWithoutNotifying(isShown);
}

void ProfileSelectView::Initialize(std::vector<std::string> memberNames, bool hasNations) {
    dropDownList->options = std::move(memberNames);
    btnNation->object().SetActive(hasNations);
}

void ProfileSelectView::AddItemToDropdown(const std::string& item, bool isSelected) {
    dropDownList->options.push_back(item);
    // If the same text is already listed, SelectOption still picks the item just added, because
    // the last match wins.
    if (isSelected) SelectOption(item);
}

void ProfileSelectView::SelectOption(const std::string& text) {
    // The loop doesn't stop at a match: with the options A, B, A, the text A selects 0 and then 2.
    // A text that isn't found leaves the selection unchanged.
    for (int i = 0; i < std::ssize(dropDownList->options); ++i)
        if (dropDownList->options[size_t(i)] == text) SetSelectOption(i);
}

void ProfileSelectView::RefreshProfile(const ProfileParam& param) {
    using enum ButtonState;
    buttonState = param.buttonState;
    const bool isLocked = buttonState == SelectDisable || buttonState == Buy || buttonState == Unavailable;
    profileItem->UpdateProfile({.imagePath = param.profilePath, .isStencilGray = isLocked});
    artistName->text = param.artistName, version->text = param.version;
    description->text = param.description, guide->text = param.guide;
    btnBuy->SetPrice(param.price);
    btnBuy->object().SetActive(buttonState == Buy);
    // Exactly one of the two buttons is shown. The select button stays usable for Unavailable,
    // because pressing it is how the player asks for the reason.
    btnProfileSelect->object().SetActive(buttonState != Buy);
    btnProfileSelect->SetUsable(buttonState != Current && buttonState != SelectDisable);
}

void ProfileSelectView::RefreshNation(const NationParam& param) {
    NationItem->object().SetActive(bool(param.nationPath));
    NationItem->UpdateNation(param.nationPath);
    nationName->text = param.nationName;
    // Unlike on the picture page, every state except Select disables this button.
    btnNationSelect->SetUsable(param.buttonState == ButtonState::Select);
}

void ProfileSelectView::SetShowView(Page page) {
    const bool isProfile = page == Page::ProfileView;
    profileView->SetActive(isProfile), nationView->SetActive(!isProfile);
    // Both tabs are set without notifying, so changing the page from code doesn't raise another
    // tab event.
    btnProfile->SetWithoutNotifying(isProfile), btnNation->SetWithoutNotifying(!isProfile);
}

// Forwards touches on `tile` to `view`. The list reuses tiles, so this tile may already be bound.
template <class Tile, class Event> static void ForwardTouches(Tile& tile, ProfileSelectView* view, Event event) {
    // One binding per tile is enough, since the index arrives with the touch. A second binding
    // would send the event twice.
    if (!tile.FindEvent(Tile::EVENT::Touch))
        tile.BindEvent(Tile::EVENT::Touch, [=](double index) { view->DoEvent(event, {.number = index}); });
}

void ProfileSelectView::ShowProfiles(int count, int selectedIndex, ItemParamGetter getItemParam) {
    selectedProfileIndex_ = selectedIndex;
    selectProfileScrollView->Show<ProfileItemView>(count, [this, getItemParam](ProfileItemView& tile, int index) {
        tile.UpdateProfile(getItemParam(index));
        // Compares with the member, not with the `selectedIndex` argument, so a tile that scrolls
        // into view after SelectProfile shows the current selection.
        tile.ShowSelectImage(index == selectedProfileIndex_);
        ForwardTouches(tile, this, TouchEvent::Picture);
    });
    // An index of -1 means that the selected picture isn't in this list, so there's nothing to
    // jump to.
    if (selectedIndex >= 0) selectProfileScrollView->JumpTo(selectedIndex, {.viewAnchor = 0.5f, .cellAnchor = 0.5f});
}

void ProfileSelectView::ShowNations(int count, int selectedIndex, FlagPathGetter getFlagPath) {
    selectedNationIndex_ = selectedIndex;
    selectNationScrollView->Show<NationItemView>(count, [this, getFlagPath](NationItemView& tile, int index) {
        tile.UpdateNation(getFlagPath(index));
        tile.ShowSelectImage(index == selectedNationIndex_);
        ForwardTouches(tile, this, TouchEvent::Flag);
    });
}

void ProfileSelectView::SelectProfile(int index) {
    selectedProfileIndex_ = index;
    // Updates the cells that exist now. The others pick up the new index when the callback in
    // ShowProfiles fills them.
    selectProfileScrollView->ForEachCell<ProfileItemView>(
        [&](auto& tile) { tile.ShowSelectImage(tile.object().tag == index); });
}

void ProfileSelectView::SelectNation(int index) {
    selectedNationIndex_ = index;
    selectNationScrollView->ForEachCell<NationItemView>(
        [&](auto& tile) { tile.ShowSelectImage(tile.object().tag == index); });
}

}
