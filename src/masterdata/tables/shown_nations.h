#pragma once

namespace velmorine {

// Whether players see where others come from, and choose a country of their own. The regional switch that lets them
// choose their language takes that away, unless the configuration gives it back.
bool ShowsNations();

}
