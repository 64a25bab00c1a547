/*
 * Displays the user code and current language, and turns each button press into a TouchEvent for
 * whoever has bound it. The page makes no changes itself: the owner passes data in through Refresh
 * and acts on the events.
 */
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
        // Hides the whole row, including the current language if it lies inside, when there is
        // nothing to choose from.
        languageRow->SetActive(param.hasLanguages);
    }
    static void VisitFields(auto& visit) {
        using Self = SettingView;
        View::VisitFields(visit), visit("userCodeText", &Self::userCodeText),
            visit("currentLanguage", &Self::currentLanguage);
        // The names passed to visit tie members and handlers to the layout, so a renamed string
        // must be renamed there too.
        visit("languageRow", &Self::languageRow), visit("OnChangeLanguage", &Self::Send<TouchEvent::Language>);
        visit("OnUserCode", &Self::Send<TouchEvent::UserCode>);
        visit("OnHelpUserCode", &Self::Send<TouchEvent::HelpUserCode>);
        visit("OnTransfer", &Self::Send<TouchEvent::Transfer>);
        visit("OnCacheDelete", &Self::Send<TouchEvent::CacheDelete>);
        visit("OnResourceDownload", &Self::Send<TouchEvent::ResourceDownload>);
    }

private:
    // Making the event a template argument gives each button its own function without parameters,
    // so it can be registered like any other handler.
    template <TouchEvent event> void Send() { DoEvent(event); }
    Ref<host::Text> userCodeText, currentLanguage;
    Ref<host::SceneObject> languageRow;
};

}
