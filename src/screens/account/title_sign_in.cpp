/*
 * Signs the player in once the data is loaded, and leads on to the lobby. LoadingDone() picks the
 * way: NewGame() without a usable account, AutoSNSSignIn() for a platform account, AutoLogin() for
 * a guest. The first two also end in AutoLogin() when they succeed, and that one calls LoadGame().
 * Failures lead back to Main() or restart the game. Main() and LoadGame() only put up a start
 * screen, whose button then starts NewGame() or NextScene().
 */
#include "engine_ext/screen.h"
#include "network/network_handler.h"
#include "screens/account/title_scene.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "shell/system_control.h"
#include "state/account/account_control.h"
#include "state/account/login_control.h"
#include "state/account/tutorial_control.h"
#include "wire/response_code.h"

// The part of TitleScene that signs the player in and leads them to the lobby.

namespace velmorine {

using namespace ResponseCode;

static auto ShowNotice(int textId) { return ViewControl::OpenNotice1BtnPopup(textId); }

host::Routine TitleScene::LoadingDone() {
    SetState(StateType::LoadingDone);
    SceneControl::IsEnableBackButton = true;
    if (!LoginControl::IsAccountExists() || !LoginControl::IsLoginAvailable()) co_return co_await NewGame();
    const PlatformChannel channel = AccountControl::SaveAccountChannel;
    // This relies on the order of PlatformChannel: GOOGLE and everything after it is signed in
    // through its platform, and anything before it as a guest.
    if (channel >= PlatformChannel::GOOGLE) co_return co_await AutoSNSSignIn(channel);
    AccountControl::TempChannel = PlatformChannel::GUEST;
    co_await AutoLogin();
}

host::Routine TitleScene::NewGame() {
    constexpr int nicknameTakenTextId = 13, nicknameRejectedTextId = 14, noSignInDetailsTextId = 15,
                  noAccountTextId = 16;
    SetState(StateType::NewGame);
    view->ShowStartButton(TitleView::StartButton::None);
    NetworkControl::StoreServerType();
    AccountControl::AllSignOut(PlatformChannel::GUEST, false);
    // An earlier platform sign-in may have left its own channel here, for example when AutoLogin()
    // falls back to a new account. Signing up uses the guest channel.
    AccountControl::TempChannel = PlatformChannel::GUEST;
    int responseCode = 0;
    {
        // The indicator stays up for as long as this object lives. The inner block ends it before
        // a popup opens below.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await LoginControl::SignUp();
    }
    switch (responseCode) {
        // Signing up only creates the account; AutoLogin() then signs in with it and shows the
        // rewards.
        case OK: co_return co_await AutoLogin();
        case ALREADY_TRANSFERED_FROM_THIS_DEVICE: co_return co_await RemoveTransferredAccount();
        case NOT_EXIST_AUTH_INFO:
        case NOT_EXIST_USER: co_return Main();  // the account can't be used, and the player declined a new one
        case DUPLICATE_NICKNAME: co_await ShowNotice(nicknameTakenTextId); break;
        case BAD_NICKNAME:
        case BAD_WORD: co_await ShowNotice(nicknameRejectedTextId); break;
        case AUTH_INFO_CREATE_FAIL: co_await ShowNotice(noSignInDetailsTextId); break;
        default: co_await ShowNotice(noAccountTextId);
    }
    // Codes that showed a notice above come here as well, so the player sees two popups before the
    // start screen.
    co_await ViewControl::OpenWrongAccountPopup();
    Main();
}

host::Routine TitleScene::AutoSNSSignIn(PlatformChannel channel) {
    SignInResult signInResult;
    AccountControl::FoundAccount foundAccount;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        signInResult = co_await AccountControl::SignIn(channel, AccountControl::IsSilentSignIn);
        AccountControl::TempChannel = channel;
        if (signInResult.isSuccess) foundAccount = co_await AccountControl::FindSNSAccount(channel);
    }
    // The outcome sets how the next attempt is made: after a failure, the retry below passes false
    // to SignIn().
    AccountControl::IsSilentSignIn = signInResult.isSuccess;
    if (!signInResult.isSuccess) {
        const bool hasCancelledFacebook = signInResult.isUserCancel && channel == PlatformChannel::FACEBOOK;
        constexpr int cancelledTextId = 6116, failedTextId = 6115;
        constexpr CommonPopup cancelledPopup{"Popup_Notice_1Btn", cancelledTextId},
            failedPopup{"Popup_Notice_2Btn", failedTextId};
        // Cancelling on Facebook clears the account and restarts without offering a retry. For
        // other failures the player can try again, and declining leads to the restart as well.
        if (hasCancelledFacebook) co_await cancelledPopup(), LoginControl::ClearAccount();
        else if (co_await failedPopup()) co_return co_await AutoSNSSignIn(channel);
        co_return Restart::Open();
    }
    const bool hasAccount = LoginControl::IsAccountExists() && LoginControl::IsLoginAvailable();
    const Authentication& authentication = foundAccount.account;
    // A found account counts only if SetupAccount() accepts it too. If it doesn't, the code is
    // still OK, so the next condition fails and the wrong account popup follows.
    if (foundAccount.code == OK &&
        LoginControl::SetupAccount(authentication.provider, authentication.userID, authentication.localPassword))
        co_return co_await AutoLogin();
    // The platform knows no linked account, but this device has a usable one, so the player signs
    // in with that and the channel is kept in CacheAccountChannel.
    if (foundAccount.code == NOT_CONNECT_PLATFORM && hasAccount) {
        AccountControl::CacheAccountChannel = channel;
        co_return co_await AutoLogin();
    }
    co_await ViewControl::OpenWrongAccountPopup();
    // LoadingDone() chooses the way to sign in by the saved channel, so a channel without an
    // account is dropped before the restart. After other errors it is left as it is.
    if (foundAccount.code == NOT_CONNECT_PLATFORM) AccountControl::ChangeSaveAccountChannel(PlatformChannel::NONE);
    Restart::Open();
}

