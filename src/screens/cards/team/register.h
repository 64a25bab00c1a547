#pragma once

namespace velmorine {

void RegisterCardTeam();  // popups for the teams of albums

}
