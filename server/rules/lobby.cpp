#include "network/command/messages.h"
#include "player.h"

// What else the lobby asks for: advertisements, of which there are none.
namespace velmorine::server {

void AddLobby(Rules& rules) {
    rules.Nothing(PromotionCommand::getAdminInfo);
}

}
