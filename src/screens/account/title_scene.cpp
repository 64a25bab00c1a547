#include "screens/account/title_scene.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "basic/version_control.h"
#include "engine_ext/screen.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "masterdata/asset_control.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "network/network_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "shell/showcase.h"
#include "shell/system_control.h"
#include "shell/text_format.h"
#include "state/account/sign_in.h"

#include <cerrno>

namespace velmorine {

// Until there is an account to keep the player's choice.
static void ChooseLanguage() {
    if (IsAccountExists()) return;
    const std::string system = host::Device::Language();
    LocaleControl::SetLanguageBuiltInType(system == "ko"   ? Language::Korean
                                          : system == "ja" ? Language::Japanese
                                                           : Language::English);
}

static std::string WhyNotIn() {
    const std::error_code fault = io::Storage::Try(Folders::persistent);
    const bool isFull = fault == std::errc::no_space_on_device || fault.value() == EDQUOT ||
                        AssetControl::State == AssetControl::STATE::NotEnoughDiskSize;
    constexpr int noServer = 10100002, noSpace = 10100003, noFolder = 10100004, notIn = 10100005;
    const int text = isFull ? noSpace : fault ? noFolder : NetworkControl::IsValid() ? notIn : noServer;
    return FormatText(LocaleControl::GetString(text), {Folders::persistent});
}

void TitleScene::OnOpen() {
    using enum TitleView::TouchEvent;
    view = dynamic_cast<TitleView*>(static_cast<SceneView*>(SceneViewComponent));
    view->BindEvent(Start, [this] { Begin(); });
    view->BindEvent(Setting, [] { PresenterFactory::Open(PresenterFactory::Type::GameSetting); });
    view->BindEvent(Retry, [] { SystemControl::Reset(); });
    view->version->text = "ver. " + VersionControl::VersionString();
    SceneControl::IsEnableBackButton = true;
    LoadingIndicator::Complete();
    Fade::Close();
    BgmPlayer::PlaySingle(AssetPathControl::BGM_TITLE_LOOP, true, SoundControl::BGM_VOLUME, true);
    Scene::Start(Prepare());
}

host::Routine TitleScene::Prepare() {
    view->ready->SetActive(false);
    co_await host::Until([] { return NetworkControl::IsDone; });
    if (!LocaleControl::IsOpened()) co_await AssetControl::SetBasicStorage();
    ChooseLanguage();
    constexpr int loading = 103;
    view->status->text = LocaleControl::GetString(loading);
    isIn = UserControl::IsOpened() || co_await SignsIn();
    if (!isIn) view->trouble->text = WhyNotIn();
    view->user->text = isIn ? "ID " + std::to_string(UserControl::ObjectId()) : "";
    view->loading->SetActive(false), view->ready->SetActive(true), view->touch->SetActive(isIn),
        view->retry->SetActive(!isIn);
    isReady = true;
    SleepTimeoutWrapper::SetSystemSetting(), AddStateTask(&SleepTimeoutWrapper::UpdateSystemSetting);
    if (const auto there = std::exchange(Showcase::goOn, {})) there();
}

host::Async<bool> TitleScene::SignsIn() {
    if (!NetworkControl::IsValid() || io::Storage::Try(Folders::persistent)) co_return false;
    co_return co_await OpenData() && co_await SignIn();
}

host::Async<bool> TitleScene::OpenData() {
    using enum AssetControl::STATE;
    if (AssetControl::State != Done || AssetControl::IsAhead()) AssetControl::Open(false);
    co_await host::Until([this] {
        view->gauge->fill = AssetControl::Progress();
        Popup* asks = Showcase::goOn ? Popup::Focused() : nullptr;
        if (asks && !asks->IsClosing()) asks->Ok();
        return AssetControl::State >= Done || AssetControl::State == NotEnoughDiskSize ||
               AssetControl::State == CancelConfirmDownload;
    });
    co_return AssetControl::State == Done;
}

void TitleScene::Begin() {
    if (!isReady || !isIn) return;
    isReady = false;
    PlaySound(PopupSoundType::Select);
    Fade::Out({0, 0, 0, 1}, 0.3f, [] { SceneControl::OpenScene(SCENE_TYPE::SelectMusic); });
}

void TitleScene::OnBack() {
    if (isReady) PresenterFactory::Open(PresenterFactory::Type::Exit);
}

}
