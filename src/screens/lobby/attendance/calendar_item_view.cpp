/*
 * Draws one calendar cell from its Param and decides whether it can be clicked. Refresh sets the
 * day, background, reward and stamp, and then enables or disables the button. PlayClip shows the
 * stamp and animates it.
 */
#include "screens/lobby/attendance/calendar_item_view.h"

#include "basic/urls_control.h"
#include "screens/lobby/attendance/reward_quantity.h"

namespace velmorine {

static bool IsPackageType(IconType type) {
    return type == IconType::Package || type == IconType::Birthday || type == IconType::Anniversary;
}

void CalendarItemView::OnCreated() {
    View::OnCreated();
    // ShowReward may recolour the text, so the layout's colour is kept for later refreshes that
    // bring no colour of their own.
    textColor_ = rewardText->color;
}

void CalendarItemView::Refresh(const Param& param, int index) {
    object().SetActive(true);
    const bool isDay = param.state == STATE::Enable;
    day->object().SetActive(isDay), day->text = std::to_string(param.day);
    background->artName = backgroundSprites.at(param.state == STATE::Disable ? 1 : 0);
    ShowReward(param);

    check->SetActive(param.mask == MASK::Check || param.mask == MASK::Changed);
    pastBox->SetActive(param.mask == MASK::None && param.isPast);
    if (param.mask == MASK::Changed) PlayChangeEffect();

    const bool isClaimed = param.mask == MASK::Check || param.mask == MASK::Changed;
    // This range test relies on the order of IconType's values.
    const bool hasKnownIcon = param.iconType >= IconType::Normal && param.iconType <= IconType::Profile;
    // Without an index, an unclaimed package can be clicked whatever its day, while other rewards
    // need today's mask. If today is day 5, a package on day 9 is clickable but a Normal reward
    // there is not.
    const bool isClickable = IsPackageType(param.iconType) ? index < 0 : param.mask == MASK::Today;
    button->enabled = hasKnownIcon && !isClaimed && isClickable;
}

void CalendarItemView::ShowReward(const Param& param) {
    reward->SetActive(bool(param.iconDownloadPath));
    if (!param.iconDownloadPath) return;
    URLsControl::SetCdnTexture(rewardImage, param.iconDownloadPath);
    rewardText->color = param.productTextColor.value_or(textColor_);
    switch (param.iconType) {
        case IconType::Package:
        case IconType::Anniversary:
        case IconType::Profile: rewardText->text = param.productText; break;
        default: rewardText->text = FormatRewardQuantity(param.iconType, param.iconQuantity);
    }
}

void CalendarItemView::PlayClip(const char* clipName) {
    check->SetActive(true);
    anim->Play(clipName);
}

}
