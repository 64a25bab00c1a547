#pragma once

namespace velmorine {

// Overwrites the tunables of all controls from the configuration table. What the table lacks stays as it is.
void ApplyConfiguration();

}
