#pragma once

namespace velmorine {

void RegisterCardGrowth();  // popups for levelling up, upgrading and selling cards

}
