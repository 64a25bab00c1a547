#include "screens/lobby/membership/membership_reward_popup.h"

#include "shell/text_format.h"
#include "state/lobby/membership_control.h"

namespace velmorine {

void MembershipRewardPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& items = GetParam<Param>().itemParams;
    for (size_t i = 0; i < rewardProducts.size(); ++i) {
        rewardProducts[i]->object().SetActive(i < items.size());
        if (i < items.size()) rewardProducts[i]->Refresh(items[i]);
    }
}

host::Routine MembershipRewardPresenter::Run() {
    constexpr int tomorrowsGiftTextId = 6072;
    const Membership membership = GetParam<MembershipRewardParam>().membershipData;
    MembershipRewardPopup::Param param;
    param.SetTexts(tomorrowsGiftTextId);
    param.message = FormatText(param.message, {membership.ProductName(), int64_t{membership.RemainingDays()}});
    if (const MembershipDay* nextDay = membership.NextDay()) {
        const auto icons = nextDay->RewardIconPaths();
        for (size_t i = 0; i < nextDay->PackageItems.size(); ++i)
            param.itemParams.push_back({.itemType = nextDay->PackageItems[i].ItemType,
                                        .iconPath = i < icons.size() ? icons[i] : WWWFile::DownloadPath(),
                                        .quantity = nextDay->PackageItems[i].Quantity()});
    }
    co_await Show<MembershipRewardPopup>(param);
    Close(true);
}

}
