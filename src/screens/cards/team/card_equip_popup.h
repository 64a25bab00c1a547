/*
 * Defines the popup that asks whether one card should replace another. The popup only displays its
 * Param and raises an event when the player agrees; whoever opens it must bind that event and send
 * the request.
 */
#pragma once
#include "screens/cards/inventory/inven_status_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Compares a card with the card it would replace in its album's team.
class CardEquipPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Card_Equip";
    enum class EventType { Equip };
    struct Param : Popup::Param {
        std::string btnEquipText;
        InvenStatusView::Param equippedCardParam, selectedCardParam;
    };
    // Exposed by name in VisitFields(). It doesn't close the popup, so that is up to the handler
    // of the event.
    void OnEquip() { DoEvent(EventType::Equip); }
    static void VisitFields(auto& visit) {
        using Self = CardEquipPopup;
        Popup::VisitFields(visit), visit("equippedCard", &Self::equippedCard),
            visit("selectedCard", &Self::selectedCard);
        visit("btnEquip", &Self::btnEquip), visit("OnEquip", &Self::OnEquip);
    }

private:
    void OnPopupDidStart() override;

    Ref<InvenStatusView> equippedCard, selectedCard;
    Ref<ExpandButton> btnEquip;
};

}
