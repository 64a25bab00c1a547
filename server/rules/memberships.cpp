#include "memberships.h"

#include "messages.h"
#include "network/command/store.h"
#include "records/asset/lists.h"
#include "records/asset/offers.h"

// Daily membership rewards. They are sent as messages, including those for days on which the player was absent.
namespace velmorine::server {
namespace {

constexpr Sheet<MembershipData> membershipRewards{"membershipdata"};
constexpr Shelf<MembershipEntity> memberships{"memberships"};  // key: product group

void SendDayRewards(RequestContext& context, const MembershipData& day) {
    for (const PackageEntry& item : ReadPackage(day.packageItem))
        SendMessage(context, MessageTemplate::Membership, ItemCategory(item.item), item.quantity + item.bonus);
}

// Sends the rewards of the days since the last update. Returns false if the membership has ended.
bool SendMissedRewards(RequestContext& context, MembershipEntity& membership) {
    if (!membership.lastUpdate) return true;  // new memberships: the game hasn't received them yet
    for (int64_t day = DayOf(membership.lastUpdate); day < DayOf(context.now); ++day) {
        const MembershipData* next = context.content.Find(membershipRewards, int16_t(membership.code + 1));
        if (!next || next->days > membership.totalCount || next->days == 1) return false;
        membership.code = next->code;
        SendDayRewards(context, *next);
    }
    return true;
}

// The first response of each day still contains the previous date, which tells the game that there is a new reward.
std::vector<MembershipEntity> ListMemberships(RequestContext& context) {
    std::vector<MembershipEntity> running;
    for (MembershipEntity& membership : context.All(memberships)) {
        if (!SendMissedRewards(context, membership)) {
            context.Remove(memberships, membership.productGroup);
            continue;
        }
        running.push_back(membership);
        if (DayOf(membership.lastUpdate) >= DayOf(context.now)) continue;  // updated today, or the clock was set back
        membership.lastUpdate = context.now;
        context.Put(memberships, membership.productGroup, membership);
    }
    return running;
}

void SeedShowcaseMembership(RequestContext& context) {  // the showcase player's membership is on its twelfth day
    context.Put(memberships, 1, MembershipEntity{11, 1, 30, context.now - day});
}

}

void StartMembership(RequestContext& context, int16_t productGroup, int16_t firstDay, int count) {
    auto existing = context.Get(memberships, productGroup);
    Require(!existing || !SendMissedRewards(context, *existing), ResponseCode::NOT_ENOUGH_BUY_COUNT);
    context.Put(memberships, productGroup, MembershipEntity{firstDay, productGroup, count, 0});
    SendDayRewards(context, context.RequireRow(membershipRewards, firstDay));
}

void AddMembershipRules(Rules& rules) {
    rules.ForShowcase(SeedShowcaseMembership);
    rules.On(StoreCommand::getMembership, ListMemberships);
}

}
