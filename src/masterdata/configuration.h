#pragma once

namespace velmorine {

// Applies the configuration table to the tunables. Tunables missing from the table keep their values.
void ConfigureTunables();

}
