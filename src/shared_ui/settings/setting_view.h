#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// The settings page for the account, the language and the game's data.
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
    static void Fields(auto& f) {
        using T = SettingView;
        View::Fields(f), f("userCodeText", &T::userCodeText), f("currentLanguage", &T::currentLanguage);
        f("languageRow", &T::languageRow), f("OnChangeLanguage", &T::Send<TouchEvent::Language>);
        f("OnUserCode", &T::Send<TouchEvent::UserCode>), f("OnHelpUserCode", &T::Send<TouchEvent::HelpUserCode>);
        f("OnTransfer", &T::Send<TouchEvent::Transfer>), f("OnCacheDelete", &T::Send<TouchEvent::CacheDelete>);
        f("OnResourceDownload", &T::Send<TouchEvent::ResourceDownload>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
    Ref<host::Text> userCodeText, currentLanguage;
    Ref<host::SceneObject> languageRow;
};

}
