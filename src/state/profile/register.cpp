#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "state/profile/friendships.h"
#include "state/profile/mission_data.h"

namespace velmorine {

void RegisterProfileState() { ContentsRegistry::Add<FriendshipWrapper, MissionDataWrapper>(); }

}
