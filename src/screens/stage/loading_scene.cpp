#include "screens/stage/loading_scene.h"

#include "native/sound/bgm_player.h"
#include "screens/stage/demo_rewards.h"
#include "screens/stage/ingame_scene.h"
#include "shared_ui/common_popups.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/message_popup.h"
#include "shell/scene/scene_control.h"
#include "wire/response_code.h"

namespace velmorine {

void DemoLoadingScene::OnOpen() {
    LoadingIndicator::Complete();
    Fade::Close();
    BgmPlayer::StopAll();
    Start(Load());
}

host::Routine DemoLoadingScene::Load() {
    auto& view = static_cast<DemoLoadingView&>(*SceneViewComponent);
    IngameLoading loading(DemoPlay::Setup());
    view.title->text = loading.Datas.setup.song.title;
    auto begun = DemoRewards::Begin();
    const bool isLoaded = co_await loading.Load();
    if (co_await begun == ResponseCode::NOT_ENOUGH_HEADPHONE) {
        co_await CommonPopups::OpenShortageHeadphonePopup();
        co_return SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    }
    if (!isLoaded) {
        constexpr int somethingWentWrong = 6020;
        co_await Show<MessagePopup>("Popup_Exception_1Btn", {}, somethingWentWrong);
        co_return SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    }
    IngameScene::Prepared = std::move(loading.Datas);
    Answer<bool> isDark;
    Fade::Out({0, 0, 0, 1}, 0.3f, [take = isDark.Taker()] { take(true); }, -150);
    co_await isDark;
    SceneControl::OpenScene(SCENE_TYPE::Ingame);
}

}
