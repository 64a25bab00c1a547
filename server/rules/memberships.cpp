#include "messages.h"
#include "network/command/store.h"
#include "records/asset/lists.h"
#include "records/asset/offers.h"

// What a player gets each day of a membership. It lies in his message box, also that of days on which he stayed away.
namespace velmorine::server {
namespace {

constexpr Sheet<MembershipData> days{"membershipdata"};
constexpr Shelf<MembershipEntity> memberships{"memberships"};  // by their product groups

// False if its last day was over before.
bool GoOn(Visit& visit, MembershipEntity& membership) {
    for (int64_t day = DayOf(membership.lastUpdate); day < DayOf(visit.now); ++day) {
        const MembershipData* next = visit.content.Find(days, int16_t(membership.code + 1));
        if (!next || next->days > membership.totalCount || next->days == 1) return false;
        membership.code = next->code;
        for (const PackageEntry& item : ReadPackage(next->packageItem))
            Send(visit, Letter::Membership, ItemCategory(item.item), item.quantity + item.bonus);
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
    constexpr int64_t yesterday = 24 * 60 * 60 * 1000;
    visit.Put(memberships, 1, MembershipEntity{11, 1, 30, visit.now - yesterday});
}

}

void AddMemberships(Rules& rules) {
    rules.ForShowcase(ShowMembership);
    rules.On(StoreCommand::getMembership, MembershipsOf);
}

}
