#pragma once
#include "screens/store/reveal/card_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"

namespace velmorine {

// Shows the cards of each pack in turn, and ends when the player has seen them all. Purchased packs and tutorial cards
// have an opening sequence. If the player skips one of the others, all remaining cards are shown in one list. Called by
// ProvidePresenter.
host::Routine OpenCardPacks(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info,
                            WWWFile::DownloadPath voice);

CardGetPopup::Param MakeCardGetParam(const ProvideControl::CardRaw& raw, const ProvidePresenter::Info& info);

}
