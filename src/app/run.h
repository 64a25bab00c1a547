#pragma once
#include "app/options.h"

namespace velmorine {

void ListPresenters();            // the types that have no class yet
int Run(const Options& options);  // the whole game; returns the program's exit code

}
