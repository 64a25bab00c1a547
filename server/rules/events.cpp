#include "network/command/events.h"

#include "rules.h"

// Leagues and events. Nothing of it is built yet: there is nothing to see, and what would change something is refused.
namespace velmorine::server {

void AddEvents(Rules& rules) {
    rules.Refuse<ResponseCode::RANKING_EVENT_NO_OPEN>(RankingEventCommand::getRankingInfo);
    rules.Nothing(RankingEventCommand::getTop100Rank);
    rules.Nothing(RankingEventCommand::getNearRank);
    rules.Nothing(RankingEventCommand::getUpdateRankInfo);
    rules.Nothing(TitleJackEventCommand::getRank);
    rules.Nothing(TitleJackEventCommand::getStatus);
}

}
