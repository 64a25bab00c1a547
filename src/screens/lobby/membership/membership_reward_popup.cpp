/*
 * Builds and fills a popup with a membership's remaining days and the items of its next day. The
 * presenter makes the message and one ProductView::Param per package item, waits until the popup
 * closes and then closes itself. Without a next day, the popup opens with no items.
 */
#include "screens/lobby/membership/membership_reward_popup.h"

#include "shell/text_format.h"
#include "state/lobby/membership_control.h"

namespace velmorine {

void MembershipRewardPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& params = GetParam<Param>().itemParams;
    for (size_t i = 0; i < rewardProducts.size(); ++i) {
        // With 5 views and 3 items, views 0 to 2 are filled and views 3 and 4 are hidden. Items
        // beyond the last view are not shown.
        rewardProducts[i]->object().SetActive(i < params.size());
        if (i < params.size()) rewardProducts[i]->Refresh(params[i]);
    }
}

host::Routine MembershipRewardPresenter::Run() {
    constexpr int tomorrowsGiftTextId = 6072;
    const Membership membership = GetParam<MembershipRewardParam>().membershipData;
    MembershipRewardPopup::Param param;
    param.SetTexts(tomorrowsGiftTextId);
    // SetTexts must come first, because its message serves as the format string here and is then
    // overwritten by the result.
    param.message = FormatText(param.message, {membership.ProductName(), int64_t{membership.RemainingDays()}});
    if (const MembershipDay* nextDay = membership.NextDay()) {
        const auto iconPaths = nextDay->RewardIconPaths();
        for (size_t i = 0; i < nextDay->PackageItems.size(); ++i)
            param.itemParams.push_back({.itemType = nextDay->PackageItems[i].ItemType,
                                        .iconPath = i < iconPaths.size() ? iconPaths[i] : WWWFile::DownloadPath(),
                                        .quantity = nextDay->PackageItems[i].Quantity()});
    }
    co_await Show<MembershipRewardPopup>(param);
    Close(true);
}

}
