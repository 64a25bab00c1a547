#pragma once
#include "records/entity/stores.h"
#include "screens/store/offers/offer_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// What differs between the two stores that open automatically with special offers.
struct OfferStore {
    const char* layout;
    int texts;
    const char* trackingName;  // name of the analytics event for its purchases
    CashStore cash;
    std::function<std::vector<OfferItem::Param>()> offers;
    std::function<void(int16_t code)> onBought;
};
host::Async<OfferPopup::Result> ShowOffers(OfferStore store);

// Offers triggered by what the player has done, such as entering the lobby often enough.
class ConditionStorePresenter : public IPresenter {
    host::Routine Run() override;
};

// Offers for players who return after a long break.
class ComebackUserStorePresenter : public IPresenter {
    host::Routine Run() override;
};

void RegisterOffers();

}
