/*
 * Copies the param into the popup and both boxes on every refresh, so calling Refresh() is enough
 * to show new counts or another event.
 */
#include "screens/events/collect/collect_event_popup.h"

#include "basic/urls_control.h"

namespace velmorine {

void CollectEventPopup::OnRefresh() {
    MessagePopup::OnRefresh();
    const auto& param = GetParam<Param>();
    URLsControl::SetCdnTexture(background, param.backgroundPath);
    URLsControl::SetCdnTexture(itemIcon, param.itemIconPath);
    eventDescription->text = param.eventDescription, itemName->text = param.itemName;
    // The callback is optional. Without it, the text stays as it is.
    if (param.eventItemCount) eventItemCount->text = param.eventItemCount();
    generalBox->Refresh(param.generalBoxParam);
    premiumBox->Refresh(param.premiumBoxParam);
}

}
