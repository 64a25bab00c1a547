/*
 * Copies the caller's ready-made texts into four labels each time the popup opens, after the base
 * class has set up the title and buttons.
 */
#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Shows how much of a currency the player has, split into free and paid amounts.
class IngameCurrencyPopup : public Popup {
public:
    struct Param : Popup::Param {  // empty texts leave the labels unchanged
        std::string titleFreeCurrency, freeCurrencyValue, titleConpensationCurrency, conpensationCurrencyValue;
    };
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("freeText", &IngameCurrencyPopup::freeText);
        visit("freeValue", &IngameCurrencyPopup::freeValue);
        visit("conpensationText", &IngameCurrencyPopup::conpensationText);
        visit("conpensationValue", &IngameCurrencyPopup::conpensationValue);
    }

private:
    // All four labels are dereferenced, so the layout must provide them.
    void OnPopupDidStart() override {
        Popup::OnPopupDidStart();
        const auto& param = GetParam<Param>();
        const auto setText = [](host::Text& label, const std::string& text) {
            // The text is tested, not the amount: "0" is shown as it is, while an empty string
            // skips the label.
            if (!text.empty()) label.text = text;
        };
        setText(*freeText, param.titleFreeCurrency), setText(*freeValue, param.freeCurrencyValue);
        setText(*conpensationText, param.titleConpensationCurrency);
        setText(*conpensationValue, param.conpensationCurrencyValue);
    }
    Ref<host::Text> freeText, freeValue, conpensationText, conpensationValue;
};

}
