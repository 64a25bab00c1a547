#pragma once
#include "app/options.h"

namespace velmorine {

int Run(const Options& options);  // the whole game; returns the program's exit code

}
