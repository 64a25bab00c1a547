#pragma once
#include "shell/popup/message_popup.h"
#include "state/events/ranking.h"

namespace velmorine {

// The player has swapped places with another player in a ranking.
struct ReversalParam : MessagePopup::Param {
    RankingRow topParam, bottomParam;  // in their order before the swap
};

}
