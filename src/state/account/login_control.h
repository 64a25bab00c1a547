#pragma once
#include "basic/tunables/login.h"
#include "foundation/setting.h"
#include "masterdata/player/user_control.h"
#include "network/network_control.h"
#include "records/entity/rewards.h"
#include "state/account/sequential_login.h"

namespace velmorine {

// The result of signing in: ResponseCode::OK or an error code, and the items received while signing in.
struct LoginResult {
    int code = 0;
    std::vector<RecentProvide> provides = {};
};

// Creates this device's account, signs in with it, and transfers accounts between devices.
class LoginControl : public LoginTunables {
public:
    static bool IsLogined() { return UserControl::IsOpened(); }
    static int FinalTermsAndPolicyVersion() { return NetworkControl::manifest.FinalTermsAndPolicyVersion; }

    // Settings on this device. The password is stored separately (credentials.h).
    static constexpr Setting<std::string> AccountCode{"vjckkjd"};  // empty if there is no account
    static constexpr Setting<AuthProvider> Auth{"adkjsad"};
    // Ids from the last sign-in on this device. Both are 0 before that, and after ClearAccount().
    static constexpr Setting<int64_t> AuthObjectId{"gsdkln23r8yu9"};
    static constexpr Setting<int64_t> LastLoginedObjectId{"fkgiruw2k3i3"};
    // Number of paid diamonds, as of the last GetPaidDiamond().
    static constexpr Setting<int> LocalPaidDiamond{"addlqmrnjejwe"};
    static constexpr Setting<std::string> TransferCode{"asdwqzzzc"};     // last code issued or redeemed for the account
    static constexpr Setting<int64_t> TransferCreateAt{"asdwqzzzc_at"};  // when that code was issued, in Unix ms
    static constexpr Setting<std::string> TransferUUID{"aksdjbsajkdasjd"};  // identifies this device to the server
    // Last version of the terms that the player has accepted; -1 if none.
    static constexpr Setting<int> TermsAndPolicyVersion{"gjr84ijd903iodxj", -1};
    static constexpr Setting<uint64_t> SequentialLoginID{"qkwnvn34kmewk321a"};
    static constexpr Setting<bool> IsFinishedTutorialSkip{"kjhgfiuytr"};  // first calibration finished or skipped
    static constexpr Setting<bool> IsFinishedFirstNickName{"uytjhgnbvz"};
    // The player's place in the sign-in queue; empty if they needn't wait.
    static inline std::optional<SequentialLogin> SequentialLoginData;
    static inline bool IsFinishedFirstAutoSync = false;  // the first calibration has just finished

    static bool IsAccountExists() { return !AccountCode.Get().empty(); }
    static bool IsLoginAvailable() { return AuthObjectId != 0; }
    static bool IsExistLastLoginedObjectId() { return LastLoginedObjectId != 0; }
    static bool IsGuestMember() { return Auth == AuthProvider::TEMP; }
    static bool IsRegularMember() { return !IsGuestMember(); }

    // Restores this device's last account if its settings were lost. If the settings exist but have no account, the
    // account was removed on purpose, so nothing is restored.
    static void RestoreAccount();

    // Returns false without changing anything if the password can't be stored.
    static bool SetupAccount(AuthProvider provider, std::string accountCode, std::string password);
    static void ClearAccount();  // signs out and removes the account; its password stays on the device

    // Creates an account. If the device already has one, only completes its registration with the server. An existing
    // account is never replaced without asking the player.
    static host::Async<int> SignUp(int skippedSteps = 0);

    // Signs in and loads the player's data (login_steps.h). `LoginAuto` uses this device's account. `Login` may use
    // another one, which then becomes this device's account.
    static host::Async<LoginResult> LoginAuto();
    static host::Async<LoginResult> Login(AuthProvider provider, std::string accountCode, std::string password,
                                          bool isAutoLogin = false);
    static void AddProvideList(const std::vector<RecentProvide>& provides);  // adds items received during sign-in
    // Signs in again, before any other request is sent.
    static host::Async<int> UpdateAccessToken();

    static Answer<int> GetPaidDiamond();  // loads the number of paid diamonds, and stores it in LocalPaidDiamond

    // To transfer an account, this device requests a transfer code, and the player enters it on the other device. Until
    // they have signed in there, the account can still be used here.
    static constexpr int TransferMaxIdLength = 16;
    static Answer<int> IssueTransferTicket(std::string password);  // updates TransferCode
    static Answer<int> PrepareTransfer(std::string transferID, std::string password);
    static host::Async<int> ExecuteTransfer(std::string transferID, std::string password);

private:
    static inline bool CreateNow = false;  // true from creating an account until it first signs in
    static inline std::vector<RecentProvide> LoginProvideList;
    static std::string LoginAccessToken();
    static host::Async<int> SignUpStep2();
    static host::Async<bool> ConfirmNewAccount();
    static LoginResult LoginStepFinal(int code);  // called at the end of Login(), even if signing in has failed
};

}
