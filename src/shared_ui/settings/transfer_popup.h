#pragma once
#include "basic/locale_control.h"
#include "foundation/folders.h"
#include "host/device/device.h"
#include "shell/popup/input_popup.h"
#include "shell/text_format.h"

namespace velmorine {

// Shows a transfer code and its password, or lets the player enter them. The second message, below these fields,
// explains input errors.
class TransferPopup : public InputPopup {
public:
    static constexpr auto layout = "Popup_Transfer";
    // Explains how to move an account to another computer if each has its own server. {0} is the data folder.
    static constexpr int copyFolderTextId = 7211;
    static std::string CopyFolderText() {
        return FormatText(LocaleControl::GetString(copyFolderTextId, LocaleType::Message, 0), {Folders::persistent});
    }
    enum E_TYPE { E_ID, E_PASSWORD };
    struct Param : InputPopup::Param {
        std::string bodyID, bodyPassword;  // if set, each is shown instead of its input field
        // Called when the player clicks `btnCancel`. Return false to keep the popup open.
        std::function<bool(TransferPopup& popup)> sendMailListener;
        void SetTexts(int textId, const std::string& errorText = "") {
            InputPopup::Param::SetTexts(textId);
            messages = {message, errorText, LocaleControl::GetString(textId, LocaleType::Message, 1)};
            if (host::Device::hasOwnServer) messages[0] = CopyFolderText();
        }
    };
    struct Result : InputPopup::Result {
        std::string id, password;  // as entered by the player
    };
    // Texts shown instead of the input fields. An empty text restores the field.
    std::string IdString() const { return bodies[E_ID]->text; }
    std::string PasswordString() const { return bodies[E_PASSWORD]->text; }
    void SetIdString(const std::string& text) { SetBody(E_ID, text); }
    void SetPasswordString(const std::string& text) { SetBody(E_PASSWORD, text); }
    static void VisitFields(auto& visit) { InputPopup::VisitFields(visit), visit("bodies", &TransferPopup::bodies); }

private:
    void OnPopupDidStart() override {
        InputPopup::OnPopupDidStart();
        SetIdString(GetParam<Param>().bodyID), SetPasswordString(GetParam<Param>().bodyPassword);
    }
    void SetBody(E_TYPE type, const std::string& text) {
        bodies[type]->text = text;
        bodies[type]->object().SetActive(!text.empty()), input[type]->object().SetActive(text.empty());
    }
    bool OnClickOverride(host::SceneObject* clicked) override {
        GetResult<Result>().id = GetInputString(E_ID), GetResult<Result>().password = GetInputString(E_PASSWORD);
        const auto& onSendMail = GetParam<Param>().sendMailListener;
        const bool isMailButton = onSendMail && btnCancel && clicked == &btnCancel->object();
        return isMailButton ? onSendMail(*this) : InputPopup::OnClickOverride(clicked);
    }
    std::vector<Ref<host::Text>> bodies;  // indexed by E_TYPE
};

}
