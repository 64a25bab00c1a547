#include "host/time/clock.h"

#include <chrono>

namespace velmorine::host {

template <class Of> static int64_t Count() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(Of::now().time_since_epoch()).count();
}

int64_t Clock::SinceBoot() { return Count<std::chrono::steady_clock>(); }
int64_t Clock::Since1970() { return Count<std::chrono::system_clock>(); }

}
