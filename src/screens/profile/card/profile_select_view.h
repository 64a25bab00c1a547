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
    // With `isAutosize`, the flag keeps its own size.
    void UpdateNation(const WWWFile::DownloadPath& imagePath, bool isAutosize = false);
    void ShowSelectImage(bool isShown);
    static void Fields(auto& f) {
        using T = NationItemView;
        View::Fields(f), f("toggle", &T::toggle, true), f("nationImage", &T::nationImage);
        f("emptyTexture", &T::emptyTexture, true), f("OnChoose", &T::OnChoose);
    }

private:
    void OnChoose(host::Toggle&) { DoEvent(EVENT::Touch, {.number = double(object().tag)}); }
    Ref<host::Toggle> toggle;
    Ref<host::RawImage> nationImage;
    Ref<host::SceneObject> emptyTexture;
};

// Lets the player select a profile picture or a country, each on its own page. The options are on the left, and the
// selected one is on the right, with a button.
class ProfileSelectView : public View {
public:
    enum class Page { ProfileView, NationView };
    // Picture, Flag and ArtistList carry the option's index.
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

    static void Fields(auto& f) {
        using T = ProfileSelectView;
        View::Fields(f), f("selectProfileScrollView", &T::selectProfileScrollView);
        f("profileItem", &T::profileItem), f("artistName", &T::artistName), f("version", &T::version);
        f("description", &T::description), f("guide", &T::guide), f("btnProfileSelect", &T::btnProfileSelect);
        f("btnBuy", &T::btnBuy), f("dropDownList", &T::dropDownList);
        f("selectAnim", &T::selectAnim), f("selectNationScrollView", &T::selectNationScrollView);
        f("nationItem", &T::NationItem), f("nationName", &T::nationName), f("btnNationSelect", &T::btnNationSelect);
        f("profileView", &T::profileView), f("nationView", &T::nationView), f("btnProfile", &T::btnProfile);
        f("btnNation", &T::btnNation), f("OnProfile", &T::OnProfile), f("OnNation", &T::OnNation);
        f("OnChangeProfile", &T::OnChangeProfile), f("OnChangeNation", &T::OnChangeNation), f("OnBuy", &T::OnBuy);
        f("OnChangeArtistList", &T::OnChangeArtistList), f("PlaySelectSound", &T::PlaySelectSound);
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
    int profile_ = -1, nation_ = -1;  // indices of the selected tiles, or -1
    ButtonState buttonState{};
};

}
