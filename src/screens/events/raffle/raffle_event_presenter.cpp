/*
 * Loads the current raffle, lists its prizes and lets the player spend tickets on entries. Run
 * opens the list popup, whose button events start BuyEntries; that asks for a quantity, sends it
 * and refreshes the list. If the raffle turns out to be over, SwitchToNextRaffle loads new data
 * into the same popup. RaffleEventControl holds the raffle's state, and the popups receive their
 * values through parameters.
 */
#include "screens/events/raffle/raffle_event_presenter.h"

#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/extra_resources.h"
#include "network/api_except_control.h"
#include "screens/events/raffle/raffle_event_apply_popup.h"
#include "screens/events/raffle/raffle_event_popup.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/events/raffle_event_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int raffleTextId = 7500, raffleEntryTextId = 7501, raffleOverTextId = 7602, raffleEntriesTextId = 40100000,
              rafflePriceTextId = 40100005, raffleTicketsTextId = 40100006;

WWWFile::DownloadPath RaffleTicketIcon() {
    return ExtraResourceDataWrapper::GetPath(ExtraResourceCodes::RAFFLE_EVENT_TICKET_ICON);
}

// Builds the entries from the present state of RaffleEventControl, so it has to be called again
// after a load or purchase. isAvailableExchange keeps its default of true, which leaves the entry
// count visible.
std::vector<RaffleEventCellView::Param> GetRaffleEventCellParam() {
    std::vector<RaffleEventCellView::Param> cellParams;
    for (const RaffleEventItem& item : RaffleEventControl::DisplayList())
        cellParams.push_back({.iconPath = item.Data->ImageIconPath(),
                              .bgImagePath = item.Data->BgImagePath(),
                              .ticketIconPath = RaffleTicketIcon(),
                              .code = item.Data->Code(),
                              .prizeName = item.Data->Name(),
                              .entryQuantityText = LocaleControl::GetString(raffleEntriesTextId),
                              .cost = item.Data->Cost(),
                              .entryQuantity = item.EntryQuantity});
    return cellParams;
}

// Returns the response code because callers treat it differently: Run tells an ended raffle from
// other errors, while SwitchToNextRaffle closes the popup on any failure.
host::Async<int> LoadRaffle() {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const int responseCode = co_await RaffleEventControl::GetRaffleEventStatus();
    if (responseCode != ResponseCode::OK) co_return responseCode;
    constexpr auto preloadKey = "RaffleEvent";
    PreloadControl::AddDownloadPath(preloadKey, RaffleTicketIcon());
    // The entries are built here only for their image paths, and can be built only now that the
    // status request has succeeded.
    for (auto& cellParam : GetRaffleEventCellParam())
        PreloadControl::AddDownloadPath(preloadKey, cellParam.iconPath),
            PreloadControl::AddDownloadPath(preloadKey, cellParam.bgImagePath);
    co_await PreloadControl::PreloadTexture(preloadKey);
    co_return responseCode;
}

// Notifies the player that the displayed raffle has ended, then shows the next one. If that can't be loaded, closes the
// popup.
host::Routine SwitchToNextRaffle(Ref<RaffleEventPopup> popup) {
    co_await ViewControl::OpenNotice1BtnPopup(raffleOverTextId);
    if (co_await LoadRaffle() != ResponseCode::OK) co_return popup->Close();
    // Refresh replaces just the entries and the ticket count. Without this line the countdown
    // would keep running towards the end of the old raffle.
    popup->GetParam<RaffleEventPopup::Param>().expiredTime = RaffleEventControl::ExpiredTime();
    popup->Refresh(GetRaffleEventCellParam(), RaffleEventControl::TicketCount);
}

// The end of the raffle is checked twice: before the quantity popup opens, and through the
// response code after the request, since it can end while the player is choosing. An unknown prize
// code does nothing.
host::Routine BuyEntries(Ref<RaffleEventPopup> popup, int16_t prizeCode) {
    const RaffleEventItem* item = RaffleEventControl::Find(prizeCode);
    if (!item) co_return;
    PlaySound(PopupSoundType::Select);
    if (!RaffleEventControl::IsInCurrentRaffle(*item)) co_return co_await SwitchToNextRaffle(popup);
    // The mode isn't set and so stays RaffleEvent, its first value. The quantity is then limited
    // by the tickets alone, and buyCount plays no part.
    RaffleEventApplyPopup::Param param;
    param.prizeImagePath = item->Data->ImageIconPath(), param.ticketIconPath = RaffleTicketIcon();
    param.prizeName = item->Data->Name(), param.costText = LocaleControl::GetString(rafflePriceTextId),
    param.cost = item->Data->Cost();
    param.entryQuantityText = LocaleControl::GetString(raffleEntriesTextId), param.entryQuantity = item->EntryQuantity;
    param.ticketCountText = LocaleControl::GetString(raffleTicketsTextId),
    param.ticketCount = RaffleEventControl::TicketCount;
    const auto result = co_await Show<RaffleEventApplyPopup>(param, raffleEntryTextId);
    // Nothing is sent if the player didn't confirm or chose no entries.
    if (!result.isOk || result.quantity <= 0) co_return;
    int responseCode = 0;
    {
        // The block limits the indicator to the request, so it is gone before any of the notices
        // below open.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await RaffleEventControl::ApplyForPrize(prizeCode, result.quantity);
    }
    // Has to come before the general check, which would hand an ended raffle to ApiExceptControl
    // as an error.
    if (responseCode == ResponseCode::NOT_RAFFLE_EVENT_PERIOD) co_return co_await SwitchToNextRaffle(popup);
    if (responseCode != ResponseCode::OK) co_return ApiExceptControl::Except(responseCode);
    // The popup may have gone away during the waits above, so the reference is tested first. The
    // entries are rebuilt to show the new entry and ticket counts.
    if (popup) popup->Refresh(GetRaffleEventCellParam(), RaffleEventControl::TicketCount);
    co_await ViewControl::OpenRaffleEventCompletePopup();
}

}

host::Routine RaffleEventPresenter::Run() {
    const int responseCode = co_await LoadRaffle();
    // An ended raffle gets its own notice and a normal close, unlike the other failures below.
    if (responseCode == ResponseCode::NOT_RAFFLE_EVENT_PERIOD) {
        co_await ViewControl::OpenNotice1BtnPopup(raffleOverTextId);
        co_return Close(true);
    }
    if (responseCode != ResponseCode::OK) {
        ApiExceptControl::Except(responseCode);
        co_return CloseWithoutResult();  // no result needed: closing the error message restarts the game
    }
    RaffleEventPopup::Param param;
    param.remainingTimeHeader = LocaleControl::GetString(raffleTextId, LocaleType::Message, 0);
    param.expiredTime = RaffleEventControl::ExpiredTime();
    param.cellParams = GetRaffleEventCellParam();
    param.ticketCount = RaffleEventControl::TicketCount, param.ticketIconPath = RaffleTicketIcon();
    co_await velmorine::Show<RaffleEventPopup>(param, raffleTextId, [](RaffleEventPopup& popup) {
        // The event carries the code as a number, which is narrowed here to the 16-bit type that
        // BuyEntries takes.
        popup.BindEvent(RaffleEventPopup::EventType::CellButton,
                        [&popup](int prizeCode) { popup.Start(BuyEntries(&popup, int16_t(prizeCode))); });
    });
    Close(true);
}

}
