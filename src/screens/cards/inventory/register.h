#pragma once

namespace velmorine {

void RegisterInventory();
void RegisterInventoryPanels();  // registers most of the inventory's panels; defined in panels.cpp

}
