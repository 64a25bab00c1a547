/*
 * Shows the collect event panel with texts and an icon path that the caller has prepared, or hides
 * it.
 */
#include "screens/stage/result/result_collect_event_view.h"

#include "basic/urls_control.h"

namespace velmorine {

void ResultCollectEventView::Init(const Param& param) {
    object().SetActive(param.isShow);
    // While the panel is hidden, no icon is requested and the other fields of `param` may stay
    // empty.
    if (!param.isShow) return;
    URLsControl::SetCdnTexture(collectEventItemIcon, param.itemIconPath);
    collectEventItemGetCount->text = param.itemCount;
    includeBonus->SetActive(param.includeBonusQuantity > 0);
    collectEventItemGetIncludeBonusCount->text = param.itemCountIncludeBonus;
}

}
