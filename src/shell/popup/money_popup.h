/*
 * Shows the one icon that matches the requested type and sets the visibility of the cancel button
 * and the price after the base class has filled in the message.
 */
#pragma once
#include "shell/popup/message_popup.h"

namespace velmorine {

// Shows a message with the icon of a currency or ticket and, optionally, a price.
class MoneyPopup : public MessagePopup {
public:
    // The order must match the icons in the layout: RhythmPoint is 2 and so activates the third
    // icon.
    enum class TYPE { Ruby, Diamond, RhythmPoint, Headphone, UnlockTicket, QX47_Sapphire, QX47_Emerald, QX47_Ruby };
    struct Param : MessagePopup::Param {
        TYPE type = TYPE::Ruby;
        bool useBtnCancel = true, isPriceActive = false;
    };
    static void VisitFields(auto& visit) {
        MessagePopup::VisitFields(visit), visit("currencies", &MoneyPopup::currencyIcons);
        visit("priceObject", &MoneyPopup::priceObject, true);
    }

private:
    void OnPopupDidStart() override {
        MessagePopup::OnPopupDidStart();
        const auto& param = GetParam<Param>();
        for (size_t i = 0; i < currencyIcons.size(); ++i) currencyIcons[i]->SetActive(int(param.type) == int(i));
        // Overrides the base function, which shows the button only if it has a label or is an
        // image.
        SetBtnCancelVisible(param.useBtnCancel);
        if (priceObject) priceObject->SetActive(param.isPriceActive);
    }
    std::vector<Ref<host::SceneObject>> currencyIcons;  // indexed by TYPE
    Ref<host::SceneObject> priceObject;
};

}
