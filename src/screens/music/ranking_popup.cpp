/*
 * Shows a song's ranking for one difficulty, with a countdown to its end. OnPopupDidStart fills in
 * what belongs to the song, while OnRefresh reads the difficulty and the places again. Update
 * drives the countdown and asks for a new ranking through an event when the time is up.
 */
#include "screens/music/ranking_popup.h"

#include "basic/urls_control.h"
#include "engine_ext/widgets/ui_extension.h"

#include <fmt/format.h>

namespace velmorine {

void MusicRankingPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    nextRequestTime_ = 0;
    musicName->SetText(param.musicTitle);
    URLsControl::SetCdnTexture(album, param.albumPath);
    if (albumName) albumName->SetText(param.albumName);
    if (albumNameObject) albumNameObject->SetActive(!param.albumName.empty());
    // Removes handlers left from an earlier start, so that one click isn't handled twice.
    musicRankingScroll->RemoveEvents();
    musicRankingScroll->BindEvent(MusicRankingScrollView::TouchEvent::User,
                                  [this](int rankIndex) { GetParam<Param>().itemClickedCallback(*this, rankIndex); });
}

void MusicRankingPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& param = GetParam<Param>();
    SetButtons(param.difficult(), param.isEasy, param.isNormal, param.isHard);
    topRanking->SetItem(param.musicRankingListener(0), [this] { DoEvent(Event::TheFirst); });
    // `rankingCount` includes the first place, which is shown separately: a count of 100 gives 99
    // rows.
    musicRankingScroll->SetSlot(param.rankingCount - 1, param.musicRankingListener);
}

void MusicRankingPopup::SetButtons(Difficult difficult, bool isEasy, bool isNormal, bool isHard) {
    // The order must match the values of Difficult and the order of the buttons and backgrounds.
    const bool hasChart[] = {isEasy, isNormal, isHard};
    for (size_t i = 0; i < std::size(hasChart); ++i) {
        if (size_t(difficult) < std::size(hasChart)) {  // if the difficulty is invalid, the selected tab stays the same
            const bool isSelected = i == size_t(difficult);
            buttons[i]->SetBasicsVisible(isSelected);
            UIExtension::SetAlpha(buttons[i]->Label(), isSelected ? basicAlpha : notSelectedAlpha);
            backGrounds[i]->SetActive(isSelected), topBackGrounds[i]->SetActive(isSelected);
        }
        buttons[i]->SetUsable(hasChart[i]);
    }
}

void MusicRankingPopup::UpdateRemainingTime(Ticks timeLeft) {
    // Time that has run out is shown as zero. For example, 93784 seconds become "01:02:03:04":
    // days, hours, minutes and seconds.
    const int64_t seconds = std::max<int64_t>(timeLeft / std::chrono::seconds(1), 0);
    remainingTime->text =
        fmt::format("{:02}:{:02}:{:02}:{:02}", seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}

// Updates the countdown to the end of the week. Once the week is over, requests the new ranking.
void MusicRankingPopup::Update() {
    constexpr double retrySeconds = 60;
    if (!IsOpened() || IsClosing()) return;
    const auto& param = GetParam<Param>();
    const DateTime now = param.timeFunc(), endTime = param.endTimeFunc();
    if (now == DateTime::MinValue) return;  // the server time isn't known yet
    UpdateRemainingTime(endTime - now);
    if (now < endTime || host::Clock::realTime < nextRequestTime_) return;
    // Update keeps getting here until the end time moves on, so this limits the requests to one
    // per 60 seconds.
    nextRequestTime_ = host::Clock::realTime + retrySeconds;
    DoEvent(Event::UpdateMusicRanking);
}

}
