#pragma once
#include "basic/tunables/login.h"
#include "foundation/preferences.h"
#include "masterdata/player/user_control.h"

namespace velmorine {

// What the device remembers of its account, beside what signs it in (sign_in.h).
class LoginControl : public LoginTunables {
public:
    static constexpr int TransferMaxIdLength = 16;
    static bool IsLogined() { return UserControl::IsOpened(); }

    static std::string TransferCode() { return Preferences::GetText("asdwqzzzc"); }  // the last that was issued
    static int LocalPaidDiamond() { return Preferences::GetInt("addlqmrnjejwe"); }   // when the server last told
    static bool IsFinishedTutorialSkip() {
        return Preferences::GetInt("kjhgfiuytr") == 1;
    }  // the first calibration is over
    static void SetFinishedTutorialSkip() { Preferences::SetInt("kjhgfiuytr", 1); }
    static inline bool IsFinishedFirstAutoSync = false;  // and has just been

    static Answer<int> IssueTransferTicket(std::string password);  // to take the account to another device
};

}
