#include "state/store/store_control.h"

#include "state/store/recommended.h"

#include <algorithm>

namespace velmorine {

int64_t StoreControl::FindCount(int16_t code) {
    const auto found = CountMap.find(code);
    return found == CountMap.end() ? 0 : found->second;
}

void StoreControl::SetStoreTabType(StoreTab tab) {
    TabType = tab;
    UpdateTunnel::Notify(TabChanged);
}

bool StoreControl::HasRecommended(bool canBeBought) {
    return std::ranges::any_of(RecommendStoreDataWrapper::DisplayList(), [canBeBought](const Recommended* each) {
        return !canBeBought || each->BuyCount() < 1 || FindCount(each->Code()) < each->BuyCount();
    });
}

}
