#include "state/account/login_control.h"
#include "state/account/tutorial_control.h"
#include "wire/response_code.h"

// What of the account is still to be built.

namespace velmorine {

Answer<int> LoginControl::IssueTransferTicket(std::string) { return AtOnce(int(ResponseCode::EXCEPT)); }

void TutorialControl::GoAutoSync() {}

}
