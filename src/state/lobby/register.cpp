#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "network/push.h"
#include "state/account/login_steps.h"
#include "state/lobby/attendance_control.h"
#include "state/lobby/backgrounds.h"
#include "state/lobby/help_pages.h"
#include "state/lobby/membership_control.h"
#include "state/lobby/message_control.h"
#include "state/lobby/news_control.h"
#include "state/lobby/notice_control.h"
#include "state/store/store_control.h"

namespace velmorine {

static Answer<int> OpenNotices() {
    NewsControl::Open(), NoticeControl::Open();
    return NoticeControl::GetNoticePopupData();
}

void RegisterLobbyState() {
    LoginSteps::Add({LoginState::GetNoticePopup, "GetNoticePopup", &OpenNotices});
    ContentsRegistry::Add<BackgroundDataWrapper, HelpDataWrapper, MembershipDataWrapper>();
    UserControl::AddAccountCallbacks({.open = &MembershipControl::Open, .close = &MembershipControl::Close});
    UserControl::AddAccountCallbacks({.close = &MessageControl::SignOut});
    UserControl::AddAccountCallbacks({.close = &NewsControl::Close});
    UserControl::AddAccountCallbacks({.close = &NoticeControl::Close});

    ContentsRegistry::Add<AttendanceDataWrapper, AttendanceConsecutiveDataWrapper, AttendanceEventDataWrapper,
                          AttendanceEventDaysDataWrapper, ComebackAttendanceDataWrapper>();
    UserControl::AddAccountCallbacks({.open = &AttendanceControl::Open, .close = &AttendanceControl::Close});
    static const auto comebackListener =
        OnPush<ComebackAttendanceInfo>("comebackAttendanceAvailable", [](auto attendance) {
            AttendanceControl::SetComebackAttendanceInfo(attendance);
            StoreControl::SetComebackUserData(attendance.buyCount);
        });
}

}
