#include "foundation/collection/fast_array.h"

namespace velmorine {

void ThrowSlotError(int slot, int capacity) {
    throw std::out_of_range(fmt::format("index {} is out of range for size {}", slot, capacity));
}

}
