#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// The settings page for the account, language and game data.
class SettingView : public View {
public:
    enum class TouchEvent { Language, UserCode, HelpUserCode, Transfer, CacheDelete, ResourceDownload };
    struct Param {
        std::string userCode, currentLanguage;
        bool hasLanguages = false;  // whether the player can change the language
    };
    void Refresh(const Param& param) {
        userCodeText->text = param.userCode, currentLanguage->text = param.currentLanguage;
        languageRow->SetActive(param.hasLanguages);
    }
    static void Fields(auto& field) {
        using T = SettingView;
        View::Fields(field), field("userCodeText", &T::userCodeText), field("currentLanguage", &T::currentLanguage);
        field("languageRow", &T::languageRow), field("OnChangeLanguage", &T::Send<TouchEvent::Language>);
        field("OnUserCode", &T::Send<TouchEvent::UserCode>),
            field("OnHelpUserCode", &T::Send<TouchEvent::HelpUserCode>);
        field("OnTransfer", &T::Send<TouchEvent::Transfer>), field("OnCacheDelete", &T::Send<TouchEvent::CacheDelete>);
        field("OnResourceDownload", &T::Send<TouchEvent::ResourceDownload>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
    Ref<host::Text> userCodeText, currentLanguage;
    Ref<host::SceneObject> languageRow;
};

}
