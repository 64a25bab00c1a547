#include "network/command/messages.h"
#include "player.h"

// What else the lobby asks for: events for all players, and advertisements, of which there are none.
namespace velmorine::server {

void AddLobby(Rules& rules) {
    rules.Nothing(PromotionCommand::getAdminInfo);
    rules.On(PromotionCommand::getGameEventInfo, [](Visit& visit) { return visit.store.All(0, gameEvents); });
}

}
