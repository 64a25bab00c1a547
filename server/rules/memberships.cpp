#include "memberships.h"

#include "messages.h"
#include "network/command/store.h"
#include "records/asset/lists.h"
#include "records/asset/offers.h"

// What a player gets each day of a membership. It lies in his message box, also that of days on which he stayed away.
namespace velmorine::server {
namespace {

constexpr Sheet<MembershipData> membershipDays{"membershipdata"};
constexpr Shelf<MembershipEntity> memberships{"memberships"};  // by their product groups

void SendDay(Visit& visit, const MembershipData& day) {
    for (const PackageEntry& item : ReadPackage(day.packageItem))
        Send(visit, Letter::Membership, ItemCategory(item.item), item.quantity + item.bonus);
}

// False if its last day was over before.
bool GoOn(Visit& visit, MembershipEntity& membership) {
    if (!membership.lastUpdate) return true;  // new: the game has not seen it yet
    for (int64_t day = DayOf(membership.lastUpdate); day < DayOf(visit.now); ++day) {
        const MembershipData* next = visit.content.Find(membershipDays, int16_t(membership.code + 1));
        if (!next || next->days > membership.totalCount || next->days == 1) return false;
        membership.code = next->code;
        SendDay(visit, *next);
    }
    return true;
}

// The first answer of a day still has the date of the day before: by this the game knows that there is news.
std::vector<MembershipEntity> MembershipsOf(Visit& visit) {
    std::vector<MembershipEntity> running;
    for (MembershipEntity& each : visit.All(memberships)) {
        if (!GoOn(visit, each)) {
            visit.Remove(memberships, each.productGroup);
            continue;
        }
        running.push_back(each);
        if (DayOf(each.lastUpdate) >= DayOf(visit.now)) continue;  // somebody may set the clock back
        each.lastUpdate = visit.now;
        visit.Put(memberships, each.productGroup, each);
    }
    return running;
}

void ShowMembership(Visit& visit) {  // it is the twelfth day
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
