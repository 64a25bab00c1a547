#pragma once
#include "screens/store/reveal/card_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"

namespace velmorine {

// Shows the cards of each pack, and those that came without one, until the player has seen them. What was bought, and
// the first cards of a new player, get the whole show; all others can be skipped together. See ProvidePresenter.
host::Routine OpenCardPacks(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info,
                            WWWFile::DownloadPath voice);

CardGetPopup::Param CardGetParam(const ProvideControl::CardRaw& raw, const ProvidePresenter::Info& info);

}
