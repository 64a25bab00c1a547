/*
 * Requests the player's marathon ranking reward, then shows the rank reached. It closes without a
 * popup if IsReward rejects the current time, the request fails or the player has no rank.
 */
#include "screens/events/marathon/event_presenter.h"
#include "screens/events/marathon/points_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/time_control.h"
#include "state/lobby/message_control.h"
#include "wire/response_code.h"

namespace velmorine {

host::Routine MarathonEventRankingResultPresenter::Run() {
    using Control = MarathonEventControl;
    if (!Control::IsOpened || !Control::IsReward(TimeControl::CurrentTime())) co_return Close(true);
    int responseCode = 0;
    {
        // The block ends the indicator before the result popup opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await Control::GetRankingReward();
    }
    // Ranks start at 1, so 0 means unranked.
    if (responseCode != ResponseCode::OK || Control::Rank < 1) co_return Close(true);
    MessageControl::IsNewMark.Set(true);
    MarathonEventRankingResultPopup::Param param;
    param.ranking = Control::Rank;
    co_await velmorine::Show<MarathonEventRankingResultPopup>(param, MarathonEventRankingResultPopup::textId);
    Close(true);
}

}
