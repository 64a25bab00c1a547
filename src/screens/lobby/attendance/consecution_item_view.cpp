/*
 * Fills in one streak bonus and switches its stamp. Refresh sets the contents and then the state;
 * RefreshState can also be called alone to change the stamp and opacity without touching the rest.
 */
#include "screens/lobby/attendance/consecution_item_view.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "screens/lobby/attendance/reward_quantity.h"
#include "shell/text_format.h"

#include <fmt/format.h>

namespace velmorine {

void ConsecutionItemView::Refresh(const Param& param) {
    object().SetActive(true);
    object().box.pos.x = param.position;
    dayValue = param.day;
    constexpr int streakTextId = 20403914;
    // The size tag applies to the number alone, not to the translated text around it.
    day->text = FormatText(LocaleControl::GetString(streakTextId), {fmt::format("<size=26>{}</size>", param.day)});
    if (param.iconDownloadPath) {
        reward->SetActive(true);
        URLsControl::SetCdnTexture(rewardImage, param.iconDownloadPath);
        rewardText->text = FormatRewardQuantity(param.iconType, param.iconQuantity);
    }
    rewardText->color = param.productTextColor;
    RefreshState(param.state);
}

void ConsecutionItemView::RefreshState(STATE newState) {
    state = newState;
    check->SetActive(state == STATE::Checked);
    rewardCanvasGroup->alpha = state == STATE::Checked ? rewardAlpha : 1;
}

// Leaves the state and opacity as they are, so State() returns the old value until RefreshState is
// called.
void ConsecutionItemView::PlayCheckEffect() {
    check->SetActive(true);
    anim->Play("check");
}

}
