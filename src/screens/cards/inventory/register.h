#pragma once

namespace velmorine {

void RegisterInventory();
void RegisterInventoryPanels();  // in panels.cpp

}
