#include "shell/system_control.h"

#include "app/framework.h"
#include "basic/locale_control.h"
#include "basic/tunables/system.h"
#include "basic/version_control.h"
#include "engine_ext/remote/www_file.h"
#include "engine_ext/screen.h"
#include "foundation/log.h"
#include "host/time/clock.h"
#include "masterdata/asset_control.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "network/network_control.h"
#include "network/network_handler.h"
#include "shared_ui/credits/credit_popup.h"
#include "shared_ui/view_control.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "shell/time_control.h"
#include "shell/tracking_control.h"
#include "state/account/login_control.h"
#include "state/music/music_preview.h"
#include "state/platform/sdk_init.h"

#include <set>

namespace velmorine {
namespace {

int64_t suspendTimeMs = 0;  // when the game was last suspended, in milliseconds since 1970
bool wasKeptAwake = false;  // whether the game kept the screen awake before it was suspended

// Whether the current scene's music is only paused while the game is suspended. In other scenes, the music stops and
// restarts afterwards.
bool KeepsMusicWhenSuspended() {
    const auto scene = SceneControl::CurrentSceneId();
    return scene == SCENE_TYPE::Splash || scene == SCENE_TYPE::IngameLoading || scene == SCENE_TYPE::Ingame;
}

// Restarts the game if `isForced` is true or the game was in the background for a long time, but never while a song is
// loading or running. Returns whether the game restarts.
bool CheckRestart(bool isForced) {
    const auto scene = SceneControl::CurrentSceneId();
    if (scene == SCENE_TYPE::Ingame || scene == SCENE_TYPE::IngameLoading) return false;
    const double secondsSuspended = std::abs(host::Clock::wallTime() - suspendTimeMs) / 1000.;
    if (secondsSuspended <= SystemTunables::RestartDelay && !isForced) return false;
    Restart::Open();
    return true;
}

void RestartMusic() {
    BgmPlayer::InitMina();
    if (auto* credits = dynamic_cast<CreditPopup*>(Popup::Focused()); credits && credits->ResetAudio()) return;
    if (!MusicPreview::TryPlayAgain()) BgmPlayer::PlaySaveBgm(SoundControl::BGM_VOLUME);
}

void UpdateServices() {
    Framework::Update();
    NetworkControl::Update();
    SleepTimeoutWrapper::UpdateSystemSetting();
    if (!SceneControl::IsCurrentScene(SCENE_TYPE::Ingame)) {
        WWWFile::Update();
        BgmPlayer::Update();
        UserControl::Update();
    }
    SceneControl::Update();
}

}

void SystemControl::Open() {
    Close();
    IsOpened = true, IsPaused = ForcedRestart = false;
    LoginControl::RestoreAccount();
    TrackingControl::Open(VersionControl::VersionString());
    SdkInit::Start();
    Framework::Open();
    NetworkControl::Open();
    ViewControl::Open();
    SoundControl::Open();
    SceneControl::Open();
    // Must be set after SceneControl::Open(), which clears the listener.
    SceneControl::OpenChangingListener = [] { NetworkControl::CheckTimeSync(); };
}

void SystemControl::Close() {
    if (!std::exchange(IsOpened, false)) return;
    UserControl::Close();
    if (AssetControl::IsOpened) AssetControl::Close();
    else AssetControl::CloseAssetStorages();
    SceneControl::Close();
    NetworkControl::Close();
    ViewControl::Close();
    LocaleControl::Close();
    PresenterFactory::Clear();
    Framework::Close();
}

void SystemControl::Start(SCENE_TYPE scene) { SceneControl::OpenScene(scene); }

void SystemControl::Update() {
    TimeControl::Update();
    if (!IsOpened) return;
    try {
        UpdateServices();
    } catch (const std::exception& error) {  // keeps the game running, because the next frame may succeed
        static std::set<std::string> loggedErrors;
        if (loggedErrors.insert(error.what()).second) Log("exception while updating the game: {}", error.what());
    }
    if (host::Input::now.WasPressed(host::Key::Escape)) SceneControl::Back();
}

void SystemControl::AppSuspend() {
    if (std::exchange(IsPaused, true)) return;
    suspendTimeMs = host::Clock::wallTime(), wasKeptAwake = host::Device::staysAwake();
    host::Device::StayAwake(false);
    if (!IsOpened || KeepsMusicWhenSuspended()) BgmPlayer::PauseAll();
    else BgmPlayer::TerminateMina();
    NetworkHandler::setSuspended(true);
    SceneControl::AppSuspend();
}

void SystemControl::AppResume() {
    if (!std::exchange(IsPaused, false)) return;
    host::Device::StayAwake(wasKeptAwake);
    NetworkHandler::setSuspended(false);
    MinaAudio::mina_restore();
    if (!IsOpened || KeepsMusicWhenSuspended()) BgmPlayer::ResumeAll();
    else RestartMusic();
    if (CheckRestart(ForcedRestart) || NetworkControl::CheckTimeSync()) return;
    SceneControl::AppResume();
}

}
