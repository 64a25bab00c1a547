#pragma once

namespace velmorine {

// Copies the values of the configuration table into the tunables. Tunables that aren't in the table keep their values.
void ConfigureTunables();

}
