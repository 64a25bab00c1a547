/*
 * Runs the lobby's loading steps one after another as coroutines and then calls the callback given
 * to Preload. Several steps register image paths under a group name and then wait for that group's
 * textures. NetworkControl::CheckNetworkNotReachable chooses the route: if it is set on return
 * from a song, the data steps are skipped and it stays set for OnOpen and OnLayout; otherwise it
 * is cleared before the first request. OfferReload finishes the offline route by letting the
 * player reload the lobby or reset.
 */
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "network/network_control.h"
#include "screens/lobby/lobby_scene.h"
#include "shared_ui/background_image.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/scene/scene_control.h"
#include "shell/system_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/game_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/events/marathon_event_control.h"
#include "state/lobby/news_control.h"
#include "state/platform/ad_control.h"
#include "wire/response_code.h"

// The steps that load the lobby's data before it appears.
namespace velmorine {

bool LobbyScene::CheckNetworkNotReachable() {
    // Both conditions are needed: if the flag is set on arrival from another scene, Preload clears
    // it and loads the data as usual.
    return SceneControl::PrevSceneId() == SCENE_TYPE::Ingame && NetworkControl::CheckNetworkNotReachable;
}

host::Routine LobbyScene::Preload(std::function<void()> callback) {
    // True when OfferReload has reopened the lobby; the background textures are then not loaded
    // again.
    if (!SceneControl::ForceBackgroundLoading) co_await SetStateBackgroundImage();
    // The callback has to run on this early exit too, or the scene change would never be
    // completed.
    if (CheckNetworkNotReachable()) co_return callback();
    NetworkControl::CheckNetworkNotReachable = false;
    co_await SetStateNews();
    co_await SetStateCollectEvent();
    co_await SetStateLeagueWeekly();
    SetState(StateType::AD);
    co_await ADControl::GetAdminInfo();
    SetState(StateType::GameEvent);
    co_await GameEventControl::GetGameEventInfo();
    co_await SetStatusMarathonEvent();
    co_await SetStatePreloadMembership();
    SetState(StateType::PreloadLeague);
    callback();
}

// Returns the group member in the player's profile picture or, by default, the first member.
const Artist* LobbyScene::BackgroundMember() {
    // The profile and its artist can both be null, and either case falls through to the default.
    if (const Profile* profile = UserControl::ProfileData())
        if (const Artist* member = profile->ArtistData()) return member;
    return ArtistDataWrapper::GetDisplayData(0);
}

host::Routine LobbyScene::SetStateBackgroundImage() {
    SetState(StateType::Background);
    const Artist* member = BackgroundMember();
    if (!member) co_return;
    for (auto& preloadKey : BackgroundImage::preLoad("LobbyBackGround", member->Code())) {
        // Timed per texture: one that took 0.25 seconds is followed by a 0.1-second pause, one
        // that took 0.05 seconds by none.
        const double loadingStartTime = host::Clock::realTime;
        co_await PreloadControl::PreloadTexture(preloadKey);
        // Loading these large images makes the previous screen stutter, so pause after each slow one.
        if (host::Clock::realTime - loadingStartTime > 0.1) co_await host::Seconds(0.1);
    }
}

host::Routine LobbyScene::SetStateNews() {
    SetState(StateType::News);
    if (!LoadingIndicator::IsActive()) LoadingIndicator::Active();
    co_await NewsControl::GetNewsData();
    for (auto& news : NewsControl::GetList()) PreloadControl::AddDownloadPath("News", news.ImageUrlPath());
    co_await PreloadControl::PreloadTexture("News");
}

host::Routine LobbyScene::SetStateCollectEvent() {
    SetState(StateType::CollectEvent);
    const auto& waitingEvents = CollectEventDataWrapper::WaitingEventList;
    const CollectEvent* nextEvent = waitingEvents.empty() ? nullptr : waitingEvents.front();
    // An open event wins over the first waiting one. IsEvent() has to imply that OpenEventList
    // isn't empty, because front() is called without another check.
    const CollectEvent* event =
        CollectEventControl::IsEvent() ? CollectEventDataWrapper::OpenEventList.front() : nextEvent;
    if (!event) co_return;
    if (const auto imagePath = event->EventItemImagePath()) PreloadControl::AddDownloadPath("CollectEvent", imagePath);
    co_await PreloadControl::PreloadTexture("CollectEvent");
}

host::Routine LobbyScene::SetStateLeagueWeekly() {
    SetState(StateType::LeagueWeekly);
    if (LeagueWeeklyControl::IsRequestGetRank()) co_await LeagueWeeklyControl::GetRank();
}

host::Routine LobbyScene::SetStatusMarathonEvent() {
    if (co_await MarathonEventControl::GetEventInfo() == ResponseCode::OK)
        UpdateTunnel::Notify("jp.co.zevra.marathonevent");
}

host::Routine LobbyScene::SetStatePreloadMembership() {
    SetState(StateType::PreloadMembership);
    // Data is requested only for a membership valid now, but the icon paths are registered either
    // way.
    if (MembershipControl::IsValid(TimeControl::CurrentTime())) co_await MembershipControl::GetMembership();
    for (auto& path : MembershipControl::GetMembershipIconPath()) PreloadControl::AddDownloadPath("Membership", path);
    co_await PreloadControl::PreloadTexture("Membership");
}

host::Routine LobbyScene::OfferReload() {
    const bool wantsReload = co_await ViewControl::OpenNetworkNotConnectedPopup();
    NetworkControl::CheckNetworkNotReachable = false;
    if (!wantsReload) co_return SystemControl::Reset();
    // Has to be set before the lobby is reopened, because Preload reads it first. OnLayout resets
    // it.
    SceneControl::ForceBackgroundLoading = true;
    SetStateOpenScene(SCENE_TYPE::Lobby);
}

}
