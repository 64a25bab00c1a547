/*
 * Runs the ranking popup of one song: gathers its texts and images, then answers the player's
 * choices. Run() fills the popup's param, partly with callbacks that read the current state, waits
 * for the images and shows the popup. BindEvents() turns popup events into requests, and a request
 * that succeeds calls Refresh() on the popup. The requests share songCode_ and viewDifficult, so
 * Run() sets both before it shows the popup.
 */
#include "screens/music/ranking_presenter.h"

#include "masterdata/preload_control.h"
#include "play/loading/game_control.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/time_control.h"
#include "state/music/music_ranking_control.h"
#include "wire/response_code.h"

namespace velmorine {

constexpr auto rankingPreloadKey = "MusicRanking";

// Turns the zero-based rankIndex into the rank shown, so index 4 becomes rank 5. A rank without a
// player still gives a row, marked as not an entry.
RankingView::Param MusicRankingPresenter::GetMusicRankingData(int rankIndex) {
    const RankingUserInfo* user = MusicRankingControl::GetMusicRankingData(rankIndex);
    if (!user) return {.ranking = rankIndex + 1, .isEntry = false};
    Ranking rankingEntry(*user);
    rankingEntry.Score = user->score;
    return RankingView::MakeParam({rankingEntry, rankIndex + 1});
}

host::Routine MusicRankingPresenter::Run() {
    constexpr int titleTextId = 31300001;
    songCode_ = GameControl::SelectedMusicCode;
    viewDifficult = firstOpenDifficult = GetParam<MusicRankingParam>().difficult;
    const Song* song = MusicDataWrapper::GetData(songCode_);
    if (!song) co_return;

    MusicRankingPopup::Param param;
    param.title = LocaleControl::GetString(titleTextId);
    param.musicTitle = song->MusicName();
    if (const AlbumInfo* album = song->Album()) {
        param.albumName = album->Name(), param.albumPath = album->ImageSmallPath();
        // The album cover uses the same key as the players below, so a single wait covers both.
        PreloadControl::AddDownloadPath(rankingPreloadKey, param.albumPath);
    }
    // This is a callback rather than a value because LoadRanking() can change viewDifficult while
    // the popup is open.
    param.difficult = [this] { return viewDifficult; };
    param.musicRankingListener = &GetMusicRankingData;
    param.timeFunc = &TimeControl::CurrentTime, param.endTimeFunc = [] { return MusicRankingControl::RankingEndTime; };
    param.rankingCount = maxRankingCount;
    param.isEasy = song->IsEasyMusic(), param.isNormal = song->IsNormalMusic(), param.isHard = song->IsHardMusic();
    {
        // The block ends before the popup is shown, so this object is destroyed by then instead of
        // living until Run() ends.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (auto& [rankIndex, user] : MusicRankingControl::MusicRankingMap) User(user).Preload(rankingPreloadKey);
        co_await PreloadControl::PreloadTexture(rankingPreloadKey);
    }
    param.itemClickedCallback = &ShowNameCard;
    co_await velmorine::Show<MusicRankingPopup>(param, 0, [this](MusicRankingPopup& popup) { BindEvents(popup); });
}

void MusicRankingPresenter::BindEvents(MusicRankingPopup& popup) {
    // The handlers run after this function has returned, so they hold their own copies of these
    // two lambdas.
    const auto requestRanking = [this, &popup](Difficult difficult) { popup.Start(LoadRanking(&popup, difficult)); };
    const auto requestHallOfFame = [this, &popup] { popup.Start(GetHallOfFame(&popup)); };
    // Does the same as the MusicRanking event below, but without a sound.
    popup.BindEvent(MusicRankingPopup::Event::UpdateMusicRanking,
                    [this, requestRanking] { requestRanking(viewDifficult); });
    popup.BindEvent(MusicRankingPopup::Event::MusicRanking,
                    [this, requestRanking] { PlaySound(PopupSoundType::Select), requestRanking(viewDifficult); });
    popup.BindEvent(MusicRankingPopup::Event::Easy,
                    [requestRanking] { PlaySound(PopupSoundType::Select), requestRanking(Difficult::EASY); });
    popup.BindEvent(MusicRankingPopup::Event::Normal,
                    [requestRanking] { PlaySound(PopupSoundType::Select), requestRanking(Difficult::NORMAL); });
    popup.BindEvent(MusicRankingPopup::Event::Hard,
                    [requestRanking] { PlaySound(PopupSoundType::Select), requestRanking(Difficult::HARD); });
    popup.BindEvent(MusicRankingPopup::Event::UpdateHallOfFame, requestHallOfFame);
    popup.BindEvent(MusicRankingPopup::Event::HallOfFame,
                    [requestHallOfFame] { PlaySound(PopupSoundType::Select), requestHallOfFame(); });
    popup.BindEvent(MusicRankingPopup::Event::TheFirst, [&popup] { ShowNameCard(popup, 0); });
}

host::Routine MusicRankingPresenter::LoadRanking(Ref<MusicRankingPopup> popup, Difficult difficult) {
    const Song* song = MusicDataWrapper::GetData(songCode_);
    // If the song has no chart for the chosen difficulty, the request falls back to the one the
    // screen was opened with.
    if (!song || !song->HasChart(difficult)) difficult = firstOpenDifficult;
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    if (co_await MusicRankingControl::GetRankTopHundred(songCode_, difficult) != ResponseCode::OK) co_return;
    // Set only after a successful response, so that a failed request leaves the popup and
    // GetHallOfFame() on the previous difficulty.
    viewDifficult = difficult;
    popup->Refresh();
}

host::Routine MusicRankingPresenter::GetHallOfFame(Ref<MusicRankingPopup> popup) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    if (co_await MusicRankingControl::GetHallOfFame(viewDifficult) == ResponseCode::OK) popup->Refresh();
}

// Takes a zero-based rank, so TheFirst passes 0. For a rank without a player, it plays a different
// sound and opens no card.
void MusicRankingPresenter::ShowNameCard(MusicRankingPopup& popup, int rankIndex) {
    const RankingUserInfo* user = MusicRankingControl::GetMusicRankingData(rankIndex);
    PlaySound(user ? PopupSoundType::Select : PopupSoundType::Small);
    if (user) popup.Start(velmorine::ShowNameCard(&popup, User(*user)));
}

}
