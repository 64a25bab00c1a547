#include "shared_ui/settings/account_settings.h"

#include "basic/config_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "host/device/device.h"
#include "masterdata/asset_control.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/settings/select_language_popup.h"
#include "shell/overlay/toast.h"
#include "shell/popup/hidden_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {

static std::string NameOf(Language language) {
    static constexpr int names[] = {31600009, 31600010, 31600010, 31600049, 31600063, 31600064, 31600065, 31600008};
    const auto index = size_t(language);
    return index < std::size(names) ? LocaleControl::GetString(names[index]) : "";
}

static void CopyUserCode() {
    Toast::Active(LocaleControl::GetString(31600047), false, 1);
    host::Device::SetClipboard(LoginControl::AccountCode);
}

void AccountSettings::Bind(SettingView& view, Popup& popup) {
    using enum SettingView::TouchEvent;
    const auto on = [&view](SettingView::TouchEvent event, PopupSoundType sound, std::function<void()> act) {
        view.BindEvent(event, [sound, act] { PlaySound(sound), act(); });
    };
    const auto start = [](host::Routine (*flow)()) { return [flow] { CoroutineTaskManager::AddTask(flow()); }; };
    on(UserCode, PopupSoundType::Small, &CopyUserCode);
    on(HelpUserCode, PopupSoundType::Select,
       [popup = Ref(&popup)] { CoroutineTaskManager::AddTask(AccountSettings::HelpUserCode(popup)); });
    on(Transfer, PopupSoundType::Select, start(&AccountSettings::Transfer));
    on(Language, PopupSoundType::Select, start(&ChangeLanguage));
    on(CacheDelete, PopupSoundType::Select, start(&DeleteCache));
    on(ResourceDownload, PopupSoundType::Select,
       [] { PresenterFactory::Open(PresenterFactory::Type::ResourceDownload); });
    view.Refresh({.userCode = LoginControl::AccountCode,
                  .currentLanguage = NameOf(LocaleControl::LanguageBuiltInType()),
                  .hasLanguages = ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN)});
}

host::Routine AccountSettings::HelpUserCode(Ref<Popup> popup) {
    const HiddenPopup hidden(*popup);
    co_await CommonPopups::OpenNotice1BtnPopup(6081);
}

host::Routine AccountSettings::ChangeLanguage() {
    const Language before = LocaleControl::LanguageBuiltInType();
    const auto chosen = co_await Show<SelectLanguagePopup>({.texts = 6084, .language = before});
    if (!chosen.isChanged || co_await UserControl::ChangeLanguage(chosen.language) != ResponseCode::OK) co_return;
    if (LocaleControl::LanguageBuiltInType() == chosen.language) co_return;
    LocaleControl::SetLanguageBuiltInType(chosen.language);
    Restart::Open();
}

host::Routine AccountSettings::DeleteCache() {
    if (!(co_await Show<MessagePopup>("Popup_Notice_2Btn", {}, 6101)).isOk) co_return;
    AssetControl::Uninstall(false);
    co_await CommonPopups::OpenNotice1BtnPopup(6102);
    SystemControl::Reset();
}

}
