#include "screens/store/reveal/cards_got_popup.h"

#include "state/cards/card.h"

namespace velmorine {

CardsGotPopup::Param CardsGotPopup::MakeParam(const ProvidePresenter::CardPacks& packs) {
    CardList cards;
    for (auto& pack : packs) std::ranges::copy_if(pack.Cards, std::back_inserter(cards), &CardRef::operator bool);
    std::ranges::sort(cards, std::greater(), [](const CardRef& card) { return card->Grade(); });
    Param param;
    for (const CardRef& card : cards) param.cards.push_back(GetCardSmallParam(*card));
    return param;
}

void CardsGotPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& cards = GetParam<Param>().cards;
    list->Show<CardSmallView>(int(cards.size()), [this](CardSmallView& card, int index) {
        card.Refresh(GetParam<Param>().cards[size_t(index)]);
    });
}

}
