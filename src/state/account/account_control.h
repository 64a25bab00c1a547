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

// Ways to sign in: as a guest, or through an external service such as Google.
class AccountControl {
public:
    static inline PlatformChannel TempChannel = PlatformChannel::NONE;  // channel of the current sign-in attempt
    // Whether to sign in without asking the player. Ignored for Facebook.
    static inline bool IsSilentSignIn = true;
    // The channel that the current account uses.
    static constexpr Setting<PlatformChannel> SaveAccountChannel{"vbgnjueioplr", PlatformChannel::NONE};
    // An external service that the player has used before, even if they have signed out since.
    static constexpr Setting<PlatformChannel> CacheAccountChannel{"hgyrrefdnjhku", PlatformChannel::NONE};
    static void ChangeSaveAccountChannel(PlatformChannel channel) { SaveAccountChannel = channel; }

    static const auto& TermsAdress() { return NetworkControl::manifest.TermsAdress; }
    static const auto& PolicyAddress() { return NetworkControl::manifest.PolicyAddress; }

    static host::Async<SignInResult> SignIn(PlatformChannel channel, bool isSilent);
    // Signs out, and stores `nextChannel` in SaveAccountChannel if `isSave` is true.
    static void SignOut(PlatformChannel channel, PlatformChannel nextChannel, bool isSave);
    static void AllSignOut(PlatformChannel nextChannel, bool isSave);
    static bool IsSignIn(PlatformChannel channel);
    // Returns an empty text if the player isn't signed in with this external service.
    static std::string GetSNSUniqueKey(PlatformChannel channel);
    static std::string GetSNSToken(PlatformChannel channel);

    struct FoundAccount {
        int code = 0;
        Authentication account = {};
    };
    // Finds the game account linked to the player's external account.
    static host::Async<FoundAccount> FindSNSAccount(PlatformChannel channel);
};

}
