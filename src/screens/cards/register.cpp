/*
 * Registers the card screens by calling the register function of each card feature, and adds the
 * benefit popup with a sample for the showcase.
 */
#include "screens/register.h"

#include "host/layout/layout.h"
#include "screens/cards/benefit_confirm_popup.h"
#include "screens/cards/book/register.h"
#include "screens/cards/growth/register.h"
#include "screens/cards/inventory/register.h"
#include "screens/cards/team/register.h"
#include "shell/showcase.h"
#include "state/cards/benefits.h"

namespace velmorine {

static void ShowBenefitPopup() {
    BenefitConfirmPopup::Param param;
    param.SetTexts(BenefitConfirmPopup::confirmUnlockTextId);
    param.price = 1200;
    // Each pass overwrites the path, so the popup gets the icon of the last benefit in the map. An
    // empty map leaves the path unset.
    for (const Benefit& benefit : BenefitDataWrapper::Map()) param.iconPath = benefit.GetIconDownloadPath();
    Popup::Open(BenefitConfirmPopup::layout, param);
}

void RegisterCardsScreens() {
    host::Register<BenefitConfirmPopup>("BenefitConfirmPopup");
    Showcase::AddPopup("Benefit", &ShowBenefitPopup);
    RegisterCardGrowth(), RegisterInventory(), RegisterCardBook(), RegisterCardTeam();
}

}
