#include "screens/profile/card/register.h"

#include "host/layout/layout.h"
#include "screens/profile/card/profile_card_view.h"

namespace velmorine {

void RegisterProfileCard() { host::Register<ProfileCardView>("ProfileCardView"); }

}
