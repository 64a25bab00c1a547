/*
 * Runs the main page of the marathon event, from the period check through status request and image
 * preload to the popup itself. While the page is open, its handlers open the other event pages,
 * and a background routine closes it once the exchange period is over. Pages that can change
 * points or tickets are awaited and followed by a new status request and a refresh.
 */
#include "screens/events/marathon/event_presenter.h"

#include "masterdata/preload_control.h"
#include "masterdata/tables/extra_resources.h"
#include "network/api_except_control.h"
#include "screens/events/marathon/event_popup.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "state/events/marathon_event_control.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

constexpr int marathonTextId = 7606;

host::Async<int> LoadMarathonEvent(const MarathonEventPopup::Param& param) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const int responseCode = co_await MarathonEventControl::GetStatus();
    // A missing event record isn't treated as a failure. Both codes lead to the preload, and the
    // caller sees OK for either.
    if (responseCode != ResponseCode::OK && responseCode != ResponseCode::NO_EVENT_RECORD_FOUND) co_return responseCode;
    constexpr auto preloadKey = "MarathonEvent";
    for (auto& path : {param.backgroundPath, param.ticketIconPath}) PreloadControl::AddDownloadPath(preloadKey, path);
    co_await PreloadControl::PreloadTexture(preloadKey);
    co_return ResponseCode::OK;
}

bool IsMarathonOver() {
    // Tests the exchange period, not the display term, so the page can stay open after the live
    // button has been switched off.
    const MarathonEvent* event = MarathonEventControl::CurrentMarathonEvent;
    return !event || !event->EnableExchange(TimeControl::CurrentTime());
}

// Closes the event page once the ticket exchange has ended. If another popup covers the page, waits until that popup is
// closed.
host::Routine CloseAfterMarathon(Ref<MarathonEventPopup> popup) {
    co_await host::Until(&IsMarathonOver);
    // Only a covered page is hidden first. If the page already has the focus, the wait below ends
    // at once.
    if (Popup::Focused() != popup) popup->Hide();
    co_await host::Until([popup] { return Popup::Focused() == popup; });
    popup->Close();
}

// Opens another page of the event. Refreshes `popup` after the player has closed that page.
host::Routine OpenPageAndRefresh(Ref<MarathonEventPopup> popup, Presenter presenter) {
    PlaySound(PopupSoundType::Select);
    co_await PresenterFactory::Run(presenter);
    // CloseAfterMarathon() closes the page in this case, so there is nothing left to refresh.
    if (IsMarathonOver()) co_return;
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    // Must come before Refresh(), which redraws points and tickets from the values held by the
    // control.
    co_await MarathonEventControl::GetStatus();
    popup->Refresh();
}

void BindEvents(MarathonEventPopup& popup) {
    // This handler and the next don't wait for the page they open, so they cause no refresh.
    popup.BindEvent(MarathonEventPopup::EVENT::Detail, [] {
        PlaySound(PopupSoundType::Select);
        ViewControl::OpenMarathonEventDetailPopup();
    });
    popup.BindEvent(MarathonEventPopup::EVENT::Ranking, [] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(Presenter::MarathonEventRanking);
    });
    popup.BindEvent(MarathonEventPopup::EVENT::PointReward,
                    [&popup] { popup.Start(OpenPageAndRefresh(&popup, Presenter::MarathonEventPointReward)); });
    popup.BindEvent(MarathonEventPopup::EVENT::Exchange,
                    [&popup] { popup.Start(OpenPageAndRefresh(&popup, Presenter::MarathonEventExchange)); });
    // The callback can run after the popup is gone, so it holds a Ref and checks it before calling
    // Ok().
    popup.BindEvent(MarathonEventPopup::EVENT::Live, [popup = Ref(&popup)] {
        PlaySound(PopupSoundType::Select);
        UriExecuteControl::OpenUri("qv://selectmusic", [popup](bool) {
            if (popup) popup->Ok();
        });
    });
    // Started on the popup together with the handlers, so the end of the event is watched from the
    // moment the page is set up.
    popup.Start(CloseAfterMarathon(&popup));
}

}

host::Async<bool> NotifyIfMarathonOver(int responseCode) {
    // Handles this one code and leaves the others to the caller, who therefore asks here before
    // reporting a general error.
    if (responseCode != ResponseCode::NOT_MARATHON_EVENT_PERIOD) co_return false;
    co_await ViewControl::OpenMarathonEventOutOfTermPopup();
    co_return true;
}

host::Routine MarathonEventPresenter::Run() {
    if (IsMarathonOver()) {
        co_await ViewControl::OpenMarathonEventOutOfTermPopup();
        co_return Close(true);
    }
    const MarathonEvent* event = MarathonEventControl::CurrentMarathonEvent;
    MarathonEventPopup::Param param;
    // The end of the display term stops the countdown and the live button; it doesn't close the
    // page.
    param.endTime = event->DisplayTerm().EndAt();
    // The paths must be set before LoadMarathonEvent(), which preloads exactly these two images.
    param.backgroundPath = event->EventBgImagePath(), param.ticketIconPath = event->EventItemImagePath();
    const int responseCode = co_await LoadMarathonEvent(param);
    if (responseCode != ResponseCode::OK) {
        ApiExceptControl::Except(responseCode);
        co_return CloseWithoutResult();  // no result needed: closing the error message restarts the game
    }
    // Read only after the status request has been answered, unlike the fields above.
    param.rank = MarathonEventControl::Rank;
    co_await velmorine::Show<MarathonEventPopup>(param, marathonTextId, &BindEvents);
    Close(true);
}

}
