/*
 * Connects the names of in-game link targets with the coroutines that open them. FindLinkHost
 * searches the table `linkHosts`, and the handler of the entry it finds reads its options from the
 * link and opens a scene, presenter, popup or page. Handlers for scenes with options store the
 * selection in the control classes first and call OpenScene last, so the scene finds it when it
 * opens.
 */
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
using LinkRoutine = host::Async<LinkResult>;

// Turns the callback of SceneControl into a result that handlers can await. It is true once the
// scene has opened. The loading indicator is started but not ended here.
LinkRoutine OpenScene(SCENE_TYPE scene) {
    LoadingIndicator::Active();
    Answer<bool> isOpened;
    SceneControl::OpenScene(scene, [setOpened = isOpened.MakeCallback()] { setOpened(true); });
    co_return co_await isOpened;
}

// Waits until the presenter has finished, so the result tells how the player left it, not whether
// it appeared.
template <Presenter type> LinkRoutine OpenPresenter(DeepLink) { co_return (co_await PresenterFactory::Run(type)).isOk; }

template <Presenter type> LinkRoutine OpenEvent(DeepLink) {
    // The object lives until the coroutine ends, which keeps the indicator up for as long as the
    // presenter runs.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_await PresenterFactory::Run(type);
    co_return std::nullopt;
}

template <Presenter type> LinkRoutine OpenLeague(DeepLink link) {
    co_await OpenEvent<type>(link);
    // Comes after the presenter has finished, so the bubble's flag stays as it was while the
    // ranking is on screen.
    LeagueWeeklyControl::IsSpeechBubble.Set(false);
    co_return std::nullopt;
}

LinkRoutine ShowNotice(DeepLink link) {
    // All four keys have to be present, though their values may be empty. If one is missing, no
    // popup opens and the callback isn't called.
    for (auto key : {"icon", "title", "msg", "btnok"})
        if (!link.Has(key)) co_return std::nullopt;
    MessagePopup::Param param;
    param.icon = link["icon"], param.title = LocaleControl::TryParseString(link["title"]);
    param.message = LocaleControl::TryParseString(link["msg"]);
    param.btnOkText = LocaleControl::TryParseString(link["btnok"]);
    co_return (co_await Show<MessagePopup>("Popup_Notice_1Btn", param)).isOk;
}

LinkRoutine ShowCollectEvent(DeepLink link) {
    // The list is updated first, so that IsEvent doesn't answer from an outdated one.
    CollectEventDataWrapper::UpdateEventList();
    if (!CollectEventControl::IsEvent()) co_return std::nullopt;
    co_return co_await OpenPresenter<Presenter::CollectEvent>(link);
}

LinkRoutine GoToTitleJack(DeepLink) {
    constexpr int notRunningTextId = 7054;
    LoadingIndicator::Active();
    const int responseCode = co_await TitleJackEventControl::GetRank(/*isAuto=*/true);
    LoadingIndicator::Complete();
    // Only OK opens the scene. Outside the event period a notice takes its place, and its closing
    // is awaited before the link reports back.
    if (responseCode == ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD)
        co_await CommonPopup{"Popup_Exception_1Btn", notRunningTextId}();
    else if (responseCode == ResponseCode::OK) co_await OpenScene(SCENE_TYPE::TitleJackEvent);
    co_return true;
}

LinkRoutine UpdatePlayer(DeepLink) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_return co_await UserControl::UpdatePlayerInfo();
}

LinkRoutine SignInAgain(DeepLink) {
    constexpr int restartTextId = 6048;
    LoadingIndicator::Active();
    const LoginResult loginResult = co_await LoginControl::LoginAuto();
    // Ended before the rewards or the notice appear, as both need the player's input.
    LoadingIndicator::Complete();
    if (loginResult.code == ResponseCode::OK) {
        // The rewards are awaited, so the lobby opens only after the player has gone through them.
        co_await ProvidePresenter::ShowAll(loginResult.rewards);
        co_return co_await OpenScene(SCENE_TYPE::Lobby);
    }
    co_await ViewControl::OpenNotice1BtnPopup(restartTextId);
    Restart::Open();
    co_return std::nullopt;
}

LinkRoutine GoToMusic(DeepLink link) {
    const auto musicCode = link.Number("music");
    // A link without a usable number resets the forced song to -1, so an earlier link's choice
    // doesn't linger. "music=12" sets 12 and turns ForcedSelectMusicInfo on; "music=-1" sets -1
    // and turns it off. Without a number that flag keeps its value, as does the difficulty if
    // "difficult" is missing.
    GameControl::ForceSelectedMusicCode = musicCode.value_or(-1);
    if (musicCode) SelectMusicControl::ForcedSelectMusicInfo = *musicCode >= 0;
    if (const auto difficult = link.Number("difficult")) GameControl::ForceSelectDifficult = *difficult;
    co_return co_await OpenScene(SCENE_TYPE::SelectMusic);
}

// Returns the value paired with `name` in `choices`, or `fallback` if there is none.
template <class T>
T FindChoice(const std::string& name, std::initializer_list<std::pair<const char*, T>> choices, T fallback) {
    // Compares the text exactly, since `name` is a std::string. Callers pass lower-case values, so
    // the names in `choices` have to be lower case too.
    const auto found = std::ranges::find_if(choices, [&](auto& choice) { return choice.first == name; });
    return found == choices.end() ? fallback : found->second;
}

