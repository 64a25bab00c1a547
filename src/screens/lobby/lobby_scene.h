#pragma once
#include "foundation/event/subscription.h"
#include "masterdata/tables/artists.h"
#include "screens/lobby/lobby_view.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The hub. Before it is seen it asks for what its marks and pictures tell (lobby_preload.cpp); once it stands, it opens
// what is due (lobby_entry.cpp), and then it is the player's.
class LobbyScene : public Scene {
public:
    enum class StateType {
        Background,
        News,
        CollectEvent,
        LeagueWeekly,
        TitleJackEventResult,
        AD,
        PreloadMembership,
        PreloadLeague,
        Tutorial,
        Help,
        Message,
        LeagueWeeklyTutorial,
        LeagueWeeklyReward,
        RankingEventTutorial,
        RankingEventReward,
        AppointMusic,
        Attendance,
        EventAttendance,
        ComebackAttendance,
        Membership,
        Notice,
        ComebackUserStore,
        ConditionStore,
        LeagueWeeklyPopup,
        CardUpgradeGuide,
        GameEvent
    };
    static inline bool isGreeting = true;  // off, the lobby can be looked at by itself

private:
    using Presenter = PresenterFactory::Type;

    void OnPreload(std::function<void()> callback) override { Start(Preload(std::move(callback))); }
    void OnOpen() override;
    void OnClose() override { subscriptions_.clear(); }
    void OnLayout() override;
    void OnUpdate() override;
    void OnBack() override { PresenterFactory::Open(Presenter::Exit); }

    // Ahead of it
    host::Routine Preload(std::function<void()> callback);
    host::Routine SetStateBackgroundImage(), SetStateNews(), SetStateCollectEvent(), SetStateLeagueWeekly();
    host::Routine SetStatusMarathonEvent(), SetStatePreloadMembership();
    static bool CheckNetworkNotReachable();  // a play has ended without it
    host::Routine OfferReload();
    static const Artist* Host();  // the member who receives the player

    // Once it stands. Each step tells whether the next one follows.
    using Step = host::Async<bool>;
    host::Routine Enter();
    Step Take(Step (LobbyScene::*step)());
    Step SetStateTutorial(), SetStateHelp(), SetStateCheckBeginnerMission(), SetLeagueWeekly();
    Step SetStateLeagueWeeklyReward(), SetStateMaratonEventRankingReward(), SetRankingEventTutorial();
    Step SetStateRankingEventReward(), SetStateTitleJackEventResult(), SetStateAppointMusic(), SetStateAttendance();
    Step SetStateEventAttendance(), SetStateComebackAttendance(), SetStateMembership(), SetStateNotice();
    Step SetStateComebackUserStore(), SetStateConditionStore(), SetStateCardUpgradeGuide(), SetStateMessage();
    Step SetUrlscheme();

    // Its ways
    void BindViews();
    void Go(SCENE_TYPE scene);
    void StopMoving();
    host::Routine OnAD();
    void OnStore(), OnGocha(), OnLeagueWeekly();
    void OnMembership(int position), OnNewsItem(int position);

    // What it shows
    void Listen();
    void ShowTexts();
    void OnUpdateNews();
    void OnUpdateNewMark(const std::vector<std::string>& areas);
    void OnUpdateLeagueWeekly();
    void OnUpdateCollectEvent();

    LobbyView& view() const { return static_cast<LobbyView&>(*SceneViewComponent); }
    bool isCollectEvnetOpen = false;  // its premium box, as it is shown
    std::vector<Subscription> subscriptions_;
};

}
