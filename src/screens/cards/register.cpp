#include "screens/register.h"

#include "host/layout/layout.h"
#include "screens/cards/benefit_confirm_popup.h"
#include "screens/cards/inventory/register.h"
#include "shell/showcase.h"
#include "state/cards/benefits.h"

namespace velmorine {

void RegisterInventoryPanels();  // inventory/panels.cpp

static void AskForBenefit() {
    BenefitConfirmPopup::Param param;
    param.SetTexts(7100);
    param.price = 1200;
    for (const Benefit& benefit : BenefitDataWrapper::Map()) param.iconPath = benefit.GetIconDownloadPath();
    Popup::Open(BenefitConfirmPopup::layout, param);
}

void RegisterCardsScreens() {
    RegisterInventoryPanels();
    host::Register<BenefitConfirmPopup>("BenefitConfirmPopup");
    Showcase::AddPopup("Benefit", &AskForBenefit);
    RegisterInventory();
}

}
