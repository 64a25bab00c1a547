/*
 * Reports invalid search ranges and draws random sets of different indexes. ToIndexArrayAdvanced
 * shuffles all candidates, cuts the list to a random length and shifts it to the start of the
 * range, so no number can occur twice.
 */
#include "foundation/collection/array_extension.h"

#include "foundation/text/type_name.h"

#include <fmt/format.h>

#include <cmath>
#include <stdexcept>

namespace velmorine {

void ArrayExtension::ThrowSearchError(const char* functionSuffix, int startIdx, int endIdx, const std::string& value,
                                      const std::type_info& type) {
    throw std::invalid_argument(fmt::format("INDEXOF{}_INVALID_ARGS! START:{}, END:{}, VALUE:{}, TYPE:{}",
                                            functionSuffix, startIdx, endIdx, value, TypeName(type)));
}

std::vector<int32_t> ArrayExtension::ToIndexArrayAdvanced(int countMin, int countMax, int startIndex, int endIndex) {
    if (endIndex < startIndex || countMax < countMin || countMin < 0 || startIndex < 0)
        throw std::invalid_argument(
            fmt::format("GENERATE_UNIQUE_RANDOM_INDEXES_FAILED:INVALID_ARGS:C_MIN:{}, C_MAX:{}, S:{}, E:{}", countMin,
                        countMax, startIndex, endIndex));
    const int candidateCount = endIndex - startIndex;
    // The range must be able to supply countMax numbers, even if fewer are drawn: 3 to 7 has 4
    // candidates, so a countMax of 5 throws.
    if (candidateCount < countMax)
        throw std::invalid_argument(fmt::format(
            "GENERATE_UNIQUE_RANDOM_INDEXES_FAILED:CANT_GENERATE:RANDOM_RANGE:{}, C_MIN:{}, C_MAX:{}, S:{}, E:{}",
            candidateCount, countMin, countMax, startIndex, endIndex));
    // Time and memory depend on the size of the range, not on how many numbers are returned.
    auto indexes = ToIndexArrayWithRandom(candidateCount);
    // With counts 2 to 4, a random value of 0.4 gives 2.8, which rounds to 3.
    indexes.resize(std::lrint(countMin + SystemExtension::RandomValue() * (countMax - countMin)));
    for (int32_t& index : indexes) index += startIndex;
    return indexes;
}

}
