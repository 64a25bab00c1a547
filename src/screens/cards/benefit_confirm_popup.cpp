/*
 * Fills in the currency icon and the comma-separated price after the base popup has started;
 * without an icon path, the icon is left untouched.
 */
#include "screens/cards/benefit_confirm_popup.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"

namespace velmorine {

void BenefitConfirmPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    if (param.iconPath) URLsControl::SetCdnTexture(currencyIcon, param.iconPath);
    price->text = StringExtension::ToCommaSeparatedStringI(param.price);
}

}
