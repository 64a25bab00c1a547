#include "network/command/attendance.h"
#include "network/command/messages.h"
#include "player.h"

// Attendance, messages and notices. Nothing of it is built yet: there is nothing to see, and what would change
// something is refused.
namespace velmorine::server {

void AddLobby(Rules& rules) {
    rules.Nothing(AttendanceCommand::getAttendanceInfo);
    rules.Nothing(AttendanceCommand::getEventAttendanceList);
    rules.Nothing(PostBoxCommand::pullNoticeMessage);
    rules.Nothing(PostBoxCommand::getMessageList);
    rules.Nothing(PostBoxCommand::getUnreadWebNoticeMessage);
    rules.Nothing(PromotionCommand::getNoticePopupData);
    rules.Nothing(PromotionCommand::getNewsData);
    rules.Nothing(PromotionCommand::getAdminInfo);
    rules.Refuse<ResponseCode::COLLECT_EVENT_TIME_OVER>(PromotionCommand::getCollectEventInfo);
    rules.On(PromotionCommand::getGameEventInfo, [](Visit& visit) { return visit.store.All(0, gameEvents); });
}

}
