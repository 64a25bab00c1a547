#include "state/account/favorite_member.h"

#include "basic/config_control.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "screens/profile/card/profile_presenters.h"
#include "screens/profile/room/my_room_scene.h"
#include "shell/overlay/loading_indicator.h"
#include "wire/response_code.h"

// The part of MyRoomScene that lets players select their favourite member.
namespace velmorine {

host::Routine MyRoomScene::OpenSelectFavoritePopup() {
    constexpr auto preloadKey = "TutorialProfile";
    constexpr int favoriteMemberTextId = 100;
    SelectFavoriteMemberParam param;
    param.SetTexts(favoriteMemberTextId);
    param.profileItems = ProfileDataWrapper::TutorialMap();
    const int64_t selectedCode = SelectedProfileCode == -1 ? UserControl::ProfileCode() : SelectedProfileCode;
    // If the list doesn't contain the selected picture, no member is preselected.
    const auto it = std::ranges::find(param.profileItems, selectedCode, &Profile::Code);
    param.selectedIndex = it == param.profileItems.end() ? -1 : int(it - param.profileItems.begin());
    // If no member is preselected, OK is disabled at first, so the popup gets a close button.
    param.useBtnClose = param.selectedIndex < 0;
    param.selectCallback = [room = Ref(this), profiles = param.profileItems](Popup&, int index) {
        PlaySound(PopupSoundType::Small);
        if (room) room->SelectedProfileCode = profiles[size_t(index)]->Code();
    };
    param.onClickedSelectHandler = [room = Ref(this)](Popup& popup) {  // the popup may outlive the room
        if (room) room->Start(room->SelectFavorite(&popup));
        else popup.Close();
    };
    SceneControl::IsEnableBackButton = true;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (Profile* profile : param.profileItems)
            PreloadControl::AddDownloadPath(preloadKey, profile->FavoriteImagePath());
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    Popup::Open("Popup_SelectFavoriteMember", param);
}

// Saves the selected picture as the profile picture if the setting `TAIWAN_IS_OPEN` is on. Otherwise, if the selected
// picture isn't the current one, opens the profile screen, where players can change it.
host::Routine MyRoomScene::SelectFavorite(Ref<Popup> popup) {
    if (SelectedProfileCode == -1) SelectedProfileCode = UserControl::ProfileCode();
    if (!ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN)) {
        popup->Close();
        if (SelectedProfileCode != UserControl::ProfileCode()) GoToScene(SCENE_TYPE::Profile);
        co_return;
    }
    const int responseCode = co_await SetProfilePicture(SelectedProfileCode);
    if (responseCode == ResponseCode::OK) RefreshProfileCard(SelectedProfileCode);
    else if (responseCode != ResponseCode::TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER) co_return;
    Popup::CloseAll(true);
}

}
