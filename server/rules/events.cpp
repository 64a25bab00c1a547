#include "network/command/events.h"

#include "rules.h"

// Leagues and events. Nothing of it is built yet: there is nothing to see, and what would change something is refused.
namespace velmorine::server {

void AddEvents(Rules& rules) {
    rules.Nothing(TitleJackEventCommand::getRank);
    rules.Nothing(TitleJackEventCommand::getStatus);
}

}
