#pragma once

namespace velmorine {

void RegisterInventory();        // its scene, and the popups that belong to it
void RegisterInventoryPanels();  // panels.cpp

}
