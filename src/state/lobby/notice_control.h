#pragma once
#include "shell/answer.h"

namespace velmorine {

// Popups with pictures that greet the player.
class NoticeControl {
public:
    static Answer<int> GetNoticePopupData();  // from the server
};

struct HelpParam {           // PresenterFactory::Type::Help
    int16_t selectCode = 0;  // the entry that is seen first
};

}
