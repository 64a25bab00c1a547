#include "memberships.h"

#include "messages.h"
#include "network/command/store.h"
#include "records/asset/lists.h"
#include "records/asset/offers.h"

// Memberships, which bring a reward every day. Rewards are sent as messages, including those for days that the player
// missed.
namespace velmorine::server {
namespace {

constexpr Sheet<MembershipData> membershipRewardSheet{"membershipdata"};
constexpr Shelf<MembershipEntity> memberships{"memberships"};  // key: product group

void SendDayRewards(RequestContext& context, const MembershipData& membershipDay) {
    for (const PackageEntry& entry : ReadPackage(membershipDay.packageItem))
        SendMessage(context, MessageTemplate::Membership, ItemCategory(entry.item), entry.quantity + entry.bonus);
}

// Sends the rewards for the days since the last update. Returns false if the membership has ended.
bool TryContinueMembership(RequestContext& context, MembershipEntity& membership) {
    if (!membership.lastUpdate) return true;  // a new membership, whose first reward has already been sent
    for (int64_t day = DayOf(membership.lastUpdate); day < DayOf(context.now); ++day) {
        const MembershipData* nextDay = context.content.Find(membershipRewardSheet, int16_t(membership.code + 1));
        if (!nextDay || nextDay->days > membership.totalCount || nextDay->days == 1) return false;
        membership.code = nextDay->code;
        SendDayRewards(context, *nextDay);
    }
    return true;
}

// The first response of each day still contains the old `lastUpdate`. This tells the game that there is a new reward.
std::vector<MembershipEntity> ListMemberships(RequestContext& context) {
    std::vector<MembershipEntity> runningMemberships;
    for (MembershipEntity& membership : context.All(memberships)) {
        if (!TryContinueMembership(context, membership)) {
            context.Remove(memberships, membership.productGroup);
            continue;
        }
        runningMemberships.push_back(membership);
        if (DayOf(membership.lastUpdate) >= DayOf(context.now)) continue;  // updated today, or the clock was set back
        membership.lastUpdate = context.now;
        context.Put(memberships, membership.productGroup, membership);
    }
    return runningMemberships;
}

void SetUpDemoMembership(RequestContext& context) {  // the demo account's membership is on its twelfth day
    context.Put(memberships, 1, MembershipEntity{11, 1, 30, context.now - day});
}

}

void StartMembership(RequestContext& context, int16_t productGroup, int16_t firstDayCode, int dayCount) {
    auto existingMembership = context.Get(memberships, productGroup);
    Require(!existingMembership || !TryContinueMembership(context, *existingMembership),
            ResponseCode::NOT_ENOUGH_BUY_COUNT);
    context.Put(memberships, productGroup, MembershipEntity{firstDayCode, productGroup, dayCount, 0});
    SendDayRewards(context, context.RequireRow(membershipRewardSheet, firstDayCode));
}

void AddMembershipRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoMembership);
    rules.AddHandler(StoreCommand::getMembership, ListMemberships);
}

}
