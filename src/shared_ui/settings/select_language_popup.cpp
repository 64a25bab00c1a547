/*
 * Runs the language choice from opening to result. A click on a language button goes through
 * OnSelect to Refresh, which stores the choice in nextLanguage, recolors the buttons and sets the
 * message. OnClickOverride copies nextLanguage into the result once the popup has been confirmed.
 */
#include "shared_ui/settings/select_language_popup.h"

namespace velmorine {

void SelectLanguagePopup::OnPopupDidStart() {
    GetParam<Param>().SetTexts(GetParam<Param>().texts);
    GetParam().backBtnLock = true;
    MessagePopup::OnPopupDidStart();
    Refresh(GetParam<Param>().language);
}

std::map<Language, ExpandButton*> SelectLanguagePopup::ButtonsByLanguage() const {
    std::map<Language, ExpandButton*> buttons{{Language::Korean, btnKorean}, {Language::Japanese, btnJapanese}};
    // Leaves out a missing English button, because the callers dereference each button in the map.
    if (btnEnglish) buttons[Language::English] = btnEnglish;
    return buttons;
}

void SelectLanguagePopup::Refresh(Language language, const std::string& message) {
    nextLanguage = language;
    if (!message.empty()) SetMessageString(message);
    for (auto& [buttonLanguage, button] : ButtonsByLanguage())
        button->SetButtonType(buttonLanguage == language ? ExpandButton::ButtonType::Cyan
                                                         : ExpandButton::ButtonType::Blue);
    // Language::None matches no button in the map, so all of them turn blue and OK stays disabled.
    const bool isSelected = language != Language::None;
    SetBtnOkEnable(isSelected);
    if (!isSelected) SetBtnCloseVisible(false);  // without a preselected language, the player has to choose one
}

void SelectLanguagePopup::OnSelect(host::SceneObject& clicked) {
    PlaySound(PopupSoundType::Small);
    for (auto& [buttonLanguage, button] : ButtonsByLanguage()) {
        if (&button->object() != &clicked) continue;
        Refresh(buttonLanguage,
                LocaleControl::GetString(GetParam<Param>().texts, buttonLanguage, LocaleType::Message, 0));
        // The callback runs after Refresh, so it already sees the new message and colors.
        if (const auto callback = GetParam<Param>().updateCallback) callback(*this, buttonLanguage);
    }
}

bool SelectLanguagePopup::OnClickOverride(host::SceneObject* clicked) {
    auto& result = GetResult<Result>();
    // Compares with the language in the parameters, not with the last click: opened with Korean,
    // then Japanese and Korean clicked, isChanged is false.
    if (result.isOk) result.language = nextLanguage, result.isChanged = nextLanguage != GetParam<Param>().language;
    return MessagePopup::OnClickOverride(clicked);
}

}
