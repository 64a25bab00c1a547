/*
 * Registers the marathon event's popups and presenters, and adds showcase entries for trying them
 * out. Entries made with AddToShowcase load the event's data and open a presenter, while the
 * sample entries open a popup directly with fixed numbers.
 */
#include "screens/events/marathon/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/events/marathon/event_popup.h"
#include "screens/events/marathon/event_presenter.h"
#include "screens/events/marathon/points_popup.h"
#include "screens/events/marathon/ranking_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

// Lets developers open a popup with `./play --popup NAME`. Loads the event's data first.
void AddToShowcase(const char* name, Presenter presenter) {
    Showcase::AddPopup(name, [presenter] {
        // The presenter type is passed as an argument, not captured. A coroutine copies its
        // parameters into its own frame, but this lambda is a temporary, and its captures would be
        // gone when the coroutine resumes after a wait.
        CoroutineTaskManager::AddTask([](Presenter presenter) -> host::Routine {
            // The three calls are awaited in turn, so the presenter opens only after the last has
            // finished.
            co_await MarathonEventControl::GetEventInfo();
            co_await MarathonEventControl::GetStatus();
            co_await MarathonEventControl::CheckStatus();
            PresenterFactory::Open(presenter);
        }(presenter));
    });
}

// The earned points aren't set here because the popup gets them by calling earnedPoint() on the
// parameters.
void ShowSampleEarnedPoints() {
    MarathonEventEarnedPointParam param;
    param.difficultyBonus = 60, param.scorePoint = 182, param.totalPoint = 9'482;
    // Popup::Open receives only a layout and parameters, so the texts have to be set beforehand.
    // Presenters pass the text id to Show instead.
    param.SetTexts(MarathonEventEarnedPointPopup::textId);
    Popup::Open(MarathonEventEarnedPointPopup::layout, param);
}

void ShowSampleRankingResult(int ranking) {
    MarathonEventRankingResultPopup::Param param;
    param.ranking = ranking;
    param.SetTexts(MarathonEventRankingResultPopup::textId);
    Popup::Open(MarathonEventRankingResultPopup::layout, param);
}

}

void RegisterMarathonEvent() {
    using host::Register;
    Register<MarathonEventPopup>("MarathonEventPopup");
    Register<MarathonEventRankingPopup>("MarathonEventRankingPopup");
    Register<MarathonEventEarnedPointPopup>("MarathonEventEarnedPointPopup");
    Register<MarathonEventRankingResultPopup>("MarathonEventRankingResultPopup");
    // PresenterFactory::Open takes only a type, as in the ranking popup's reward button, so a type
    // opened that way needs its presenter class registered here.
    PresenterFactory::Register<MarathonEventPresenter>(Presenter::MarathonEvent);
    PresenterFactory::Register<MarathonEventRankingPresenter>(Presenter::MarathonEventRanking);
    PresenterFactory::Register<MarathonEventRankingRewardInfoPresenter>(Presenter::MarathonEventRankingRewardInfo);
    PresenterFactory::Register<MarathonEventPointRewardPresenter>(Presenter::MarathonEventPointReward);
    PresenterFactory::Register<MarathonEventExchangePresenter>(Presenter::MarathonEventExchange);
    PresenterFactory::Register<MarathonEventRankingResultPresenter>(Presenter::MarathonEventRankingResult);

    AddToShowcase("Marathon", Presenter::MarathonEvent),
        AddToShowcase("MarathonRanking", Presenter::MarathonEventRanking);
    AddToShowcase("MarathonRankingRewards", Presenter::MarathonEventRankingRewardInfo);
    AddToShowcase("MarathonPointRewards", Presenter::MarathonEventPointReward);
    AddToShowcase("MarathonExchange", Presenter::MarathonEventExchange);
    Showcase::AddPopup("MarathonEarnedPoints", &ShowSampleEarnedPoints);
    // The two samples cover a rank near the top and a lower one, as the medal depends on the rank.
    Showcase::AddPopup("MarathonResult", [] { ShowSampleRankingResult(2); });
    Showcase::AddPopup("MarathonResultPlace", [] { ShowSampleRankingResult(17); });
}

}
