/*
 * Throws the exception for an invalid index, stating index and size.
 */
#include "foundation/collection/fast_array.h"

namespace velmorine {

void ThrowIndexError(int index, int size) {
    throw std::out_of_range(fmt::format("index {} is out of range for size {}", index, size));
}

}
