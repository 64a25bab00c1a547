#pragma once
#include "host/canvas/list.h"
#include "shared_ui/cards/card_small_view.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Lists the cards from several packs, sorted by grade.
class CardsGotPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Cards_Got";
    static constexpr int textId = 10100020;
    struct Param : Popup::Param {
        std::vector<CardSmallView::Param> cards;
    };
    static Param MakeParam(const ProvidePresenter::CardPacks& packs);
    static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("list", &CardsGotPopup::list); }

private:
    void OnPopupDidStart() override;
    Ref<host::List> list;
};

}
