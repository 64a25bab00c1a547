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
    constexpr int minutesLeft = 20403916, secondsLeft = 20403917;
    for (;; co_await host::EndOfFrame()) {
        const Ticks left = GetParam<Param>().endTime - GetParam<Param>().timeFunc();
        if (left <= Ticks(0)) {
            if (SystemControl::IsPaused) continue;
            break;
        }
        const int64_t seconds = left / std::chrono::seconds(1);
        remainingTime->text = seconds >= 60 ? FormatText(LocaleControl::GetString(minutesLeft), {seconds / 60})
                                            : FormatText(LocaleControl::GetString(secondsLeft), {seconds});
    }
    if (const auto& listener = GetParam<Param>().onWaitEndEventListener) listener();
    Close();
}

bool SequentialLoginPresenter::IsSequentialLoginWait() {
    const auto& turn = LoginControl::SequentialLoginData;
    return turn && turn->WaitSeconds() >= float(LoginControl::SequentialLoginPopupSkipTime);
}

host::Routine SequentialLoginPresenter::Run() {
    const auto turn = LoginControl::SequentialLoginData;
    if (!IsSequentialLoginWait()) {
        const auto busy = LoadingIndicator::Hold();
        co_await Wait::Locked(turn ? turn->WaitSeconds() : 0);
        co_return Close(true);
    }
    constexpr int texts = 6118, waitTitle = 20403915;
    SequentialLoginPopup::Param param;
    param.title = LocaleControl::GetString(texts, LocaleType::Title, 0);
    param.message = LocaleControl::GetString(texts, LocaleType::Message, 0);
    param.waitTitleText = LocaleControl::GetString(waitTitle);
    param.backBtnLock = true, param.useBtnClose = false;
    param.timeFunc = &TimeControl::CurrentTime;
    param.endTime = TimeControl::CurrentTime() + std::chrono::milliseconds(turn->raw->wait_milliseconds);
    param.onWaitEndEventListener = [] { SystemControl::ForcedRestart = false; };
    co_await Show<SequentialLoginPopup>(param, 0, [](auto&) { SystemControl::ForcedRestart = true; });
    Close(true);
}

}
