/*
 * Signs players in and out through host::SocialSignIn and answers for channels without an external
 * service itself. The key and token are read from the service's current account each time, so no
 * copy here can become outdated. FindSNSAccount() sends both to the server and therefore needs a
 * completed sign-in.
 */
#include "state/account/account_control.h"

#include "host/services/social.h"
#include "network/call.h"
#include "network/command/account.h"
#include "wire/response_code.h"

namespace velmorine {

// Relies on the order of PlatformChannel: external services start at GOOGLE.
static bool IsExternalService(PlatformChannel channel) { return channel >= PlatformChannel::GOOGLE; }
static host::SocialSignIn& SocialService() { return *host::Service<host::SocialSignIn>(); }

host::Async<SignInResult> AccountControl::SignIn(PlatformChannel channel, bool isSilent) {
    if (!IsExternalService(channel)) co_return {.isSuccess = channel == PlatformChannel::GUEST};
    const bool isInteractive = channel == PlatformChannel::FACEBOOK;
    // Facebook reuses an existing sign-in. Otherwise the service is asked to sign in, and never
    // silently for this channel.
    if (isInteractive && IsSignIn(channel)) co_return {.isSuccess = true, .token = GetSNSToken(channel)};
    const auto signInResult = co_await SocialService().SignIn(int(channel), isSilent && !isInteractive);
    if (signInResult.cancelled) co_return {.isUserCancel = true};
    // An account without an ID counts as a failure, which callers can tell from a cancellation by
    // isUserCancel.
    co_return {.isSuccess = !signInResult.account.id.empty(), .token = signInResult.account.token};
}

void AccountControl::SignOut(PlatformChannel channel, PlatformChannel nextChannel, bool isSave) {
    if (IsExternalService(channel)) SocialService().SignOut(int(channel));
    if (isSave) SaveAccountChannel = nextChannel;
}

// If neither service is signed in, SignOut() isn't called, so `nextChannel` isn't stored even if
// `isSave` is true.
void AccountControl::AllSignOut(PlatformChannel nextChannel, bool isSave) {
    for (auto channel : {PlatformChannel::GOOGLE, PlatformChannel::FACEBOOK})
        if (IsSignIn(channel)) SignOut(channel, nextChannel, isSave);
}

bool AccountControl::IsSignIn(PlatformChannel channel) { return !GetSNSUniqueKey(channel).empty(); }
std::string AccountControl::GetSNSUniqueKey(PlatformChannel channel) {
    return IsExternalService(channel) ? SocialService().CurrentAccount(int(channel)).id : "";
}
std::string AccountControl::GetSNSToken(PlatformChannel channel) {
    return IsExternalService(channel) ? SocialService().CurrentAccount(int(channel)).token : "";
}

host::Async<AccountControl::FoundAccount> AccountControl::FindSNSAccount(PlatformChannel channel) {
    const std::string uniqueKey = GetSNSUniqueKey(channel), token = GetSNSToken(channel);
    // No request is sent unless both values are present.
    if (uniqueKey.empty() || token.empty()) co_return {ResponseCode::EXCEPT};
    auto response = co_await AccountCommand::findSNSAccount(channel, uniqueKey, token);
    if (!response.isSucceed) co_return {response.code};
    co_return {ResponseCode::OK, response.result};
}

}
