#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "state/account/login_steps.h"
#include "state/store/inven_expansions.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"

namespace velmorine {

static Answer<int> OpenStore() {
    StoreControl::Open();
    return StoreControl::GetBuyCount();
}

void RegisterStoreState() {
    ContentsRegistry::Add<RecommendStoreDataWrapper>();
    ContentsRegistry::Add<CardInvenExpandStoreDataWrapper>();
    LoginSteps::Add({LoginState::GetBuyCount, "GetBuyCount", &OpenStore});
    LoginSteps::Add(
        {LoginState::GetConditionStoreBuyCount, "GetConditionStoreBuyCount", &StoreControl::GetConditionStoreBuyCount});
}

}
