/*
 * Runs the ticket exchange on top of the raffle popups. The presenter loads the items, preloads
 * their images and shows the list; pressing a cell starts a routine that asks for a quantity,
 * sends the exchange and refreshes the list. MarathonEventControl holds the items, the ticket
 * count and the selected item, and the rows are rebuilt from it each time. The end of the event is
 * checked before other errors, because it closes the page with a notice of its own.
 */
#include "masterdata/preload_control.h"
#include "masterdata/tables/extra_resources.h"
#include "network/api_except_control.h"
#include "screens/events/marathon/event_presenter.h"
#include "screens/events/raffle/raffle_event_apply_popup.h"
#include "screens/events/raffle/raffle_event_popup.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/events/marathon_event_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using enum ExtraResourceCodes;

constexpr int exchangeTextId = 7604, quantityTextId = 7605, itemsLeftTextId = 40110026, ticketPriceTextId = 40110027,
              ownedTicketsTextId = 40110028;

WWWFile::DownloadPath MarathonTicketIcon() { return ExtraResourceDataWrapper::GetPath(MARATHON_EVENT_TICKET_ICON); }

// Used for the preload, the first display and each refresh, so all three work with the same rows.
// The item list must have been loaded before.
std::vector<RaffleEventCellView::Param> GetMarathonEventExchangeCellParam() {
    std::vector<RaffleEventCellView::Param> cellParams;
    for (const MarathonEventExchange* item : MarathonEventControl::ExchangeItemDisplayList)
        cellParams.push_back({.iconPath = item->Data->ProductImagePath(),
                              .bgImagePath = ExtraResourceDataWrapper::GetPath(MARATHON_EVENT_POINT_REWARD_ITEM_BG),
                              .ticketIconPath = MarathonTicketIcon(),
                              .code = item->Data->Code(),
                              .prizeName = item->Data->ItemName(),
                              .entryQuantityText = LocaleControl::GetString(itemsLeftTextId),
                              .cost = item->Data->Cost(),
                              .entryQuantity = item->BuyCountCurrent,
                              .isAvailableExchange = item->Data->BuyCount() > 0});
    return cellParams;
}

// Handles one press on a cell, from the quantity popup to the completion notice. It runs on the
// list popup, which stays open underneath.
host::Routine ExchangeTickets(Ref<RaffleEventPopup> popup, int16_t productCode) {
    // CurrentExchangeItem() takes no argument, so the selection has to be stored before it is
    // called.
    MarathonEventControl::selectedItemCode = productCode;
    const MarathonEventExchange* item = MarathonEventControl::CurrentExchangeItem();
    // Without a matching item the press has no effect, and no sound is played.
    if (!item) co_return;
    PlaySound(PopupSoundType::Select);
    RaffleEventApplyPopup::Param param;
    // The popup is shared with the raffle; the mode tells it which event it is serving.
    param.mode = RaffleEventApplyPopup::Mode::MarathonEvent;
    param.prizeImagePath = item->Data->ProductImagePath(), param.ticketIconPath = MarathonTicketIcon();
    param.prizeName = item->Data->ItemName(), param.costText = LocaleControl::GetString(ticketPriceTextId),
    param.cost = item->Data->Cost();
    param.ticketCountText = LocaleControl::GetString(ownedTicketsTextId),
    param.ticketCount = MarathonEventControl::TicketCount;
    param.exchangeableQuantityText = LocaleControl::GetString(itemsLeftTextId), param.buyCount = item->BuyCountCurrent;
    // A configured count of 0 stands for no limit, so it must not be mistaken for sold out. A
    // count of 3 makes this false.
    param.buyInfinity = item->Data->BuyCount() == 0;
    const auto result = co_await Show<RaffleEventApplyPopup>(param, quantityTextId);
    // Cancelling and choosing a quantity of 0 both end here, before any request is sent.
    if (!result.isOk || result.quantity <= 0) co_return;
    int responseCode = 0;
    {
        // Covers only the request, so the indicator is released before a notice or reward popup
        // opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await MarathonEventControl::ExchangeReward(productCode, result.quantity);
    }
    // Must precede the general error check, which would otherwise also catch the code for a
    // finished event.
    if (co_await NotifyIfMarathonOver(responseCode)) co_return popup->Close();
    if (responseCode != ResponseCode::OK) co_return ApiExceptControl::Except(responseCode);
    // Done before the reward popups, so the list underneath already has the new quantities and
    // ticket count.
    popup->Refresh(GetMarathonEventExchangeCellParam(), MarathonEventControl::TicketCount);
    co_await ProvidePresenter::ShowAll("all");
    co_await ViewControl::OpenMarathonEventExchangeItemCompletePopup();
}

// Returns the code of the item request. Images are preloaded only after OK, since the paths come
// from the loaded items.
host::Async<int> LoadExchangeItems() {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const int responseCode = co_await MarathonEventControl::GetExchangeableItems();
    if (responseCode != ResponseCode::OK) co_return responseCode;
    constexpr auto preloadKey = "MarathonEventExchange";
    // Adds three paths per item. Ten items make 30 calls, 20 of them for the background and ticket
    // icon that all rows share.
    for (auto& cellParam : GetMarathonEventExchangeCellParam())
        for (auto& path : {cellParam.iconPath, cellParam.bgImagePath, cellParam.ticketIconPath})
            PreloadControl::AddDownloadPath(preloadKey, path);
    co_await PreloadControl::PreloadTexture(preloadKey);
    co_return responseCode;
}

}

host::Routine MarathonEventExchangePresenter::Run() {
    const int responseCode = co_await LoadExchangeItems();
    // An event that is over counts as a normal end: the notice is shown and the presenter closes
    // with true.
    if (co_await NotifyIfMarathonOver(responseCode)) co_return Close(true);
    if (responseCode != ResponseCode::OK) {
        ApiExceptControl::Except(responseCode);
        co_return CloseWithoutResult();  // no result needed: closing the error message restarts the game
    }
    RaffleEventPopup::Param param;
    // The text ID of the page also supplies this header, through its message entry.
    param.remainingTimeHeader = LocaleControl::GetString(exchangeTextId, LocaleType::Message, 0);
    // Without a current event, expiredTime keeps its default value. The countdown follows the
    // exchange term, not the display term of the main page.
    if (const MarathonEvent* event = MarathonEventControl::CurrentMarathonEvent)
        param.expiredTime = event->ExchangeTerm().EndAt();
    param.cellParams = GetMarathonEventExchangeCellParam();
    param.ticketCount = MarathonEventControl::TicketCount, param.ticketIconPath = MarathonTicketIcon();
    co_await velmorine::Show<RaffleEventPopup>(param, exchangeTextId, [](RaffleEventPopup& popup) {
        // The cell reports its product code as an int, while ExchangeTickets() takes an int16_t,
        // so codes must fit into 16 bits.
        popup.BindEvent(RaffleEventPopup::EventType::CellButton,
                        [&popup](int productCode) { popup.Start(ExchangeTickets(&popup, int16_t(productCode))); });
    });
    Close(true);
}

}
