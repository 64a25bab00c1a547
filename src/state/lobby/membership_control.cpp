/*
 * Keeps the player's memberships in a static list and links them to store products and reward
 * icons. GetMembership() without arguments refills the list from the server's response, and the
 * lookups then search it. Open() and Close() also reset the state that IsValid() uses to detect
 * the first call of a day.
 */
#include "state/lobby/membership_control.h"

#include "foundation/time/clamped_date.h"
#include "masterdata/player/ask.h"
#include "masterdata/tables/extra_resources.h"
#include "network/command/store.h"
#include "state/store/recommended.h"

namespace velmorine {

WWWFile::DownloadPath MembershipDay::IconPath() const { return ExtraResourceDataWrapper::GetPath(data.icon); }
std::array<WWWFile::DownloadPath, 3> MembershipDay::RewardIconPaths() const {
    using Icons = ExtraResourceDataWrapper;
    return {Icons::GetPath(data.rewardIcon1), Icons::GetPath(data.rewardIcon2), Icons::GetPath(data.rewardIcon3)};
}

const RecommendedProduct* Membership::Product() const {
    return RecommendStoreDataWrapper::GetDataWithGroup(raw.productGroup);
}
bool Membership::IsEqual(const RecommendStoreData& product) const {
    return Product() && Product()->Code() == product.code;
}
std::string Membership::ProductName() const { return Product() ? Product()->ProductName() : ""; }
DateTime Membership::LastUpdateTime() const { return MsToClampedDate(raw.lastUpdate); }

void MembershipControl::Open() {
    Close();
    isOpened_ = IsReceipt = true;
    MembershipList.clear();
}

// Resetting the time makes the next IsValid() call see a new day. The membership list stays as it
// is; Open() clears it.
void MembershipControl::Close() {
    isOpened_ = IsReceipt = false;
    lastOpenTime_ = DateNone;
}

// Stores `now` on each call, so asking twice on the same day gives true, then false. Calls at
// 23:59 and 00:01 have different dates, so the second one also returns true and clears IsReceipt.
bool MembershipControl::IsValid(DateTime now) {
    const bool isNewDay = now.Date() != std::exchange(lastOpenTime_, now).Date();
    if (isNewDay) IsReceipt = false;
    return isNewDay;
}

Answer<int> MembershipControl::GetMembership() {
    return Ask(StoreCommand::getMembership(), [](std::vector<MembershipEntity>& memberships) {
        MembershipList.clear();
        for (auto& membership : memberships) MembershipList.push_back({membership});
    });
}

// Points into MembershipList, so don't keep the result across Open() or a reload, which clear the
// list.
const Membership* MembershipControl::GetMembership(const RecommendStoreData& product) {
    for (const Membership& membership : MembershipList)
        if (membership.IsEqual(product)) return &membership;
    return nullptr;
}

std::vector<WWWFile::DownloadPath> MembershipControl::GetMembershipIconPath() {
    std::vector<WWWFile::DownloadPath> paths;
    for (const Membership& membership : MembershipList)
        if (const auto icon = membership.IconPath()) paths.push_back(icon);
    return paths;
}

}
