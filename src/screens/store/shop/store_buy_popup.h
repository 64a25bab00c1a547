#pragma once
#include "screens/store/shop/store_item.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Asks once more before something is bought.
class StoreBuyPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Store_Buy";
    struct Param : MessagePopup::Param {
        StoreItem::Param item;
        std::string detail;  // its description, which a button opens; empty: there is none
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

// Whether he buys it. Where `cards` that come with it find no room, he is offered more, and asked again. Who wants
// diamonds for that is led to them, and `from`, where the offer stands, closes.
host::Async<bool> AgreesToBuy(StoreBuyPopup::Param param, int cards, Ref<Popup> from = {});

}
