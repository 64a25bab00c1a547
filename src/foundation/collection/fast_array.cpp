#include "foundation/collection/fast_array.h"

namespace velmorine {

void ThrowSlotError(int slot, int capacity) {
    throw std::out_of_range(fmt::format("slot {} of an array with {}", slot, capacity));
}

}
