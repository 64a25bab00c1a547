/*
 * Declares a message popup with a set of reward views and the presenter that opens it. The
 * presenter passes the items through Param::itemParams, and VisitFields exposes rewardProducts by
 * name after the fields of the base class.
 */
#pragma once
#include "shared_ui/rewards/product_view.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows tomorrow's rewards from one of the player's memberships.
class MembershipRewardPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Membership_Reward";
    struct Param : MessagePopup::Param {
        std::vector<ProductView::Param> itemParams;
    };

    static void VisitFields(auto& visit) {
        MessagePopup::VisitFields(visit), visit("rewardProducts", &MembershipRewardPopup::rewardProducts);
    }

private:
    void OnPopupDidStart() override;
    std::vector<Ref<ProductView>> rewardProducts;
};

class MembershipRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

}
