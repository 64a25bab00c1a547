/*
 * Helpers for popups in which the player types a name: they filter the text, clear the popup for
 * another try, and turn the server's response code into yes or no.
 */
#include "screens/profile/room/writing.h"

#include "network/api_except_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/services/input_control.h"
#include "wire/response_code.h"

namespace velmorine {

void KeepAllowed(InputPopup& popup, const std::string& text) { popup.SetInputString(InputControl::Filtering(text)); }

void BeginAnew(InputPopup& popup) {
    // The earlier result is dropped before Show(), so the popup reopens without an answer.
    popup.GetResult() = {};
    popup.SetInputString("");
    popup.Show();
}

// True means that the server answered OK. `refused` is the text shown for a bad nickname or a bad
// word.
host::Async<bool> IsTaken(Answer<int> answer, int refused) {
    constexpr int isTaken = 13;
    int code = 0;
    {
        // Released at the end of this block, before a notice opens.
        const auto busy = LoadingIndicator::Hold();
        code = co_await answer;
    }
    switch (code) {
        case ResponseCode::OK: co_return true;
        case ResponseCode::DUPLICATE_NICKNAME: co_await ViewControl::OpenNotice1BtnPopup(isTaken); break;
        case ResponseCode::BAD_NICKNAME:
        case ResponseCode::BAD_WORD: co_await ViewControl::OpenNotice1BtnPopup(refused); break;
        default: ApiExceptControl::Except(0);  // the game starts anew
    }
    co_return false;
}

}
