#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

class MessagePopup : public Popup {
public:
    struct Param : Popup::Param {
        std::string message;
        std::vector<std::string> messages;  // one string for each text element; if set, `message` is ignored
        void SetTexts(int textId);          // fills in empty texts, including `message`
    };

    int MessageCount() const { return int(messages.size()); }
    host::Text* GetMessageText(int index) const;  // returns null if there is no such text element
    std::string GetMessageString(int index = 0) const;
    // Changes one of the texts. An empty string hides its text element.
    void SetMessageString(int index, const std::string& value);
    std::string MessageString() const { return GetMessageString(0); }
    void SetMessageString(const std::string& value) { SetMessageString(0, value); }
    bool MessageVisible() const { return messageBase && messageBase->isSelfActive(); }
    void SetMessageVisible(bool visible);
    void ClearMessages();

    void OnCreated() override;
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("messageBase", &MessagePopup::messageBase, true);
        visit("messages", &MessagePopup::messages, true);
    }

protected:
    void OnPopupDidStart() override;

    Ref<host::SceneObject> messageBase;
    // The text elements of the message. By default, these are all texts directly below `messageBase`.
    std::vector<Ref<host::Text>> messages;
};

}
