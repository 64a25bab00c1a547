/*
 * Asks for confirmation of a store purchase and makes sure that bought cards fit in the inventory.
 * ConfirmPurchase shows the popup in a loop, and only a pass that is both accepted and has enough
 * room returns true.
 */
#include "screens/store/shop/store_buy_popup.h"

#include "masterdata/player/user_control.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/view_control.h"
#include "shell/popup/popup_hide_guard.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/inventory_control.h"
#include "state/store/inven_expansions.h"
#include "state/store/store_control.h"

namespace velmorine {

void StoreBuyPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    storeItem->Refresh(param.item);
    btnDetail->SetActive(!param.detail.empty());
}

void StoreBuyPopup::OnDetail() {
    PlaySound(PopupSoundType::Select);
    // The popup is a parameter rather than a capture, because the coroutine outlives the temporary
    // lambda that would hold the capture.
    Start([](Ref<StoreBuyPopup> popup) -> host::Routine {
        const PopupHideGuard hideGuard(*popup);
        co_await CommonPopups::OpenStoreDetailPopup(popup->GetParam<Param>().detail);
    }(this));
}

static bool IsInventoryTooSmallFor(int cardCount) {
    // Filling the inventory exactly is allowed: with 95 cards and a maximum of 100, 5 more fit but
    // 6 don't.
    return cardCount > 0 && InventoryControl::CardCount() + cardCount > UserControl::CardInvenMaxCount();
}

host::Async<bool> ConfirmPurchase(StoreBuyPopup::Param param, int cardCount, Ref<Popup> parentPopup) {
    while ((co_await Show<StoreBuyPopup>(param, StoreBuyPopup::textId)).isOk) {
        if (!IsInventoryTooSmallFor(cardCount)) co_return true;
        const InventoryExpandParam expandParam{InventoryExpandParam::StateType::CardPack};
        // Without an OK here, the purchase popup is shown again and the room is checked anew.
        if (!(co_await PresenterFactory::Run(PresenterFactory::Type::InventoryExpand, expandParam)).isOk) continue;
        if (parentPopup) parentPopup->Abort();
        ViewControl::OpenStore(StoreTab::Diamond);
        break;
    }
    co_return false;
}

}
