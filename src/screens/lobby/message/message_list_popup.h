#pragma once
#include "host/canvas/list.h"
#include "screens/lobby/message/message_item.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Lists the messages in the inbox, newest first.
class MessageListPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Message_List";
    enum class TouchEvent { AD, Offerwall };
    struct Param : Popup::Param {
        bool isReceipt = false;  // whether to show the button that claims all items
        std::vector<MessageItem::Params> itemParamsArray;
        std::function<void(MessageListPopup& list, int64_t messageId, MessageItem::BUTTON_TYPE button)> onClickedItem;
        std::function<void(MessageListPopup& list)> onClickedAllReceipt;
        // `isAd`: an ad is available. This hides the button for the offerwall, a list of offers from partners.
        bool isAd = false;
        bool isOfferwall = false, isOfferwallEvent = false;
        // `nowFunc`: the current time. `closeTimeFunc`: when the offerwall event ends.
        std::function<DateTime()> nowFunc, closeTimeFunc;
    };
    void SetData(std::vector<MessageItem::Params> itemParams, bool isReceipt);  // keeps the scroll position
    static void VisitFields(auto& visit) {
        using Self = MessageListPopup;
        Popup::VisitFields(visit), visit("textEmpty", &Self::textEmpty), visit("textNotice", &Self::textNotice);
        visit("btnReceive", &Self::btnReceive), visit("list", &Self::list), visit("OnAllReceipt", &Self::OnAllReceipt);
        visit("btnOfferwall", &Self::btnOfferwall), visit("offerwallEvent", &Self::offerwallEvent);
        visit("OnClickedAD", &Self::OnClickedAD), visit("OnClickedOfferwall", &Self::OnClickedOfferwall);
    }

private:
    void OnRefresh() override;
    void OnAllReceipt() { GetParam<Param>().onClickedAllReceipt(*this); }
    void OnClickedAD() { DoEvent(TouchEvent::AD); }
    void OnClickedOfferwall() { DoEvent(TouchEvent::Offerwall); }
    void UpdateOfferwallButton();
    host::Routine HideOfferwallEventWhenOver();  // hides the offerwall's event tag when the event ends

    Ref<host::SceneObject> textEmpty, textNotice, btnReceive, btnOfferwall, offerwallEvent;
    Ref<host::List> list;
    Ref<host::Job> hideEventRoutine_;
};

}
