#pragma once

namespace velmorine {

void TellServerTroubles();  // what the network can't help, it tells by the common popups

}
