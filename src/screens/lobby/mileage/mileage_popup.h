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
        using T = MileagePopup;
        MessagePopup::VisitFields(visit), visit("weeklyTitle", &T::weeklyTitle), visit("weeklyValue", &T::weeklyValue);
        visit("totalTitle", &T::totalTitle), visit("totalValue", &T::totalValue);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Text> weeklyTitle, weeklyValue, totalTitle, totalValue;
};

class MileagePresenter : public IPresenter {
    host::Routine Run() override;
};

}
