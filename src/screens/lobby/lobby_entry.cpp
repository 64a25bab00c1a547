/*
 * Runs the lobby's entry steps strictly in order. RunEntrySteps() passes each step to RunStep(),
 * which starts it as a separate job, watches it frame by frame and reports whether the sequence
 * may go on. A step returns true to continue and false to end the sequence. Many steps only record
 * their state and await a presenter through RunPresenter(); others first request data from the
 * server or send updates to the lobby's view.
 */
#include "foundation/log.h"
#include "screens/lobby/lobby_scene.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/web/webview_manager.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/wait.h"
#include "shell/scene/scene_control.h"
#include "shell/tracking_control.h"
#include "state/account/tutorial_control.h"
#include "state/account/tutorial_help_control.h"
#include "state/cards/card_book_control.h"
#include "state/events/league_weekly_control.h"
#include "state/events/marathon_event_control.h"
#include "state/events/ranking_event_control.h"
#include "state/events/title_jack_event_control.h"
#include "state/lobby/attendance_control.h"
#include "state/lobby/message_control.h"
#include "state/platform/ad_control.h"
#include "state/platform/login_bonus.h"
#include "state/profile/beginner_mission_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

// Steps that run one after another when the player enters the lobby, such as showing rewards and notices.
namespace velmorine {

using StepResult = host::Async<bool>;

// The list order is the running order, and some steps rely on it: the weekly league reward step,
// for example, checks the marathon event's status just before the marathon ranking step. The first
// false result skips all later steps, including the last one, which follows links.
host::Routine LobbyScene::RunEntrySteps() {
    for (auto step : {&LobbyScene::SetStateTutorial,
                      &LobbyScene::SetStateHelp,
                      &LobbyScene::SetStateCheckBeginnerMission,
                      &LobbyScene::SetLeagueWeekly,
                      &LobbyScene::SetStateLeagueWeeklyReward,
                      &LobbyScene::SetStateMaratonEventRankingReward,
                      &LobbyScene::SetRankingEventTutorial,
                      &LobbyScene::SetStateRankingEventReward,
                      &LobbyScene::SetStateTitleJackEventResult,
                      &LobbyScene::SetStateAppointMusic,
                      &LobbyScene::SetStateAttendance,
                      &LobbyScene::SetStateEventAttendance,
                      &LobbyScene::SetStateComebackAttendance,
                      &LobbyScene::SetStateMembership,
                      &LobbyScene::SetStateNotice,
                      &LobbyScene::SetStateComebackUserStore,
                      &LobbyScene::SetStateConditionStore,
                      &LobbyScene::SetStateCardUpgradeGuide,
                      &LobbyScene::SetStateMessage,
                      &LobbyScene::SetUrlscheme})
        if (!co_await RunStep(step)) co_return;
}

// Runs a step, but cancels it after 30 seconds without an open popup or web page, so that the next step can run.
StepResult LobbyScene::RunStep(StepResult (LobbyScene::*step)()) {
    constexpr double timeoutSeconds = 30;
    // Shared by this routine and the job, so the result stays valid whichever of them ends first.
    // It is empty until the step has returned a value.
    const auto shouldContinue = std::make_shared<std::optional<bool>>();
    // Everything is passed as a parameter instead of being captured. Parameters are copied into
    // the coroutine's frame, while captures would be lost with the temporary lambda at the end of
    // this statement.
    const Ref<host::Job> stepJob = Start([](LobbyScene* self, auto step, auto shouldContinue) -> host::Routine {
        *shouldContinue = co_await (self->*step)();
    }(this, step, shouldContinue));
    double timeoutStartTime = host::Clock::realTime;
    while (stepJob) {
        // Restarts the countdown in every frame with an open popup or web page. If a popup closes
        // after 100 seconds, the step is cancelled only after about 130 seconds, unless something
        // else opens.
        if (Popup::IsShown() || WebviewManager::IsShow()) timeoutStartTime = host::Clock::realTime;
        if (host::Clock::realTime - timeoutStartTime > timeoutSeconds) {
            Log("lobby: cancelled a step that took too long in state {}", State());
            stepJob->Stop();
            // A timeout counts as success, so one stuck step doesn't hold back the others.
            co_return true;
        }
        co_await host::NextFrame();
    }
    // If the step ended without a result, for example because the game is restarting, skip the remaining steps.
    co_return shouldContinue->value_or(false);
}

// Adapts a presenter to a step that always continues, ignoring the presenter's result. The
// parameter is taken by value so that it lives in the coroutine's frame; a reference to a caller's
// temporary would dangle once the step function has returned.
template <class Param = Record> static StepResult RunPresenter(PresenterFactory::Type presenter, Param param = {}) {
    co_await PresenterFactory::Run(presenter, std::move(param));
    co_return true;
}

StepResult LobbyScene::SetStateTutorial() {
    SetState(StateType::Tutorial);
    return RunPresenter(Presenter::Tutorial);
}

StepResult LobbyScene::SetStateHelp() {
    SetState(StateType::Help);
    co_await PresenterFactory::Run(Presenter::TutorialHelp, TutorialHelpParam{TutorialHelpControl::STATE::Lobby});
    // Tracked only after the help presenter has finished, and only if the flag for the first lobby
    // visit is set.
    if (TutorialControl::isTutorialFisrtLobby)
        TrackingControl::TrackAdjustEvent(TrackingControl::AdjustEvent::CompleteTutorial);
    co_return true;
}

// Doesn't call SetState(), so a timeout here is logged under the state of the step before it.
StepResult LobbyScene::SetStateCheckBeginnerMission() {
    co_await BeginnerMissionControl::CheckStatus();
    co_return true;
}

StepResult LobbyScene::SetLeagueWeekly() {
    SetState(StateType::LeagueWeeklyTutorial);
    if (LeagueWeeklyControl::IsOpened()) co_return true;
    // Stays alive until the coroutine ends, which covers the whole request.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_await LeagueWeeklyControl::GetRank();
    co_return true;
}

StepResult LobbyScene::SetStateLeagueWeeklyReward() {
    SetState(StateType::LeagueWeeklyReward);
    co_await PresenterFactory::Run(Presenter::LeagueWeeklyReward);
    // Comes after the league reward and right before the step that shows the marathon event's
    // ranking result.
    co_await MarathonEventControl::CheckStatus();
    co_return true;
}

StepResult LobbyScene::SetStateMaratonEventRankingReward() {
    return RunPresenter(Presenter::MarathonEventRankingResult);
}

StepResult LobbyScene::SetRankingEventTutorial() {
    SetState(StateType::RankingEventTutorial);
    if (RankingEventControl::IsOpened()) co_return true;
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_await RankingEventControl::getRankingInfo();
    co_return true;
}

StepResult LobbyScene::SetStateRankingEventReward() {
    SetState(StateType::RankingEventReward);
    return RunPresenter(Presenter::RankingEventReward);
}

StepResult LobbyScene::SetStateTitleJackEventResult() {
    SetState(StateType::TitleJackEventResult);
    // Must be awaited before Status is read. Outside the result period, no reward is requested.
    co_await TitleJackEventControl::GetStatus();
    if (TitleJackEventControl::Status != TitleJackEventStatus::RESULT_PERIOD) co_return true;
    constexpr int noResultTextId = 7055, alreadyClaimedTextId = 7056;
    // Claims the reward and shows either the result or a message explaining why there is none. Any
    // other response shows nothing, and the lobby goes on with the next step.
    switch (co_await TitleJackEventControl::ReceiveReward()) {
        case ResponseCode::OK: co_await PresenterFactory::Run(Presenter::TitleJackEventResult); break;
        case ResponseCode::TITLE_JACK_EVENT_ARLEADY_REWARD:
            co_await CommonPopup{"Popup_Exception_1Btn", alreadyClaimedTextId}();
            break;
        case ResponseCode::TITLE_JACK_EVENT_NOT_RESULT_PERIOD:
            co_await CommonPopup{"Popup_Exception_1Btn", noResultTextId}();
            break;
        default: break;
    }
    co_return true;
}

StepResult LobbyScene::SetStateAppointMusic() {
    SetState(StateType::AppointMusic);
    co_return true;
}

StepResult LobbyScene::SetStateAttendance() {
    SetState(StateType::Attendance);
    return RunPresenter(Presenter::Attendance, AttendanceParam{.forceOpened = false});
}

StepResult LobbyScene::SetStateEventAttendance() {
    SetState(StateType::EventAttendance);
    return RunPresenter(Presenter::EventAttendance, AttendanceParam{.forceOpened = false});
}

StepResult LobbyScene::SetStateComebackAttendance() {
    SetState(StateType::ComebackAttendance);
    return RunPresenter(Presenter::ComebackAttendance);
}

StepResult LobbyScene::SetStateMembership() {
    SetState(StateType::Membership);
    co_await PresenterFactory::Run(Presenter::MembershipCheck, MembershipCheckParam{});
    // SubscribeToUpdates() listens for this same key and redraws the membership in the lobby, so
    // the two strings must match.
    UpdateTunnel::Notify("com.corvanthel.update.membership");
    co_return true;
}

StepResult LobbyScene::SetStateNotice() {
    SetState(StateType::Notice);
    // A result that isn't OK ends the whole sequence: the store, message and link steps after this
    // one don't run.
    if (!(co_await PresenterFactory::Run(Presenter::Notice)).isOk) co_return false;
    co_await MessageControl::GetUnreadWebNoticeMessage();
    co_return true;
}

StepResult LobbyScene::SetStateComebackUserStore() {
    SetState(StateType::ComebackUserStore);
    return RunPresenter(Presenter::ComebackUserStore);
}

StepResult LobbyScene::SetStateConditionStore() {
    SetState(StateType::ConditionStore);
    // Called before the presenter is started, so this lobby entry is already reported when the
    // presenter runs.
    StoreControl::ConditionIncrease(PrintSight::Lobby, ActionType::Entry);
    return RunPresenter(Presenter::ConditionStore);
}

StepResult LobbyScene::SetStateCardUpgradeGuide() {
    SetState(StateType::CardUpgradeGuide);
    co_return true;
}

StepResult LobbyScene::SetStateMessage() {
    SetState(StateType::Message);
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    CardBookControl::getUnlockableBenefitCardList();
    co_await MessageControl::GetMessageList(true);
    co_await TapJoyLoginBonusControl::ShowPlacement();
    // Declared after the loading indicator and so destroyed before it: the lobby is shown again
    // while the indicator is still held.
    struct LobbyHider {  // hides the lobby as long as this object exists
        LobbyHider() { SceneControl::HideSceneLayout(); }
        ~LobbyHider() { SceneControl::ShowSceneLayout(); }
    } hider;
    // Runs while the lobby is still hidden, because the hider lives until the end of the method.
    // Touches are blocked only if ShowAnnouncement() returns true.
    if (co_await ADControl::ShowAnnouncement()) co_await Wait::BlockTouches(0.5f);
    co_return true;
}

StepResult LobbyScene::SetUrlscheme() {
    // Comes last, so that following a link doesn't interrupt the steps above.
    URLSchemeReceiver::Follow();
    co_return true;
}

}
