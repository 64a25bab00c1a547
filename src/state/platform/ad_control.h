#pragma once
#include "foundation/time/date_time.h"
#include "records/entity/account.h"
#include "records/enums.h"
#include "shell/answer.h"

#include <map>

namespace velmorine {

// Rewarded ads, and the offerwall with offers from partners.
class ADControl {
public:
    struct Data {
        ADInfo data;
        DateTime LastOpenTime() const;  // when this player last claimed or declined the reward; DateNone if never
        void SetLastOpenTime(DateTime time) const;
    };
    static void Open(), Close();                         // called on sign-in and sign-out
    static Answer<int> GetAdminInfo();                   // loads the list of advertisements
    static const Data* GetData(ADType type);             // null if the server hasn't listed it
    static bool IsADEnable(ADType type);                 // whether the player can watch this type of advertisement now
    static Answer<int> ProvideAdminReward(ADType type);  // claims the reward (ProvideControl tag "adminReward")
    static inline bool isRewardAgain = false;            // true while the rewards for a song are shown

    static void ShowOfferwall();
    static Answer<bool> ShowAnnouncement();  // completes when the page is closed; false if unavailable
    static std::string OfferwallPlacementName(), AnnouncementPlacementName();   // names for `Placements`
    static bool IsOfferwallLoadingComplete(), IsAnnouncementLoadingComplete();  // whether the page can be shown

private:
    static inline std::map<ADType, Data> adInfoMap_;
};

struct ADParam {  // PresenterFactory::Type::AD
    ADType type{};
};

}
