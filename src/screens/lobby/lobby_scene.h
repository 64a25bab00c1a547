#pragma once
#include "foundation/event/subscription.h"
#include "masterdata/tables/artists.h"
#include "screens/lobby/lobby_view.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The game's main menu. After it appears, opens any pending popups, such as daily rewards.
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
    static inline bool opensPopups = true;  // set to false in development and tests, to enter the lobby without popups

private:
    using Presenter = PresenterFactory::Type;

    void OnPreload(std::function<void()> callback) override { Start(Preload(std::move(callback))); }
    void OnOpen() override;
    void OnClose() override { subscriptions_.clear(); }
    void OnLayout() override;
    void OnUpdate() override;
    void OnBack() override { PresenterFactory::Open(Presenter::Exit); }

    // Functions that load the lobby's data, defined in lobby_preload.cpp
    host::Routine Preload(std::function<void()> callback);
    host::Routine SetStateBackgroundImage(), SetStateNews(), SetStateCollectEvent(), SetStateLeagueWeekly();
    host::Routine SetStatusMarathonEvent(), SetStatePreloadMembership();
    static bool CheckNetworkNotReachable();  // whether the player has just left a song while offline
    host::Routine OfferReload();
    static const Artist* BackgroundMember();  // the group member shown in the background

    // Steps that run after the lobby has appeared, defined in lobby_entry.cpp. If a step returns false, the remaining
    // steps are skipped.
    using StepResult = host::Async<bool>;
    host::Routine RunEntrySteps();
    StepResult RunStep(StepResult (LobbyScene::*step)());
    StepResult SetStateTutorial(), SetStateHelp(), SetStateCheckBeginnerMission(), SetLeagueWeekly();
    StepResult SetStateLeagueWeeklyReward(), SetStateMaratonEventRankingReward(), SetRankingEventTutorial();
    StepResult SetStateRankingEventReward(), SetStateTitleJackEventResult(), SetStateAppointMusic(),
        SetStateAttendance();
    StepResult SetStateEventAttendance(), SetStateComebackAttendance(), SetStateMembership(), SetStateNotice();
    StepResult SetStateComebackUserStore(), SetStateConditionStore(), SetStateCardUpgradeGuide(), SetStateMessage();
    StepResult SetUrlscheme();

    // Functions that handle clicks, defined in lobby_scene.cpp
    void BindViews();
    void GoToScene(SCENE_TYPE scene);
    void StopAnimations();
    host::Routine OnAD();
    void OnStore(), OnGocha(), OnLeagueWeekly();
    void OnMembership(int index), OnNewsItem(int index);

    // Functions that update the displayed information, defined in lobby_marks.cpp
    void SubscribeToUpdates();
    void InitializeView();
    void OnUpdateNews();
    void OnUpdateNewMark(const std::vector<std::string>& menuNames);
    void OnUpdateLeagueWeekly();
    void OnUpdateCollectEvent();

    LobbyView& view() const { return static_cast<LobbyView&>(*SceneViewComponent); }
    bool isCollectEvnetOpen = false;  // whether the lobby shows the event's premium box as free to open
    std::vector<Subscription> subscriptions_;
};

}
