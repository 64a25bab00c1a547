#include "state/account/sign_in.h"

#include "basic/locale_control.h"
#include "basic/version_control.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "masterdata/player/ask.h"
#include "masterdata/player/user_control.h"
#include "network/api_except_control.h"
#include "network/call.h"
#include "network/command/account.h"
#include "network/network_control.h"
#include "state/account/login_control.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"

#include <filesystem>

namespace velmorine {
namespace {

constexpr const char *kAccount = "vjckkjd", *kProvider = "adkjsad", *kDevice = "aksdjbsajkdasjd";

std::string PasswordFile() { return Folders::persistent + "private/675tgh"; }
std::string Password() { return io::Storage::ReadAllText(PasswordFile()).value_or(""); }
bool KeepPassword(const std::string& password) {
    namespace fs = std::filesystem;
    std::error_code error;
    const std::string folder = fs::path(PasswordFile()).parent_path();
    fs::create_directories(folder, error);
    fs::permissions(folder, fs::perms::owner_all, error);
    return !error && io::Storage::WriteAllText(PasswordFile(), password) == io::Storage::OK;
}

AuthProvider Provider() { return static_cast<AuthProvider>(Preferences::GetInt(kProvider)); }

auto Login(bool isNew) {
    return AccountCommand::login(Provider(), AccountCode(), Password(), VersionControl::TargetDevice, isNew,
                                 Preferences::GetText(kDevice));
}

host::Async<bool> SignUp() {
    auto made = co_await AccountCommand::createAuthentication().setExternalOption(ApiExceptControl::FLAG_IGNORE);
    if (!made.isSucceed || !KeepPassword(made.result.localPassword)) co_return false;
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

}

std::string AccountCode() { return Preferences::GetText(kAccount); }

host::Async<bool> SignIn() {
    for (const bool isNew : {!IsAccountExists(), true}) {
        if (isNew && !co_await SignUp()) co_return false;
        auto login = co_await Login(isNew).setExternalOption(ApiExceptControl::FLAG_IGNORE);
        if (login.isSucceed) {
            UserControl::Open(login.result.user);
            NetworkControl::StoreServerType();
            if (!co_await BringCards()) {
                UserControl::Close();
                co_return false;
            }
            Log("player {} is in", UserControl::ObjectId());
            co_return true;
        }
        const bool isForgotten =
            login.code == ResponseCode::NOT_EXIST_AUTH_INFO || login.code == ResponseCode::NOT_EXIST_USER;
        if (isNew || !isForgotten) co_return false;
    }
    co_return false;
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
