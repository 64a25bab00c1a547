#pragma once
#include "shell/popup/message_popup.h"
#include "state/events/ranking.h"

namespace velmorine {

// Parameters of the popup that appears when the player has swapped places with another player in a ranking.
struct ReversalParam : MessagePopup::Param {
    RankingRow topParam, bottomParam;  // the player who ranked higher before the swap, and the other player
};

}
