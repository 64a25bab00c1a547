#pragma once
#include "foundation/time/date_time.h"
#include "records/entity/account.h"
#include "records/enums.h"
#include "shell/answer.h"

#include <map>

namespace velmorine {

// Advertisements that bring rewards, and what partners offer.
class ADControl {
public:
    struct Data {
        ADInfo data;
        DateTime LastOpenTime() const;  // by this player; DateNone: never
        void SetLastOpenTime(DateTime time) const;
    };
    static void Open(), Close();                         // with the player, of whom the services learn
    static Answer<int> GetAdminInfo();                   // from the server: which there are
    static const Data* GetData(ADType type);             // null: not told of
    static bool IsADEnable(ADType type);                 // the player may see one now
    static Answer<int> ProvideAdminReward(ADType type);  // which is then delivered under "adminReward"
    static inline bool isRewardAgain = false;            // one doubles the rewards that are being shown

    static void ShowOfferwall();
    static Answer<bool> ShowAnnouncement();  // until it is closed; false: there is none
    static std::string OfferwallPlacementName(), AnnouncementPlacementName();   // in Placements
    static bool IsOfferwallLoadingComplete(), IsAnnouncementLoadingComplete();  // it can be shown

private:
    static inline std::map<ADType, Data> adInfoMap_;
};

struct ADParam {  // PresenterFactory::Type::AD
    ADType type{};
};

}
