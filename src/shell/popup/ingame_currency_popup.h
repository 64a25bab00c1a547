#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Shows the free and the paid part of the player's balance in a currency.
class IngameCurrencyPopup : public Popup {
public:
    struct Param : Popup::Param {  // if a text is empty, the layout's text stays
        std::string titleFreeCurrency, freeCurrencyValue, titleConpensationCurrency, conpensationCurrencyValue;
    };
    static void Fields(auto& field) {
        Popup::Fields(field), field("freeText", &IngameCurrencyPopup::freeText);
        field("freeValue", &IngameCurrencyPopup::freeValue);
        field("conpensationText", &IngameCurrencyPopup::conpensationText);
        field("conpensationValue", &IngameCurrencyPopup::conpensationValue);
    }

private:
    void OnPopupDidStart() override {
        Popup::OnPopupDidStart();
        const auto& param = GetParam<Param>();
        const auto setText = [](host::Text& label, const std::string& text) {
            if (!text.empty()) label.text = text;
        };
        setText(*freeText, param.titleFreeCurrency), setText(*freeValue, param.freeCurrencyValue);
        setText(*conpensationText, param.titleConpensationCurrency);
        setText(*conpensationValue, param.conpensationCurrencyValue);
    }
    Ref<host::Text> freeText, freeValue, conpensationText, conpensationValue;
};

}
