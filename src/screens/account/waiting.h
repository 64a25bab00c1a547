#pragma once
#include "foundation/time/date_time.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the remaining waiting time in the sign-in queue, and closes when the wait is over.
class SequentialLoginPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Sequential_Login";
    struct Param : MessagePopup::Param {
        std::string waitTitleText;
        std::function<DateTime()> timeFunc;
        DateTime endTime;
        std::function<void()> onWaitEndEventListener;
    };
    static void VisitFields(auto& visit) {
        using Self = SequentialLoginPopup;
        MessagePopup::VisitFields(visit), visit("waitTitle", &Self::waitTitle),
            visit("remainingTime", &Self::remainingTime);
    }

private:
    void OnPopupDidStart() override;
    host::Routine CountDown();
    Ref<host::Text> waitTitle, remainingTime;
};

// Waits for the player's turn in the sign-in queue. Short waits only show the loading indicator, longer ones the popup.
class SequentialLoginPresenter : public IPresenter {
public:
    static bool IsSequentialLoginWait();  // whether the wait is long enough for the popup

private:
    host::Routine Run() override;
};

}
