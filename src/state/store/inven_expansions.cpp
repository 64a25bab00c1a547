/*
 * Finds the card inventory expansions that match a player's progress and buys them. GetDatas()
 * picks table rows by the number of slots already bought. BuyCardInvenExpand() sends the request,
 * and its callback then raises the local slot counts, deducts the price and reports the purchase
 * to tracking.
 */
#include "state/store/inven_expansions.h"

#include "masterdata/player/ask.h"
#include "network/command/store.h"
#include "shell/tracking_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/store/store_control.h"

namespace velmorine {

std::vector<InvenExpansion*> CardInvenExpandStoreDataWrapper::GetDatas(int expandCount) {
    std::vector<InvenExpansion*> expansions;
    for (InvenExpansion& expansion : Map())
        if (expansion.data.currentExpandCount == expandCount) expansions.push_back(&expansion);
    return expansions;
}

// Paid and free variants of a currency are treated alike. For payment types other than diamonds
// and rubies, nothing is deducted or tracked.
static void DeductPrice(const CardInvenExpandStoreData& row, ItemCategory paymentType) {
    const auto track = [&](const char* action) {
        TrackingControl::TrackEvent("01_economy", action, row.eventCode, "CardInvenExpandStore", "Quantity", row.price,
                                    row.analyticsData, row.price);
    };
    using enum ItemCategory;
    if (paymentType == PaidDiamond || paymentType == FreeDiamond)
        UserControl::DecreaseDiamond(row.price), track("05_useDiamond");
    if (paymentType == PaidRuby || paymentType == FreeRuby)
        UserControl::DecreaseRuby(row.price), track("08_useEmerald");
}

Answer<int> StoreControl::BuyCardInvenExpand(const InvenExpansion& product) {
    auto request = StoreCommand::buyInvenExpand(product.data.code);
    constexpr double timeoutSeconds = 60;  // as in purchase.cpp
    request.setTimer(timeoutSeconds);
    // Copies the row and payment type into the callback, because `product` is only a reference and
    // may be gone when the reply arrives.
    return Ask(std::move(request), [row = product.data, paymentType = product.PaymentType()] {
        const int addedSlots = row.quantity + row.bonusQuantity,
                  capacity = UserControl::CardInvenMaxCount() + addedSlots;
        // Bonus slots count in both values: 10 slots plus 2 bonus slots raise each by 12.
        UserControl::CardInvenExpandCount.Set(UserControl::CardInvenExpandCount() + addedSlots);
        UserControl::CardInvenMaxCount.Set(capacity);
        DeductPrice(row, paymentType);
        TrackingBusinessControl::SendBuyInvenExpand("Buy", capacity);
    });
}

}
