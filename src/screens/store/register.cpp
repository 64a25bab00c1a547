#include "screens/register.h"

#include "screens/store/offers/offer_store.h"
#include "screens/store/reveal/register.h"
#include "screens/store/shop/register.h"

namespace velmorine {

void RegisterStoreScreens() { RegisterReveal(), RegisterShop(), RegisterOffers(); }

}
