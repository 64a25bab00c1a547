/*
 * Shows what a purchase granted and then tells the player how it went. Granted items come first,
 * even if the response code isn't OK. A shortage of currency gets its own popup, and other
 * outcomes get a notice whose text depends on the code.
 */
#include "screens/store/purchase_done.h"

#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

// The returned answer is completed by the callback given to Open, so awaiting it pauses the caller
// until then.
static Answer<bool> ShowGranted(const std::vector<RecentProvide>& granted, PurchaseDone how) {
    using Way = ProvidePresenter::PopupOpenType;
    // The list is static and shared, so entries from an earlier use have to go first.
    ProvidePresenter::viewList.clear();
    if (how.isInOrder) ProvidePresenter::AddParamInOrder(granted, false, !how.isGift);
    else ProvidePresenter::AddParam(ProvidePresenter::ViewType::All, false, true);
    Answer<bool> shown;
    ProvidePresenter::Open([take = shown.Taker()] { take(true); }, "all", how.isInOrder ? Way::InOrder : Way::General,
                           how.isEvent, how.bonusQuantity);
    return shown;
}

static int TextsOf(int code, bool isCash) {
    constexpr int bought = 6000, notForSale = 6001, failed = 6002, soldOut = 6022, noRealMoney = 6130;
    switch (code) {
        case ResponseCode::OK: return bought;
        // The same code gets a different text when the product is sold for real money.
        case ResponseCode::NOT_AVAILABLE_PRODUCT: return isCash ? noRealMoney : notForSale;
        case ResponseCode::NOT_ENOUGH_BUY_COUNT: return soldOut;
    }
    return failed;
}

host::Routine PlayPurchaseDone(Purchase purchase, PurchaseDone how) {
    // `granted` may be empty because all cards went to the inbox. ShowGranted tells the player about that, too.
    if (purchase.code == ResponseCode::OK || !purchase.granted.empty()) co_await ShowGranted(purchase.granted, how);
    // Only a successful gift ends here. A failed one still gets its message below.
    if (how.isGift && purchase.code == ResponseCode::OK) co_return;
    // Each case returns, so the general notice after the switch isn't shown as well.
    switch (purchase.code) {
        case ResponseCode::NOT_ENOUGH_DIAMOND:
            if (co_await ViewControl::OpenShortageDiamondPopup()) ViewControl::OpenStore(StoreTab::Diamond);
            co_return;
        case ResponseCode::NOT_ENOUGH_RHYTHM_POINT: co_await ViewControl::OpenShortageRhythmPointPopup(); co_return;
        case ResponseCode::NOT_ENOUGH_RUBY: co_await ViewControl::OpenShortageRubyPopup(); co_return;
    }
    co_await ViewControl::OpenNotice1BtnPopup(TextsOf(purchase.code, how.isCash));
}

}
