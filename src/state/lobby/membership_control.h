#pragma once
#include "records/asset/offers.h"

namespace velmorine {

// What the player gets each day for a while, because he has bought it.
struct Membership {
    int Days = 0, RemainingDays = 0;
};

class MembershipControl {
public:
    static const Membership* GetMembership(const RecommendStoreData& product);  // null: he does not have it
};

struct MembershipCheckParam {  // PresenterFactory::Type::MembershipCheck
    std::string productName;   // that was just bought; empty: none
};

}
