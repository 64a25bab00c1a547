#pragma once
#include "screens/store/reveal/card_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"

namespace velmorine {

// Shows the cards of each pack in turn, and ends when the player has seen them all. Purchased packs and tutorial cards
// have an opening sequence. From any other pack but the last, the player can skip to a list of all remaining cards.
// Called by ProvidePresenter.
host::Routine OpenCardPacks(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info,
                            WWWFile::DownloadPath voice);

CardGetPopup::Param MakeCardGetParam(const ProvideControl::CardRaw& raw, const ProvidePresenter::Info& info);

}
