#include "network/command/game.h"
#include "network/command/profile.h"
#include "rules.h"

// Song rankings, goals and videos. Nothing of it is built yet: there is nothing to see, and what would change something
// is refused.
namespace velmorine::server {

void AddMusic(Rules& rules) {
    const auto noRanking = [](Visit& visit, int16_t, Difficult) {
        return MusicRanking{.endTime = EndOfWeek(visit.now)};
    };
    rules.On(GameCommand::getRankTopNMe, noRanking);
    rules.On(GameCommand::getRankTopHundred, noRanking);
    rules.On(GameCommand::getRankOfHonor, [](Visit& visit, Difficult) { return HallOfFame{EndOfWeek(visit.now), {}}; });
    rules.Nothing(GameCommand::getRank);
    rules.Nothing(MusicGoalStatusCommand::getMusicGoalStatus);
    rules.Nothing(VideoWatchCommand::videoList);
}

}
