/*
 * Declares a panel that other inventory views embed to present the selected card. Refresh decides
 * between the card and its placeholder, while the layout calls only switch the effect of the large
 * card.
 */
#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/button.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_level_view.h"

#include <optional>

namespace velmorine {

// Shows a card with its name, member and level.
class InvenStatusView : public View {
public:
    struct Param {
        std::string artistName, realName, cardName;
        std::optional<CardLargeView::Param> cardParam;  // empty if there is no card
        CardLevelView::Param levelParam;
        // Ignored if `cardParam` is empty.
        bool isEquip = false;
    };
    void Refresh(const Param& param);
    void ShowLayout() { card->ShowEffect(); }
    void HideLayout() { card->HideEffect(); }
    // Inside this class the plain name now means this method, so the type has to be written with
    // its namespace, here and in the field below.
    velmorine::CardLargeView& CardLargeView() const { return *card; }

    static void VisitFields(auto& visit) {
        using Self = InvenStatusView;
        View::VisitFields(visit), visit("artistName", &Self::artistName), visit("realName", &Self::realName),
            visit("cardName", &Self::cardName);
        visit("card", &Self::card), visit("levelView", &Self::levelView), visit("empty", &Self::empty);
        visit("emptyText", &Self::emptyText), visit("equip", &Self::equipMark);
        // This button is optional, which is why Refresh tests it for null before use.
        visit("detailButton", &Self::detailButton, true);
    }

private:
    Ref<host::Text> artistName, realName, emptyText;
    Ref<FlowTitle> cardName;
    Ref<velmorine::CardLargeView> card;
    Ref<CardLevelView> levelView;
    Ref<host::SceneObject> empty, equipMark;
    Ref<host::Button> detailButton;
};

}
