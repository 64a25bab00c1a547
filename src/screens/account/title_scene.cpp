/*
 * Runs the title screen from its opening up to the start of sign-in. OnOpen() binds the view's
 * buttons and starts the music and RunTitleSequence(), which awaits its steps in a fixed order and
 * stops as soon as a check, the terms or the loading reports false. The sequence and the buttons
 * for signing in and entering the game share routine_, so pressing one of those while the sequence
 * is still running does nothing. SetState() marks the step on the way.
 */
#include "screens/account/title_scene.h"

#include "basic/asset_path_control.h"
#include "basic/config_control.h"
#include "basic/version_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/screen.h"
#include "engine_ext/widgets/effect/bezel.h"
#include "masterdata/asset_control.h"
#include "native/sound/bgm_player.h"
#include "screens/account/title_checks.h"
#include "screens/account/transfer.h"
#include "shared_ui/background_image.h"
#include "shared_ui/settings/select_language_popup.h"
#include "shared_ui/settings/support.h"
#include "shared_ui/top_view.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "shell/showcase.h"
#include "state/account/login_control.h"

namespace velmorine {

bool TitleScene::IsCalibrationDue() {
    // A single sign of earlier play is enough to skip the calibration, so an account without a
    // usable login already makes this false. A showcase run is never due, which lets LoadData()
    // return true for it.
    return !Showcase::onTitleReady && !LoginControl::IsFinishedTutorialSkip && !LoginControl::IsAccountExists() &&
           !LoginControl::IsLoginAvailable();
}

void TitleScene::OnOpen() {
    using enum TitleView::EventType;
    view = dynamic_cast<TitleView*>(static_cast<SceneView*>(SceneViewComponent));
    const auto bindButton = [this](TitleView::EventType event, std::function<void()> onClick) {
        // The handler is captured by copy because the binding outlives this call.
        view->BindEvent(event, [onClick] { PlaySound(PopupSoundType::Select), onClick(); });
    };
    // The using enum above brings in EventType::NewGame, so this-> is needed to reach the method
    // of the same name.
    bindButton(NewGame, [this] { StartRoutine(this->NewGame()); });
    bindButton(LoadGame, [this] { StartRoutine(NextScene()); });
    bindButton(RetryResourcesDownload, [] {
        // The listener is looked up at the moment of the press, not when the button is bound. With
        // no listener set, the press only plays the sound.
        if (const auto confirm = AssetControl::onViewFileSizeConfirmListener) confirm();
    });
    // Mail and transfer run as separate tasks and don't occupy routine_, so they also work while
    // the title sequence is running.
    bindButton(Mailer, [] { CoroutineTaskManager::AddTask(Support::MailToCustomerService()); });
    bindButton(Transfer, [] { CoroutineTaskManager::AddTask(TransferAccount()); });
    bindButton(Setting, [] { PresenterFactory::Open(PresenterFactory::Type::GameSetting); });
    view->ShowVersion(VersionControl::VersionString());

    // Back stays off until LoadingDone() or ShowStartScreen() turns it on again. ShowStartScreen()
    // also gives the sleep timeout back to the system setting.
    SceneControl::IsEnableBackButton = false;
    SleepTimeoutWrapper::SetNeverSleep();
    if (Bezel* bezel = Bezel::Instance) bezel->CheckBezelImage(false);
    LoadingIndicator::Complete();
    // The music is started directly, since going through StartRoutine() would fill routine_ and
    // block the title sequence.
    Start(PlayMusic());
    StartRoutine(RunTitleSequence());
}

void TitleScene::OnBack() { PresenterFactory::Open(PresenterFactory::Type::Exit); }

void TitleScene::StartRoutine(host::Routine routine) {
    if (!routine_) routine_ = Start(std::move(routine));
}

host::Routine TitleScene::PlayMusic() {
    const auto* intro = BgmPlayer::PlaySingle(AssetPathControl::BGM_TITLE_INTRO, /*loop=*/false,
                                              SoundControl::BGM_VOLUME, /*isStreaming=*/true);
    const int introHandle = intro ? intro->Handle() : -1;
    // Any status but playing ends the wait, so the loop also follows an intro that was stopped.
    co_await host::Until([introHandle] { return SoundFx::GetStatus(introHandle) != MinaAudio::MINA_STATE_PLAYING; });
    BgmPlayer::PlaySingle(AssetPathControl::BGM_TITLE_LOOP, /*loop=*/true, SoundControl::BGM_VOLUME,
                          /*isStreaming=*/true);
}

host::Routine TitleScene::RunTitleSequence() {
    // The splash screen normally waits for this, but some command-line options skip that screen.
    co_await host::Until([] { return NetworkControl::IsDone; });
    if (!LocaleControl::IsOpened()) co_await AssetControl::SetBasicStorage();
    // ShowMovie() returns once the movie has started or been given up, so the fade opens on a
    // settled background.
    co_await ShowMovie();
    Fade::Close();
    if (TopView* topView = TopView::Instance()) topView->Inactive(), topView->InactiveEffect();
    BackgroundImage::NormalLayout(0);
    if (LoginControl::IsLogined()) {  // already signed in, so skip the checks and the download
        co_await ShowIntro();
        co_return LoadGame();
    }
    if (!co_await TitleChecks::CheckPermission()) co_return;
    SetState(StateType::NetworkCheck);
    if (!co_await TitleChecks::CheckNetwork()) co_return;
    co_await SelectLanguage();
    co_await ShowIntro();
    // The || stops at the first false, so nothing is downloaded before the terms are accepted.
    if (!co_await AgreeToTerms() || !co_await LoadData()) co_return;
    co_await LoadingDone();
}

// Plays the title movie in the background. Gives up if it hasn't started within 3 seconds.
host::Routine TitleScene::ShowMovie() {
    host::Video& movie = *view->videoPlayer;
    if (AssetControl::LoadedVideoPath.empty()) co_return;
    bool isPlaying = false, isOver = false;
    view->videoBackgroundGroup->SetActive(true);
    movie.file = AssetControl::LoadedVideoPath;
    movie.onStarted = [&] { isPlaying = true; };
    movie.onEnded = [&] { isOver = true; };
    movie.Play();
    const double deadline = host::Clock::realTime + 3;
    // isOver covers a movie that ends without ever reporting a start.
    co_await host::Until([&] { return isPlaying || isOver || host::Clock::realTime > deadline; });
    // The handlers refer to locals of this coroutine, while the movie plays on after it returns.
    // They must be cleared first, or a late event would write to variables that no longer exist.
    movie.onStarted = movie.onEnded = {};
    view->movieImage->texture = movie.texture();
    // ShowIntro() later reads this flag to tell whether a movie is running.
    view->videoBackgroundGroup->SetActive(isPlaying);
}

// Asks new players to choose a language, if the configuration enables that.
host::Routine TitleScene::SelectLanguage() {
    // Unlike in IsCalibrationDue(), an account counts here only together with a usable login. A
    // player with an account but no login is therefore asked for a language, yet gets no
    // calibration.
    const bool hasPlayedBefore =
        LoginControl::IsFinishedTutorialSkip || (LoginControl::IsAccountExists() && LoginControl::IsLoginAvailable());
    if (hasPlayedBefore || Showcase::onTitleReady || !ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN))
        co_return;
    SetState(StateType::SelectLanguage);
    SelectLanguagePopup::Param param;
    param.texts = languageTextId, param.language = Language::None;
    const auto result = co_await Show<SelectLanguagePopup>("Popup_Language", param);
    if (result.isChanged) LocaleControl::SetLanguageBuiltInType(result.language);
    Preferences::Save();
}

