/*
 * Holds the player in the sign-in queue until the wait given by the server is over. The presenter
 * chooses between a plain touch block and a popup, and gives the popup a clock, an end time and a
 * listener. The popup compares clock and end time every frame, then calls the listener and closes,
 * which lets the presenter finish. SystemControl::ForcedRestart is set for the popup's wait and
 * cleared by the listener.
 */
#include "screens/account/waiting.h"

#include "basic/locale_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/wait.h"
#include "shell/system_control.h"
#include "shell/text_format.h"
#include "shell/time_control.h"
#include "state/account/login_control.h"

namespace velmorine {

void SequentialLoginPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    waitTitle->text = GetParam<Param>().waitTitleText;
    Start(CountDown());
}

host::Routine SequentialLoginPopup::CountDown() {
    constexpr int minutesLeftTextId = 20403916, secondsLeftTextId = 20403917;
    for (;; co_await host::EndOfFrame()) {
        const Ticks timeLeft = GetParam<Param>().endTime - GetParam<Param>().timeFunc();
        if (timeLeft <= Ticks(0)) {
            // The wait can't end while the app is paused. `continue` still runs the loop's
            // co_await, so this checks again one frame later.
            if (SystemControl::IsPaused) continue;
            break;
        }
        // The division rounds down: 90 seconds show as 1 minute, and 59.9 seconds show as 59
        // seconds.
        const int64_t seconds = timeLeft / std::chrono::seconds(1);
        remainingTime->text = seconds >= 60 ? FormatText(LocaleControl::GetString(minutesLeftTextId), {seconds / 60})
                                            : FormatText(LocaleControl::GetString(secondsLeftTextId), {seconds});
    }
    // The listener must run before Close(), so that ForcedRestart is already false when the
    // presenter continues.
    if (const auto& onWaitEnd = GetParam<Param>().onWaitEndEventListener) onWaitEnd();
    Close();
}

bool SequentialLoginPresenter::IsSequentialLoginWait() {
    const auto& queueEntry = LoginControl::SequentialLoginData;
    return queueEntry && queueEntry->WaitSeconds() >= float(LoginControl::SequentialLoginPopupSkipTime);
}

host::Routine SequentialLoginPresenter::Run() {
    const auto queueEntry = LoginControl::SequentialLoginData;
    if (!IsSequentialLoginWait()) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // Without a queue entry the wait is 0 seconds.
        co_await Wait::BlockTouches(queueEntry ? queueEntry->WaitSeconds() : 0);
        co_return Close(true);
    }
    constexpr int queueTextId = 6118, timeLeftTextId = 20403915;
    SequentialLoginPopup::Param param;
    param.title = LocaleControl::GetString(queueTextId, LocaleType::Title, 0);
    param.message = LocaleControl::GetString(queueTextId, LocaleType::Message, 0);
    param.waitTitleText = LocaleControl::GetString(timeLeftTextId);
    param.backBtnLock = true, param.useBtnClose = false;
    param.timeFunc = &TimeControl::CurrentTime;
    // The end is fixed once as a point in time, so slow frames don't lengthen the wait.
    param.endTime = TimeControl::CurrentTime() + std::chrono::milliseconds(queueEntry->raw->wait_milliseconds);
    param.onWaitEndEventListener = [] { SystemControl::ForcedRestart = false; };
    co_await Show<SequentialLoginPopup>(param, 0, [](auto&) { SystemControl::ForcedRestart = true; });
    Close(true);
}

}
