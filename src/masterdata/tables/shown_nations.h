#pragma once

namespace velmorine {

// Whether players can choose a country and see other players' countries. TAIWAN_IS_OPEN disables this, unless the
// configuration explicitly enables it again.
bool ShowsNations();

}
