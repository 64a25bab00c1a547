#pragma once
#include "records/entity/stores.h"
#include "screens/store/offers/offer_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// A store that opens by itself, and sells for real money. Two kinds of it differ in this:
struct OfferStore {
    const char* layout;
    int texts;
    const char* tracked;  // as which its purchases are counted
    CashStore cash;
    std::function<std::vector<OfferItem::Param>()> offers;
    std::function<void(int16_t code)> bought;
};
host::Async<OfferPopup::Result> ShowOffers(OfferStore store);

// What the player is offered for something that he has done.
class ConditionStorePresenter : public IPresenter {
    host::Routine Run() override;
};

// What he is offered because he has come back.
class ComebackUserStorePresenter : public IPresenter {
    host::Routine Run() override;
};

void RegisterOffers();

}
