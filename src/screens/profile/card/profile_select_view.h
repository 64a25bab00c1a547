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
    static void Fields(auto& field) {
        using T = NationItemView;
        View::Fields(field), field("toggle", &T::toggle, true), field("nationImage", &T::nationImage);
        field("emptyTexture", &T::emptyTexture, true), field("OnChoose", &T::OnChoose);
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
    void SetSelectOption(int option) { dropDownList->SetQuietly(option); }
    void AddItemToDropdown(const std::string& item, bool select);
    void SelectOption(const std::string& text);  // selects the last option with this text
    void PlaySelectAnim() { selectAnim->Play("chosen"); }

    using PictureSource = std::function<ProfileItemView::Param(int position)>;
    using FlagSource = std::function<WWWFile::DownloadPath(int position)>;
    void ShowProfiles(int count, int selected, PictureSource getPicture);
    void ShowNations(int count, int selected, FlagSource getFlag);
    void SelectProfile(int position);
    void SelectNation(int position);

    static void Fields(auto& field) {
        using T = ProfileSelectView;
        View::Fields(field), field("selectProfileScrollView", &T::selectProfileScrollView);
        field("profileItem", &T::profileItem), field("artistName", &T::artistName), field("version", &T::version);
        field("description", &T::description), field("guide", &T::guide),
            field("btnProfileSelect", &T::btnProfileSelect);
        field("btnBuy", &T::btnBuy), field("dropDownList", &T::dropDownList);
        field("selectAnim", &T::selectAnim), field("selectNationScrollView", &T::selectNationScrollView);
        field("nationItem", &T::NationItem), field("nationName", &T::nationName),
            field("btnNationSelect", &T::btnNationSelect);
        field("profileView", &T::profileView), field("nationView", &T::nationView), field("btnProfile", &T::btnProfile);
        field("btnNation", &T::btnNation), field("OnProfile", &T::OnProfile), field("OnNation", &T::OnNation);
        field("OnChangeProfile", &T::OnChangeProfile), field("OnChangeNation", &T::OnChangeNation),
            field("OnBuy", &T::OnBuy);
        field("OnChangeArtistList", &T::OnChangeArtistList), field("PlaySelectSound", &T::PlaySelectSound);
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
        DoEvent(TouchEvent::ArtistList, {.number = double(dropDownList->value())});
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
    int profile_ = -1, nation_ = -1;  // index of the selected tile on each page; -1 if none
    ButtonState buttonState{};
};

}
