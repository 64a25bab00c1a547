#pragma once
#include "records/entity/rewards.h"

#include <vector>

namespace velmorine {

// What a purchase has come to. If it went well, what it gives waits in ProvideControl under "all", and only has to be
// shown: co_await ProvidePresenter::ShowAll("all").
struct Purchase {
    int code = 0;                        // 1000, or why not (ResponseCode)
    std::vector<RecentProvide> granted;  // to look at
};

}
