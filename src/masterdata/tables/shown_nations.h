#pragma once

namespace velmorine {

// Whether players can choose a country and see the countries of others. TAIWAN_IS_OPEN disables this, unless the
// configuration value 32766 is true.
bool AreNationsShown();

}
