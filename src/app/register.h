#pragma once

namespace velmorine {

void RegisterGame();  // all that layouts and features ask for by name

}
