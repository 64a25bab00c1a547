/*
 * Connects update notifications to the lobby's view. SubscribeToUpdates() registers handlers under
 * string keys and keeps the subscriptions in subscriptions_. When a notification arrives, a
 * handler reads the current state from the control classes and passes it to the view, so most
 * notifications carry no data beyond menu names. InitializeView() sets the images that depend on
 * the language and the name of the background artist.
 */
#include "masterdata/player/user_control.h"
#include "masterdata/tables/extra_resources.h"
#include "screens/lobby/lobby_scene.h"
#include "shared_ui/background_image.h"
#include "shared_ui/view_control.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/events/marathon_event_control.h"
#include "state/lobby/message_control.h"
#include "state/lobby/news_control.h"
#include "state/profile/beginner_mission_control.h"
#include "state/profile/my_room_control.h"
#include "state/profile/schedule_control.h"
#include "state/store/store_control.h"

// Badges and other information in the lobby, and the event subscriptions that keep them up to date.
namespace velmorine {

void LobbyScene::SubscribeToUpdates() {
    // Wraps a handler so that it is skipped when the view is gone, and stores the subscription.
    // The handlers below can therefore use view() without a check of their own.
    const auto subscribe = [this](const char* updateKey, std::function<void(const MenuNames&)> handler) {
        subscriptions_.push_back(UpdateTunnel::Add(updateKey, [this, handler = std::move(handler)](auto& menuNames) {
            if (SceneViewComponent) handler(menuNames);  // the view may already be destroyed
        }));
    };
    subscribe("com.corvanthel.update.news", [this](auto&) { OnUpdateNews(); });
    subscribe(NewMark::Update, [this](auto& menuNames) { OnUpdateNewMark(menuNames); });
    subscribe(UserEvent::Advancement, [this](auto&) {
        view().SetAdvancement(UserControl::CanAdvancement(), LocaleControl::LanguageBuiltInType());
    });
    subscribe("com.corvanthel.update.membership",
              [this](auto&) { view().SetMembership(MembershipControl::MembershipList); });
    // Both keys need the same refresh, since OnUpdateLeagueWeekly() sets the rank as well as the
    // speech bubble's text.
    for (auto updateKey : {"com.corvanthel.update.leagueweekly", "com.corvanthel.update.speech"})
        subscribe(updateKey, [this](auto&) { OnUpdateLeagueWeekly(); });
    subscribe("com.corvanthel.update.collectevent", [this](auto&) { OnUpdateCollectEvent(); });
    // Repeats the card book's check for unlockable cards whenever one of these three values
    // changes. The handler itself doesn't touch the view.
    for (auto updateKey : {UserEvent::QX47_Ruby, UserEvent::QX47_Sapphire, UserEvent::QX47_Emerald})
        subscribe(updateKey, [](auto&) { CardBookControl::getUnlockableBenefitCardList(); });
    subscribe("jp.co.zevra.marathonevent",
              [this](auto&) { view().SetMarathonEvent(MarathonEventControl::Available()); });
    // This tunnel carries a bool instead of menu names, so the helper above can't be used and the
    // check for the view is repeated here.
    subscriptions_.push_back(
        BroadcastTunnel<std::string, bool>::Add("jp.co.zevra.beginnermission", [this](bool isVisible) {
            if (SceneViewComponent) view().SetBeginnerMission(isVisible);
        }));
}

void LobbyScene::InitializeView() {
    using ImageCode = ExtraResourceCodes;
    const Language language = LocaleControl::LanguageBuiltInType();
    // The image codes of one picture must stay two apart, in the order Japanese, Korean, English.
    // If the Japanese code is 100, Korean uses 102 and English 104. Any other language gets the
    // Japanese image.
    const int languageOffset = language == Language::Korean ? 2 : language == Language::English ? 4 : 0;
    const auto getPath = [languageOffset](ImageCode japaneseImage) {
        return ExtraResourceDataWrapper::GetPath(ImageCode(int(japaneseImage) + languageOffset));
    };
    view().Initialize({.gochaPop = getPath(ImageCode::LOBBY_GOCHA_POP_JP),
                       .gochaPickup = getPath(ImageCode::LOBBY_GOCHA_PICKUP_JP),
                       .beginnerMissionPop = getPath(ImageCode::LOBBY_BEGINNER_MISSION_POP_JP),
                       .beginnerMissionPickup = getPath(ImageCode::LOBBY_BEGINNER_MISSION_PICKUP_JP)});
    const Artist* member = BackgroundMember();
    // Without a background member, the name is cleared.
    BackgroundImage::SetArtistName(member ? member->Name() : "");
}

void LobbyScene::OnUpdateNews() {
    LobbyNewsView::ImagePaths imagePaths;
    // Collects the paths of the whole list, in its order, because SetNews() is given the complete
    // set and not just the changes.
    for (auto& news : NewsControl::GetList()) imagePaths.push_back(news.ImageUrlPath());
    view().NewsView().SetNews(imagePaths, ViewControl::NewsRefreshTime);
}

void LobbyScene::OnUpdateNewMark(const std::vector<std::string>& menuNames) {
    using Event = LobbyView::EventType;
    // Maps a menu name from a notification to a button and the function that decides its badge.
    // The two names can differ: "PostBox" updates the Present button, while "WebNotice" updates
    // PostBox. The functions are called at each update, so the table itself holds no state that
    // could become outdated.
    static const struct {
        std::string_view menuName;
        Event button;
        bool (*isNew)();
    } badges[] = {
        {"MyRoom", Event::MyRoom, &MyRoomControl::IsNewMark},
        {"Store", Event::Store, [] { return StoreControl::IsNewMark(); }},
        {"Inventory", Event::Inventory, [] { return InventoryControl::IsNewMark(); }},
        {"Schedule", Event::Schedule, [] { return ScheduleControl::IsNewMark(); }},
        {"PostBox", Event::Present, [] { return MessageControl::IsNewMark(); }},
        {"WebNotice", Event::PostBox, [] { return MessageControl::WebNoticeCount() > 0; }},
        {"Album", Event::Album, &CardBookControl::HasNewMark},
        {"Album", Event::MyRoom, &MyRoomControl::IsNewMark},  // My Room's badge also depends on the card book
        {"Gocha", Event::Gocha, [] { return false; }},
        {"BeginnerMission", Event::BeginnerMission, [] { return BeginnerMissionControl::IsNewMark(); }},
        {"MarathonEvent", Event::MarathonEvent, [] { return MarathonEventControl::IsNewMark(); }},
    };
    // Goes through all rows without stopping at the first match, because a name may have several:
    // "Album" updates two buttons. Names that aren't in the table are ignored.
    for (auto& menuName : menuNames)
        for (auto& badge : badges)
            if (badge.menuName == menuName) view().SetMark(badge.button, badge.isNew());
}

// Returns the text of the league's speech bubble, such as "Top 8 move up!". Returns an empty string if the bubble is
// hidden or the league hasn't been loaded.
static std::string GetLeagueNews() {
    using Control = LeagueWeeklyControl;
    constexpr int lowestClassTextId = 30000096, highestClassTextId = 30000097, middleClassTextId = 30000098;
    // The check for a loaded league must come first, because League is dereferenced below.
    if (!Control::League || !Control::IsSpeechBubble()) return "";
    const LeagueWeeklyInfo& league = *Control::League;
    // The lowest class is tested first, so its text wins if the lowest and highest class are the
    // same.
    const int textId = league.LeagueClass == Control::LowestLeagueClass()    ? lowestClassTextId
                       : league.LeagueClass == Control::HighestLeagueClass() ? highestClassTextId
                                                                             : middleClassTextId;
    // The second value is the last rank above the relegation places: with a MaxCount of 50 and a
    // Degrade of 10, it is 40.
    return FormatText(LocaleControl::GetString(textId), {league.Promote, Control::MaxCount - league.Degrade});
}

void LobbyScene::OnUpdateLeagueWeekly() {
    const auto& league = LeagueWeeklyControl::League;
    const Ranking* myRanking = league ? league->MyRanking() : nullptr;
    // Passes -1 as the rank if the league isn't loaded or has no ranking for the player.
    view().SetRank(myRanking ? myRanking->Rank : -1);
    view().SetLeagueNews(GetLeagueNews());
}

void LobbyScene::OnUpdateCollectEvent() {
    using Control = CollectEventControl;
    // Also kept in the scene object, so that the scene and the view work with the same value.
    isCollectEvnetOpen = Control::GetPremiumBoxOpenAvailable();
    // Some fields are values fixed at this moment, others are functions. The view can call the
    // functions for the sold-out check, the current time and the next opening time again later,
    // without another notification.
    view().CollectEventView().Refresh({
        .isShow = Control::IsEvent(),
        .isOpenAvailable = isCollectEvnetOpen,
        .isSoldOut = &Control::CheckExceedBoxOpenCount,
        .itemIconPath = Control::GetCollectEventItemIconPath(),
        .timeFunc = &TimeControl::CurrentTime,
        .nextOpenTime = &Control::GetPremiumBoxNextOpenTime,
    });
}

}
