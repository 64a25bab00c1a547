#pragma once
#include "host/services/service.h"
#include "host/task/routine.h"

namespace velmorine::host {

class RewardedAds {
public:
    virtual ~RewardedAds() = default;
    virtual Async<bool> Watch();  // whether the player watched it to the end
};

}
