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
    static void VisitFields(auto& visit) {
        using T = SettingView;
        View::VisitFields(visit), visit("userCodeText", &T::userCodeText),
            visit("currentLanguage", &T::currentLanguage);
        visit("languageRow", &T::languageRow), visit("OnChangeLanguage", &T::Send<TouchEvent::Language>);
        visit("OnUserCode", &T::Send<TouchEvent::UserCode>),
            visit("OnHelpUserCode", &T::Send<TouchEvent::HelpUserCode>);
        visit("OnTransfer", &T::Send<TouchEvent::Transfer>), visit("OnCacheDelete", &T::Send<TouchEvent::CacheDelete>);
        visit("OnResourceDownload", &T::Send<TouchEvent::ResourceDownload>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
    Ref<host::Text> userCodeText, currentLanguage;
    Ref<host::SceneObject> languageRow;
};

}
