#pragma once
#include "host/canvas/drop_down.h"
#include "host/canvas/list.h"
#include "host/clips/clips.h"
#include "shared_ui/profile/profile_item_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

class NationItemView : public View {
public:
    enum class EVENT { Touch };
    // Shows the country's flag, in its original size if `isAutosize` is true.
    void UpdateNation(const WWWFile::DownloadPath& imagePath, bool isAutosize = false);
    void ShowSelectImage(bool isShown);
    static void VisitFields(auto& visit) {
        using T = NationItemView;
        View::VisitFields(visit), visit("toggle", &T::toggle, true), visit("nationImage", &T::nationImage);
        visit("emptyTexture", &T::emptyTexture, true), visit("OnChoose", &T::OnChoose);
    }

private:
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
    enum class ButtonState { Current, Select, SelectDisable, Buy, Unavailable };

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
    void Initialize(std::vector<std::string> members, bool hasNations);
    void RefreshProfile(const ProfileParam& param);
    void RefreshNation(const NationParam& param);
    void SetShowView(Page page);
    void SetSelectOption(int option) { dropDownList->SetWithoutNotifying(option); }
    void AddItemToDropdown(const std::string& item, bool isSelected);
    void SelectOption(const std::string& text);  // selects the last option with this text
    void PlaySelectAnim() { selectAnim->Play("chosen"); }

    using PictureGetter = std::function<ProfileItemView::Param(int index)>;
    using FlagGetter = std::function<WWWFile::DownloadPath(int index)>;
    void ShowProfiles(int count, int selectedIndex, PictureGetter getPicture);
    void ShowNations(int count, int selectedIndex, FlagGetter getFlag);
    void SelectProfile(int index);
    void SelectNation(int index);

    static void VisitFields(auto& visit) {
        using T = ProfileSelectView;
        View::VisitFields(visit), visit("selectProfileScrollView", &T::selectProfileScrollView);
        visit("profileItem", &T::profileItem), visit("artistName", &T::artistName), visit("version", &T::version);
        visit("description", &T::description), visit("guide", &T::guide),
            visit("btnProfileSelect", &T::btnProfileSelect);
        visit("btnBuy", &T::btnBuy), visit("dropDownList", &T::dropDownList);
        visit("selectAnim", &T::selectAnim), visit("selectNationScrollView", &T::selectNationScrollView);
        visit("nationItem", &T::NationItem), visit("nationName", &T::nationName),
            visit("btnNationSelect", &T::btnNationSelect);
        visit("profileView", &T::profileView), visit("nationView", &T::nationView), visit("btnProfile", &T::btnProfile);
        visit("btnNation", &T::btnNation), visit("OnProfile", &T::OnProfile), visit("OnNation", &T::OnNation);
        visit("OnChangeProfile", &T::OnChangeProfile), visit("OnChangeNation", &T::OnChangeNation),
            visit("OnBuy", &T::OnBuy);
        visit("OnChangeArtistList", &T::OnChangeArtistList), visit("PlaySelectSound", &T::PlaySelectSound);
    }

private:
    void OnProfile() { DoEvent(TouchEvent::Profile); }
    void OnNation() { DoEvent(TouchEvent::Nation); }
    void OnChangeProfile() {
        DoEvent(buttonState == ButtonState::Select ? TouchEvent::ChangeProfile : TouchEvent::Unavailable);
    }
    void OnChangeNation() { DoEvent(TouchEvent::ChangeNation); }
    void OnBuy() { DoEvent(TouchEvent::Buy); }
    void OnChangeArtistList() {
        PlaySelectSound();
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
    ButtonState buttonState{};
};

}
