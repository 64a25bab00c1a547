#include "state/store/inven_expansions.h"

#include "masterdata/player/ask.h"
#include "network/command/store.h"
#include "shell/tracking_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/store/store_control.h"

namespace velmorine {

std::vector<InvenExpansion*> CardInvenExpandStoreDataWrapper::GetDatas(int expandCount) {
    std::vector<InvenExpansion*> offers;
    for (InvenExpansion& each : Map())
        if (each.data.currentExpandCount == expandCount) offers.push_back(&each);
    return offers;
}

static void Debit(const CardInvenExpandStoreData& row, ItemCategory payment) {
    const auto tell = [&](const char* what) {
        TrackingControl::TrackEvent("01_economy", what, row.eventCode, "CardInvenExpandStore", "Quantity", row.price,
                                    row.analyticsData, row.price);
    };
    using enum ItemCategory;
    if (payment == PaidDiamond || payment == FreeDiamond)
        UserControl::DecreaseDiamond(row.price), tell("05_useDiamond");
    if (payment == PaidRuby || payment == FreeRuby) UserControl::DecreaseRuby(row.price), tell("08_useEmerald");
}

Answer<int> StoreControl::BuyCardInvenExpand(const InvenExpansion& product) {
    auto call = StoreCommand::buyInvenExpand(product.data.code);
    call.setTimer(60, -1);  // the same timeout as for other purchases
    return Ask(std::move(call), [row = product.data, payment = product.PaymentType()] {
        const int more = row.quantity + row.bonusQuantity, room = UserControl::CardInvenMaxCount() + more;
        UserControl::CardInvenExpandCount.Set(UserControl::CardInvenExpandCount() + more);
        UserControl::CardInvenMaxCount.Set(room);
        Debit(row, payment);
        TrackingBusinessControl::SendBuyInvenExpand("Buy", room);
    });
}

}
