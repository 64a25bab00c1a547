#pragma once
#include "records/entity/stores.h"
#include "screens/store/offers/offer_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Settings that differ between ConditionStorePresenter and ComebackUserStorePresenter.
struct OfferStore {
    const char* layout;
    int textId;
    const char* trackingName;  // analytics event name for purchases
    CashStore cashStore;
    std::function<std::vector<OfferItem::Param>()> getOffers;
    std::function<void(int16_t code)> onPurchased;
};
host::Async<OfferPopup::Result> ShowOffers(OfferStore store);

// Shows offers whose conditions the player has met, such as reaching a level.
class ConditionStorePresenter : public IPresenter {
    host::Routine Run() override;
};

// Shows offers to players returning after a long break.
class ComebackUserStorePresenter : public IPresenter {
    host::Routine Run() override;
};

void RegisterOffers();

}
