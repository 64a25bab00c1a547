#pragma once
#include "shared_ui/cards/card_small_view.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// The first cards that a new player is given.
class StarterCardsPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Starter_Cards";
    struct Param : MessagePopup::Param {
        CardList starters;
    };
    static void Fields(auto& f) { MessagePopup::Fields(f), f("cards", &StarterCardsPopup::cards); }

    // Until there is a screen that opens packs: those of the tutorial. All others come without a word.
    static host::Routine Present(ProvideControl::CardRaw pack, ProvidePresenter::Info info, WWWFile::DownloadPath);

private:
    void OnPopupDidStart() override;
    std::vector<Ref<CardSmallView>> cards;
};

}
