/*
 * Declares the mileage popup and the presenter that fills it. The popup receives finished texts
 * through its Param, which extends the one of MessagePopup.
 */
#pragma once
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's weekly and total mileage (points earned by finishing songs).
class MileagePopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Mileage";
    struct Param : MessagePopup::Param {
        std::string weeklyTitle, weeklyValue, totalTitle, totalValue;
    };
    static void VisitFields(auto& visit) {
        using Self = MileagePopup;
        // The base class's fields must be visited too, since this function hides the one in
        // MessagePopup.
        MessagePopup::VisitFields(visit), visit("weeklyTitle", &Self::weeklyTitle),
            visit("weeklyValue", &Self::weeklyValue);
        visit("totalTitle", &Self::totalTitle), visit("totalValue", &Self::totalValue);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Text> weeklyTitle, weeklyValue, totalTitle, totalValue;
};

class MileagePresenter : public IPresenter {
    host::Routine Run() override;
};

}
