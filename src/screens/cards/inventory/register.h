#pragma once

namespace velmorine {

void RegisterInventory();
void RegisterInventoryPanels();  // registers the inventory's panels; defined in panels.cpp

}
