/*
 * Drives the profile screen around the name card. OnPreload queues the card's images, OnOpen
 * connects the events and hides the view, and OnLayout starts LoadProfile, which fetches the
 * purchased pictures and statistics and then either reveals the card or reports a failure and goes
 * back. The scene's state, together with the expanded flag, decides what the back button does, so
 * loading, page changes and card animations must keep it current.
 */
#include "screens/profile/card/profile_scene.h"

#include "basic/asset_path_control.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "screens/profile/room/change_condition_presenter.h"
#include "screens/profile/room/change_nickname_presenter.h"
#include "shared_ui/background_image.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/top_view.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/scene/scene_control.h"
#include "shell/scene/touch_lock.h"
#include "shell/services/sound_control.h"
#include "state/profile/profile_control.h"
#include "wire/response_code.h"

namespace velmorine {

void ProfileScene::OnPreload(std::function<void()> callback) {
    constexpr auto preloadKey = "Profile";
    // Without a current picture nothing is queued, but the preload below still runs and the
    // callback is still called.
    if (const Profile* profile = UserControl::ProfileData()) {
        PreloadControl::AddDownloadPath(preloadKey, profile->IconImagePath());
        if (const Artist* artist = profile->ArtistData())
            PreloadControl::AddDownloadPath(preloadKey, artist->NameCardNameImagePath());
    }
    // The callback is passed as an argument, which stores it in the coroutine's frame. A capture
    // would belong to the lambda object, which is destroyed at the end of this statement while the
    // coroutine may still be suspended.
    Start([](auto callback) -> host::Routine {
        co_await PreloadControl::PreloadTexture(preloadKey);
        callback();
    }(std::move(callback)));
}

void ProfileScene::OnOpen() {
    using Event = ProfileView::EventType;
    using Presenter = PresenterFactory::Type;
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(AssetPathControl::BGM_SELECT_MUSIC, /*loop=*/true, SoundControl::BGM_VOLUME,
                          /*isStreaming=*/true);
    view().mainView().BindEvent(ProfileMainView::EVENT::Expand, [this] { ToggleCardSize(); });
    view().mainView().BindEvent(ProfileMainView::EVENT::Reverse, [this] { Reverse(); });
    view().BindEvent(Event::ProfileChange, [this] {
        PlaySound(PopupSoundType::Select);
        Start(OpenPicturePage());
    });
    view().BindEvent(Event::NicknameChange, [this] {
        Start(EditNameCardText(Presenter::ChangeNickname, ChangeNicknamePresenter::Param{{}, UserControl::Nickname()},
                               ChangeNicknamePresenter::changedTextId));
    });
    view().BindEvent(Event::ConditionChange, [this] {
        const ChangeConditionPresenter::Param param{{}, UserControl::ConditionMessage()};
        Start(EditNameCardText(Presenter::ChangeCondition, param, ChangeConditionPresenter::changedTextId));
    });
    BindPicker();
    subscriptions_.push_back(UpdateTunnel::Add(ProfileControl::MarkChanged, [this](auto&) {
        // A notification can arrive while there is no view, and view() would then dereference
        // null.
        if (SceneViewComponent) view().mainView().SetMark(ProfileControl::GetProfileIsNew());
    }));
    subscriptions_.push_back(UpdateTunnel::Add(ProfileControl::FreeNicknameChanged, [this](auto&) {
        if (SceneViewComponent) view().mainView().RefreshNicknameFreeMark(UserControl::IsFirstChangeNickname());
    }));
    selectedProfileCode_ = UserControl::ProfileCode(), selectedNationCode_ = UserControl::NationCode();
    // Hidden until LoadProfile has filled the card. If loading fails, it stays hidden.
    view().object().visible = false;
}

void ProfileScene::OnLayout() { Start(LoadProfile()); }

// Loads the profile's data, then shows the name card.
host::Routine ProfileScene::LoadProfile() {
    constexpr int loadingFailedTextId = 6033;
    // OnBack returns at once in this state, so the player can't leave while the requests are
    // running.
    SetState(StateType::RequstStatistics);
    ProfileControl::Open();
    int responseCode = co_await ProfileControl::GetPurchasedProfiles();
    // The second request is sent only if the first succeeded, so `responseCode` ends up as the
    // first failure or OK.
    if (responseCode == ResponseCode::OK)
        responseCode = co_await ProfileControl::GetStatistics(UserControl::ObjectId());
    for (const NameCardStatistics& statistics : ProfileControl::statisticsList) statistics.Preload("Profile");
    co_await PreloadControl::PreloadTexture("Profile");

    // The overlays are removed before the response is checked, because the failure message must be
    // visible too.
    LoadingIndicator::Complete();
    Fade::Close();
    BackgroundImage::CoverLayout();
    if (velmorine::TopView* topView = velmorine::TopView::Instance()) topView->Active();
    if (responseCode != ResponseCode::OK) {
        // The request state has to be left before OnBack is called below. OnBack ignores calls in
        // that state, and the player would be stuck on a hidden screen.
        SetState(StateType::FailRequstStatistics);
        co_await CommonPopups::OpenNotice1BtnPopup(loadingFailedTextId);
        co_return OnBack();
    }
    view().mainView().Initialize();
    RefreshNameCard();
    EnterMainState();
    // Replaces the Main state that EnterMainState has just set, as the card starts at its normal
    // size.
    EnterState(StateType::MainFront);
    view().object().visible = true;
}

void ProfileScene::EnterMainState() {
    EnterState(StateType::Main);
    view().ShowMainView();
    // Updates both marks through the handlers registered in OnOpen instead of repeating their
    // code.
    UpdateTunnel::Notify(ProfileControl::MarkChanged), UpdateTunnel::Notify(ProfileControl::FreeNicknameChanged);
}

void ProfileScene::EnterState(StateType state) {
    constexpr int changeTextId = 30800002, pictureTextId = 30800003, nationTextId = 30800004;
    SetState(state);
    // Only the two picker pages have subtitles. The empty list in the last branch clears those
    // left by an earlier page.
    if (state == StateType::Profile)
        view().SetSubTitle({LocaleControl::GetString(changeTextId), LocaleControl::GetString(pictureTextId)});
    else if (state == StateType::Nation)
        view().SetSubTitle({LocaleControl::GetString(changeTextId), LocaleControl::GetString(nationTextId)});
    else view().SetSubTitle({});
}

void ProfileScene::RefreshNameCard() {
    if (!UserControl::Me) return;
    NameCardView& card = view().mainView().nameCard();
    card.Refresh(User(*UserControl::Me));
    card.RefreshBack(ProfileControl::statisticsList);
}

void ProfileScene::ToggleCardSize() {
    PlaySound(PopupSoundType::Select);
    // The flag changes before the animation starts, and WaitForCardAnimation reads it afterwards
    // to choose the final state.
    isExpand_ = !isExpand_;
    view().mainView().Expand(isExpand_);
    Start(WaitForCardAnimation());
}

void ProfileScene::Reverse() {
    SoundFx::Play(AssetPathControl::SOUND_SLIDE_SCROLL);
    isReverse_ = !isReverse_;
    view().mainView().Reverse(isReverse_);
    Start(WaitForCardAnimation());
}

host::Routine ProfileScene::WaitForCardAnimation() {
    // Held until the coroutine ends, so it spans the whole animation and the state update that
    // follows.
    const TouchLock lock;
    co_await host::Until([this] { return !view().mainView().IsMoving(); });
    view().mainView().OnExpanded(isExpand_);
    // Flipping the card ends here too. It doesn't touch `isExpand_`, so the state depends on the
    // card's size and not on which side is showing.
    SetState(isExpand_ ? StateType::MainFrontExpand : StateType::MainFront);
}

host::Routine ProfileScene::EditNameCardText(PresenterFactory::Type presenter, Record param, int confirmationTextId) {
    PlaySound(PopupSoundType::Select);
    // If the player cancels, the card is left as it is and no toast appears.
    if (!(co_await PresenterFactory::Run(presenter, std::move(param))).isOk) co_return;
    UpdateTunnel::Notify(ProfileControl::FreeNicknameChanged);
    Toast::Active(LocaleControl::GetString(confirmationTextId));
    RefreshNameCard();
}

void ProfileScene::OnBack() {
    const auto state = StateType(State());
    // The order of these checks matters: loading blocks the button, an enlarged card is shrunk
    // first, a picker page returns to the card, and only then is the scene left. ToggleCardSize
    // plays its own sound, so it comes before the cancel sound.
    if (state == StateType::RequstStatistics) return;
    if (isExpand_) return ToggleCardSize();
    PlaySound(PopupSoundType::Cancel);
    if (state == StateType::Profile || state == StateType::Nation) return EnterMainState();
    LoadingIndicator::Active();
    SetStateOpenScene(SceneControl::PrevSceneId(), /*isBackButton=*/true);
}

// The handlers capture `this`, so they mustn't stay registered after the scene has closed.
void ProfileScene::OnClose() { subscriptions_.clear(); }

}
