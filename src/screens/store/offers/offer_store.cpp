/*
 * Runs the offer popup for both stores, from loading its images to finishing a purchase.
 * ShowOffers preloads the textures, opens the popup and binds its events. A Buy event starts
 * RunPurchase, which confirms, buys, refreshes the popup and shows the result. What differs
 * between the stores comes in through OfferStore.
 */
#include "screens/store/offers/offer_store.h"

#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "screens/store/purchase_result.h"
#include "screens/store/shop/store_buy_popup.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"
#include "shell/tracking_control.h"
#include "state/store/cash_purchase.h"
#include "wire/response_code.h"

namespace velmorine {

// The popup may be closed while this waits, so `popup` is checked again after the purchase.
// `offer` is a copy because a refresh replaces the popup's own list.
static host::Routine RunPurchase(Ref<OfferPopup> popup, OfferStore store, OfferItem::Param offer) {
    // Gifts cost nothing and skip the confirmation.
    if (!offer.isGift) {
        StoreBuyPopup::Param param;
        param.item = offer, param.detail = offer.detail;
        if (!co_await ConfirmPurchase(std::move(param), offer.cardCount, static_cast<OfferPopup*>(popup))) co_return;
    }
    Purchase purchase;
    {
        // The block ends the loading indicator before the result is shown.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        purchase = co_await CashPurchase::Buy(store.cashStore, offer.code);
    }
    if (purchase.code == ResponseCode::OK) {
        TrackingControl::TrackEvent("03_store", store.trackingName, "", "", offer.analyticsName + "_Buy", 1);
        // Has to come before Refresh(), which reads the purchase counts again.
        store.onPurchased(offer.code);
        if (popup) popup->Refresh();
    }
    co_await ShowPurchaseResult(std::move(purchase), {.isCash = true, .isGift = offer.isGift});
    // Closes the popup only after the player has seen the result, and only if no offer is left to
    // buy.
    if (popup && popup->IsSoldOut()) popup->Close();
}

static host::Routine ShowDetail(Ref<OfferPopup> popup, std::string detail) {
    // Lives in the coroutine until the detail popup is done.
    const PopupHideGuard hideGuard(*popup);
    co_await ViewControl::OpenStoreDetailPopup(detail);
}

static void BindOfferEvents(OfferPopup& popup, const OfferStore& store) {
    using EVENT = OfferPopup::EVENT;
    for (auto [event, pageTextId] :
         {std::pair(EVENT::CardDetails, cardDetailsPageTextId), {EVENT::Percentage, dropRatesPageTextId}})
        popup.BindEvent(event, [pageTextId] {
            PlaySound(PopupSoundType::Select);
            ViewControl::OpenWebBrowser(LocaleControl::GetString(pageTextId));
        });
    popup.BindEvent(EVENT::Detail, [&popup](int index) {
        PlaySound(PopupSoundType::Select);
        if (const auto* offer = popup.GetOffer(index)) popup.Start(ShowDetail(&popup, offer->detail));
    });
    popup.BindEvent(EVENT::Buy, [&popup, store](int index) {
        const auto* offer = popup.GetOffer(index);
        // Ignores further presses while a purchase is running, so one offer can't be bought twice
        // by a double tap.
        if (!offer || popup.purchaseRoutine) return;
        PlaySound(PopupSoundType::Select);
        popup.purchaseRoutine = popup.Start(RunPurchase(&popup, store, *offer));
    });
}

host::Async<OfferPopup::Result> ShowOffers(OfferStore store) {
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // The images are queued under the layout's name, and the preload below uses the same name
        // to load them.
        for (auto& offer : store.getOffers()) PreloadControl::AddDownloadPath(store.layout, offer.itemPath);
        co_await PreloadControl::PreloadTexture(store.layout);
    }
    OfferPopup::Param param;
    param.getOffers = store.getOffers;
    for (const int index : {0, 1})
        param.messages.push_back(LocaleControl::GetString(store.textId, LocaleType::Message, index));
    co_return co_await Show<OfferPopup>(store.layout, param, store.textId,
                                        [store](OfferPopup& popup) { BindOfferEvents(popup, store); });
}

}
