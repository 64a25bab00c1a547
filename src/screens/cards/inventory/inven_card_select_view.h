#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// Compares a card in the player's unit with the card selected to replace it.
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

    void Started() override;
    static void Fields(auto& field) {
        using T = InvenCardSelectView;
        View::Fields(field), field("title", &T::title), field("unit", &T::unit), field("select", &T::select);
        field("okButton", &T::okButton), field("OnOK", &T::OnOK);
    }

private:
    struct SideView {
        Ref<CardAbilityView> ability;
        Ref<InvenCardView> card;
        Ref<host::Text> status, skill, skillInfo;
        static void Fields(auto& field) {
            using T = SideView;
            field("ability", &T::ability), field("card", &T::card), field("status", &T::status),
                field("skill", &T::skill);
            field("skillInfo", &T::skillInfo);
        }
        void Refresh(const Side& side) const;
    };
    void OnOK() { DoEvent(TouchEvent::OK); }

    Ref<host::Text> title;
    SideView unit, select;
    Ref<ExpandButton> okButton;
};

}
