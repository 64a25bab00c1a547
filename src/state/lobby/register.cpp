#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "state/lobby/help_pages.h"

namespace velmorine {

void RegisterLobbyState() { ContentsRegistry::Add<HelpDataWrapper>(); }

}
