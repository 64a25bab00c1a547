#pragma once
#include "shell/popup/popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Offers to expand the card inventory for diamonds or rubies.
class InventoryExpandPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Inventory_Expand";
    enum class EventType { Diamond, Emerald };  // despite its name, Emerald pays with rubies
    struct Param : Popup::Param {
        std::string message, btnBuyText;
        int priceDiamond = 0, priceEmerald = 0;  // negative if this currency isn't accepted
        bool isFull = false;
    };
    static void VisitFields(auto& visit) {
        using Self = InventoryExpandPopup;
        Popup::VisitFields(visit), visit("image", &Self::image), visit("imageSprites", &Self::imageSprites),
            visit("message", &Self::message);
        visit("buyDiamond", &Self::buyDiamond), visit("buyEmerald", &Self::buyEmerald);
        visit("OnDiamond", &Self::RaiseEvent<EventType::Diamond>);
        visit("OnEmerald", &Self::RaiseEvent<EventType::Emerald>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void OnPopupDidStart() override;

    Ref<host::Image> image;
    Ref<SpritesComponent> imageSprites;  // the first sprite is shown if `isFull` is true
    Ref<host::Text> message;
    Ref<ExpandButton> buyDiamond, buyEmerald;
};

// Lets the player buy the next expansion of the card inventory. The result is OK if they want to buy diamonds first.
class InventoryExpandPresenter : public IPresenter {
    host::Routine Run() override;
};

}
