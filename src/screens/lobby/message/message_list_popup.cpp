/*
 * Shows the rows, the empty text and the buttons according to the popup's Param. SetData replaces
 * the data in Param and refreshes; OnRefresh then rebuilds the list, restores its scroll position
 * and renews the wait for the end of the offerwall event.
 */
#include "screens/lobby/message/message_list_popup.h"

namespace velmorine {

void MessageListPopup::SetData(std::vector<MessageItem::Params> itemParams, bool isReceipt) {
    auto& param = GetParam<Param>();
    param.itemParamsArray = std::move(itemParams), param.isReceipt = isReceipt;
    Refresh();
}

void MessageListPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& param = GetParam<Param>();
    const bool isEmpty = param.itemParamsArray.empty();
    textEmpty->SetActive(isEmpty), list->object().SetActive(!isEmpty);
    btnReceive->SetActive(param.isReceipt), textNotice->SetActive(!param.isReceipt && !isEmpty);
    const float position = list->Position();
    // Both lambdas read Param when they are called, not when they are created, so they use the
    // data and the callback of that moment.
    list->Show<MessageItem>(int(param.itemParamsArray.size()), [this](MessageItem& item, int index) {
        item.SetData(GetParam<Param>().itemParamsArray[size_t(index)], [this](int64_t messageId, auto button) {
            GetParam<Param>().onClickedItem(*this, messageId, button);
        });
    });
    list->SetPosition(position);
    UpdateOfferwallButton();
}

void MessageListPopup::UpdateOfferwallButton() {
    const auto& param = GetParam<Param>();
    const bool isShown = param.isOfferwall && !param.isAd, isEventShown = isShown && param.isOfferwallEvent;
    btnOfferwall->SetActive(isShown), offerwallEvent->SetActive(isEventShown);
    // Each refresh can start a new wait, so the former job is stopped first. Otherwise several
    // would run side by side.
    if (hideEventRoutine_) hideEventRoutine_->Stop();
    if (isEventShown) hideEventRoutine_ = Start(HideOfferwallEventWhenOver());
}

host::Routine MessageListPopup::HideOfferwallEventWhenOver() {
    co_await host::Until([this] { return GetParam<Param>().nowFunc() >= GetParam<Param>().closeTimeFunc(); });
    offerwallEvent->SetActive(false);
}

}
