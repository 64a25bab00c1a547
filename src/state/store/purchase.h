#pragma once
#include "records/entity/rewards.h"

#include <vector>

namespace velmorine {

// The result of a purchase. The items in `granted` have already been added to ProvideControl under the tag "all", and
// only need to be shown: co_await ProvidePresenter::ShowAll("all").
struct Purchase {
    int code = 0;  // OK or an error code (ResponseCode)
    std::vector<RecentProvide> granted;
};

}
