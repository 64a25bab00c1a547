#pragma once

namespace velmorine {

void TellServerTroubles();  // from now on, server errors open the common popups

}
