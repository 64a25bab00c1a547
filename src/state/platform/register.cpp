/*
 * Hooks the platform code into the game's state: the login bonus table joins the contents
 * registry, ADControl follows the account's opening and closing, and UpdateProperty becomes the
 * handler for user updates.
 */
#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "state/platform/ad_control.h"
#include "state/platform/login_bonus.h"
#include "state/platform/tracking_business_control.h"

namespace velmorine {

void RegisterPlatformState() {
    ContentsRegistry::Add<TapjoyRewardDataWrapper>();
    UserControl::AddAccountCallbacks({.open = &ADControl::Open, .close = &ADControl::Close});
    UserControl::onUpdate = &TrackingBusinessControl::UpdateProperty;
}

}
