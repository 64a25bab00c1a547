#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// Compares the card in a slot of the player's unit with the card selected for that slot.
class InvenCardSelectView : public View {
public:
    enum class TouchEvent { SelectCard, OK };
    struct Side {
        CardAbilityView::Param abilityParam;
        std::string skillInfoText;
        std::optional<InvenCardView::Param> cardParam;
        bool isEmpty = false;
    };
    struct Param {
        Side unit, select;
        std::string OKText;
        bool isOK = false;
    };
    void Initialize(const std::string& title, const std::string& statusText, const std::string& skillText);
    void Refresh(const Param& param);

    void OnStarted() override;
    static void VisitFields(auto& visit) {
        using T = InvenCardSelectView;
        View::VisitFields(visit), visit("title", &T::title), visit("unit", &T::unit), visit("select", &T::select);
        visit("okButton", &T::okButton), visit("OnOK", &T::OnOK);
    }

private:
    struct SideView {
        Ref<CardAbilityView> abilityView;
        Ref<InvenCardView> card;
        Ref<host::Text> status, skill, skillInfo;
        static void VisitFields(auto& visit) {
            using T = SideView;
            visit("ability", &T::abilityView), visit("card", &T::card), visit("status", &T::status),
                visit("skill", &T::skill);
            visit("skillInfo", &T::skillInfo);
        }
        void Refresh(const Side& side) const;
    };
    void OnOK() { DoEvent(TouchEvent::OK); }

    Ref<host::Text> title;
    SideView unit, select;
    Ref<ExpandButton> okButton;
};

}
