#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

class MessagePopup : public Popup {
public:
    struct Param : Popup::Param {
        std::string message;
        std::vector<std::string> messages;  // one per line in the layout; if set, replaces `message`
        void SetTexts(int code);            // also sets `message` if it is empty
    };

    int MessageCount() const { return int(messages.size()); }
    host::Text* GetMessageText(int index) const;  // null if out of range
    std::string GetMessageString(int index = 0) const;
    void SetMessageString(int index, const std::string& value);  // an empty string hides the line
    std::string MessageString() const { return GetMessageString(0); }
    void SetMessageString(const std::string& value) { SetMessageString(0, value); }
    bool MessageVisible() const { return messageBase && messageBase->activeSelf(); }
    void SetMessageVisible(bool visible);
    void ClearMessages();

    void Created() override;
    static void Fields(auto& field) {
        Popup::Fields(field), field("messageBase", &MessagePopup::messageBase, true);
        field("messages", &MessagePopup::messages, true);
    }

protected:
    void OnPopupDidStart() override;

    Ref<host::SceneObject> messageBase;
    std::vector<Ref<host::Text>> messages;  // defaults to all texts directly below `messageBase`
};

}
