#pragma once
#include "app/options.h"

namespace velmorine {

int Run(const Options& options);  // runs the game and returns the exit code

}
