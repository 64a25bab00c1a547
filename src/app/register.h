#pragma once

namespace velmorine {

void RegisterGame();  // everything that is created by name or type

}
