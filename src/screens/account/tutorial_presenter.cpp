/*
 * Runs three steps of the new player's path: finishing the tutorial with its reward, choosing a
 * favourite member, and offering to skip the calibration. They share the server-side progress in
 * TutorialControl, which TutorialStepComplete moves forward. Each presenter keeps the loading
 * indicator up during requests and downloads, and reports its outcome through Close.
 */
#include "screens/account/tutorial_presenter.h"

#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/preload_control.h"
#include "screens/account/favorite_member_popup.h"
#include "screens/account/tutorial_skip_popup.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "state/account/tutorial_control.h"
#include "wire/response_code.h"

namespace velmorine {

host::Routine TutorialPresenter::Run() {
    const bool isTutorialDue = !TutorialControl::IsCompleted();
    if (isTutorialDue) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // Steps are sent in order, and one that has already been reached is not sent again, so a
        // later visit continues where a failed one stopped.
        for (auto step : {TutorialStep::AutoSync, TutorialStep::Reward})
            if (TutorialControl::Step() < step) co_await TutorialControl::TutorialStepComplete(step);
    }
    // True only if the tutorial was still open on entry and is complete now. After a failed
    // request it is false, and the reward is not shown.
    TutorialControl::isTutorialFisrtLobby = isTutorialDue && TutorialControl::IsCompleted();
    if (TutorialControl::isTutorialFisrtLobby) {
        ProvidePresenter::AddParam(ProvidePresenter::ViewType::Card, /*isAutoEquip=*/true, /*isPurchase=*/false,
                                   /*isClear=*/true, /*isTutorial=*/true);
        // Turns the callback of the reward screen into something that the routine can wait for.
        Answer<bool> rewardsShown;
        ProvidePresenter::Open([setDone = rewardsShown.MakeCallback()] { setDone(true); }, "all");
        co_await rewardsShown;
    }
    Close(true);
}

// Saves the profile first and completes the step only if that worked. On a failure the popup stays
// open, so the player can press the button again.
static host::Routine SaveFavoriteMember(Ref<Popup> popup, int64_t profileCode) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    if (co_await UserControl::ChangeProfile(profileCode) != ResponseCode::OK) co_return;
    const int responseCode = co_await TutorialControl::TutorialStepComplete(TutorialStep::ProfileSetting);
    // The popup is checked after both requests, because it may have gone while they were running.
    if (responseCode == ResponseCode::OK && popup) popup->Ok();
}

host::Routine TutorialProfilePresenter::Run() {
    SelectFavoriteMemberParam param;
    param.SetTexts(SelectFavoriteMember::chooseMemberTextId);
    param.backBtnLock = true, param.useBtnClose = false;
    param.profileItems = ProfileDataWrapper::TutorialMap();
    // Both callbacks outlive the statement that creates them and need the same value, so they
    // share it through a pointer. It is -1 until a member is picked.
    const auto selectedProfileCode = std::make_shared<int64_t>(-1);
    param.selectCallback = [selectedProfileCode, profiles = param.profileItems](Popup&, int index) {
        PlaySound(PopupSoundType::Small);
        *selectedProfileCode = profiles[size_t(index)]->Code();
    };
    param.onClickedSelectHandler = [selectedProfileCode](Popup& popup) {
        // The click handler can't wait, so the saving runs as a separate task, which closes the
        // popup through Ok().
        CoroutineTaskManager::AddTask(SaveFavoriteMember(&popup, *selectedProfileCode));
    };
    {
        // The inner scope removes the indicator before the popup opens, once the pictures are
        // loaded.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (Profile* profile : param.profileItems)
            PreloadControl::AddDownloadPath("TutorialProfile", profile->FavoriteImagePath());
        co_await PreloadControl::PreloadTexture("TutorialProfile");
    }
    Close((co_await Show<SelectFavoriteMember>(param)).isOk);
}

host::Routine TutorialSkipPresenter::Run() {
    constexpr int skipTextId = 6023;
    TutorialSkipPopup::Param param;
    param.message = LocaleControl::GetString(skipTextId, LocaleType::Message, 0);
    param.skipText = LocaleControl::GetString(skipTextId, LocaleType::Button, 0);
    param.btnOkText = LocaleControl::GetString(skipTextId, LocaleType::Button, 1);
    const Profile* profile = UserControl::ProfileData();
    // A player without a profile gets the first selectable one for the picture. If there is none
    // either, the popup opens without an artist path.
    if (const auto profiles = ProfileDataWrapper::TutorialMap(); !profile && !profiles.empty())
        profile = profiles.front();
    if (const Artist* artist = profile ? profile->ArtistData() : nullptr) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        param.artistPath = artist->TutorialArtistImagePath();
        co_await PreloadControl::PreloadTexture(param.artistPath);
    }
    if ((co_await Show<TutorialSkipPopup>(param)).isOk) co_return Close(false);  // the player wants to calibrate
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    // Skipping counts only when the server accepts the step; otherwise the result is false, as
    // when the player chooses to calibrate.
    Close(co_await TutorialControl::TutorialStepComplete(TutorialStep::AutoSync) == ResponseCode::OK);
}

}
