#include "screens/store/purchase_result.h"

#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

static Answer<bool> ShowGrantedItems(const std::vector<RecentProvide>& grantedItems, PurchaseResultOptions options) {
    using OpenType = ProvidePresenter::PopupOpenType;
    ProvidePresenter::viewList.clear();
    if (options.isInOrder) ProvidePresenter::AddParamInOrder(grantedItems, false, !options.isGift);
    else ProvidePresenter::AddParam(ProvidePresenter::ViewType::All, false, true);
    Answer<bool> isClosed;
    ProvidePresenter::Open([setClosed = isClosed.MakeCallback()] { setClosed(true); }, "all",
                           options.isInOrder ? OpenType::InOrder : OpenType::General, options.isEvent,
                           options.bonusQuantity);
    return isClosed;
}

static int GetResultTextId(int responseCode, bool isCash) {
    constexpr int purchasedTextId = 6000, notForSaleTextId = 6001, failedTextId = 6002, soldOutTextId = 6022,
                  realMoneyRefusedTextId = 6130;
    switch (responseCode) {
        case ResponseCode::OK: return purchasedTextId;
        case ResponseCode::NOT_AVAILABLE_PRODUCT: return isCash ? realMoneyRefusedTextId : notForSaleTextId;
        case ResponseCode::NOT_ENOUGH_BUY_COUNT: return soldOutTextId;
    }
    return failedTextId;
}

host::Routine ShowPurchaseResult(Purchase purchase, PurchaseResultOptions options) {
    // Call ShowGrantedItems even if `granted` is empty, because it also tells players if all new cards went to the
    // inbox.
    if (purchase.code == ResponseCode::OK || !purchase.granted.empty())
        co_await ShowGrantedItems(purchase.granted, options);
    if (options.isGift && purchase.code == ResponseCode::OK) co_return;
    switch (purchase.code) {
        case ResponseCode::NOT_ENOUGH_DIAMOND:
            if (co_await ViewControl::OpenShortageDiamondPopup()) ViewControl::OpenStore(StoreTab::Diamond);
            co_return;
        case ResponseCode::NOT_ENOUGH_RHYTHM_POINT: co_await ViewControl::OpenShortageRhythmPointPopup(); co_return;
        case ResponseCode::NOT_ENOUGH_RUBY: co_await ViewControl::OpenShortageRubyPopup(); co_return;
    }
    co_await ViewControl::OpenNotice1BtnPopup(GetResultTextId(purchase.code, options.isCash));
}

}
