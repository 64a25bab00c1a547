#pragma once
#include "shared_ui/settings/setting_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// The actions on the settings page for the account, the language and the game's data.
struct AccountSettings {
    static void Bind(SettingView& view, Popup& popup);
    static host::Routine HelpUserCode(Ref<Popup> popup);
    static host::Routine Transfer();  // creates a code that moves the account to another device
    static host::Routine ChangeLanguage();
    static host::Routine DeleteCache();
};

}
