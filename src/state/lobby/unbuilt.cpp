#include "state/lobby/attendance_control.h"
#include "state/lobby/membership_control.h"
#include "state/lobby/message_control.h"
#include "state/lobby/notice_control.h"
#include "wire/response_code.h"

// What of the lobby is still to be built. Until then it has nothing to tell.

namespace velmorine {

Answer<int> MessageControl::GetMessageList(bool) { return AtOnce(int(ResponseCode::OK)); }
Answer<int> MessageControl::GetUnreadWebNoticeMessage() { return AtOnce(int(ResponseCode::OK)); }

Answer<int> NoticeControl::GetNoticePopupData() { return AtOnce(int(ResponseCode::OK)); }

bool AttendanceControl::IsComebackUser() { return false; }
int AttendanceControl::ComebackDay() { return 0; }
int AttendanceControl::ComebackAttendanceDayCount() { return 0; }

const Membership* MembershipControl::GetMembership(const RecommendStoreData&) { return nullptr; }

}
