/*
 * Holds the player's store state for the current session: purchase counts, remaining shared stock,
 * event progress and the selected tab. Open() and Close() reset it, and server replies and push
 * messages then fill the maps by product code. The query functions combine these maps with the
 * recommended products on display, which they don't refresh themselves.
 */
#include "state/store/store_control.h"

#include "masterdata/player/ask.h"
#include "masterdata/tables/extra_resources.h"
#include "network/command/store.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"

#include <algorithm>

namespace velmorine {

void StoreControl::Open() {
    Counts comebackCounts = std::move(ComebackUserCountMap);  // may already contain counts from a push message
    // Clears whatever an earlier session left behind. It would also clear the comeback counts,
    // which is why they are set aside first and put back afterwards.
    Close();
    ComebackUserCountMap = std::move(comebackCounts);
    IsOpened = true;
}

void StoreControl::Close() {
    IsOpened = HasPurchaseEvents = false;
    for (Counts* counts : {&CountMap, &ConditionCountMap, &ComebackUserCountMap, &remainingStock_}) counts->clear();
    BuyConditionItemMap.clear();
}

// If a code occurs twice, the later entry wins.
static StoreControl::Counts ToCounts(const auto& counts) {
    StoreControl::Counts countsByCode;
    for (auto& entry : counts) countsByCode[entry.code] = entry.buyCount;
    return countsByCode;
}

Answer<int> StoreControl::GetBuyCount() {
    // Replaces the whole map, so the server's counts override increments made locally.
    return OkOrExcept(Ask(StoreCommand::getBuyCount(), [](auto& counts) { CountMap = ToCounts(counts); }));
}
Answer<int> StoreControl::GetConditionStoreBuyCount() {
    return OkOrExcept(
        Ask(StoreCommand::getConditionStoreBuyCount(), [](auto& counts) { ConditionCountMap = ToCounts(counts); }));
}
void StoreControl::SetComebackUserData(const std::vector<ComebackUserStoreBuyCount>& counts) {
    ComebackUserCountMap = ToCounts(counts);
}

Answer<int> StoreControl::GetLimitedBuyCount() {
    // The remaining stock arrives in a push message.
    return OkOrExcept(Ask(StoreCommand::getLimitedBuyCount(), [] {}));
}
void StoreControl::SetLimitedData(const std::vector<LimitedBuyCount>& counts) {
    // The message is taken as the complete state: products missing from it fall back to the total
    // stock in FindLimitedCount().
    remainingStock_.clear();
    for (auto& entry : counts) remainingStock_[entry.code] = entry.remainingCount;
}
int64_t StoreControl::FindLimitedCount(int16_t code) {
    // A received value wins even if it is 0. With a total stock of 100, a received 0 means sold
    // out, while no entry at all gives 100.
    if (const auto found = remainingStock_.find(code); found != remainingStock_.end()) return found->second;
    const RecommendedProduct* product = RecommendStoreDataWrapper::GetData(code);
    return product && IsOpened ? product->TotalStock() : 0;
}

Answer<int> StoreControl::GetPurchaseEvent() {
    return OkOrExcept(Ask(StoreCommand::getPurchaseEvent(), [](std::vector<PurchaseEventStatus>& statuses) {
        HasPurchaseEvents = true;
        for (auto& status : statuses)
            if (DiamondEvent* event = DiamondStoreEventDataWrapper::GetData(status.code))
                event->PaymentCount = status.count;
    }));
}

bool StoreControl::HasRecommendedProduct(bool onlyPurchasable) {
    return std::ranges::any_of(
        RecommendStoreDataWrapper::DisplayList(), [onlyPurchasable](const RecommendedProduct* product) {
            // With a limit of 3, a product still counts after 2 purchases but not after 3. An
            // empty display list gives false.
            return !onlyPurchasable || product->BuyCount() < 1 || FindCount(product->Code()) < product->BuyCount();
        });
}

bool StoreControl::IsExistLimitedItem() {
    return std::ranges::any_of(RecommendStoreDataWrapper::DisplayList(), [](const RecommendedProduct* product) {
        return product->SellType() == ItemSellType::Limited;
    });
}

std::vector<WWWFile::DownloadPath> StoreControl::GetMembershipImagesPath() {
    std::vector<WWWFile::DownloadPath> paths;
    for (const int16_t code : RecommendStoreDataWrapper::getmember())
        if (const auto path = ExtraResourceDataWrapper::GetPath(code)) paths.push_back(path);
    return paths;
}

void StoreControl::SetStoreTabType(StoreTab tab) {
    // Set before notifying, so that listeners that read TabType see the new tab.
    TabType = tab;
    UpdateTunnel::Notify(TabChanged);
}

void StoreControl::CheckNewMark() { RecommendStoreDataWrapper::CheckNewMark(); }

}
