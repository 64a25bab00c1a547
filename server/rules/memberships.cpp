#include "memberships.h"

#include "messages.h"
#include "network/command/store.h"
#include "records/asset/lists.h"
#include "records/asset/offers.h"

// Daily rewards of memberships. They are sent as messages, including those for days on which the player was absent.
namespace velmorine::server {
namespace {

constexpr Sheet<MembershipData> membershipDays{"membershipdata"};
constexpr Shelf<MembershipEntity> memberships{"memberships"};  // key: product group

void SendDay(RequestContext& context, const MembershipData& day) {
    for (const PackageEntry& item : ReadPackage(day.packageItem))
        Send(context, Letter::Membership, ItemCategory(item.item), item.quantity + item.bonus);
}

// Sends the rewards of the days since the last update. Returns false if the membership has ended.
bool GoOn(RequestContext& context, MembershipEntity& membership) {
    if (!membership.lastUpdate) return true;  // new: the game hasn't received it yet
    for (int64_t day = DayOf(membership.lastUpdate); day < DayOf(context.now); ++day) {
        const MembershipData* next = context.content.Find(membershipDays, int16_t(membership.code + 1));
        if (!next || next->days > membership.totalCount || next->days == 1) return false;
        membership.code = next->code;
        SendDay(context, *next);
    }
    return true;
}

// The first response of each day still contains the previous date, which tells the game that there is a new reward.
std::vector<MembershipEntity> MembershipsOf(RequestContext& context) {
    std::vector<MembershipEntity> running;
    for (MembershipEntity& each : context.All(memberships)) {
        if (!GoOn(context, each)) {
            context.Remove(memberships, each.productGroup);
            continue;
        }
        running.push_back(each);
        if (DayOf(each.lastUpdate) >= DayOf(context.now)) continue;  // the clock may have been set back
        each.lastUpdate = context.now;
        context.Put(memberships, each.productGroup, each);
    }
    return running;
}

void ShowMembership(RequestContext& context) {  // on its twelfth day
    context.Put(memberships, 1, MembershipEntity{11, 1, 30, context.now - day});
}

}

void StartMembership(RequestContext& context, int16_t productGroup, int16_t firstDay, int count) {
    auto before = context.Get(memberships, productGroup);
    Require(!before || !GoOn(context, *before), ResponseCode::NOT_ENOUGH_BUY_COUNT);
    context.Put(memberships, productGroup, MembershipEntity{firstDay, productGroup, count, 0});
    SendDay(context, context.Row(membershipDays, firstDay));
}

void AddMemberships(Rules& rules) {
    rules.ForShowcase(ShowMembership);
    rules.On(StoreCommand::getMembership, MembershipsOf);
}

}
