/*
 * Registers the ranking event's popups and its three presenters, then adds four showcase entries.
 * Two of them just open a presenter. The other two build popup parameters here, one from fixed
 * values and one from the player's loaded ranking.
 */
#include "screens/events/ranking/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/events/ranking/ranking_event_presenter.h"
#include "screens/events/ranking/ranking_event_result_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

void ShowSampleRankingEventResult() {
    RankingEventResultPopup::Param param;
    param.ranking = 3, param.difficult = Difficult::NORMAL;
    // Popup::Open takes only the layout and the parameters, so the texts must be in the parameters
    // beforehand.
    param.SetTexts(RankingEventResultPopup::textId);
    Popup::Open(RankingEventResultPopup::layout, param);
}

host::Routine ShowRankingEventReversal() {
    constexpr int rankUpTextId = 7061;
    co_await RankingEventControl::GetNearRank(Difficult::NORMAL);
    const RankingEventInfo* leaderboard = RankingEventControl::Find(Difficult::NORMAL, /*rankTop=*/false);
    // Needs a loaded ranking, the player's entry and one entry after it. With 5 entries, index 3
    // passes, while index 4 is the last and ends the routine.
    if (!leaderboard || leaderboard->myIndex < 0 || leaderboard->myIndex + 1 >= std::ssize(leaderboard->RankingList))
        co_return;
    const Ranking &myRanking = leaderboard->RankingList[size_t(leaderboard->myIndex)],
                  &overtakenRanking = leaderboard->RankingList[size_t(leaderboard->myIndex) + 1];
    RankingEventReversalParam param;
    param.difficult = Difficult::NORMAL;
    // The slots show the order before the swap, but the ranks after it. If the player is 4th and
    // the next entry 5th, rank 5 starts on top moving down and rank 4 starts below moving up.
    param.topParam = {overtakenRanking, overtakenRanking.Rank, RankState::Down},
    param.bottomParam = {myRanking, myRanking.Rank, RankState::Up};
    param.SetTexts(rankUpTextId);
    Popup::Open("Popup_Ranking_Event_Reversal", param);
}

}

void RegisterRankingEvent() {
    using host::Register;
    Register<RankingEventPopup>("RankingEventPopup"), Register<RankingEventResultPopup>("RankingEventResultPopup");
    Register<RankingEventReversalPopup>("RankingEventReversalPopup");
    PresenterFactory::Register<RankingEventPresenter>(Presenter::RankingEvent);
    PresenterFactory::Register<RankingEventRewardPresenter>(Presenter::RankingEventReward);
    PresenterFactory::Register<RankingEventRewardInfoPresenter>(Presenter::RankingEventRewardInfo);
    Showcase::AddPopup("RankingEvent", [] { PresenterFactory::Open(Presenter::RankingEvent); });
    Showcase::AddPopup("RankingEventRewards", [] { PresenterFactory::Open(Presenter::RankingEventRewardInfo); });
    Showcase::AddPopup("RankingEventResult", &ShowSampleRankingEventResult);
    // Runs as a task, because the coroutine has to wait for the ranking to load.
    Showcase::AddPopup("RankingEventReversal", [] { CoroutineTaskManager::AddTask(ShowRankingEventReversal()); });
}

}
