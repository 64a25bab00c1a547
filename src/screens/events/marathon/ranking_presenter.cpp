/*
 * Loads the marathon ranking, shows it in a popup and handles the popup's events. Run checks the
 * event period, loads the lists it needs and waits for the popup, while BindEvents connects it to
 * name cards, the reward list and RefreshInfo. The rankings and the choice between them are held
 * in MarathonEventRankingControl, which the popup reads as well.
 */
#include "screens/events/marathon/ranking_presenter.h"

#include "masterdata/preload_control.h"
#include "network/api_except_control.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shared_ui/share.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "state/events/marathon_event_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int marathonNotRankedTextId = 7608, marathonEmptyTextId = 7609;

// Returns the response code unhandled so that the caller can decide what to do. Images are
// preloaded only after a successful reply, because the loop dereferences the list that Find
// returns.
host::Async<int> LoadMarathonRanking(bool isTopList) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const int responseCode = co_await MarathonEventRankingControl::GetRanking(isTopList);
    if (responseCode != ResponseCode::OK) co_return responseCode;
    constexpr auto preloadKey = "RankingEvent";
    for (const Ranking& ranking : MarathonEventRankingControl::Find(isTopList)->RankingList)
        ranking.Preload(preloadKey);
    co_await PreloadControl::PreloadTexture(preloadKey);
    co_return responseCode;
}

}

host::Routine MarathonEventRankingPresenter::Run() {
    const MarathonEvent* event = MarathonEventControl::CurrentMarathonEvent;
    if (!event || !event->IsValid(TimeControl::CurrentTime())) {
        co_await ViewControl::OpenMarathonEventOutOfTermPopup();
        co_return Close(true);
    }
    constexpr bool topList = true, nearList = false;
    // The top list is requested even if the near list is selected, because the IsRanked check
    // below asks about the top list.
    int responseCode = co_await LoadMarathonRanking(topList);
    if (!MarathonEventRankingControl::IsTopListSelected()) {
        // An unranked player is moved to the top list. For a ranked one, the near list is
        // requested only if the first request succeeded, so an earlier error code isn't
        // overwritten.
        if (!MarathonEventRankingControl::IsRanked(topList)) MarathonEventRankingControl::SetTopListSelected(true);
        else if (responseCode == ResponseCode::OK) responseCode = co_await LoadMarathonRanking(nearList);
    }
    if (responseCode != ResponseCode::OK) {
        ApiExceptControl::Except(responseCode);
        co_return CloseWithoutResult();  // no result needed: closing the error message restarts the game
    }
    // Asks for the selection again, since the block above may have changed it.
    if (MarathonEventRankingControl::GetCount(MarathonEventRankingControl::IsTopListSelected()) == 0) {
        co_await ViewControl::OpenNotice1BtnPopup(marathonEmptyTextId);
        co_return Close(true);
    }
    MarathonEventRankingPopup::Param param;
    param.endTime = MarathonEventControl::CurrentMarathonEventEndAt();
    co_await velmorine::Show<MarathonEventRankingPopup>(param, MarathonEventRankingPopup::textId, &BindEvents);
    // Runs once the popup has closed, and undoes the ActiveButton call in BindEvents.
    Share::HideButton();
    Close(true);
}

void MarathonEventRankingPresenter::BindEvents(MarathonEventRankingPopup& popup) {
    Share::ActiveButton(&popup);
    // The selection is read at the time of the tap, so the index is looked up in the list selected
    // then, not the one selected at binding.
    popup.BindEvent(MarathonEventRankingPopup::EVENT::User, [&popup](int rankingIndex) {
        const Ranking* ranking =
            MarathonEventRankingControl::GetRankingData(MarathonEventRankingControl::IsTopListSelected(), rankingIndex);
        PlaySound(ranking ? PopupSoundType::Select : PopupSoundType::Small);
        if (ranking) popup.Start(ShowNameCard(&popup, ranking->User));
    });
    popup.BindEvent(MarathonEventRankingPopup::EVENT::RewardInfo, [] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(PresenterFactory::Type::MarathonEventRankingRewardInfo);
    });
    popup.BindEvent(MarathonEventRankingPopup::EVENT::RefreshInfo, [&popup] { popup.Start(RefreshInfo(&popup)); });
}

// Shows the selected ranking: the top players, or those ranked close to the signed-in player. Players without a rank
// can only see the top players.
host::Routine MarathonEventRankingPresenter::RefreshInfo(Ref<MarathonEventRankingPopup> popup) {
    const bool isTopList = MarathonEventRankingControl::IsTopListSelected();
    // Requests the list only if Find returns nothing, so going back to a loaded list needs no new
    // request.
    if (!MarathonEventRankingControl::Find(isTopList)) co_await LoadMarathonRanking(isTopList);
    if (!isTopList && !MarathonEventRankingControl::IsRanked(isTopList)) {
        co_await ViewControl::OpenNotice1BtnPopup(marathonNotRankedTextId);
        // Has to come before ShowSelectedRanking, which reads the selection again and doesn't know
        // isTopList.
        MarathonEventRankingControl::SetTopListSelected(true);
    }
    popup->ShowSelectedRanking();
}

}
