#pragma once
#include "screens/store/reveal/card_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"

namespace velmorine {

// Shows the cards of each pack in turn. Purchased packs and tutorial cards start with an opening sequence. From any
// other pack except the last, the player can skip to a list of all remaining cards.
host::Routine OpenCardPacks(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info,
                            WWWFile::DownloadPath voice);

CardGetPopup::Param MakeCardGetParam(const ProvideControl::CardRaw& raw, const ProvidePresenter::Info& info);

}
