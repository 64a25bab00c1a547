/*
 * Shows one or more lines of text in a popup. OnCreated uses the text elements bound by the layout
 * or else collects those directly below messageBase; each opening hides them all and then fills in
 * the ones that have a text. Strings without a matching element are ignored.
 */
#include "shell/popup/message_popup.h"

#include "basic/locale_control.h"

namespace velmorine {

void MessagePopup::Param::SetTexts(int textId) {
    Popup::Param::SetTexts(textId);
    if (message.empty()) message = LocaleControl::GetString(textId, LocaleType::Message, 0);
}

void MessagePopup::OnCreated() {
    FindPart(messageBase, "messageBase");
    if (messageBase && messages.empty())
        for (auto& line : messageBase->children())
            if (auto* text = line->Get<host::Text>()) messages.emplace_back(text);
    // Comes last because it calls OnAwake, whose overrides can then use the collected lines.
    Popup::OnCreated();
}

host::Text* MessagePopup::GetMessageText(int index) const {
    return index >= 0 && index < MessageCount() ? messages[index] : nullptr;
}

std::string MessagePopup::GetMessageString(int index) const {
    const host::Text* label = GetMessageText(index);
    return label ? label->text : "";
}

void MessagePopup::SetMessageString(int index, const std::string& value) {
    host::Text* label = GetMessageText(index);
    if (!label) return;
    label->text = value;
    label->object().SetActive(!value.empty());
}

void MessagePopup::SetMessageVisible(bool visible) {
    if (messageBase) messageBase->SetActive(visible);
}

void MessagePopup::ClearMessages() {
    for (host::Text* label : messages)
        if (label) label->object().SetActive(false);
}

void MessagePopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const Param& param = GetParam<Param>();
    ClearMessages();
    if (param.messages.empty()) SetMessageString(param.message);
    for (size_t i = 0; i < param.messages.size(); ++i) SetMessageString(i, param.messages[i]);
    // Without a list, this reads back the first line, so an empty message hides messageBase, too.
    SetMessageVisible(!param.messages.empty() || !MessageString().empty());
    // Controls whether OK is usable; the base function has already decided whether it is shown.
    SetBtnOkEnable(param.btnOkVisible);
}

}
