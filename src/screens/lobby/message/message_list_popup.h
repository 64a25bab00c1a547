#pragma once
#include "host/canvas/list.h"
#include "screens/lobby/message/message_item.h"
#include "shell/popup/popup.h"

namespace velmorine {

// All messages of the box, the newest first.
class MessageListPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Message_List";
    struct Param : Popup::Param {
        bool isReceipt = false;  // something can be taken
        std::vector<MessageItem::Params> itemParamsArray;
        std::function<void(MessageListPopup& list, int64_t message, MessageItem::BUTTON_TYPE button)> onClickedItem;
        std::function<void(MessageListPopup& list)> onClickedAllReceipt;
    };
    void SetData(std::vector<MessageItem::Params> items, bool isReceipt);  // anew, where the player has scrolled to
    static void Fields(auto& f) {
        using T = MessageListPopup;
        Popup::Fields(f), f("textEmpty", &T::textEmpty), f("textNotice", &T::textNotice);
        f("btnReceive", &T::btnReceive), f("list", &T::list), f("OnAllReceipt", &T::OnAllReceipt);
    }

private:
    void OnRefresh() override;
    void OnAllReceipt() { GetParam<Param>().onClickedAllReceipt(*this); }

    Ref<host::SceneObject> textEmpty, textNotice, btnReceive;
    Ref<host::List> list;
};

}
