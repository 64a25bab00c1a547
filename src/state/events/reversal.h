#pragma once
#include "shell/popup/message_popup.h"
#include "state/events/ranking.h"

namespace velmorine {

// The player and another one have changed their places in a ranking.
struct ReversalParam : MessagePopup::Param {
    RankingRow topParam, bottomParam;  // as they were
};

}
