#pragma once
#include "host/canvas/input_field.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// A popup with a message and one or more text fields.
class InputPopup : public MessagePopup {
public:
    struct DefaultInput {
        int characterLimit = 0;
        std::string text, placeHolder;  // an empty `placeHolder` keeps the one from the layout
    };
    using Listener = std::function<void(InputPopup& popup, const std::string& text)>;
    struct Param : MessagePopup::Param {
        bool isAutoDisableIfEmpty = false;             // whether to disable OK while any text field is empty
        std::vector<DefaultInput> defaultInputValues;  // initial text, placeholder and character limit of each field
        std::vector<Listener> updateListeners, endEditListeners;
        // Called when the player clicks OK. Return false to keep the popup open.
        std::function<bool(InputPopup& popup)> validCheckListener;
        std::function<void(InputPopup& popup)> onClikedBackListener;
    };

    int InputCount() const { return int(input.size()); }
    host::InputField* GetInputField(int index) const;
    host::InputField* Input() const { return GetInputField(0); }
    std::string GetInputString(int index = 0) const;
    void SetInputString(int index, const std::string& value);
    std::string InputString() const { return GetInputString(0); }
    void SetInputString(const std::string& value) { SetInputString(0, value); }
    std::string VerifyString() const { return GetMessageString(1); }
    void SetVerifyString(const std::string& value) { SetMessageString(1, value); }
    void ClearInputFields();
    void OnClickBack();

    void OnCreated() override;
    void Show() override;
    void OnBack() override;
    static void VisitFields(auto& visit) {
        MessagePopup::VisitFields(visit), visit("inputBase", &InputPopup::inputBase, true),
            visit("input", &InputPopup::input);
    }

protected:
    void OnPopupDidStart() override;
    void OnClose() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    virtual void OnCheckEmpty(const std::string& text);

    Ref<host::SceneObject> inputBase;
    std::vector<Ref<host::InputField>> input;

private:
    void OnEnter(size_t fieldIndex);
    void OnTab(size_t fieldIndex, bool isBackwards);
    void FocusFirstField();
    host::Routine FocusWhenOpened();
    void AddListener(int fieldIndex, bool isEndEdit, Listener listener);
    struct ListenerId {
        int field, id;
        bool isEndEdit;
    };
    std::vector<ListenerId> listenerIds_;
    Ref<host::SceneObject> selectionAtTextChange_;  // the object that was selected when a listener last changed a text
};

}
