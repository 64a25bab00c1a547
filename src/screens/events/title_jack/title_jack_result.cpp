/*
 * Announces the event's winner and then shows two notices, one with the result time and one with
 * thanks. The presenter finds the winner in the shared event info, preloads the picture and waits
 * for each popup to close before opening the next. The popup itself delays closing until its outro
 * has played, if its layout has one.
 */
#include "screens/events/title_jack/title_jack_result.h"

#include "basic/urls_control.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/artists.h"
#include "shared_ui/common_popups.h"
#include "shell/overlay/loading_indicator.h"
#include "state/events/title_jack_event_control.h"

#include <algorithm>

namespace velmorine {

void TitleJackEventResultPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    artistName->text = param.artistName;
    if (param.imagePath) URLsControl::SetCdnTexture(image, param.imagePath);
}

void TitleJackEventResultPopup::OnClickClose() {
    // Closes at once if the layout has no animation or no outro clip.
    if (!announceAnimation || !announceAnimation->Find("out")) return Close();
    // The order matters: clicks during a running animation return before the exchange, so they
    // don't set the flag. The first click after the intro sets it and starts the outro, and later
    // ones find it set.
    if (announceAnimation->isPlaying() || std::exchange(isPlayingOutro_, true)) return;
    Start(PlayOutroAndClose());
}

host::Routine TitleJackEventResultPopup::PlayOutroAndClose() {
    announceAnimation->Play("out");
    co_await host::Until([this] { return !announceAnimation->isPlaying(); });
    Close();
}

host::Routine TitleJackEventResultPresenter::Run() {
    constexpr int winnerTextId = 7050, thanksTextId = 7051;
    const auto& eventInfo = TitleJackEventControl::EventInfo;
    if (!eventInfo) co_return Close(true);
    TitleJackEventResultPopup::Param param;
    // Takes the first entry with rank 1. If there is none, or its artist is unknown, the name
    // stays empty.
    const auto found = std::ranges::find(eventInfo->RankingList, 1, &TitleJackEventRanking::Rank);
    const Artist* winner =
        found == eventInfo->RankingList.end() ? nullptr : ArtistDataWrapper::GetData(found->ArtistID);
    if (winner) param.artistName = winner->Name(), param.imagePath = winner->TitleJackEventArtistImagePath();
    const DateTime resultTime = eventInfo->Data() ? eventInfo->Data()->ResultTime() : TimeControl::CurrentTime();
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        PreloadControl::AddDownloadPath("TitleJack", param.imagePath);
        co_await PreloadControl::PreloadTexture("TitleJack");
    }
    // Copies the name first, because the parameters are moved into the popup and the notices still
    // need it.
    const std::string winnerName = param.artistName;
    co_await velmorine::Show<TitleJackEventResultPopup>(std::move(param));
    co_await CommonPopups::OpenNotice1BtnPopup(
        winnerTextId, {winnerName, resultTime.Year(), resultTime.Month(), resultTime.Day(), resultTime.ToString("HH"),
                       resultTime.ToString("mm")});
    co_await CommonPopups::OpenNotice1BtnPopup(thanksTextId, {winnerName});
    Close(true);
}

}
