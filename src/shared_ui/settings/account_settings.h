#pragma once
#include "shared_ui/settings/setting_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// What the settings do with the account, the language and the game's data.
struct AccountSettings {
    static void Bind(SettingView& view, Popup& popup);
    static host::Routine HelpUserCode(Ref<Popup> popup);
    static host::Routine Transfer();  // gives a code with which another device takes over the account
    static host::Routine ChangeLanguage();
    static host::Routine DeleteCache();
};

}
