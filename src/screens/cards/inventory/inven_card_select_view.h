/*
 * Declares a view made of two equally built panels, a title and one OK button. Initialize sets the
 * fixed captions once, whereas Refresh replaces everything that depends on the chosen cards. Taps
 * leave the view as TouchEvent values, so its owner decides what they do.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// Compares the card in a slot of the player's unit with the card selected for that slot.
class InvenCardSelectView : public View {
public:
    enum class TouchEvent { SelectCard, OK };
    struct CardPanelParam {
        CardAbilityView::Param abilityParam;
        std::string skillInfoText;
        // If empty, the panel hides its card but still updates abilities and skill text.
        std::optional<InvenCardView::Param> cardParam;
        bool isEmpty = false;
    };
    struct Param {
        CardPanelParam unit, select;
        std::string OKText;
        // False by default, so the OK button stays disabled unless the caller allows it.
        bool isOK = false;
    };
    void Initialize(const std::string& titleText, const std::string& statusText, const std::string& skillText);
    void Refresh(const Param& param);

    void OnStarted() override;
    static void VisitFields(auto& visit) {
        using Self = InvenCardSelectView;
        View::VisitFields(visit), visit("title", &Self::title), visit("unit", &Self::unit),
            visit("select", &Self::select);
        visit("okButton", &Self::okButton), visit("OnOK", &Self::OnOK);
    }

private:
    struct CardPanel {
        Ref<CardAbilityView> abilityView;
        Ref<InvenCardView> card;
        Ref<host::Text> status, skill, skillInfo;
        // Lets the visitor descend into the panel, so both panels use the same keys below "unit"
        // and "select".
        static void VisitFields(auto& visit) {
            using Self = CardPanel;
            visit("ability", &Self::abilityView), visit("card", &Self::card), visit("status", &Self::status);
            visit("skill", &Self::skill), visit("skillInfo", &Self::skillInfo);
        }
        void Refresh(const CardPanelParam& param) const;
    };
    void OnOK() { DoEvent(TouchEvent::OK); }

    Ref<host::Text> title;
    CardPanel unit, select;
    Ref<ExpandButton> okButton;
};

}
