#pragma once
#include "basic/tunables/message.h"
#include "shell/answer.h"
#include "state/new_mark.h"

namespace velmorine {

// The player's message box.
class MessageControl : public MessageTunables {
public:
    static Answer<int> GetMessageList(bool isForce);    // 1000 or EXCEPT; unless forced, only if the last is old
    static Answer<int> GetUnreadWebNoticeMessage();     // always 1000
    static inline int UnreadWebNoticeMessageCount = 0;  // as it told

    static inline NewMark IsNewMark{"PostBox"};
};

}
