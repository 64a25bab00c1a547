#pragma once
#include "engine_ext/remote/download_path.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Asks whether the player wants a benefit of the card book for its price.
class BenefitConfirmPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Benefit_2Btn";
    struct Param : MessagePopup::Param {
        WWWFile::DownloadPath iconPath;  // of what is paid with
        int price = 0;
    };
    static void Fields(auto& f) {
        MessagePopup::Fields(f), f("payment", &BenefitConfirmPopup::payment), f("price", &BenefitConfirmPopup::price);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::RawImage> payment;
    Ref<host::Text> price;
};

}
