#pragma once
#include "screens/store/reveal/card_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"

namespace velmorine {

// Shows the cards of one pack after another, and ends when the player has seen them. Purchased packs and the cards of
// the tutorial have an opening sequence. All others can be skipped together. ProvidePresenter calls this.
host::Routine OpenCardPacks(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info,
                            WWWFile::DownloadPath voice);

CardGetPopup::Param CardGetParam(const ProvideControl::CardRaw& raw, const ProvidePresenter::Info& info);

}
