#pragma once
#include "shell/popup/message_popup.h"
#include "state/events/ranking.h"

namespace velmorine {

// Parameters of the popups that show the player overtaking another player in a ranking, or being overtaken.
struct ReversalParam : MessagePopup::Param {
    RankingRow topParam, bottomParam;  // the player who used to rank higher, and the one who overtook them
};

}
