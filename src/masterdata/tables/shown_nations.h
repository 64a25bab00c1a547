#pragma once

namespace velmorine {

// Whether players can choose a country and see the countries of others. TAIWAN_IS_OPEN disables this, but another
// setting in the configuration table can enable it again.
bool ShowsNations();

}
