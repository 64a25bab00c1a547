/*
 * Runs the splash screen as a chain of states while the routine Load() works alongside it.
 * OnLayout() enters Ready, and the state tasks then lead through Play and Wait to Complete, which
 * opens the title scene. The two sides meet in isAllCompleted: Load() sets it and Wait() polls it,
 * so the title opens only after the animations have ended or timed out and loading has finished.
 */
#include "app/splash/splash_scene.h"

#include "basic/language_convert.h"
#include "basic/locale_control.h"
#include "engine_ext/screen.h"
#include "engine_ext/widgets/effect/bezel.h"
#include "host/time/clock.h"
#include "masterdata/asset_control.h"
#include "network/network_control.h"
#include "shared_ui/top_view.h"
#include "shell/scene/scene_control.h"
#include "shell/tracking_control.h"
#include "state/account/login_control.h"

namespace velmorine {

using host::Clock;

void SplashScene::OnOpen() {
    TrackingControl::TrackAdjustEvent(TrackingControl::AdjustEvent::Start);
    SleepTimeoutWrapper::SetNeverSleep();
    SceneControl::IsEnableBackButton = false;
    sceneView = dynamic_cast<SplashView*>(static_cast<SceneView*>(SceneViewComponent));
    Start(Load());
    if (Bezel* bezel = Bezel::Instance) bezel->CheckBezelImage(false);
    // Without an account, no language has been chosen in the game yet, so the notice follows the
    // device's language.
    const bool hasAccount = LoginControl::IsAccountExists();
    sceneView->SetAttentionLanguage(hasAccount ? LocaleControl::LanguageBuiltInType()
                                               : LanguageConvert::ConvertLanguage(host::Device::Language()));
    if (hasAccount) sceneView->ShowShortNotice();
}

host::Routine SplashScene::Load() {
    co_await host::NextFrame();
    co_await host::Until([] { return NetworkControl::IsDone; });
    co_await AssetControl::SetBasicStorage();
    // Set whether or not the connection is valid, because Wait() would otherwise never end. Only
    // reading ahead needs a valid connection.
    isAllCompleted = true;
    if (NetworkControl::IsValid()) AssetControl::ReadAhead();  // starts loading the game's data before the title screen
}

void SplashScene::OnLayout() {
    if (TopView* topBar = TopView::Instance()) topBar->Inactive(), topBar->InactiveEffect();
    Ready();
}

void SplashScene::Ready() {
    SetState(StateType::Ready);
    readyStart = Clock::now;
    AddStateTask([this] {
        // If the state was entered at 12.0, this goes on in the first update at 12.3 or later.
        if (Clock::now >= readyStart + readyWaitDelay) Play();
    });
}

void SplashScene::Play() {
    SetState(StateType::Play);
    timeOutStart = Clock::now;
    // Must come before the task below, which ends the state as soon as no animation is showing.
    sceneView->SetPlay();
    AddStateTask([this] {
        // The time limit keeps an animation that doesn't end from holding up the game.
        if (!sceneView->Play() || Clock::now >= timeOutStart + timeOutDelay) Wait();
    });
}

void SplashScene::Wait() {
    SetState(StateType::Wait);
    AddStateTask([this] {
        if (isAllCompleted) Complete();
    });
}

void SplashScene::Complete() {
    SetState(StateType::Complete);
    AddStateTask([this] { SetStateOpenScene(SCENE_TYPE::Title); });
}

}
