#pragma once
#include "shell/popup/message_popup.h"
#include "state/events/ranking.h"

namespace velmorine {

// Parameters of the popup that appears when the player has overtaken another player in a ranking, or was overtaken.
struct ReversalParam : MessagePopup::Param {
    RankingRow topParam, bottomParam;  // the player who used to rank higher, and the one who overtook them
};

}
