#include "state/store/store_control.h"
#include "wire/response_code.h"

// What of the store is still to be built. Until then it sells nothing.

namespace velmorine {

void StoreControl::Open() {}
Answer<int> StoreControl::GetBuyCount() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> StoreControl::GetConditionStoreBuyCount() { return AtOnce(int(ResponseCode::OK)); }
void StoreControl::SetComebackUserData(const std::vector<ComebackUserStoreBuyCount>&) {}
void StoreControl::CheckNewMark() {}
void StoreControl::ConditionIncrease(PrintSight, ActionType) {}
void StoreControl::SetCardLevelConditionItem(int) {}

}
