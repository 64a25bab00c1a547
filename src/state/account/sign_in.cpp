#include "state/account/sign_in.h"

#include "basic/locale_control.h"
#include "basic/version_control.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "masterdata/player/ask.h"
#include "masterdata/player/user_control.h"
#include "network/api_except_control.h"
#include "network/call.h"
#include "network/command/account.h"
#include "network/network_control.h"
#include "shell/popup/common_popup.h"
#include "state/account/credentials.h"
#include "state/account/login_control.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"

namespace velmorine {
namespace {

constexpr const char *kAccount = "vjckkjd", *kProvider = "adkjsad", *kDevice = "aksdjbsajkdasjd";

std::string Password() { return Credentials::PasswordOf(AccountCode()).value_or(""); }
AuthProvider Provider() { return static_cast<AuthProvider>(Preferences::GetInt(kProvider)); }

auto Login(bool isNew) {
    return AccountCommand::login(Provider(), AccountCode(), Password(), VersionControl::TargetDevice, isNew,
                                 Preferences::GetText(kDevice));
}

host::Async<bool> SignUp() {
    auto made = co_await AccountCommand::createAuthentication().setExternalOption(ApiExceptControl::FLAG_IGNORE);
    if (!made.isSucceed || !Credentials::Keep(made.result)) co_return false;
    auto account =
        co_await AccountCommand::createAccount(made.result.provider, made.result.userID, made.result.localPassword,
                                               LocaleControl::LanguageBuiltInType(), VersionControl::TargetDevice, true)
            .setExternalOption(ApiExceptControl::FLAG_IGNORE);
    if (!account.isSucceed) co_return false;
    Preferences::SetText(kAccount, made.result.userID);
    Preferences::SetInt(kProvider, static_cast<int>(made.result.provider));
    Preferences::SetText(kDevice, account.result.UUID);
    Preferences::Save();
    co_return true;
}

// The player's cards, and the book, which has to know them all.
host::Async<bool> BringCards() {
    const int64_t me = UserControl::ObjectId();
    if (co_await InventoryControl::GetCardList(me) != ResponseCode::OK) co_return false;
    InventoryControl::Open();
    if ((co_await CardBookControl::GetList(me)).code != ResponseCode::OK) co_return false;
    co_return co_await CardBookControl::Regist(InventoryControl::CardMap) == ResponseCode::OK;
}

host::Async<bool> Enter(network::Player player) {
    UserControl::Open(player);
    NetworkControl::StoreServerType();
    if (!co_await BringCards()) {
        UserControl::Close();
        co_return false;
    }
    Log("player {} is in", UserControl::ObjectId());
    co_return true;
}

// Nobody gets another account without a word. The one he had stays on the device.
Answer<bool> BeginsAnew(bool isReadable) {
    const std::string file = Credentials::FileOf(AccountCode());
    Log("{} {}", isReadable ? "the server does not know the account in" : "there is no password to be read in", file);
    constexpr int unknown = 10100011, unreadable = 10100012;
    return CommonPopup{"Popup_Exception_2Btn", isReadable ? unknown : unreadable, CommonPopup::Urgent}.With({file});
}

}

std::string AccountCode() { return Preferences::GetText(kAccount); }

host::Async<bool> SignIn() {
    for (bool isNew = !IsAccountExists();; isNew = true) {
        if (isNew && !co_await SignUp()) co_return false;
        const bool isReadable = !Password().empty();
        if (isReadable) {
            auto login = co_await Login(isNew).setExternalOption(ApiExceptControl::FLAG_IGNORE);
            if (login.isSucceed) co_return co_await Enter(login.result.user);
            const bool isForgotten =
                login.code == ResponseCode::NOT_EXIST_AUTH_INFO || login.code == ResponseCode::NOT_EXIST_USER;
            if (isNew || !isForgotten) co_return false;
        }
        if (!co_await BeginsAnew(isReadable)) co_return false;
    }
}

Answer<int> LoginControl::IssueTransferTicket(std::string password) {
    return Ask(AccountCommand::IssueTransferTicket(Provider(), AccountCode(), Password(), password),
               [](const Transfer& ticket) { Preferences::SetText("asdwqzzzc", ticket.transferCode); });
}

host::Routine RenewToken() {
    if (!IsAccountExists() || !UserControl::IsOpened()) co_return;
    const auto login = co_await Login(false).AtFront();
    if (!login.isSucceed) UserControl::Close();
}

}
