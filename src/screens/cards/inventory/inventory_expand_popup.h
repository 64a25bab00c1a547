#pragma once
#include "shell/popup/popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Sells more room for cards. It stays open while that is bought.
class InventoryExpandPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Inventory_Expand";
    enum class EventType { Diamond, Emerald };  // Emerald: for rubies
    struct Param : Popup::Param {
        std::string message, btnBuyText;
        int priceDiamond = 0, priceEmerald = 0;  // below 0: not for sale in this way
        bool isFull = false;
    };
    static void Fields(auto& f) {
        using T = InventoryExpandPopup;
        Popup::Fields(f), f("image", &T::image), f("imageSprites", &T::imageSprites), f("message", &T::message);
        f("buyDiamond", &T::buyDiamond), f("buyEmerald", &T::buyEmerald);
        f("OnDiamond", &T::Tell<EventType::Diamond>), f("OnEmerald", &T::Tell<EventType::Emerald>);
    }

private:
    template <EventType event> void Tell() { DoEvent(event); }
    void OnPopupDidStart() override;

    Ref<host::Image> image;
    Ref<SpritesComponent> imageSprites;  // of a full inventory, and of any other
    Ref<host::Text> message;
    Ref<ExpandButton> buyDiamond, buyEmerald;
};

// Offers the next step of more room, and buys it. OK: the player wants to buy diamonds for it.
class InventoryExpandPresenter : public IPresenter {
    host::Routine Run() override;
};

}