host::Routine TitleScene::AutoLogin() {
    constexpr int signInFailedTextId = 500;
    SetState(StateType::AutoLogin);
    view->ShowStartButton(TitleView::StartButton::None);
    LoginResult loginResult;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        loginResult = co_await LoginControl::LoginAuto();
    }
    // This code is tested before the general failure below, because it ends in a restart instead
    // of a start screen.
    if (loginResult.code == ALREADY_TRANSFERED_FROM_THIS_DEVICE) co_return co_await RemoveTransferredAccount();
    if (loginResult.code != OK) {
        // The account is looked up again here because it may have gone during LoginAuto().
        if (!LoginControl::IsAccountExists()) co_return co_await NewGame();  // the player has agreed to a new account
        if (loginResult.code == AUTH_PROVIDER_FAIL) co_await ShowNotice(signInFailedTextId);
        if (loginResult.code == EXCEPT)
            co_await ViewControl::OpenNetworkIrreducibleFailedPopup(NetworkHandler::lastErrorCode);
        co_return Main();
    }
    NetworkControl::StoreServerType();
    // The rewards are awaited first, so the start screen appears only after the player has closed
    // them.
    co_await ProvidePresenter::ShowAll(loginResult.rewards);
    LoadGame();
}

host::Routine TitleScene::RemoveTransferredAccount() {
    constexpr int accountMovedTextId = 7201;
    co_await ShowNotice(accountMovedTextId);
    LoginControl::IsFinishedFirstNickName = false;
    // The account must be cleared before the restart, or the new title screen would find it and
    // try to sign in with it again.
    LoginControl::ClearAccount();
    Restart::Open();
}

void TitleScene::Main() {
    SetState(StateType::Main);
    ShowStartScreen(TitleView::StartButton::Main);
}

void TitleScene::LoadGame() {
    SetState(StateType::LoadGame);
    ShowStartScreen(TitleView::StartButton::Load);
}

void TitleScene::ShowStartScreen(TitleView::StartButton button) {
    // A player who is already signed in gets here without passing through LoadingDone(), so the
    // back button has to be enabled here too.
    SceneControl::IsEnableBackButton = true;
    SleepTimeoutWrapper::SetSystemSetting();
    // The intro is normally still showing; this brings it back only if it has been hidden.
    if (!view->IsShowTitleIntro()) view->ShowIntro();
    view->ShowUserID(LoginControl::AccountCode);
    view->ShowButtons(LoginControl::IsAccountExists());
    view->ShowSetting();
    view->ShowStartButton(button);
    // The callback is emptied before it is called, so it runs once, and later checks of
    // onTitleReady no longer see a showcase run. It comes last so that the buttons are already in
    // place.
    if (const auto onReady = std::exchange(Showcase::onTitleReady, {})) onReady();
}

host::Routine TitleScene::NextScene() {
    using enum PresenterFactory::Type;
    SetState(StateType::NextScene);
    view->ShowStartButton(TitleView::StartButton::None);
    if (TutorialControl::CheckTutorialState()) {
        // An earlier sign-up may have stopped just after setting the nickname.
        const bool hasNickname = !UserControl::Nickname().empty();
        // Leaving the nickname entry goes back to the start screen, where the player can press the
        // button again.
        if (!hasNickname && !(co_await PresenterFactory::Run(EntryNickName)).isOk) co_return LoadGame();
        LoginControl::IsFinishedFirstNickName = true;
        co_await PresenterFactory::Run(TutorialProfile);
        // The state is checked again because it may have changed while the profile was open; the
        // step is set only if the tutorial is still pending.
        if (TutorialControl::CheckTutorialState()) TutorialControl::Step.Set(TutorialStep::ProfileSetting);
    }
    LoadingIndicator::Active();
    SetStateOpenScene(SCENE_TYPE::Lobby);
}

}
