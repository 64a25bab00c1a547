#include "state/register.h"

#include "masterdata/player/user_control.h"
#include "state/platform/tracking_business_control.h"

namespace velmorine {

void RegisterPlatformState() { UserControl::onUpdate = &TrackingBusinessControl::UpdateProperty; }

}
