#pragma once
#include "foundation/time/date_time.h"
#include "records/entity/account.h"
#include "records/enums.h"
#include "shell/answer.h"

#include <map>

namespace velmorine {

// Advertisements that reward the player for watching, and the offerwall, which shows partners' offers.
class ADControl {
public:
    struct Data {
        ADInfo data;
        // When the player last claimed the reward on this device; DateNone if never. For diamond rewards, cancelling
        // counts, too.
        DateTime LastOpenTime() const;
        void SetLastOpenTime(DateTime time) const;
    };
    static void Open(), Close();              // called on sign-in and sign-out
    static Answer<int> GetAdminInfo();        // loads the list of advertisements from the server
    static const Data* GetData(ADType type);  // null if the server hasn't listed this type
    static bool IsADEnable(ADType type);      // whether this type is available to the player now
    // Claims the reward and adds it to ProvideControl under the tag "adminReward".
    static Answer<int> ProvideAdminReward(ADType type);
    static inline bool isRewardAgain = false;  // true while the rewards for completing a song are shown

    static void ShowOfferwall();
    static Answer<bool> ShowAnnouncement();  // returns true once it is closed, or false if it is unavailable
    static std::string OfferwallPlacementName(), AnnouncementPlacementName();   // for `Placements`
    static bool IsOfferwallLoadingComplete(), IsAnnouncementLoadingComplete();  // whether it is ready to be shown

private:
    static inline std::map<ADType, Data> adInfoMap_;
};

struct ADParam {  // parameter of PresenterFactory::Type::AD
    ADType type{};
};

}
