/*
 * Drives the ranking view through the scene's life: it preloads the artists' images, keeps the
 * view hidden until it has been laid out, and requests the ranking again when the player asks for
 * an update. The ranking is read from `TitleJackEventControl::EventInfo`, which can be empty. The
 * view dereferences it without a check, so it is tested here before each refresh.
 */
#include "screens/events/title_jack/title_jack_event_scene.h"

#include "basic/asset_path_control.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "shared_ui/background_image.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/top_view.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "wire/response_code.h"

namespace velmorine {

void TitleJackEventScene::OnPreload(std::function<void()> callback) {
    constexpr auto preloadKey = "TitleJack";
    if (TitleJackEventControl::EventInfo)
        for (const TitleJackEventRanking& ranking : TitleJackEventControl::EventInfo->RankingList)
            PreloadControl::AddDownloadPath(preloadKey, ranking.ArtistImage());
    // The callback becomes a parameter of the coroutine, so it stays alive until the textures are
    // loaded.
    Start([](auto callback) -> host::Routine {
        co_await PreloadControl::PreloadTexture(preloadKey);
        callback();
    }(std::move(callback)));
}

void TitleJackEventScene::OnOpen() {
    BgmPlayer::PlaySingle(AssetPathControl::BGM_MAIN, true, SoundControl::BGM_VOLUME, true);
    view().BindEvent(TitleJackEventView::EventType::UpdateRanking, [this] { Start(UpdateRanking()); });
    // Hides the view until OnLayout has filled it, so its unfilled state isn't seen.
    view().object().visible = false;
}

void TitleJackEventScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (TopView* topView = TopView::Instance()) topView->Active();
    BackgroundImage::NormalLayout(1);
    if (TitleJackEventControl::EventInfo) view().Refresh();
    view().object().visible = true;
}

host::Routine TitleJackEventScene::UpdateRanking() {
    constexpr int eventOverTextId = 7054;
    PlaySound(PopupSoundType::Select);
    int responseCode = 0;
    {
        // The inner block releases the indicator before the event-over message opens or the view
        // is refreshed.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await TitleJackEventControl::GetRank(/*isAuto=*/false);
    }
    // After other response codes, the view keeps the ranking it already shows.
    if (responseCode == ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD)
        co_await CommonPopup{"Popup_Exception_1Btn", eventOverTextId}();
    else if (responseCode == ResponseCode::OK && TitleJackEventControl::EventInfo) view().Refresh();
}

void TitleJackEventScene::OnBack() {
    PlaySound(PopupSoundType::Cancel);
    LoadingIndicator::Active();
    SetStateOpenScene(SceneControl::PrevSceneId(), true);
}

}
