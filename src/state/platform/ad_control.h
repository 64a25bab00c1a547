#pragma once
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// Advertisements that bring rewards.
class ADControl {
public:
    static Answer<int> GetAdminInfo();         // from the server: which there are
    static bool IsADEnable(ADType type);       // the player may see one now
    static inline bool isRewardAgain = false;  // one doubles the rewards that are being shown

    static void ShowOfferwall();
    static Answer<bool> ShowAnnouncement();  // until it is closed; false: there is none
};

struct ADParam {  // PresenterFactory::Type::AD
    ADType type{};
};

// A bonus of the offerwall, for coming each day.
class TapJoyLoginBonusControl {
public:
    static void ShowPlacement();
};

}
