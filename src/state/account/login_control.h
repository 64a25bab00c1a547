#pragma once
#include "basic/tunables/login.h"
#include "foundation/setting.h"
#include "masterdata/player/user_control.h"
#include "network/network_control.h"
#include "records/entity/rewards.h"
#include "state/account/sequential_login.h"

namespace velmorine {

// The result of signing in: ResponseCode::OK or an error code, and the items passed to AddProvideList().
struct LoginResult {
    int code = 0;
    std::vector<RecentProvide> rewards = {};
};

// Creates this device's account, signs the player in, and transfers accounts between devices.
class LoginControl : public LoginTunables {
public:
    static bool IsLogined() { return UserControl::IsOpened(); }
    static int FinalTermsAndPolicyVersion() { return NetworkControl::manifest.FinalTermsAndPolicyVersion; }

    // Settings stored on this device. The password is stored separately (credentials.h).
    static constexpr Setting<std::string> AccountCode{"vjckkjd"};  // empty if there is no account
    static constexpr Setting<AuthProvider> Auth{"adkjsad"};
    // Ids from the last successful sign-in. Both are 0 if there was none, and after ClearAccount().
    static constexpr Setting<int64_t> AuthObjectId{"gsdkln23r8yu9"};
    static constexpr Setting<int64_t> LastLoginedObjectId{"fkgiruw2k3i3"};
    // The number of paid diamonds when GetPaidDiamond() last succeeded.
    static constexpr Setting<int> LocalPaidDiamond{"addlqmrnjejwe"};
    static constexpr Setting<std::string> TransferCode{"asdwqzzzc"};     // last code issued or redeemed for the account
    static constexpr Setting<int64_t> TransferCreateAt{"asdwqzzzc_at"};  // when TransferCode was issued, in Unix ms
    static constexpr Setting<std::string> TransferUUID{"aksdjbsajkdasjd"};  // identifies this device to the server
    // The latest version of the terms that the player has accepted; -1 if they haven't accepted any.
    static constexpr Setting<int> TermsAndPolicyVersion{"gjr84ijd903iodxj", -1};
    static constexpr Setting<uint64_t> SequentialLoginID{"qkwnvn34kmewk321a"};
    static constexpr Setting<bool> IsFinishedTutorialSkip{"kjhgfiuytr"};  // first timing calibration done or skipped
    static constexpr Setting<bool> IsFinishedFirstNickName{"uytjhgnbvz"};
    // The player's place in the sign-in queue; empty if there is no queue.
    static inline std::optional<SequentialLogin> SequentialLoginData;
    // True from the first timing calibration until the title screen loads.
    static inline bool IsFinishedFirstAutoSync = false;

    static bool IsAccountExists() { return !AccountCode.Get().empty(); }
    static bool IsLoginAvailable() { return AuthObjectId != 0; }
    static bool IsExistLastLoginedObjectId() { return LastLoginedObjectId != 0; }
    static bool IsGuestMember() { return Auth == AuthProvider::TEMP; }
    static bool IsRegularMember() { return !IsGuestMember(); }

    // If the settings file is missing or invalid, restores the account that was saved last. Otherwise, restores
    // nothing, because the player may have removed the account on purpose.
    static void RestoreAccount();

    // Makes this the device's account and stores its password. If the password can't be stored, changes nothing and
    // returns false.
    static bool SetupAccount(AuthProvider provider, std::string accountCode, std::string password);
    static void ClearAccount();  // signs out and removes the account from this device, except for its password

    // Creates an account. If the device already has one, only completes its registration on the server. An existing
    // account is never replaced without asking the player.
    static host::Async<int> SignUp(int skippedStepCount = 0);

    // These functions sign in and load the player's data (login_steps.h). `LoginAuto` uses this device's account. If
    // `Login` is given another account, that becomes this device's account.
    static host::Async<LoginResult> LoginAuto();
    static host::Async<LoginResult> Login(AuthProvider provider, std::string accountCode, std::string password,
                                          bool isAutoLogin = false);
    static void AddProvideList(const std::vector<RecentProvide>& provides);  // adds items to the next LoginResult
    // Signs in again to get a new access token. Sends this request before all others that are waiting.
    static host::Async<int> UpdateAccessToken();

    static Answer<int> GetPaidDiamond();  // loads the number of paid diamonds into LocalPaidDiamond

    // To transfer an account, the old device requests a transfer code, which the player enters on the new device. The
    // old device can still use the account until the player has signed in on the new one.
    static constexpr int TransferMaxIdLength = 16;
    static Answer<int> IssueTransferTicket(std::string password);  // updates TransferCode
    static Answer<int> PrepareTransfer(std::string transferID, std::string password);
    static host::Async<int> ExecuteTransfer(std::string transferID, std::string password);

private:
    static inline bool CreateNow = false;  // true from the creation of an account until its first sign-in
    static inline std::vector<RecentProvide> LoginProvideList;
    static std::string LoginAccessToken();
    static host::Async<int> SignUpStep2();
    static host::Async<bool> ConfirmAndClearAccount();
    static host::Async<bool> SwitchToKnownAccount();
    static LoginResult LoginStepFinal(int code);  // called at the end of Login(), even if signing in has failed
};

}
