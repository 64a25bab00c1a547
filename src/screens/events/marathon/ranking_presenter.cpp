#include "screens/events/marathon/ranking_presenter.h"

#include "masterdata/preload_control.h"
#include "network/api_except_control.h"
#include "screens/events/shared/ranking_links.h"
#include "shared_ui/share.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/events/marathon_event_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using Control = MarathonEventRankingControl;
using EVENT = MarathonEventRankingPopup::EVENT;

constexpr int texts = 7060, noPlace = 7608, nobody = 7609;

host::Async<int> Fetch(bool rankTop) {
    const auto busy = LoadingIndicator::Hold();
    const int code = co_await Control::GetRanking(rankTop);
    if (code != ResponseCode::OK) co_return code;
    constexpr auto key = "RankingEvent";
    for (const Ranking& ranking : Control::Find(rankTop)->RankingList) ranking.Preload(key);
    co_await PreloadControl::PreloadTexture(key);
    co_return code;
}

}

host::Routine MarathonEventRankingPresenter::Run() {
    const MarathonEvent* event = MarathonEventControl::CurrentMarathonEvent;
    if (!event || !event->IsValid(TimeControl::CurrentTime())) {
        co_await ViewControl::OpenMarathonEventOutOfTermPopup();
        co_return Close(true);
    }
    int code = co_await Fetch(true);
    if (!Control::IsTopChosen()) {
        if (!Control::IsRanked(true)) Control::Choose(true);
        else if (code == ResponseCode::OK) code = co_await Fetch(false);
    }
    if (code != ResponseCode::OK) {
        ApiExceptControl::Except(code);
        co_return TurnAway();  // the game starts anew
    }
    if (Control::GetCount(Control::IsTopChosen()) == 0) {
        co_await ViewControl::OpenNotice1BtnPopup(nobody);
        co_return Close(true);
    }
    MarathonEventRankingPopup::Param param;
    param.endTime = MarathonEventControl::CurrentMarathonEventEndAt();
    Share::ActiveButton();
    co_await velmorine::Show<MarathonEventRankingPopup>(param, texts, &BindEvents);
    Share::HideButton();
    Close(true);
}

void MarathonEventRankingPresenter::BindEvents(MarathonEventRankingPopup& popup) {
    popup.BindEvent(EVENT::User, [&popup](int position) {
        const Ranking* ranking = Control::GetRankingData(Control::IsTopChosen(), position);
        PlaySound(ranking ? PopupSoundType::Select : PopupSoundType::Small);
        if (ranking) popup.Start(ShowPlayer(&popup, ranking->User));
    });
    popup.BindEvent(EVENT::RewardInfo, [] {
        PlaySound(PopupSoundType::Select);
        OpenRewardInfo(PresenterFactory::Type::MarathonEventRankingRewardInfo);
    });
    popup.BindEvent(EVENT::RefreshInfo, [&popup] { popup.Start(RefreshInfo(&popup)); });
}

// A list that was told once is not asked for again. Who has no place in it goes back to those who lead.
host::Routine MarathonEventRankingPresenter::RefreshInfo(Ref<MarathonEventRankingPopup> popup) {
    const bool rankTop = Control::IsTopChosen();
    if (!Control::Find(rankTop)) co_await Fetch(rankTop);
    if (!rankTop && !Control::IsRanked(false)) {
        co_await ViewControl::OpenNotice1BtnPopup(noPlace);
        Control::Choose(true);
    }
    popup->ShowList();
}

}
