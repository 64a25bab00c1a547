#include "shared_ui/settings/support.h"

#include "basic/version_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/number_text.h"
#include "host/device/device.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/credits/credit_popup.h"
#include "shared_ui/mail.h"
#include "shared_ui/view_control.h"
#include "shell/popup/hidden_popup.h"
#include "shell/popup/ingame_currency_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "state/account/login_control.h"

#include <fmt/format.h>

namespace velmorine {

using Presenter = PresenterFactory::Type;
using StringExtension::ToCommaSeparatedStringI;

static host::Routine ShowHelp(Ref<Popup> popup) {
    const HiddenPopup hidden(*popup);
    co_await PresenterFactory::Run(Presenter::Help);
}

void Support::Bind(SupportView& view, Popup& popup) {
    using enum SupportView::TouchEvent;
    const auto on = [&view](SupportView::TouchEvent event, std::function<void()> act) {
        view.BindEvent(event, [act] { PlaySound(PopupSoundType::Select), act(); });
    };
    on(Customer, [] { CoroutineTaskManager::AddTask(MailToCustomerService()); });
    on(Terms, [] { ViewControl::OpenWebBrowser(LocaleControl::GetString(105)); });
    on(Privacy, [] { ViewControl::OpenWebBrowser(LocaleControl::GetString(108)); });
    on(Rights, [] { PresenterFactory::Open(Presenter::Rights); });
    on(Help, [popup = Ref(&popup)] { CoroutineTaskManager::AddTask(ShowHelp(popup)); });
    on(Credit, [] { CoroutineTaskManager::AddTask(ShowDiamonds()); });
    on(Staff, [] { Popup::Open(CreditPopup::layout, Popup::Param{}); });
}

host::Routine Support::MailToCustomerService() {
    constexpr int nobodyThere = 6122;
    const std::string receiver = LocaleControl::GetString(20403119);
    if (receiver.empty()) {
        co_await ViewControl::OpenNotice1BtnPopup(nobodyThere);
        co_return;
    }
    const std::string details =
        fmt::format("{}\nOS:{}\nDeviceModel:{}\nVersion:{}\nNickname:{}\nUserCode:{}\n", MailText(39990009),
                    host::Device::System(), host::Device::Model(), VersionControl::VersionString(),
                    UserControl::Nickname(), LoginControl::AccountCode.Get());
    co_await OpenMail(receiver, LocaleControl::GetString(39990008), details);
}

host::Routine Support::ShowDiamonds() {
    IngameCurrencyPopup::Param param;
    param.title = LocaleControl::GetString(39990005),
    param.btnOkText = LocaleControl::GetString(6033, LocaleType::Button, 0);
    param.titleFreeCurrency = LocaleControl::GetString(39990007),
    param.freeCurrencyValue = ToCommaSeparatedStringI(UserControl::FreeDiamond());
    param.titleConpensationCurrency = LocaleControl::GetString(39990006);
    param.conpensationCurrencyValue = ToCommaSeparatedStringI(UserControl::PaidDiamond());
    co_await Show<IngameCurrencyPopup>("Popup_Ingame_Currency", param);
}

}
