#include "shared_ui/links/hosts.h"

#include "masterdata/player/user_control.h"
#include "play/loading/game_control.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/events/title_jack_event_control.h"
#include "state/lobby/message_control.h"
#include "state/music/select_music_control.h"
#include "state/platform/ad_control.h"
#include "state/profile/achievement_control.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

#include <algorithm>

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;
using Way = host::Async<Reached>;

Way Go(SCENE_TYPE scene) {
    LoadingIndicator::Active();
    Answer<bool> isOpened;
    SceneControl::OpenScene(scene, [take = isOpened.Taker()] { take(true); });
    co_return co_await isOpened;
}

template <Presenter type> Way Present(DeepLink) { co_return (co_await PresenterFactory::Run(type)).isOk; }

template <Presenter type> Way PresentEvent(DeepLink) {
    const auto busy = LoadingIndicator::Hold();
    co_await PresenterFactory::Run(type);
    co_return std::nullopt;
}

template <Presenter type> Way PresentLeague(DeepLink link) {
    co_await PresentEvent<type>(link);
    LeagueWeeklyControl::IsSpeechBubble.Set(false);
    co_return std::nullopt;
}

Way ShowNotice(DeepLink link) {
    for (auto key : {"icon", "title", "msg", "btnok"})
        if (!link.Has(key)) co_return std::nullopt;
    MessagePopup::Param param;
    param.icon = link["icon"], param.title = LocaleControl::TryParseString(link["title"]);
    param.message = LocaleControl::TryParseString(link["msg"]);
    param.btnOkText = LocaleControl::TryParseString(link["btnok"]);
    co_return (co_await Show<MessagePopup>("Popup_Notice_1Btn", param)).isOk;
}

Way ShowCollectEvent(DeepLink link) {
    CollectEventDataWrapper::UpdateEventList();
    if (!CollectEventControl::IsEvent()) co_return std::nullopt;
    co_return co_await Present<Presenter::CollectEvent>(link);
}

Way GoToTitleJack(DeepLink) {
    LoadingIndicator::Active();
    const int code = co_await TitleJackEventControl::GetRank(true);
    LoadingIndicator::Complete();
    if (code == ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD) co_await CommonPopup{"Popup_Exception_1Btn", 7054}();
    else if (code == ResponseCode::OK) co_await Go(SCENE_TYPE::TitleJackEvent);
    co_return true;
}

Way ReadPlayer(DeepLink) {
    const auto busy = LoadingIndicator::Hold();
    co_return co_await UserControl::UpdatePlayerInfo();
}

Way SignInAgain(DeepLink) {
    LoadingIndicator::Active();
    const LoginResult login = co_await LoginControl::LoginAuto();
    LoadingIndicator::Complete();
    if (login.code == ResponseCode::OK) {
        co_await ProvidePresenter::ShowAll(login.provides);
        co_return co_await Go(SCENE_TYPE::Lobby);
    }
    co_await ViewControl::OpenNotice1BtnPopup(6048);
    Restart::Open();
    co_return std::nullopt;
}

Way GoToMusic(DeepLink link) {
    const auto music = link.Number("music");
    GameControl::ForceSelectedMusicCode = music.value_or(-1);
    if (music) SelectMusicControl::ForcedSelectMusicInfo = *music >= 0;
    if (const auto difficult = link.Number("difficult")) GameControl::ForceSelectDifficult = *difficult;
    co_return co_await Go(SCENE_TYPE::SelectMusic);
}

// Returns the value for a name, or `fallback` if the list doesn't contain it.
template <class T>
T Choice(const std::string& name, std::initializer_list<std::pair<const char*, T>> all, T otherwise) {
    const auto found = std::ranges::find_if(all, [&](auto& each) { return each.first == name; });
    return found == all.end() ? otherwise : found->second;
}

Way GoToInventory(DeepLink link) {
    if (const auto album = link.Number("album")) InventoryControl::SelectAlbumCode(*album);
    if (link.Has("type")) {
        using enum InventoryState;
        const auto state =
            Choice(link.Lower("type"),
                   {{"unit", Unit}, {"info", Info}, {"sell", Sell}, {"levelup", Levelup}, {"upgrade", Upgrade}}, Top);
        GameControl::IsForceInventoryMove = state != Top;
        InventoryControl::SetInventoryStateType(state);
    }
    co_return co_await Go(SCENE_TYPE::Inventory);
}

Way GoToStore(DeepLink link) {
    using enum StoreTab;
    RecommendStoreDataWrapper::UpdateDisplayList();
    StoreControl::SetStoreTabType(Choice(link.Lower("type"),
                                         {{"recommend", Recommend},
                                          {"diamond", Diamond},
                                          {"ruby", Ruby},
                                          {"rhythmpoint", RhythmPoint},
                                          {"cardpack", CardPack},
                                          {"headphone", Headphone}},
                                         StoreControl::HasRecommended(false) ? Recommend : Diamond));
    co_return co_await Go(SCENE_TYPE::Store);
}

Way ShowAchievements(DeepLink link) {
    if (co_await Go(SCENE_TYPE::MyRoom) != true) co_return false;
    LoadingIndicator::Complete();
    const Reached isOk = co_await Present<Presenter::Achievement>(link);
    AchievementControl::CheckNewMark();
    co_return isOk;
}

Way ReadMessages(DeepLink) {
    const auto busy = LoadingIndicator::Hold();
    co_await MessageControl::GetMessageList(true);
    co_return std::nullopt;
}

Way ShowMovie(DeepLink link) {
    const bool isBGM = SoundControl::isBGM();
    const std::string mute = link.Lower("mute");
    if (mute == "true" || mute == "false") SoundControl::SetBGM(mute == "false");
    ViewControl::OpenWebBrowser(link["link"], WebViewType::Basic, 0.5f, true, [isBGM] { SoundControl::SetBGM(isBGM); });
    co_return std::nullopt;
}

const LinkHost hosts[] = {
    {"popup1", &ShowNotice},
    {"fullpopup1", &ShowFullImage},
    {"league", &PresentLeague<Presenter::LeagueWeekly>},
    {"leagueevent", &PresentLeague<Presenter::EventChallengeRanking>},
    {"rankingevent", &PresentEvent<Presenter::RankingEvent>},
    {"raffleevent", &PresentEvent<Presenter::RaffleEvent>},
    {"collectevent", &ShowCollectEvent},
    {"titlejack", &GoToTitleJack},
    {"userinfo", &ReadPlayer},
    {"relogin", &SignInAgain, true},
    {"cardbook", [](DeepLink) { return Go(SCENE_TYPE::CardBook); }},
    {"selectmusic", &GoToMusic, true},
    {"inventory", &GoToInventory, true},
    {"store", &GoToStore, true},
    {"achievement", &ShowAchievements, true},
    {"profile", [](DeepLink) -> Way { co_return true; }, true},  // opens nothing, but counts as reached
    {"postbox", &Present<Presenter::Message>},
    {"mission", &Present<Presenter::Schedule>},
    {"messagelist", &ReadMessages},
    {"notice",
     [](DeepLink) -> Way {
         ViewControl::OpenWebNotice();
         co_return std::nullopt;
     }},
    {"offerwall",
     [](DeepLink) -> Way {
         ADControl::ShowOfferwall();
         co_return true;
     }},
    {"movie", &ShowMovie},
};

}

const LinkHost* FindLinkHost(const DeepLink& link) {
    const auto found = std::ranges::find(hosts, link.host, &LinkHost::name);
    return link.scheme == "qv" && found != std::end(hosts) ? found : nullptr;
}

}
