#pragma once
#include "screens/store/reveal/card_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"

namespace velmorine {

// Shows the cards of each pack in turn. If there are several packs, the player can skip the rest and see a list of the
// cards instead, except after a purchase or in the tutorial.
host::Routine OpenCardPacks(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info,
                            WWWFile::DownloadPath voicePath);

CardGetPopup::Param MakeCardGetParam(const ProvideControl::CardRaw& pack, const ProvidePresenter::Info& info);

}
