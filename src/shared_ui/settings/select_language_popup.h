#pragma once
#include "basic/locale_control.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Offers the game's languages. The message speaks the one that was touched last. Without a choice it stays open.
class SelectLanguagePopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Select_Language";
    struct Param : MessagePopup::Param {
        int texts = 0;  // the code of its popup text
        Language language = Language::None;
        std::function<void(SelectLanguagePopup& popup, Language language)> updateCallback;  // one was touched
    };
    struct Result : MessagePopup::Result {
        bool isChanged = false;
        Language language = Language::None;
    };
    void Refresh(Language language, const std::string& message = "");  // that one is chosen; "": it says what it said
    static void Fields(auto& f) {
        MessagePopup::Fields(f), f("btnKorean", &SelectLanguagePopup::btnKorean);
        f("btnEnglish", &SelectLanguagePopup::btnEnglish, true), f("btnJapanese", &SelectLanguagePopup::btnJapanese);
        f("OnSelect", &SelectLanguagePopup::OnSelect);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    void OnSelect(host::SceneObject& pressed);
    std::map<Language, ExpandButton*> Buttons() const;

    Ref<ExpandButton> btnKorean, btnEnglish, btnJapanese;  // without its button, English can't be chosen
    Language nextLanguage = Language::None;
};

}
