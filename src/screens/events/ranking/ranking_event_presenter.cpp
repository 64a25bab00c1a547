#include "screens/events/ranking/ranking_event_presenter.h"

#include "masterdata/preload_control.h"
#include "screens/events/shared/ranking_links.h"
#include "shared_ui/share.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "state/events/ranking_event_control.h"
#include "state/lobby/help_pages.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using Control = RankingEventControl;
using EVENT = RankingEventPopup::EVENT;
using Presenter = PresenterFactory::Type;

constexpr int texts = 7060, noPlace = 7067, nobody = 7068;

host::Async<int> Fetch(Difficult difficult, bool rankTop) {
    const auto busy = LoadingIndicator::Hold();
    const int code = co_await (rankTop ? Control::GetTop100Rank(difficult) : Control::GetNearRank(difficult));
    const RankingEventInfo* page = Control::Find(difficult, rankTop);
    if (code != ResponseCode::OK || !page) co_return code;
    constexpr auto key = "RankingEvent";
    for (const Ranking& ranking : page->RankingList) ranking.Preload(key);
    co_await PreloadControl::PreloadTexture(key);
    co_return code;
}

bool IsOver() { return Control::EndTime() <= TimeControl::CurrentTime(); }

// Once the time is over, whatever the player touches ends in this.
host::Routine SendHome(Ref<RankingEventPopup> popup) {
    co_await ViewControl::OpenRankingEventNoOpenPopup();
    popup->Close();
}

}

host::Routine RankingEventPresenter::Run() {
    int code = 0;
    {
        const auto busy = LoadingIndicator::Hold();
        code = co_await Control::getRankingInfo();
    }
    if (code != ResponseCode::OK || !Control::IsEventOpen()) {
        co_await ViewControl::OpenRankingEventNoOpenPopup();
        co_return Close(true);
    }
    const Difficult difficult = Control::LastDifficult();
    if (!Control::IsTopChosen() && Control::GetRank(difficult) < 0) Control::Choose(true);
    if (co_await Fetch(difficult, Control::IsTopChosen()) != ResponseCode::OK) co_return Close(true);
    if (Control::GetCount(difficult, Control::IsTopChosen()) == 0) {
        co_await ViewControl::OpenNotice1BtnPopup(nobody);
        co_return Close(true);
    }
    RankingEventPopup::Param param;
    param.endTime = Control::EndTime();
    Share::ActiveButton();
    co_await velmorine::Show<RankingEventPopup>(param, texts, &BindEvents);
    Share::HideButton();
    Close(true);
}

void RankingEventPresenter::BindEvents(RankingEventPopup& popup) {
    popup.BindEvent(EVENT::Home, [&popup] { GoHome(&popup); });
    popup.BindEvent(EVENT::Help, [] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(Presenter::Help, HelpParam{.selectCode = 12});
    });
    popup.BindEvent(EVENT::User, [&popup](int position) {
        const Ranking* ranking = Control::GetRankingData(Control::LastDifficult(), Control::IsTopChosen(), position);
        PlaySound(ranking ? PopupSoundType::Select : PopupSoundType::Small);
        if (IsOver()) ViewControl::OpenRankingEventNoOpenPopup();
        else if (ranking) popup.Start(ShowPlayer(&popup, ranking->User));
    });
    popup.BindEvent(EVENT::RewardInfo, [&popup] {
        PlaySound(PopupSoundType::Select);
        if (IsOver()) popup.Start(SendHome(&popup));
        else OpenRewardInfo(Presenter::RankingEventRewardInfo);
    });
    popup.BindEvent(EVENT::RefreshInfo, [&popup] { popup.Start(IsOver() ? SendHome(&popup) : RefreshInfo(&popup)); });
}

// Where there is nothing to see, the player is led back to what he has just seen.
host::Routine RankingEventPresenter::RefreshInfo(Ref<RankingEventPopup> popup) {
    const Difficult difficult = Control::LastDifficult();
    const bool rankTop = Control::IsTopChosen();
    co_await Fetch(difficult, rankTop);
    const bool hasNoPlace = !rankTop && Control::GetRank(difficult) < 0;
    if (!hasNoPlace && Control::GetCount(difficult, rankTop)) co_return popup->ShowList();
    co_await ViewControl::OpenNotice1BtnPopup(hasNoPlace ? noPlace : nobody);
    popup->GoBack();
}

}
