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

void SendDay(Visit& visit, const MembershipData& day) {
    for (const PackageEntry& item : ReadPackage(day.packageItem))
        Send(visit, Letter::Membership, ItemCategory(item.item), item.quantity + item.bonus);
}

// Sends the rewards of the days since the last update. Returns false if the membership has ended.
bool GoOn(Visit& visit, MembershipEntity& membership) {
    if (!membership.lastUpdate) return true;  // new: the game hasn't received it yet
    for (int64_t day = DayOf(membership.lastUpdate); day < DayOf(visit.now); ++day) {
        const MembershipData* next = visit.content.Find(membershipDays, int16_t(membership.code + 1));
        if (!next || next->days > membership.totalCount || next->days == 1) return false;
        membership.code = next->code;
        SendDay(visit, *next);
    }
    return true;
}

// The first response of each day still contains the previous date, which tells the game that there is a new reward.
std::vector<MembershipEntity> MembershipsOf(Visit& visit) {
    std::vector<MembershipEntity> running;
    for (MembershipEntity& each : visit.All(memberships)) {
        if (!GoOn(visit, each)) {
            visit.Remove(memberships, each.productGroup);
            continue;
        }
        running.push_back(each);
        if (DayOf(each.lastUpdate) >= DayOf(visit.now)) continue;  // the clock may have been set back
        each.lastUpdate = visit.now;
        visit.Put(memberships, each.productGroup, each);
    }
    return running;
}

void ShowMembership(Visit& visit) {  // on its twelfth day
    visit.Put(memberships, 1, MembershipEntity{11, 1, 30, visit.now - day});
}

}

void StartMembership(Visit& visit, int16_t productGroup, int16_t firstDay, int count) {
    auto before = visit.Get(memberships, productGroup);
    Demand(!before || !GoOn(visit, *before), ResponseCode::NOT_ENOUGH_BUY_COUNT);
    visit.Put(memberships, productGroup, MembershipEntity{firstDay, productGroup, count, 0});
    SendDay(visit, visit.Row(membershipDays, firstDay));
}

void AddMemberships(Rules& rules) {
    rules.ForShowcase(ShowMembership);
    rules.On(StoreCommand::getMembership, MembershipsOf);
}

}
