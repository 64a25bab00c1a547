#pragma once

namespace velmorine {

void RegisterCardTeam();  // what puts cards into the teams of the albums, and tells what belongs there

}
