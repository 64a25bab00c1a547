/*
 * Declares the picker for profile pictures and countries and the tile that shows a country. The
 * view displays what it's given and decides nothing about purchases or changes: its owner pushes
 * in parameters and item callbacks, while the private handlers turn input into TouchEvents for the
 * owner to answer. VisitFields pairs string names with the members and handlers, so a new control
 * needs an entry there as well as a field.
 */
#pragma once
#include "host/canvas/drop_down.h"
#include "host/canvas/list.h"
#include "host/clips/clips.h"
#include "shared_ui/profile/profile_item_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Used in two roles: as a tile in the country list and as the flag in the details of the selected
// country.
class NationItemView : public View {
public:
    enum class EVENT { Touch };
    // Shows the country's flag, in its original size if `isAutosize` is true.
    void UpdateNation(const WWWFile::DownloadPath& imagePath, bool isAutosize = false);
    void ShowSelectImage(bool isShown);
    static void VisitFields(auto& visit) {
        using Self = NationItemView;
        View::VisitFields(visit), visit("toggle", &Self::toggle, true), visit("nationImage", &Self::nationImage);
        visit("emptyTexture", &Self::emptyTexture, true), visit("OnChoose", &Self::OnChoose);
    }

private:
    // The tag is the tile's index in the list. Events carry numbers as double, which represents
    // every 32-bit int exactly.
    void OnChoose(host::Toggle&) { DoEvent(EVENT::Touch, {.number = double(object().tag)}); }
    Ref<host::Toggle> toggle;
    Ref<host::RawImage> nationImage;
    Ref<host::SceneObject> emptyTexture;
};

// Lets the player select a profile picture or a country.
class ProfileSelectView : public View {
public:
    enum class Page { ProfileView, NationView };
    // The events Picture, Flag and ArtistList carry the index of the selected option.
    enum class TouchEvent { Profile, Nation, ChangeProfile, ArtistList, ChangeNation, Buy, Unavailable, Picture, Flag };
    // On the picture page this sets both the button and the tint. Buy swaps the select button for
    // the price button, Current and SelectDisable turn the select button off, and Unavailable
    // shows a gray picture with a button that can still be pressed.
    enum class ButtonState { Current, Select, SelectDisable, Buy, Unavailable };

    // `price` is text that has already been formatted. It's handed to the buy button in every
    // state, though that button is visible only for Buy.
    struct ProfileParam {
        WWWFile::DownloadPath profilePath;
        std::string artistName, version, description, guide, price;
        ButtonState buttonState{};
    };
    struct NationParam {
        WWWFile::DownloadPath nationPath;
        std::string nationName;
        ButtonState buttonState{};
    };
    void Initialize(std::vector<std::string> memberNames, bool hasNations);
    void RefreshProfile(const ProfileParam& param);
    void RefreshNation(const NationParam& param);
    void SetShowView(Page page);
    // Doesn't notify, so an option chosen by code doesn't run OnChangeArtistList, with its sound
    // and event.
    void SetSelectOption(int option) { dropDownList->SetWithoutNotifying(option); }
    void AddItemToDropdown(const std::string& item, bool isSelected);
    void SelectOption(const std::string& text);  // selects the last option with this text
    void PlaySelectAnim() { selectAnim->Play("chosen"); }

    using ItemParamGetter = std::function<ProfileItemView::Param(int index)>;
    using FlagPathGetter = std::function<WWWFile::DownloadPath(int index)>;
    // The list's cell callback keeps a copy of the getter and calls it whenever a tile is filled,
    // so whatever the getter captures must stay valid after this call returns. Pass -1 as
    // `selectedIndex` if nothing in the list is selected.
    void ShowProfiles(int count, int selectedIndex, ItemParamGetter getItemParam);
    void ShowNations(int count, int selectedIndex, FlagPathGetter getFlagPath);
    // Moves only the highlight. The details change through RefreshProfile, so a new selection
    // needs both calls.
    void SelectProfile(int index);
    void SelectNation(int index);

    static void VisitFields(auto& visit) {
        using Self = ProfileSelectView;
        View::VisitFields(visit), visit("selectProfileScrollView", &Self::selectProfileScrollView);
        visit("profileItem", &Self::profileItem), visit("artistName", &Self::artistName);
        visit("version", &Self::version), visit("description", &Self::description), visit("guide", &Self::guide);
        visit("btnProfileSelect", &Self::btnProfileSelect), visit("btnBuy", &Self::btnBuy);
        visit("dropDownList", &Self::dropDownList), visit("selectAnim", &Self::selectAnim);
        visit("selectNationScrollView", &Self::selectNationScrollView), visit("nationItem", &Self::NationItem);
        visit("nationName", &Self::nationName), visit("btnNationSelect", &Self::btnNationSelect);
        visit("profileView", &Self::profileView), visit("nationView", &Self::nationView);
        visit("btnProfile", &Self::btnProfile), visit("btnNation", &Self::btnNation);
        visit("OnProfile", &Self::OnProfile), visit("OnNation", &Self::OnNation);
        visit("OnChangeProfile", &Self::OnChangeProfile), visit("OnChangeNation", &Self::OnChangeNation);
        visit("OnBuy", &Self::OnBuy), visit("OnChangeArtistList", &Self::OnChangeArtistList);
        visit("PlaySelectSound", &Self::PlaySelectSound);
    }

private:
    void OnProfile() { DoEvent(TouchEvent::Profile); }
    void OnNation() { DoEvent(TouchEvent::Nation); }
    void OnChangeProfile() {
        // One button serves two purposes. In the Select state it asks for the change; in
        // Unavailable, the other state that leaves it usable, it asks for the reason.
        DoEvent(buttonState == ButtonState::Select ? TouchEvent::ChangeProfile : TouchEvent::Unavailable);
    }
    void OnChangeNation() { DoEvent(TouchEvent::ChangeNation); }
    void OnBuy() { DoEvent(TouchEvent::Buy); }
    void OnChangeArtistList() {
        PlaySelectSound();
        // The new option is read from the drop-down itself, so the event's number is an index into
        // the options last given to it.
        DoEvent(TouchEvent::ArtistList, {.number = double(dropDownList->selectedIndex())});
    }
    void PlaySelectSound() { PlaySound(PopupSoundType::Small); }

    Ref<host::List> selectProfileScrollView, selectNationScrollView;
    Ref<ProfileItemView> profileItem;
    Ref<NationItemView> NationItem;
    Ref<host::Text> artistName, version, description, guide, nationName;
    Ref<ExpandButton> btnProfileSelect, btnBuy, btnNationSelect;
    Ref<host::DropDown> dropDownList;
    Ref<host::Clips> selectAnim;
    Ref<host::SceneObject> profileView, nationView;
    Ref<host::Toggle> btnProfile, btnNation;
    int selectedProfileIndex_ = -1, selectedNationIndex_ = -1;  // index of the selected tile on each page; -1 if none
    // The state last passed to RefreshProfile, kept because OnChangeProfile needs it when the
    // button is pressed. The country page's state isn't stored.
    ButtonState buttonState{};
};

}
