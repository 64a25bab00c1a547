#pragma once
#include "host/canvas/toggle.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks which card attribute to prefer when the game fills a unit with cards.
class RecommendedEquipPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Recommended_Equip";
    enum class TouchEvent { Select };  // Select carries the chosen card attribute plus 1, or 0 for any attribute
    struct Param : MessagePopup::Param {
        std::string allText, snowText, moonText, flowerText;
    };
    void OnSelect(host::Toggle& toggle);
    static void VisitFields(auto& visit) {
        using Self = RecommendedEquipPopup;
        MessagePopup::VisitFields(visit), visit("attributesToggles", &Self::attributesToggles),
            visit("OnSelect", &Self::OnSelect);
    }

private:
    void OnPopupDidStart() override;
    std::vector<Ref<host::Toggle>> attributesToggles;
};

class RecommendedEquipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
