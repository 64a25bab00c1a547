#include "foundation/math/probability.h"

#include "foundation/math/random.h"

#include <algorithm>

namespace velmorine {

int Probability::CreateProbability() const {
    const int randomValue = SystemExtension::RandomRange(0, std::max(TotalProbability, 0));
    int64_t weightSum = 0;
    for (size_t i = 0; i < weights_.size(); ++i)
        if ((weightSum += weights_[i]) > randomValue) return i;
    return GetProbabilityCount() - 1;
}

}
