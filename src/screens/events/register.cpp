/*
 * Combines the registration functions of the event screens into one call. The comma operator runs
 * them from left to right, starting with the league.
 */
#include "screens/register.h"

#include "screens/events/collect/register.h"
#include "screens/events/league/register.h"
#include "screens/events/marathon/register.h"
#include "screens/events/raffle/register.h"
#include "screens/events/ranking/register.h"
#include "screens/events/title_jack/register.h"

namespace velmorine {

void RegisterEventsScreens() {
    RegisterLeagueScreens(), RegisterRaffleEvent(), RegisterCollectEvent(), RegisterMarathonEvent(),
        RegisterRankingEvent(), RegisterTitleJackEvent();
}

}
