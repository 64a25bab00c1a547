#pragma once

namespace velmorine {

// Sets all tunables from the configuration table. Those that it doesn't contain stay unchanged.
void ApplyConfiguration();

}
