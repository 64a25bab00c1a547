#pragma once
#include "screens/store/shop/store_item.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Asks the player to confirm a purchase.
class StoreBuyPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Store_Buy";
    struct Param : MessagePopup::Param {
        StoreItem::Param item;
        std::string detail;  // description of the product, opened by a button; empty: no button
    };
    static void Fields(auto& f) {
        using T = StoreBuyPopup;
        MessagePopup::Fields(f), f("storeItem", &T::storeItem), f("btnDetail", &T::btnDetail);
        f("OnDetail", &T::OnDetail);
    }

private:
    void OnPopupDidStart() override;
    void OnDetail();

    Ref<StoreItem> storeItem;
    Ref<host::SceneObject> btnDetail;
};

// Returns whether the player confirms the purchase. If the inventory has no room for `cards`, offers to expand it and
// asks again. If the player needs diamonds for that, opens the diamond store and closes the popup `from`.
host::Async<bool> AgreesToBuy(StoreBuyPopup::Param param, int cards, Ref<Popup> from = {});

}
