/*
 * Drives the lobby while it is on screen: connects clicks to handlers, announces updates and leads
 * on to other scenes. OnOpen binds the views and, if the offline flag is set, stops there with
 * part of the screen hidden. OnLayout closes the loading display, notifies the subscribers that
 * OnOpen registered and starts one follow-up routine or link. OnUpdate polls the collect event and
 * notifies subscribers of changes. Handlers either open a presenter over the lobby or change the
 * scene, for which GoToScene stops the animations first.
 */
#include "screens/lobby/lobby_scene.h"

#include "basic/asset_path_control.h"
#include "masterdata/player/user_control.h"
#include "masterdata/tables/extra_resources.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "network/network_control.h"
#include "shared_ui/background_image.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/services/sound_control.h"
#include "shell/tracking_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/lobby/news_control.h"
#include "state/platform/ad_control.h"
#include "state/profile/my_room_control.h"
#include "state/profile/schedule_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

void LobbyScene::OnOpen() {
    capabilities.insert("topView");
    SceneControl::IsEnableBackButton = true;
    BgmPlayer::PlaySingle(AssetPathControl::BGM_MAIN, /*loop=*/true, SoundControl::BGM_VOLUME, /*isStreaming=*/true);
    BindViews();
    // Clicks are already bound here, even while offline. The subscriptions, the news carousel and
    // the ad button are set up only when the flag is clear.
    if (NetworkControl::CheckNetworkNotReachable) return view().InitHideObject();
    SubscribeToUpdates();
    InitializeView();
    view().NewsView().Initialize();
    // The sound also plays when the carousel advances by itself, because SetCurrentPage calls this
    // listener for timed and manual page changes alike.
    view().NewsView().PageJumpListener.Add([](int) { SoundFx::Play(AssetPathControl::SOUND_SLIDE_SCROLL); });
    view().RefreshADButton(ADControl::IsADEnable(ADType::DIAMOND1));
    OnUpdateLeagueWeekly();
}

void LobbyScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (TopView* topView = TopView::Instance()) topView->Active();
    // std::exchange reads the flag and clears it in one step, so a forced reload skips the
    // dissolve once and the next visit has it again.
    if (!std::exchange(SceneControl::ForceBackgroundLoading, false)) BackgroundImage::DissolveLayout();

    // These checks come before the NewMark::Update notification below, which names the same four
    // menus, so that its subscribers find the results ready.
    MyRoomControl::CheckNewMark(), StoreControl::CheckNewMark();
    InventoryControl::CheckNewMark(), ScheduleControl::CheckNewMark();
    UpdateTunnel::Notify("com.corvanthel.update.news");
    UpdateTunnel::Notify(NewMark::Update, {"MyRoom", "Store", "Inventory", "Schedule", "PostBox", "WebNotice", "Album",
                                           "Gocha", "BeginnerMission", "MarathonEvent"});
    for (auto updateKey : {UserEvent::Advancement, "com.corvanthel.update.membership",
                           "com.corvanthel.update.collectevent", "jp.co.zevra.marathonevent"})
        UpdateTunnel::Notify(updateKey);
    if (TopView* topView = TopView::Instance()) topView->ActiveEffect();
    // One branch runs, and the offline case wins even if opensPopups is true. On that route
    // Preload has left the flag set, and OfferReload clears it after the player has answered.
    if (NetworkControl::CheckNetworkNotReachable) Start(OfferReload());
    else if (opensPopups) Start(RunEntrySteps());
    else URLSchemeReceiver::Follow();
}

void LobbyScene::OnUpdate() {
    using Control = CollectEventControl;
    // The lists are updated before IsEvent() is asked, so the answer fits the new lists. The
    // notification comes last, after the old data has been cleared and isRequest set, so
    // subscribers don't react to a half-changed state.
    if (Control::IsUpdateCheckCollectEventList()) {
        CollectEventDataWrapper::UpdateEventList();
        if (Control::IsEvent()) Control::ClearData(), Control::isRequest = true;
        UpdateTunnel::Notify("com.corvanthel.update.collectevent");
    }
    // Compares the box's availability with the last value seen, so the update runs once per change
    // and not in every frame. When availability turns from false to true, the field becomes true
    // as well and the next frame skips this block.
    if (Control::IsEvent() && Control::GetPremiumBoxOpenAvailable() != isCollectEvnetOpen) {
        isCollectEvnetOpen = Control::GetPremiumBoxOpenAvailable();
        CollectEventDataWrapper::UpdateEventList();
        UpdateTunnel::Notify("com.corvanthel.update.collectevent");
    }
}

void LobbyScene::StopAnimations() {
    BackgroundImage::StopAnim();
    // Makes the carousel's Update return at once. SetNews turns it on again.
    view().NewsView().IsPlaying = false;
}

void LobbyScene::GoToScene(SCENE_TYPE scene) {
    StopAnimations();
    LoadingIndicator::Active();
    SetStateOpenScene(scene);
}

