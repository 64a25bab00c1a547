#pragma once
#include "engine_ext/remote/download_path.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Asks the player to confirm the purchase of a card benefit: a voice line, photo or movie.
class BenefitConfirmPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Benefit_2Btn";
    static constexpr int confirmUnlockTextId = 7100;
    struct Param : MessagePopup::Param {
        WWWFile::DownloadPath iconPath;  // icon of the currency for `price`
        int price = 0;
    };
    static void VisitFields(auto& visit) {
        MessagePopup::VisitFields(visit), visit("payment", &BenefitConfirmPopup::currencyIcon),
            visit("price", &BenefitConfirmPopup::price);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::RawImage> currencyIcon;
    Ref<host::Text> price;
};

}
