/*
 * Runs the ranking event screen from loading to closing. Run fetches the event info, settles which
 * ranking can be shown, loads it and then waits while the handlers from BindEvents react to the
 * popup. The selection is shared with the popup through RankingEventControl, so handlers read it
 * when they fire. The User, RewardInfo and RefreshInfo handlers first check whether the event has
 * ended in the meantime.
 */
#include "screens/events/ranking/ranking_event_presenter.h"

#include "masterdata/preload_control.h"
#include "screens/events/shared/ranking_links.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shared_ui/share.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "state/events/ranking_event_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int rankingEventNotRankedTextId = 7067, rankingEventEmptyTextId = 7068;

// Returns the response code of the fetch. Images are preloaded only if the fetch succeeded and
// left a ranking to read, and the indicator covers both waits.
host::Async<int> LoadRanking(Difficult difficult, bool isTopList) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const int responseCode = co_await (isTopList ? RankingEventControl::GetTop100Rank(difficult)
                                                 : RankingEventControl::GetNearRank(difficult));
    const RankingEventInfo* leaderboard = RankingEventControl::Find(difficult, isTopList);
    if (responseCode != ResponseCode::OK || !leaderboard) co_return responseCode;
    constexpr auto preloadKey = "RankingEvent";
    // All players use the same key, so the single wait below covers their images together.
    for (const Ranking& ranking : leaderboard->RankingList) ranking.Preload(preloadKey);
    co_await PreloadControl::PreloadTexture(preloadKey);
    co_return responseCode;
}

// The end time itself already counts as over.
bool IsRankingEventOver() { return RankingEventControl::EndTime() <= TimeControl::CurrentTime(); }

// Notifies the player that the event is over, then closes the ranking.
host::Routine ShowEventOverAndClose(Ref<RankingEventPopup> popup) {
    co_await ViewControl::OpenRankingEventNoOpenPopup();
    popup->Close();
}

}

host::Routine RankingEventPresenter::Run() {
    int responseCode = 0;
    {
        // The inner scope drops the indicator before a notice can open.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await RankingEventControl::getRankingInfo();
    }
    if (responseCode != ResponseCode::OK || !RankingEventControl::IsEventOpen()) {
        co_await ViewControl::OpenRankingEventNoOpenPopup();
        co_return Close(true);
    }
    const Difficult difficult = RankingEventControl::LastDifficult();
    // A negative rank means that the player is unranked and has no neighbours to list, so the top
    // list is selected before loading.
    if (!RankingEventControl::IsTopListSelected() && RankingEventControl::GetRank(difficult) < 0)
        RankingEventControl::SetTopListSelected(true);
    if (co_await LoadRanking(difficult, RankingEventControl::IsTopListSelected()) !=
        ResponseCode::OK) {  // treats any error as the end of the event
        co_await ViewControl::OpenRankingEventNoOpenPopup();
        co_return Close(true);
    }
    // An empty ranking isn't an error, so it gets its own text, and the popup isn't opened.
    if (RankingEventControl::GetCount(difficult, RankingEventControl::IsTopListSelected()) == 0) {
        co_await ViewControl::OpenNotice1BtnPopup(rankingEventEmptyTextId);
        co_return Close(true);
    }
    RankingEventPopup::Param param;
    param.endTime = RankingEventControl::EndTime();
    // The wait lasts while the popup is open, so the share button is hidden only afterwards.
    co_await velmorine::Show<RankingEventPopup>(param, RankingEventPopup::textId, &BindEvents);
    Share::HideButton();
    Close(true);
}

void RankingEventPresenter::BindEvents(RankingEventPopup& popup) {
    Share::ActiveButton(&popup);
    popup.BindEvent(RankingEventPopup::EVENT::Home, [&popup] { GoToLobby(&popup); });
    popup.BindEvent(RankingEventPopup::EVENT::Help, &OpenRankingHelp);
    // `rankingIndex` is 0 for the row above the list; the list's own rows start at 1.
    popup.BindEvent(RankingEventPopup::EVENT::User, [&popup](int rankingIndex) {
        const Ranking* ranking = RankingEventControl::GetRankingData(
            RankingEventControl::LastDifficult(), RankingEventControl::IsTopListSelected(), rankingIndex);
        PlaySound(ranking ? PopupSoundType::Select : PopupSoundType::Small);
        if (IsRankingEventOver()) ViewControl::OpenRankingEventNoOpenPopup();
        else if (ranking) popup.Start(ShowNameCard(&popup, ranking->User));
    });
    popup.BindEvent(RankingEventPopup::EVENT::RewardInfo, [&popup] {
        PlaySound(PopupSoundType::Select);
        if (IsRankingEventOver()) popup.Start(ShowEventOverAndClose(&popup));
        else PresenterFactory::Open(PresenterFactory::Type::RankingEventRewardInfo);
    });
    popup.BindEvent(RankingEventPopup::EVENT::RefreshInfo, [&popup] {
        popup.Start(IsRankingEventOver() ? ShowEventOverAndClose(&popup) : RefreshInfo(&popup));
    });
}

// Shows the selected ranking. If that isn't possible, notifies the player and returns to the previous ranking.
host::Routine RankingEventPresenter::RefreshInfo(Ref<RankingEventPopup> popup) {
    // Reads the selection once, so that the checks after the wait concern the ranking that was
    // requested.
    const Difficult difficult = RankingEventControl::LastDifficult();
    const bool isTopList = RankingEventControl::IsTopListSelected();
    // The response code isn't used here: what decides is whether the ranking has entries
    // afterwards.
    co_await LoadRanking(difficult, isTopList);
    const bool isUnranked = !isTopList && RankingEventControl::GetRank(difficult) < 0;
    if (!isUnranked && RankingEventControl::GetCount(difficult, isTopList)) co_return popup->ShowSelectedRanking();
    // Being unranked takes precedence over an empty ranking when the text is chosen. The selection
    // goes back only after the notice.
    co_await ViewControl::OpenNotice1BtnPopup(isUnranked ? rankingEventNotRankedTextId : rankingEventEmptyTextId);
    popup->RestoreSelection();
}

}
