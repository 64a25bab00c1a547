/*
 * Shows the cards of a tutorial pack and does nothing for other packs or empty ones.
 */
#include "screens/account/starter_cards.h"

namespace velmorine {

void StarterCardsPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const CardList& starters = GetParam<Param>().starters;
    // The layout determines the number of views. With 5 views and 3 starters, the last 2 views are
    // hidden.
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->object().SetActive(i < starters.size());
        if (i < starters.size()) cards[i]->Refresh(GetCardSmallParam(*starters[i]));
    }
}

host::Routine StarterCardsPopup::Present(ProvideControl::CardRaw pack, ProvidePresenter::Info info,
                                         WWWFile::DownloadPath) {
    constexpr int texts = 10100020;
    if (!info.isTutorial || pack.Cards.empty()) co_return;
    Param param;
    param.starters = pack.Cards;
    co_await velmorine::Show<StarterCardsPopup>(param, texts);
}

}