host::Routine TitleScene::ShowIntro() {
    SetState(StateType::Intro1);
    view->titleBackGround->texture = AssetControl::TitleBackGroundImage;
    view->ShowIntro();
    co_await host::Until([this] { return view->IsOpenAnimCompleted(); });
    SetState(StateType::Intro2);
    // With a movie in the background, a fixed wait of 4 seconds takes the place of the title
    // animation.
    if (AssetControl::isUseManifestMovie && view->videoBackgroundGroup->isSelfActive())
        co_return co_await host::Seconds(4);
    view->ShowTitleAni();
    co_await host::Until([this] { return view->IsTitleAnimCompleted(); });
}

host::Async<bool> TitleScene::AgreeToTerms() {
    SetState(StateType::TermsAndPolicy);
    const int latestVersion = LoginControl::FinalTermsAndPolicyVersion();
    // With version 2 accepted and 3 the latest, the player is asked again; with 3 accepted, the
    // step is skipped.
    if (LoginControl::TermsAndPolicyVersion >= latestVersion || Showcase::onTitleReady) co_return true;
    if (!(co_await PresenterFactory::Run(PresenterFactory::Type::TermsAndPolicy)).isOk) co_return false;
    // The version is stored only after consent, so a player who declines is asked again the next
    // time.
    LoginControl::TermsAndPolicyVersion = latestVersion;
    Preferences::Save();
    co_return true;
}

}
