#pragma once

namespace velmorine {

void TellServerTroubles();  // Lets server errors open the common popups from now on.

}
