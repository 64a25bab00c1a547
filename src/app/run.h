#pragma once
#include "app/options.h"

namespace velmorine {

int Run(const Options& options);  // returns the program's exit code

}
