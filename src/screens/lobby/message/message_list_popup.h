#pragma once
#include "host/canvas/list.h"
#include "screens/lobby/message/message_item.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Lists all messages in the inbox, newest first.
class MessageListPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Message_List";
    enum class TouchEvent { AD, Offerwall };
    struct Param : Popup::Param {
        bool isReceipt = false;  // whether any message has an item to claim
        std::vector<MessageItem::Params> itemParamsArray;
        std::function<void(MessageListPopup& list, int64_t message, MessageItem::BUTTON_TYPE button)> onClickedItem;
        std::function<void(MessageListPopup& list)> onClickedAllReceipt;
        // If an advertisement is available (`isAd`), the offerwall (offers from partners) is hidden.
        bool isAd = false;
        bool isOfferwall = false, isOfferwallEvent = false;
        // `nowFunc`: the current time. `closeTimeFunc`: when the offerwall event ends.
        std::function<DateTime()> nowFunc, closeTimeFunc;
    };
    void SetData(std::vector<MessageItem::Params> items, bool isReceipt);  // keeps the scroll position
    static void Fields(auto& field) {
        using T = MessageListPopup;
        Popup::Fields(field), field("textEmpty", &T::textEmpty), field("textNotice", &T::textNotice);
        field("btnReceive", &T::btnReceive), field("list", &T::list), field("OnAllReceipt", &T::OnAllReceipt);
        field("btnOfferwall", &T::btnOfferwall), field("offerwallEvent", &T::offerwallEvent);
        field("OnClickedAD", &T::OnClickedAD), field("OnClickedOfferwall", &T::OnClickedOfferwall);
    }

private:
    void OnRefresh() override;
    void OnAllReceipt() { GetParam<Param>().onClickedAllReceipt(*this); }
    void OnClickedAD() { DoEvent(TouchEvent::AD); }
    void OnClickedOfferwall() { DoEvent(TouchEvent::Offerwall); }
    void ShowOfferwallButton();
    host::Routine HideOfferwallEvent();  // hides the offerwall's event tag when the event ends

    Ref<host::SceneObject> textEmpty, textNotice, btnReceive, btnOfferwall, offerwallEvent;
    Ref<host::List> list;
    Ref<host::Job> eventTimer_;
};

}
