#pragma once

namespace velmorine {

void RegisterReveal();  // the popups that open card packs and show new cards

}
