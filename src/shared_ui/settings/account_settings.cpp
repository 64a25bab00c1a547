/*
 * Connects the buttons of the account settings page to their actions and fills in the page's
 * current values. Actions that wait for popups or the server run as coroutines in the task
 * manager; copying the user code and opening the download screen happen directly. Changing the
 * language and deleting the cache both end by restarting or resetting the game.
 */
#include "shared_ui/settings/account_settings.h"

#include "basic/config_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "host/device/device.h"
#include "masterdata/asset_control.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/settings/select_language_popup.h"
#include "shell/overlay/toast.h"
#include "shell/popup/popup_hide_guard.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {

// The language's numeric value is the index: 1 and 2 share one name. Values outside the table,
// including negative ones, which turn into huge indices, give an empty name.
static std::string GetLanguageName(Language language) {
    // Must stay in the order of the Language enum; a new language needs an entry at its own
    // position.
    static constexpr int nameTextIds[] = {31600009, 31600010, 31600010, 31600049,
                                          31600063, 31600064, 31600065, 31600008};
    const auto index = size_t(language);
    return index < std::size(nameTextIds) ? LocaleControl::GetString(nameTextIds[index]) : "";
}

static void CopyUserCode() {
    constexpr int codeCopiedTextId = 31600047;
    constexpr float toastSeconds = 1;
    Toast::Active(LocaleControl::GetString(codeCopiedTextId), /*isTouchable=*/false, toastSeconds);
    host::Device::SetClipboard(LoginControl::AccountCode);
}

// Call once for each view, since binding the same event twice throws an exception.
void AccountSettings::Bind(SettingView& view, Popup& popup) {
    using enum SettingView::TouchEvent;
    // The sound and action are copied into the handler because they outlive this call; `view` is
    // used only while binding.
    const auto bindButton = [&view](SettingView::TouchEvent event, PopupSoundType sound, std::function<void()> action) {
        view.BindEvent(event, [sound, action] { PlaySound(sound), action(); });
    };
    // Wraps a routine without parameters so that every click starts a new coroutine. HelpUserCode
    // needs the popup and therefore has its own lambda below.
    const auto makeAction = [](host::Routine (*routine)()) {
        return [routine] { CoroutineTaskManager::AddTask(routine()); };
    };
    bindButton(UserCode, PopupSoundType::Small, &CopyUserCode);
    bindButton(HelpUserCode, PopupSoundType::Select,
               [popup = Ref(&popup)] { CoroutineTaskManager::AddTask(AccountSettings::HelpUserCode(popup)); });
    bindButton(Transfer, PopupSoundType::Select, makeAction(&AccountSettings::Transfer));
    // Inside this function, `Language` is the touch event brought in by `using enum`, not the
    // language type.
    bindButton(Language, PopupSoundType::Select, makeAction(&ChangeLanguage));
    bindButton(CacheDelete, PopupSoundType::Select, makeAction(&DeleteCache));
    bindButton(ResourceDownload, PopupSoundType::Select,
               [] { PresenterFactory::Open(PresenterFactory::Type::ResourceDownload); });
    view.Refresh({.userCode = LoginControl::AccountCode,
                  .currentLanguage = GetLanguageName(LocaleControl::LanguageBuiltInType()),
                  .hasLanguages = ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN)});
}

// Takes a Ref by value so that the coroutine keeps its own handle to the popup. The guard lives in
// the coroutine's frame and is released only after the notice has closed.
host::Routine AccountSettings::HelpUserCode(Ref<Popup> popup) {
    constexpr int userCodeTextId = 6081;
    const PopupHideGuard hideGuard(*popup);
    co_await CommonPopups::OpenNotice1BtnPopup(userCodeTextId);
}

host::Routine AccountSettings::ChangeLanguage() {
    constexpr int languageTextId = 6084;
    const Language currentLanguage = LocaleControl::LanguageBuiltInType();
    const auto selection = co_await Show<SelectLanguagePopup>({.texts = languageTextId, .language = currentLanguage});
    // The server is asked only if the player chose another language. Any response except OK ends
    // the routine before local settings change.
    if (!selection.isChanged || co_await UserControl::ChangeLanguage(selection.language) != ResponseCode::OK) co_return;
    // If the local language already matches the selection, no restart is needed.
    if (LocaleControl::LanguageBuiltInType() == selection.language) co_return;
    // Must come before the restart, so that the game comes back in the new language.
    LocaleControl::SetLanguageBuiltInType(selection.language);
    Restart::Open();
}

// Asks for confirmation, deletes the downloaded assets but keeps the preferences, and then resets
// the game.
host::Routine AccountSettings::DeleteCache() {
    constexpr int confirmationTextId = 6101, deletedTextId = 6102;
    if (!(co_await Show<MessagePopup>("Popup_Notice_2Btn", {}, confirmationTextId)).isOk) co_return;
    AssetControl::Uninstall(/*deletePreferences=*/false);
    // Waits until the player closes the notice; resetting earlier would cut it short.
    co_await CommonPopups::OpenNotice1BtnPopup(deletedTextId);
    SystemControl::Reset();
}

}
