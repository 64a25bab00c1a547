#pragma once
#include "foundation/setting.h"
#include "network/network_control.h"
#include "records/entity/account.h"
#include "shell/answer.h"

namespace velmorine {

// What comes of signing in with another service.
struct SignInResult {
    bool isSuccess = false, isUserCancel = false;
    std::string token = {};
};

// The ways to sign in: as a guest, whom only this device knows, or by an account of another service.
class AccountControl {
public:
    static inline PlatformChannel TempChannel = PlatformChannel::NONE;  // of the attempt that is under way
    static inline bool IsSilentSignIn = true;                           // the title asks the player nothing
    static constexpr Setting<PlatformChannel> SaveAccountChannel{"vbgnjueioplr",
                                                                 PlatformChannel::NONE};  // the account's
    static constexpr Setting<PlatformChannel> CacheAccountChannel{"hgyrrefdnjhku", PlatformChannel::NONE};  // last used
    static void ChangeSaveAccountChannel(PlatformChannel channel) { SaveAccountChannel = channel; }

    static const auto& TermsAdress() { return NetworkControl::manifest.TermsAdress; }
    static const auto& PolicyAddress() { return NetworkControl::manifest.PolicyAddress; }

    static host::Async<SignInResult> SignIn(PlatformChannel channel, bool isSilent);
    static void SignOut(PlatformChannel channel, PlatformChannel nextChannel, bool isSave);
    static void AllSignOut(PlatformChannel nextChannel, bool isSave);  // isSave: the next one becomes the account's
    static bool IsSignIn(PlatformChannel channel);
    static std::string GetSNSUniqueKey(PlatformChannel channel);  // empty unless signed in there
    static std::string GetSNSToken(PlatformChannel channel);

    struct Found {
        int code = 0;
        Authentication account = {};
    };
    static host::Async<Found> FindSNSAccount(PlatformChannel channel);  // the game's account that belongs to it
};

}
