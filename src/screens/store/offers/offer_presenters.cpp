/*
 * Decides whether each of the two offer popups opens, and turns its products into the form that
 * the popup displays. Both presenters stop early unless a free offer is left, then wait for
 * ShowOffers and afterwards save the choice to hide the popup for today. They pass in functions
 * that fetch the offers and count a purchase, so the shared popup code doesn't need to know which
 * store it serves.
 */
#include "basic/locale_control.h"
#include "host/layout/layout.h"
#include "screens/store/offers/offer_store.h"
#include "screens/store/price_text.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "shell/text_format.h"
#include "shell/tracking_control.h"
#include "state/lobby/attendance_control.h"
#include "state/store/comeback_offers.h"
#include "state/store/condition_offers.h"
#include "state/store/store_control.h"

#include <fmt/format.h>

namespace velmorine {
namespace {

// Fills in what both kinds of product have in common. The caller passes the purchase count because
// each store keeps its own, and adds the name or time text where needed.
template <class Product> OfferItem::Param MakeOfferParam(const Product& product, int64_t purchaseCount) {
    OfferItem::Param param;
    param.code = product.Code(), param.cardCount = product.CardQuantity();
    param.itemPath = product.ProductImagePath(), param.iconIndex = product.TagIcon();
    // A price of zero or less makes the offer a gift, and any other offer is for money.
    param.isGift = product.Price() <= 0, param.isForMoney = !param.isGift;
    param.price = FormatPrice(product.Price(), product.CurrencyCode());
    // A limit of 0 means unlimited: the count stays empty and the offer never sells out. With a
    // limit of 3, two purchases give "2 / 3", and a third gives "3 / 3" and marks the offer as
    // sold out.
    if (const int limit = product.LimitedCount())
        param.countText = fmt::format("{} / {}", purchaseCount, limit), param.isSoldOut = purchaseCount >= limit;
    param.detail = product.DetailDescription(), param.analyticsName = product.AnalyticsData();
    return param;
}

std::vector<OfferItem::Param> MakeConditionOfferParams(const std::vector<ConditionOffer*>& offers) {
    std::vector<OfferItem::Param> params;
    for (const ConditionOffer* offer : offers) {
        // The reference is only good for this pass, because the next emplace_back may move the
        // elements.
        auto& param = params.emplace_back(MakeOfferParam(*offer, StoreControl::FindConditionCount(offer->Code())));
        param.name = offer->Subject();
        // DateTime::MaxValue stands for an offer without an end. Leaving `endTime` unset then
        // hides the time limit in the row, since `remainingText` is empty too.
        if (offer->EndAt() != DateTime::MaxValue) param.endTime = offer->EndAt();
    }
    return params;
}

std::vector<OfferItem::Param> MakeComebackOfferParams() {
    constexpr int daysLeftTextId = 20403902;
    std::vector<OfferItem::Param> params;
    for (const ComebackOffer* offer : ComebackUserStoreDataWrapper::DisplayList()) {
        auto& param = params.emplace_back(MakeOfferParam(*offer, StoreControl::FindComebackUserCount(offer->Code())));
        // The time left is counted in attendance days, not by the clock. With 14 attendance days
        // and the player on day 5, the text shows 9.
        const int daysLeft = AttendanceControl::ComebackAttendanceDayCount() - AttendanceControl::ComebackDay();
        param.remainingText = FormatText(LocaleControl::GetString(daysLeftTextId), {int64_t{daysLeft}});
    }
    return params;
}

// Returns whether any free offer is left. If not, the popup isn't opened, because the game doesn't accept real money.
bool HasGift(const std::vector<OfferItem::Param>& items) {
    // A gift that has reached its purchase limit no longer counts.
    return std::ranges::any_of(items, [](auto& item) { return item.isGift && !item.isSoldOut; });
}

}

host::Routine ConditionStorePresenter::Run() {
    if (!StoreControl::IsAvailableConditionStore()) co_return Close(true);
    StoreControl::BuyConditionItemMap.clear();  // forget what was bought the last time this popup was open
    // Shared with `getOffers`, which replaces the contents on each refresh. This lets the code
    // after the popup see the latest list.
    const auto offers = std::make_shared<std::vector<ConditionOffer*>>(StoreControl::GetConditionStoreItemList());
    if (!HasGift(MakeConditionOfferParams(*offers))) co_return Close(true);
    // Tracked only after the checks above, so a popup that doesn't open isn't counted as opened.
    for (const ConditionOffer* offer : *offers)
        TrackingControl::TrackEvent("03_store", "07_popupStore", "", "", offer->AnalyticsData() + "_Open", 1);

    const auto result = co_await ShowOffers({.layout = "Popup_Store_Condition",
                                             .textId = 6046,
                                             .trackingName = "07_popupStore",
                                             .cashStore = CashStore::Condition,
                                             .getOffers =
                                                 [offers] {
                                                     *offers = StoreControl::GetConditionStoreItemList();
                                                     return MakeConditionOfferParams(*offers);
                                                 },
                                             .onPurchased =
                                                 [](int16_t code) {
                                                     // Runs before the popup refreshes, so that the new
                                                     // count is in place when the offers are built again.
                                                     // A code that isn't in the map yet starts from 0.
                                                     ++StoreControl::ConditionCountMap[code];
                                                     StoreControl::BuyConditionItemMap.insert(code);
                                                 }});
    // Goes through the list as of the last refresh, so an offer that was dropped while the popup
    // was open isn't counted as shown.
    for (ConditionOffer* offer : *offers) offer->SetDayCount(offer->DayCount() + 1);
    if (result.isHiddenToday) StoreControl::HideConditionStoreToday();
    Close(true);
}

host::Routine ComebackUserStorePresenter::Run() {
    // The order matters for cost only: the offers are built last, and only if the player is a
    // returning user and the store is available.
    const bool hasOffers = AttendanceControl::IsComebackUser() && StoreControl::IsAvailableComebackUserStore() &&
                           HasGift(MakeComebackOfferParams());
    if (!hasOffers) co_return Close(true);
    // The offers are built from scratch on each call, so unlike the condition store, no list has
    // to be shared or updated here.
    const auto result =
        co_await ShowOffers({.layout = "Popup_Store_Comeback_User",
                             .textId = 6112,
                             .trackingName = "08_comebackUserStore",
                             .cashStore = CashStore::ComebackUser,
                             .getOffers = &MakeComebackOfferParams,
                             .onPurchased = [](int16_t code) { ++StoreControl::ComebackUserCountMap[code]; }});
    if (result.isHiddenToday) StoreControl::HideComebackUserStoreToday();
    Close(true);
}

// Has to run before either popup is opened, since the factory finds the presenters by the types
// registered here.
void RegisterOffers() {
    host::Register<OfferItem>("OfferItem"), host::Register<OfferPopup>("OfferPopup");
    PresenterFactory::Register<ConditionStorePresenter>(PresenterFactory::Type::ConditionStore);
    PresenterFactory::Register<ComebackUserStorePresenter>(PresenterFactory::Type::ComebackUserStore);

    Showcase::AddPopup("ConditionStore", [] {
        for (int i = 0; i < 3; ++i) StoreControl::ConditionIncrease(PrintSight::Lobby, ActionType::Entry);
        // Run() raises the day count each time the popup closes, so it is set back to 0 before the
        // popup is shown again.
        for (ConditionOffer* offer : ConditionStoreDataWrapper::DisplayList()) offer->SetDayCount(0);
        PresenterFactory::Open(PresenterFactory::Type::ConditionStore);
    });
    Showcase::AddPopup("ComebackUserStore", [] { PresenterFactory::Open(PresenterFactory::Type::ComebackUserStore); });
}

}
