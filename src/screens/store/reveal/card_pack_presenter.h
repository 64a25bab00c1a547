#pragma once
#include "screens/store/reveal/card_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"

namespace velmorine {

// Shows the cards of one pack, or those that came without one, until the player has seen them. What was bought, and the
// first cards of a new player, get the whole show. See ProvidePresenter::OpenCardPack.
host::Routine OpenCardPack(ProvideControl::CardRaw raw, ProvidePresenter::Info info, WWWFile::DownloadPath voice);

CardGetPopup::Param CardGetParam(const ProvideControl::CardRaw& raw, const ProvidePresenter::Info& info);

}
