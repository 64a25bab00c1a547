/*
 * Connects the store to the rest of the client: its tables, the cleanup when an account closes,
 * the push message with remaining stock, and two login steps that load purchase counts.
 * RegisterStoreState() only registers these; the work happens later, when the callbacks run.
 */
#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "network/push.h"
#include "state/account/login_steps.h"
#include "state/store/catalogues.h"
#include "state/store/comeback_offers.h"
#include "state/store/condition_offers.h"
#include "state/store/inven_expansions.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"

namespace velmorine {

// Open() must come first, because it clears the counts that the reply to GetBuyCount() fills in.
static Answer<int> OpenStore() {
    StoreControl::Open();
    return StoreControl::GetBuyCount();
}

// Receives the remaining stock of products whose limited stock is shared by all players.
static void ReceiveStock(const wire::Json& message) {
    std::vector<LimitedBuyCount> counts;
    wire::Read(ValueOf(counts), message);
    StoreControl::SetLimitedData(counts);
}

void RegisterStoreState() {
    ContentsRegistry::Add<RecommendStoreDataWrapper, DiamondStoreEventDataWrapper, DiamondStoreDataWrapper,
                          RhythmPointStoreDataWrapper, HeadphoneStoreDataWrapper, CardInvenExpandStoreDataWrapper,
                          CardStoreDataWrapper, RubyStoreDataWrapper, ConditionStoreDataWrapper,
                          ComebackUserStoreDataWrapper>();
    UserControl::AddAccountCallbacks({.close = &StoreControl::Close});
    // Static, so that the returned listener outlives this function.
    static const auto stockListener = Client::registInvokeListener("limitedRecommendStore", &ReceiveStock);
    LoginSteps::Add({LoginState::GetBuyCount, "GetBuyCount", &OpenStore});
    // This step must run after OpenStore(), which would otherwise erase the counts it loads.
    LoginSteps::Add(
        {LoginState::GetConditionStoreBuyCount, "GetConditionStoreBuyCount", &StoreControl::GetConditionStoreBuyCount});
}

}
