#pragma once
#include "basic/locale_control.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Lets the player choose a language, and shows the message in the selected one. If no language is preselected, the
// popup can't be closed without a choice.
class SelectLanguagePopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Select_Language";
    struct Param : MessagePopup::Param {
        int texts = 0;  // code of the popup's texts
        Language language = Language::None;
        std::function<void(SelectLanguagePopup& popup, Language language)> updateCallback;  // called on each selection
    };
    struct Result : MessagePopup::Result {
        bool isChanged = false;
        Language language = Language::None;
    };
    void Refresh(Language language, const std::string& message = "");  // an empty message keeps the current one
    static void VisitFields(auto& visit) {
        MessagePopup::VisitFields(visit), visit("btnKorean", &SelectLanguagePopup::btnKorean);
        visit("btnEnglish", &SelectLanguagePopup::btnEnglish, true),
            visit("btnJapanese", &SelectLanguagePopup::btnJapanese);
        visit("OnSelect", &SelectLanguagePopup::OnSelect);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    void OnSelect(host::SceneObject& clicked);
    std::map<Language, ExpandButton*> ButtonsByLanguage() const;

    Ref<ExpandButton> btnKorean, btnEnglish, btnJapanese;  // btnEnglish is optional
    Language nextLanguage = Language::None;
};

}
