#pragma once

namespace velmorine {

void RegisterCardTeam();  // registers the popups with which players assemble a team of cards for an album

}
