#pragma once
#include "foundation/setting.h"
#include "network/network_control.h"
#include "records/entity/account.h"
#include "shell/answer.h"

namespace velmorine {

struct SignInResult {
    bool isSuccess = false, isUserCancel = false;
    std::string token = {};
};

// Signs players in to external services such as Google and remembers how they sign in.
class AccountControl {
public:
    static inline PlatformChannel TempChannel = PlatformChannel::NONE;  // how the player is currently signing in
    // Whether external services should sign the player in without asking. Ignored for Facebook.
    static inline bool IsSilentSignIn = true;
    // How the player signs in to this device's account.
    static constexpr Setting<PlatformChannel> SaveAccountChannel{"vbgnjueioplr", PlatformChannel::NONE};
    // An external service that the player has signed in to before. It is kept when they sign out.
    static constexpr Setting<PlatformChannel> CacheAccountChannel{"hgyrrefdnjhku", PlatformChannel::NONE};
    static void ChangeSaveAccountChannel(PlatformChannel channel) { SaveAccountChannel = channel; }

    static const auto& TermsAdress() { return NetworkControl::manifest.TermsAdress; }
    static const auto& PolicyAddress() { return NetworkControl::manifest.PolicyAddress; }

    static host::Async<SignInResult> SignIn(PlatformChannel channel, bool isSilent);
    // Signs out and, if `isSave` is true, stores `nextChannel` in SaveAccountChannel.
    static void SignOut(PlatformChannel channel, PlatformChannel nextChannel, bool isSave);
    static void AllSignOut(PlatformChannel nextChannel, bool isSave);
    static bool IsSignIn(PlatformChannel channel);
    // These functions return an empty string if the player isn't signed in to the service.
    static std::string GetSNSUniqueKey(PlatformChannel channel);
    static std::string GetSNSToken(PlatformChannel channel);

    struct FoundAccount {
        int code = 0;
        Authentication account = {};
    };
    // Looks up the game account that is linked to the player's external account.
    static host::Async<FoundAccount> FindSNSAccount(PlatformChannel channel);
};

}
