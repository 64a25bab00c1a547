#pragma once
#include "shared_ui/settings/setting_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Actions for the settings page that covers the account, language and game data.
struct AccountSettings {
    static void Bind(SettingView& view, Popup& popup);
    static host::Routine HelpUserCode(Ref<Popup> popup);
    static host::Routine Transfer();  // creates a code for moving the account to another device
    static host::Routine ChangeLanguage();
    static host::Routine DeleteCache();
};

}
