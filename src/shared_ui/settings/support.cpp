/*
 * Connects the buttons of the support page to their actions: web pages, other screens, popups and
 * a mail to customer service. Bind registers one action for each touch event. Actions that have to
 * wait for something run as coroutine tasks, so the click handler itself returns at once.
 */
#include "shared_ui/settings/support.h"

#include "basic/version_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/number_text.h"
#include "host/device/device.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/credits/credit_popup.h"
#include "shared_ui/mail.h"
#include "shared_ui/view_control.h"
#include "shell/popup/ingame_currency_popup.h"
#include "shell/popup/popup_hide_guard.h"
#include "shell/presenter/presenter_factory.h"
#include "state/account/login_control.h"

#include <fmt/format.h>

namespace velmorine {

using Presenter = PresenterFactory::Type;
using StringExtension::ToCommaSeparatedStringI;

// The guard is a local of the coroutine, so it lasts until the awaited help screen has finished.
// Taking the popup as a Ref by value keeps the reference in the coroutine's own frame.
static host::Routine ShowHelp(Ref<Popup> popup) {
    const PopupHideGuard hideGuard(*popup);
    co_await PresenterFactory::Run(Presenter::Help);
}

void Support::Bind(SupportView& view, Popup& popup) {
    constexpr int termsAddressTextId = 105, privacyAddressTextId = 108;
    using enum SupportView::TouchEvent;
    // Each action is stored by value, because it runs long after Bind has returned. The select
    // sound plays before the action.
    const auto bindButton = [&view](SupportView::TouchEvent event, std::function<void()> action) {
        view.BindEvent(event, [action] { PlaySound(PopupSoundType::Select), action(); });
    };
    bindButton(Customer, [] { CoroutineTaskManager::AddTask(MailToCustomerService()); });
    bindButton(Terms, [] { ViewControl::OpenWebBrowser(LocaleControl::GetString(termsAddressTextId)); });
    bindButton(Privacy, [] { ViewControl::OpenWebBrowser(LocaleControl::GetString(privacyAddressTextId)); });
    bindButton(Rights, [] { PresenterFactory::Open(Presenter::Rights); });
    // Captures a Ref, since the parameter `popup` is out of scope by the time the button is
    // clicked.
    bindButton(Help, [popup = Ref(&popup)] { CoroutineTaskManager::AddTask(ShowHelp(popup)); });
    bindButton(Credit, [] { CoroutineTaskManager::AddTask(ShowDiamondBalance()); });
    bindButton(Staff, [] { Popup::Open(CreditPopup::layout, Popup::Param{}); });
}

host::Routine Support::MailToCustomerService() {
    constexpr int noAddressTextId = 6122, addressTextId = 20403119, subjectTextId = 39990008, bodyTextId = 39990009;
    const std::string recipient = LocaleControl::GetString(addressTextId);
    // Without an address in the texts there is nobody to write to, so the player gets a notice and
    // no mail is composed.
    if (recipient.empty()) {
        co_await ViewControl::OpenNotice1BtnPopup(noAddressTextId);
        co_return;
    }
    // The translated introduction comes first. The labels after it are fixed, so the details look
    // the same whatever language the player uses.
    const std::string mailBody =
        fmt::format("{}\nOS:{}\nDeviceModel:{}\nVersion:{}\nNickname:{}\nUserCode:{}\n", GetMailText(bodyTextId),
                    host::Device::SystemName(), host::Device::ModelName(), VersionControl::VersionString(),
                    UserControl::Nickname(), LoginControl::AccountCode.Get());
    co_await ComposeMail(recipient, LocaleControl::GetString(subjectTextId), mailBody);
}

host::Routine Support::ShowDiamondBalance() {
    constexpr int diamondsTextId = 39990005, freeDiamondsTextId = 39990007, paidDiamondsTextId = 39990006,
                  buttonTextId = 6033;
    IngameCurrencyPopup::Param param;
    param.title = LocaleControl::GetString(diamondsTextId);
    param.btnOkText = LocaleControl::GetString(buttonTextId, LocaleType::Button, 0);
    param.titleFreeCurrency = LocaleControl::GetString(freeDiamondsTextId);
    param.freeCurrencyValue = ToCommaSeparatedStringI(UserControl::FreeDiamond());
    // The fields named conpensation carry the paid diamonds here, so swapping them with the free
    // fields would mislabel both balances.
    param.titleConpensationCurrency = LocaleControl::GetString(paidDiamondsTextId);
    param.conpensationCurrencyValue = ToCommaSeparatedStringI(UserControl::PaidDiamond());
    co_await Show<IngameCurrencyPopup>("Popup_Ingame_Currency", param);
}

}
