#include "screens/store/shop/store_buy_popup.h"

#include "shared_ui/common_popups.h"
#include "shell/popup/hidden_popup.h"

namespace velmorine {

void StoreBuyPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    storeItem->Refresh(param.item);
    btnDetail->SetActive(!param.detail.empty());
}

void StoreBuyPopup::OnDetail() {
    PlaySound(PopupSoundType::Select);
    Start([](Ref<StoreBuyPopup> popup) -> host::Routine {
        const HiddenPopup hidden(*popup);
        co_await CommonPopups::OpenStoreDetailPopup(popup->GetParam<Param>().detail);
    }(this));
}

}
