#pragma once
#include "app/options.h"

namespace velmorine {

int Run(const Options& options);  // runs the game; returns the exit code

}
