#pragma once
#include "host/services/service.h"
#include "host/task/routine.h"

namespace velmorine::host {

// Advertisements that are watched for a reward.
class RewardedAds {
public:
    virtual ~RewardedAds() = default;
    virtual Async<bool> Watch();  // whether it was watched to its end
};

}
