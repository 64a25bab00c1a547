#pragma once
#include "screens/store/shop/store_item.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Asks the player to confirm a purchase.
class StoreBuyPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Store_Buy";
    static constexpr int textId = 6025;
    struct Param : MessagePopup::Param {
        StoreItem::Param item;
        std::string detail;  // product description, shown by the details button; if empty, the button is hidden
    };
    static void VisitFields(auto& visit) {
        using Self = StoreBuyPopup;
        MessagePopup::VisitFields(visit), visit("storeItem", &Self::storeItem), visit("btnDetail", &Self::btnDetail);
        visit("OnDetail", &Self::OnDetail);
    }

private:
    void OnPopupDidStart() override;
    void OnDetail();

    Ref<StoreItem> storeItem;
    Ref<host::SceneObject> btnDetail;
};

// Asks the player to confirm a purchase and returns whether to go ahead. If the inventory has no room for `cardCount`
// more cards, offers to make room. If the player leaves to buy diamonds first, closes `parentPopup` and returns false.
host::Async<bool> ConfirmPurchase(StoreBuyPopup::Param param, int cardCount, Ref<Popup> parentPopup = {});

}
