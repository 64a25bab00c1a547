#pragma once
#include "basic/tunables/login.h"
#include "foundation/setting.h"
#include "masterdata/player/user_control.h"
#include "network/network_control.h"
#include "records/entity/rewards.h"
#include "state/account/sequential_login.h"

namespace velmorine {

// What comes of signing in: 1000, or why not, and what was given on the way.
struct LoginResult {
    int code = 0;
    std::vector<RecentProvide> provides = {};
};

// The account of this device: how it is got, how the player signs in with it, and how it moves to another device.
class LoginControl : public LoginTunables {
public:
    static bool IsLogined() { return UserControl::IsOpened(); }
    static int FinalTermsAndPolicyVersion() { return NetworkControl::manifest.FinalTermsAndPolicyVersion; }

    // What the device remembers. The password lies apart (credentials.h).
    static constexpr Setting<std::string> AccountCode{"vjckkjd"};  // empty: there is no account yet
    static constexpr Setting<AuthProvider> Auth{"adkjsad"};
    static constexpr Setting<int64_t> AuthObjectId{"gsdkln23r8yu9"};        // 0: it has never signed in
    static constexpr Setting<int64_t> LastLoginedObjectId{"fkgiruw2k3i3"};  // 0: the same
    static constexpr Setting<int> LocalPaidDiamond{"addlqmrnjejwe"};        // when the server last told
    static constexpr Setting<std::string> TransferCode{"asdwqzzzc"};        // the last that was issued, or came here
    static constexpr Setting<int64_t> TransferCreateAt{"asdwqzzzc_at"};     // Unix ms
    static constexpr Setting<std::string> TransferUUID{"aksdjbsajkdasjd"};  // by which the server knows the device
    static constexpr Setting<int> TermsAndPolicyVersion{"gjr84ijd903iodxj", -1};  // that the player agreed to
    static constexpr Setting<uint64_t> SequentialLoginID{"qkwnvn34kmewk321a"};
    static constexpr Setting<bool> IsFinishedTutorialSkip{"kjhgfiuytr"};  // the first calibration is over, or was left
    static constexpr Setting<bool> IsFinishedFirstNickName{"uytjhgnbvz"};
    static inline std::optional<SequentialLogin> SequentialLoginData;  // the turn to wait for before signing in
    static inline bool IsFinishedFirstAutoSync = false;                // the first calibration has just been

    static bool IsAccountExists() { return !AccountCode.Get().empty(); }
    static bool IsLoginAvailable() { return AuthObjectId != 0; }
    static bool IsExistLastLoginedObjectId() { return LastLoginedObjectId != 0; }
    static bool IsGuestMember() { return Auth == AuthProvider::TEMP; }
    static bool IsRegularMember() { return !IsGuestMember(); }

    // Where the device has lost what it remembers, the account that it had last is still its own. Not if it remembers
    // that there is none: then the player has left it.
    static void RecallAccount();

    // False if the password could not be written: then nothing is changed.
    static bool SetupAccount(AuthProvider auth, std::string accountCode, std::string accessToken);
    static void ClearAccount();  // signs out, and leaves the account. Its password stays on the device.

    // Makes a new account, unless the device has one: then the server gets to know the device. Nobody who had one gets
    // another without being asked.
    static host::Async<int> SignUp(int skipStep = 0);

    // Signs in, and asks the server for all that the player needs to be in the lobby (login_steps.h). With the device's
    // own account, or with another one, which becomes the device's.
    static host::Async<LoginResult> LoginAuto();
    static host::Async<LoginResult> Login(AuthProvider auth, std::string accountCode, std::string accessToken,
                                          bool isAutoLogin = false);
    static void AddProvideList(const std::vector<RecentProvide>& provides);  // given on the way
    static host::Async<int> UpdateAccessToken();                             // ahead of all that waits for the server

    static Answer<int> GetPaidDiamond();  // into LocalPaidDiamond

    // To another device: this one asks for a ticket, and the player types it there. Until the account has signed in
    // there, it stays here, too.
    static constexpr int TransferMaxIdLength = 16;
    static Answer<int> IssueTransferTicket(std::string password);  // into TransferCode
    static Answer<int> PrepareTransfer(std::string transferID, std::string password);
    static host::Async<int> ExecuteTransfer(std::string transferID, std::string password);

private:
    static inline bool CreateNow = false;  // the account is new, and has not signed in
    static inline std::vector<RecentProvide> LoginProvideList;
    static std::string LoginAccessToken();
    static host::Async<int> SignUpStep2();
    static host::Async<bool> BeginsAnew();
    static LoginResult LoginStepFinal(int code);  // however it went
};

}
