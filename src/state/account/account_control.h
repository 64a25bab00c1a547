#pragma once
#include "foundation/setting.h"
#include "network/network_control.h"
#include "records/entity/account.h"
#include "shell/answer.h"

namespace velmorine {

// The result of signing in with another service.
struct SignInResult {
    bool isSuccess = false, isUserCancel = false;
    std::string token = {};
};

// The ways to sign in: as a guest, who is only known to this device, or with an account of another service.
class AccountControl {
public:
    static inline PlatformChannel TempChannel = PlatformChannel::NONE;  // used by the sign-in attempt in progress
    static inline bool IsSilentSignIn = true;                           // sign in without asking the player
    static constexpr Setting<PlatformChannel> SaveAccountChannel{"vbgnjueioplr",
                                                                 PlatformChannel::NONE};  // used by the current account
    static constexpr Setting<PlatformChannel> CacheAccountChannel{"hgyrrefdnjhku", PlatformChannel::NONE};  // last used
    static void ChangeSaveAccountChannel(PlatformChannel channel) { SaveAccountChannel = channel; }

    static const auto& TermsAdress() { return NetworkControl::manifest.TermsAdress; }
    static const auto& PolicyAddress() { return NetworkControl::manifest.PolicyAddress; }

    static host::Async<SignInResult> SignIn(PlatformChannel channel, bool isSilent);
    static void SignOut(PlatformChannel channel, PlatformChannel nextChannel, bool isSave);
    static void AllSignOut(PlatformChannel nextChannel, bool isSave);  // isSave: stores `nextChannel` for the account
    static bool IsSignIn(PlatformChannel channel);
    static std::string GetSNSUniqueKey(PlatformChannel channel);  // empty unless signed in there
    static std::string GetSNSToken(PlatformChannel channel);

    struct Found {
        int code = 0;
        Authentication account = {};
    };
    static host::Async<Found> FindSNSAccount(PlatformChannel channel);  // finds the game account linked to it
};

}
