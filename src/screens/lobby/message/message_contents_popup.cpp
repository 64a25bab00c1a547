/*
 * Sets up the popup for one opened message and updates it after a claim. Param decides at the
 * start which optional parts are visible, clicks go to the callbacks in Param, and the code that
 * handles the claim calls ReceiptComplete.
 */
#include "screens/lobby/message/message_contents_popup.h"

#include "basic/urls_control.h"

namespace velmorine {

void MessageContentsPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    subject->text = param.subject;
    imageBase->SetActive(bool(param.imageDownloadPath)), link->SetActive(!param.imageURI.empty());
    if (param.imageDownloadPath) URLsControl::SetCdnTexture(image, param.imageDownloadPath);
    item->object().SetActive(param.item != ItemCategory::None);
    if (param.item != ItemCategory::None) item->ShowItem(param.item, param.quantity);
    btnReceipt->object().SetActive(param.isReceipt), btnReceipt->SetUsable(true);
    // The OK button and the claim button exclude each other, so a message with an item to claim
    // shows only the claim button.
    SetBtnOkVisible(!param.isReceipt);
    if (scroller) scroller->SetNormalizedPosition({0, 1});
}

void MessageContentsPopup::ReceiptComplete() {
    btnReceipt->SetUsable(false);
    item->object().SetActive(false);
}

void MessageContentsPopup::OnImage() {
    if (!GetParam<Param>().imageURI.empty()) GetParam<Param>().onClickedImage(*this);
}

}
