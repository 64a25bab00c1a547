#pragma once

namespace velmorine {

void RegisterCardTeam();  // popups for album teams

}