LinkRoutine GoToInventory(DeepLink link) {
    if (const auto albumCode = link.Number("album")) InventoryControl::SelectAlbumCode(*albumCode);
    // "type=sell" selects Sell and sets the flag for the forced move. An unknown type such as
    // "type=abc" selects Top and clears the flag. Without `type` neither is touched.
    if (link.Has("type")) {
        using enum InventoryState;
        const auto state = FindChoice(
            link.LowerValue("type"),
            {{"unit", Unit}, {"info", Info}, {"sell", Sell}, {"levelup", Levelup}, {"upgrade", Upgrade}}, Top);
        GameControl::IsForceInventoryMove = state != Top;
        InventoryControl::SetInventoryStateType(state);
    }
    co_return co_await OpenScene(SCENE_TYPE::Inventory);
}

LinkRoutine GoToStore(DeepLink link) {
    using enum StoreTab;
    // Has to come before HasRecommendedProduct, which decides the fallback tab below.
    RecommendStoreDataWrapper::UpdateDisplayList();
    // "type=ruby" selects Ruby. A missing or unknown type selects Recommend if there is a
    // recommended product to show, even one that can't be bought any more, and Diamond otherwise.
    StoreControl::SetStoreTabType(
        FindChoice(link.LowerValue("type"),
                   {{"recommend", Recommend},
                    {"diamond", Diamond},
                    {"ruby", Ruby},
                    {"rhythmpoint", RhythmPoint},
                    {"cardpack", CardPack},
                    {"headphone", Headphone}},
                   StoreControl::HasRecommendedProduct(/*onlyPurchasable=*/false) ? Recommend : Diamond));
    co_return co_await OpenScene(SCENE_TYPE::Store);
}

LinkRoutine ShowAchievements(DeepLink link) {
    // Comparing with true also treats an empty result as a failure; testing the optional itself
    // would only tell whether it holds a value.
    if (co_await OpenScene(SCENE_TYPE::MyRoom) != true) co_return false;
    // OpenScene left the indicator running, and it would otherwise stay up over the presenter.
    LoadingIndicator::Complete();
    const LinkResult isOk = co_await OpenPresenter<Presenter::Achievement>(link);
    AchievementControl::CheckNewMark();
    co_return isOk;
}

LinkRoutine UpdateMessages(DeepLink) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_await MessageControl::GetMessageList(/*isForce=*/true);
    co_return std::nullopt;
}

LinkRoutine ShowMovie(DeepLink link) {
    // Remembered so that the page's closing can restore it. The callback captures a copy, because
    // this coroutine has ended by then.
    const bool wasMusicOn = SoundControl::isBGM();
    const std::string muteValue = link.LowerValue("mute");
    // "mute=true" turns the music off and "mute=false" turns it on. Other values, or none, leave
    // it as it is.
    if (muteValue == "true" || muteValue == "false") SoundControl::SetBGM(muteValue == "false");
    constexpr float delaySeconds = 0.5f;
    ViewControl::OpenWebBrowser(link["link"], WebViewType::Basic, delaySeconds, /*useIndicator=*/true,
                                [wasMusicOn] { SoundControl::SetBGM(wasMusicOn); });
    co_return std::nullopt;
}

// Names have to be lower case, because DeepLink lowers the host before it is compared. The search
// takes the first match, so a repeated name would never be reached. The third value is what
// UriExecuteControl::IsOpenScene reports; entries that omit it count as false.
const LinkHost linkHosts[] = {
    {"popup1", &ShowNotice},
    {"fullpopup1", &ShowFullImage},
    {"league", &OpenLeague<Presenter::LeagueWeekly>},
    {"leagueevent", &OpenLeague<Presenter::EventChallengeRanking>},
    {"rankingevent", &OpenEvent<Presenter::RankingEvent>},
    {"raffleevent", &OpenEvent<Presenter::RaffleEvent>},
    {"collectevent", &ShowCollectEvent},
    {"titlejack", &GoToTitleJack},
    {"userinfo", &UpdatePlayer},
    {"relogin", &SignInAgain, true},
    {"cardbook", [](DeepLink) { return OpenScene(SCENE_TYPE::CardBook); }},
    {"selectmusic", &GoToMusic, true},
    {"inventory", &GoToInventory, true},
    {"store", &GoToStore, true},
    {"achievement", &ShowAchievements, true},
    {"profile", [](DeepLink) -> LinkRoutine { co_return true; }, true},  // opens nothing, but counts as a success
    {"postbox", &OpenPresenter<Presenter::Message>},
    {"mission", &OpenPresenter<Presenter::Schedule>},
    {"messagelist", &UpdateMessages},
    {"notice",
     [](DeepLink) -> LinkRoutine {
         ViewControl::OpenWebNotice();
         co_return std::nullopt;
     }},
    {"offerwall",
     [](DeepLink) -> LinkRoutine {
         ADControl::ShowOfferwall();
         co_return true;
     }},
    {"movie", &ShowMovie},
};

}

const LinkHost* FindLinkHost(const DeepLink& link) {
    const auto found = std::ranges::find(linkHosts, link.host, &LinkHost::name);
    return link.scheme == "qv" && found != std::end(linkHosts) ? found : nullptr;
}

}
