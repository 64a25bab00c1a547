#pragma once
#include "foundation/time/date_time.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Counts down until it is the player's turn to sign in. Nobody can close it before.
class SequentialLoginPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Sequential_Login";
    struct Param : MessagePopup::Param {
        std::string waitTitleText;
        std::function<DateTime()> timeFunc;
        DateTime endTime;
        std::function<void()> onWaitEndEventListener;
    };
    static void Fields(auto& f) {
        using T = SequentialLoginPopup;
        MessagePopup::Fields(f), f("waitTitle", &T::waitTitle), f("remainingTime", &T::remainingTime);
    }

private:
    void OnPopupDidStart() override;
    host::Routine CountDown();
    Ref<host::Text> waitTitle, remainingTime;
};

// Waits for the turn that LoginControl holds: a short time behind the loading indicator, a longer one in the popup.
class SequentialLoginPresenter : public IPresenter {
public:
    static bool IsSequentialLoginWait();  // it is worth the popup

private:
    host::Routine Run() override;
};

}
