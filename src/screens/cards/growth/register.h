#pragma once

namespace velmorine {

void RegisterCardGrowth();  // what cards become by others: level-ups, upgrades, sales

}