void LobbyScene::BindViews() {
    using Event = LobbyView::EventType;
    // Wraps a handler so that the select sound plays before it. The handler is moved into the
    // stored callback, so it may capture only what lives as long as the binding, such as this
    // scene or copied values.
    const auto bindButton = [this](Event event, auto onClick) {
        view().BindEvent(event, [onClick = std::move(onClick)] { PlaySound(PopupSoundType::Select), onClick(); });
    };
    // Each lambda copies its own `scene`, since the loop variables are gone by the time a button
    // is clicked.
    for (auto [event, scene] :
         {std::pair(Event::MyRoom, SCENE_TYPE::MyRoom), std::pair(Event::Inventory, SCENE_TYPE::Inventory),
          std::pair(Event::Ready, SCENE_TYPE::SelectMusic), std::pair(Event::Album, SCENE_TYPE::CardBook)})
        bindButton(event, [this, scene] { GoToScene(scene); });
    // These buttons open a presenter and don't change the scene, so the lobby's animations keep
    // running.
    for (auto [event, presenter] :
         {std::pair(Event::Advancement, Presenter::UserAdvancement), std::pair(Event::Schedule, Presenter::Schedule),
          std::pair(Event::Present, Presenter::Message), std::pair(Event::CollectEvent, Presenter::CollectEvent),
          std::pair(Event::BeginnerMission, Presenter::BeginnerMission),
          std::pair(Event::MarathonEvent, Presenter::MarathonEvent)})
        bindButton(event, [presenter] { PresenterFactory::Open(presenter); });
    bindButton(Event::PostBox, [] { ViewControl::OpenWebNotice(); });
    bindButton(Event::Store, [this] { OnStore(); });
    bindButton(Event::Gocha, [this] { OnGocha(); });
    bindButton(Event::League, [this] { OnLeagueWeekly(); });
    bindButton(Event::AD, [this] { Start(OnAD()); });
    // These two events pass an index, which bindButton can't forward. Their handlers therefore
    // play the select sound themselves.
    view().MembershipView().BindEvent(LobbyMembershipView::TouchEvent::Membership,
                                      [this](int index) { OnMembership(index); });
    view().NewsView().BindEvent(LobbyNewsView::TouchEvent::Item, [this](int index) { OnNewsItem(index); });
}

host::Routine LobbyScene::OnAD() {
    constexpr int notAvailableTextId = 6077, noRewardTextId = 6078;
    TrackingControl::TrackEvent(TrackingControl::TrackEventCategoryVideoAds,
                                TrackingControl::TrackEventNameVideoAdsHome, 1);
    // The reward is requested only if the presenter reports isOk. Every path, including a
    // cancelled ad, ends at the button refresh below. In the OK case the refresh waits until the
    // rewards have been shown.
    if ((co_await PresenterFactory::Run(Presenter::AD, ADParam{ADType::DIAMOND1})).isOk)
        switch (co_await ADControl::ProvideAdminReward(ADType::DIAMOND1)) {
            case ResponseCode::OK: co_await ProvidePresenter::ShowAll("adminReward"); break;
            case ResponseCode::AD_NOT_AVAILABLE: ViewControl::OpenNotice1BtnPopup(notAvailableTextId); break;
            case ResponseCode::AD_NOT_MATCH_TYPE: ViewControl::OpenNotice1BtnPopup(noRewardTextId); break;
            case 0: break;  // the server's response was invalid
            default: ViewControl::OpenAdErrorPopup();
        }
    view().RefreshADButton(ADControl::IsADEnable(ADType::DIAMOND1));
}

void LobbyScene::OnStore() {
    // Recommend is chosen only if there is a recommended product that can be bought; otherwise the
    // store gets the Diamond tab.
    StoreControl::SetStoreTabType(StoreControl::HasRecommendedProduct(/*onlyPurchasable=*/true) ? StoreTab::Recommend
                                                                                                : StoreTab::Diamond);
    GoToScene(SCENE_TYPE::Store);
}

void LobbyScene::OnGocha() {
    LoadingIndicator::Active();
    // Card packs are a tab of the store scene, so the tab is selected before that scene is opened.
    StoreControl::SetStoreTabType(StoreTab::CardPack);
    SceneControl::OpenScene(SCENE_TYPE::Store);
}

void LobbyScene::OnLeagueWeekly() {
    TrackingControl::TrackEvent("06_league", "03_league_button", "", "", "Quantity", 1);
    PresenterFactory::Open(Presenter::LeagueWeekly, IPresenter::Param(),
                           [](auto&) { LeagueWeeklyControl::IsSpeechBubble.Set(false); });
}

void LobbyScene::OnMembership(int index) {
    PlaySound(PopupSoundType::Select);
    const auto& memberships = MembershipControl::MembershipList;
    // The index comes from the tag of the clicked item and has to match a position in
    // MembershipList. Any other value plays the sound but opens nothing.
    if (index >= 0 && index < std::ssize(memberships))
        PresenterFactory::Open(Presenter::MembershipReward,
                               MembershipRewardParam{.membershipData = memberships[index]});
}

void LobbyScene::OnNewsItem(int index) {
    PlaySound(PopupSoundType::Select);
    const auto& newsList = NewsControl::LastGetNewsList;
    // The range tests have to come before newsList[index] is read. A news item without a link only
    // plays the sound.
    if (index < 0 || index >= std::ssize(newsList) || newsList[index].data.uri.empty()) return;
    const std::string link = newsList[index].Uri();
    // Animations stop only for links that open a scene; with other links the lobby carries on as
    // before.
    if (UriExecuteControl::IsOpenScene(link)) StopAnimations();
    UriExecuteControl::OpenUri(link);
}

}
