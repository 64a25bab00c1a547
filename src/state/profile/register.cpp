#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "state/profile/friendships.h"
#include "state/profile/mission_control.h"
#include "state/profile/mission_data.h"

namespace velmorine {

void RegisterProfileState() {
    ContentsRegistry::Add<FriendshipWrapper, MissionDataWrapper>();
    UserControl::onHeadphonesUsed = &MissionControl::UseHeadphone;
}

}
