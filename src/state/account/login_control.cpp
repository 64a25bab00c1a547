/*
 * Decides which account this device uses and signs its player in. SignUp() gets an account
 * registered on the server, then LoginAuto() passes the stored code and password to Login(), which
 * opens the player's data, runs LoginSteps and builds the result. AccountCode in the settings
 * selects the password file, so the two must belong to the same account. If the server rejects the
 * account, SignUp() and automatic sign-ins first try the passwords stored on this device, where
 * that is allowed, and then ask the player before giving the account up.
 */
#include "state/account/login_control.h"

#include "basic/locale_control.h"
#include "basic/version_control.h"
#include "foundation/log.h"
#include "host/device/device.h"
#include "host/services/reports.h"
#include "network/call.h"
#include "network/command/account.h"
#include "shell/popup/common_popup.h"
#include "shell/tracking_control.h"
#include "state/account/account_control.h"
#include "state/account/credentials.h"
#include "state/account/login_steps.h"
#include "wire/response_code.h"

namespace velmorine {

using namespace ResponseCode;

// Whether the server doesn't know the account or has rejected its password.
static bool IsUnknownAccountError(int code) { return code == NOT_EXIST_AUTH_INFO || code == NOT_EXIST_USER; }

static std::string GetLanguageName(Language language) {
    return language == Language::Korean ? "Korean" : language == Language::Japanese ? "Japanese" : "English";
}

// Reads the password file again at each call, so the result follows AccountCode at once. A missing
// and an unreadable password both give an empty string.
std::string LoginControl::LoginAccessToken() { return Credentials::LoadPassword(AccountCode).value_or(""); }

// Sets the settings directly, because SetupAccount() would write the credentials again, even over
// a corrupt file. With a corrupt file only the account code is certain; if the password is still
// unreadable later, LoginAuto() asks the player what to do.
void LoginControl::RestoreAccount() {
    if (!Preferences::IsFileMissing() || IsAccountExists()) return;
    const auto account = Credentials::LoadLatestAccount();
    if (!account) return;
    Log("settings lost: restored the account from {}", Credentials::GetAccountPath(account->userID));
    Auth = account->provider, AccountCode = account->userID;
    Preferences::Save();
}

bool LoginControl::SetupAccount(AuthProvider provider, std::string accountCode, std::string password) {
    // The password must be stored before AccountCode changes. Otherwise a failure here would leave
    // the device with an account that it has no password for.
    if (!Credentials::Save({.provider = provider, .userID = accountCode, .localPassword = password})) return false;
    Auth = provider, AccountCode = accountCode;
    Preferences::Save();
    host::Service<host::CrashReporter>()->SetUser(accountCode);
    return true;
}

// Resets everything that belongs to the account, including the transfer code and items not yet
// handed out. TransferUUID stays, because it identifies the device and not the account.
void LoginControl::ClearAccount() {
    UserControl::Close();
    Auth = AuthProvider::TEMP, AccountCode = "", TransferCode = "", TransferCreateAt = 0;
    AuthObjectId = 0, LastLoginedObjectId = 0;
    AccountControl::ChangeSaveAccountChannel(PlatformChannel::NONE);
    CreateNow = false, LoginProvideList.clear();
    Preferences::Save();
}

// If the data of the game's own server was copied from another computer, the server doesn't know this device's account.
// But the password of the copied account is also on this device now, so this switches to that account.
host::Async<bool> LoginControl::SwitchToKnownAccount() {
    if (!host::Device::hasOwnServer) co_return false;  // other servers must not see these passwords
    for (const auto& [userObjectId, provider, accountCode, password] : Credentials::LoadAll()) {
        // The `false` is where the other login requests pass CreateNow: these accounts already
        // exist.
        const auto response = co_await AccountCommand::login(provider, accountCode, password,
                                                             VersionControl::TargetDevice, false, TransferUUID);
        // Saving the credentials again also makes this the last saved account, so RestoreAccount()
        // would choose it and LoadAll() lists it first.
        if (response.isSucceed) co_return SetupAccount(provider, accountCode, password);
    }
    co_return false;
}

// Asks the player whether to replace this device's account with a new one. If they agree, signs out and removes the
// account from the device, but keeps its password.
host::Async<bool> LoginControl::ConfirmAndClearAccount() {
    // Tells the two reasons for coming here apart: the server has rejected a readable password, or
    // there is none to send. The log and the popup text depend on it.
    const bool hasPassword = !LoginAccessToken().empty();
    const std::string accountPath = Credentials::GetAccountPath(AccountCode);
    Log("{} {}", hasPassword ? "the server doesn't know the account in" : "no readable password in", accountPath);
    constexpr int unknownAccountTextId = 10100011, unreadablePasswordTextId = 10100012;
    const CommonPopup popup{"Popup_Exception_2Btn", hasPassword ? unknownAccountTextId : unreadablePasswordTextId,
                            CommonPopup::Urgent};
    if (!co_await popup.OpenWithValues({accountPath})) co_return false;
    ClearAccount();
    co_return true;
}

// Runs at most two passes. Example: the account exists, the server answers NOT_EXIST_USER, no
// stored password works and the player agrees to a new account. AccountCode is then empty, so the
// second pass creates an account and returns whatever SignUpStep2() gives. A positive
// skippedStepCount makes the first pass treat the account as existing.
host::Async<int> LoginControl::SignUp(int skippedStepCount) {
    for (;;) {
        const bool hasAccount = skippedStepCount > 0 || IsAccountExists();
        if (!hasAccount) {
            ClearAccount();
            const auto response = co_await AccountCommand::createAuthentication();
            if (!response.isSucceed) co_return response.code;
            const Authentication& account = response.result;
            if (!SetupAccount(account.provider, account.userID, account.localPassword)) co_return AUTH_INFO_CREATE_FAIL;
            CreateNow = true;
        }
        int code = co_await SignUpStep2();
        // The switch has changed Auth and AccountCode, so the registration is repeated for the new
        // account. An account created in this pass is never exchanged for another; its error goes
        // straight to the caller.
        if (hasAccount && IsUnknownAccountError(code) && co_await SwitchToKnownAccount()) code = co_await SignUpStep2();
        if (!hasAccount || !IsUnknownAccountError(code) || !co_await ConfirmAndClearAccount()) co_return code;
        skippedStepCount = 0;
    }
}

// Registers the current account on the server and stores the UUID that comes back. A successful
// response without JSON counts as OK and leaves TransferUUID as it was.
host::Async<int> LoginControl::SignUpStep2() {
    const auto response = co_await AccountCommand::createAccount(Auth, AccountCode, LoginAccessToken(),
                                                                 LocaleControl::LanguageBuiltInType(),
                                                                 VersionControl::TargetDevice, IgnoreAsset(CreateNow));
    if (!response.isSucceed) co_return response.code;
    if (AccountControl::TempChannel >= PlatformChannel::GOOGLE)
        AccountControl::CacheAccountChannel = AccountControl::TempChannel;
    if (!response.json) co_return OK;
    // Stored before `deleted` is checked, so the device keeps its UUID even if the account turns
    // out to have been transferred away.
    TransferUUID = response.result.UUID;
    Preferences::Save();
    co_return response.result.deleted.value_or(0) ? ALREADY_TRANSFERED_FROM_THIS_DEVICE : OK;
}

host::Async<LoginResult> LoginControl::LoginAuto() {
    if (!IsAccountExists()) co_return {EXCEPT};
    const std::string password = LoginAccessToken();
    if (password.empty()) {
        // The answer doesn't change the result. If the player agrees, AuthObjectId is 0 and the
        // next SignIn() goes through SignUp(); if not, the account stays and the next attempt asks
        // again.
        co_await ConfirmAndClearAccount();
        co_return {NOT_EXIST_AUTH_INFO};
    }
    co_return co_await Login(Auth, AccountCode, password, true);
}

host::Async<LoginResult> LoginControl::Login(AuthProvider provider, std::string accountCode, std::string password,
                                             bool isAutoLogin) {
    const auto response = co_await AccountCommand::login(provider, accountCode, password, VersionControl::TargetDevice,
                                                         CreateNow, TransferUUID);
    // Only a failed automatic sign-in closes the player's data or touches the account. If the
    // player entered another account and it was rejected, the current one stays in use.
    if (!response.isSucceed) {
        if (isAutoLogin) UserControl::Close();
        if (isAutoLogin && IsUnknownAccountError(response.code)) {
            if (co_await SwitchToKnownAccount()) co_return co_await LoginAuto();
            co_await ConfirmAndClearAccount();
        }
        // Callers can tell these four codes apart; the rest are reported as EXCEPT.
        const bool isSpecificError = IsUnknownAccountError(response.code) || response.code == AUTH_PROVIDER_FAIL ||
                                     response.code == ALREADY_TRANSFERED_FROM_THIS_DEVICE;
        co_return LoginStepFinal(isSpecificError ? response.code : EXCEPT);
    }
    // The account is stored only after the server has accepted it, so a mistyped password can't
    // replace a working account.
    if (!isAutoLogin && !SetupAccount(provider, accountCode, password)) co_return LoginStepFinal(EXCEPT);
    // Set before the steps run. If a step fails, IsLoginAvailable() is still true, so the next
    // SignIn() skips SignUp().
    LastLoginedObjectId = response.result.user.objectId, AuthObjectId = response.result.authObjectID, CreateNow = false;
    // The exchange resets TempChannel, so a later sign-in can't save the same choice again.
    const PlatformChannel channel = std::exchange(AccountControl::TempChannel, PlatformChannel::NONE);
    if (channel >= PlatformChannel::GUEST) AccountControl::ChangeSaveAccountChannel(channel);
    Preferences::Save();

    UserControl::Open(response.result.user);
    UserControl::IsForcedGetMileage = true;
    const int code = co_await LoginSteps::Run();
    if (code == OK) Log("player {} signed in", UserControl::ObjectId());
    else UserControl::Close();  // signs out again, because one of the steps has failed
    co_return LoginStepFinal(code);
}

// Hands over the collected items and empties the list, so they appear in one result only. The
// early returns of LoginAuto() don't come through here and leave the list for a later sign-in.
LoginResult LoginControl::LoginStepFinal(int code) {
    TrackingControl::SetCustomCohort(4, GetLanguageName(LocaleControl::LanguageBuiltInType()));
    return {code, std::exchange(LoginProvideList, {})};
}

void LoginControl::AddProvideList(const std::vector<RecentProvide>& provides) {
    LoginProvideList.insert(LoginProvideList.end(), provides.begin(), provides.end());
}

// Works only while the player is signed in, and runs no LoginSteps: just the ids are taken from
// the response. If the request fails, the player is signed out.
host::Async<int> LoginControl::UpdateAccessToken() {
    if (!IsAccountExists() || !IsLogined()) co_return EXCEPT;
    const auto response = co_await AccountCommand::login(Auth, AccountCode, LoginAccessToken(),
                                                         VersionControl::TargetDevice, CreateNow, TransferUUID)
                              .Prioritize();
    if (!response.isSucceed) {
        UserControl::Close();
        co_return EXCEPT;
    }
    LastLoginedObjectId = response.result.user.objectId, AuthObjectId = response.result.authObjectID, CreateNow = false;
    co_return OK;
}

}
