#pragma once
#include "host/services/service.h"
#include "host/task/routine.h"

namespace velmorine::host {

class RewardedAds {
public:
    virtual ~RewardedAds() = default;
    virtual Async<bool> Watch();  // returns true if the player watched the ad to the end
};

}
