#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// What a membership brings tomorrow.
class MembershipRewardPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Membership_Reward";
    struct Item {
        WWWFile::DownloadPath iconPath;  // the first three have one
        int quantity = 0;
    };
    struct Param : MessagePopup::Param {
        std::vector<Item> itemParams;
    };
    struct ProductView : View {
        Ref<host::RawImage> icon;
        Ref<host::Text> quantity;
        static void Fields(auto& f) {
            View::Fields(f), f("icon", &ProductView::icon), f("quantity", &ProductView::quantity);
        }
    };
    static void Fields(auto& f) {
        MessagePopup::Fields(f), f("rewardProducts", &MembershipRewardPopup::rewardProducts);
    }

private:
    void OnPopupDidStart() override;
    std::vector<Ref<ProductView>> rewardProducts;
};

class MembershipRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

}
