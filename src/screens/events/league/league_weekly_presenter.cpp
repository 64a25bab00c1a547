/*
 * Runs the weekly league screen from fetching the ranking to closing the popup. `Run` refreshes
 * the shared league state if needed, keeps it in `league_`, preloads images and then shows the
 * popup with parameters built by the `Get...Param` methods. `BindEvents` connects clicks to the
 * name card, rewards, help and song selection. Rank indexes start at zero throughout, while
 * displayed places start at one. Song selection receives its forced song through static fields,
 * which have to be set before the scene is opened.
 */
#include "screens/events/league/league_weekly_presenter.h"

#include "foundation/text/number_text.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/themes.h"
#include "play/loading/game_control.h"
#include "screens/events/shared/ranking_links.h"
#include "screens/events/shared/reward_info_popup.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shared_ui/share.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/text_format.h"
#include "shell/tracking_control.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {
namespace {

using ListEvent = LeagueWeeklyRankingListView::EVENT;
using Presenter = PresenterFactory::Type;

constexpr int leagueTextId = 6083, noRecordTextId = 30100017;

const Song* GetRecordedSong(const RecordInfo* record) {  // returns null if there is no song
    // A negative `MusicID` means the record has no song, so the table is not searched for it.
    return record && record->MusicID >= 0 ? MusicDataWrapper::GetData(record->MusicID) : nullptr;
}

// Returns the text shown while the player has no score for the song of the week. If a card theme is required, the text
// names that theme.
std::string GetNoScoreText(const RecordInfo* songRecord) {
    constexpr int themeRequiredTextId = 20403412;
    // Without a record, or when the theme is not in the table, the general "no record" text is
    // used instead.
    const Theme* theme = songRecord ? ThemeDataWrapper::GetData(songRecord->Theme) : nullptr;
    return theme ? FormatText(LocaleControl::GetString(themeRequiredTextId), {theme->Name()})
                 : LocaleControl::GetString(noRecordTextId);
}

// Sends the tracking event itself, so callers that end here must not send it as well.
void OpenSongSelection(Ref<LeagueWeeklyPopup> popup) {
    TrackingControl::TrackEvent("06_league", "04_league_music", "", "", "Quantity", 1);
    OpenSceneAndClosePopup(SCENE_TYPE::SelectMusic, popup);
}

}

host::Routine LeagueWeeklyPresenter::Run() {
    if (LeagueWeeklyControl::IsRequestGetRank()) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await LeagueWeeklyControl::GetRank();
    }
    // Read only after `GetRank` has finished, so that a fresh ranking is picked up rather than the
    // state from before the request.
    league_ = LeagueWeeklyControl::League;
    // Without a league only a notice appears. The methods called further down use `league_`
    // without checking it, so they rely on this early exit.
    if (!league_) {
        co_await ViewControl::OpenNotice1BtnPopup(leagueTextId);
        co_return;
    }
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        constexpr auto preloadKey = "LeagueWeekly";
        Preload(preloadKey);
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    // Passed to `Show` as the set-up step, because the events can only be bound once the popup
    // object exists.
    const auto setUpPopup = [this](LeagueWeeklyPopup& popup) {
        Share::ActiveButton(&popup);
        BindEvents(popup);
    };
    const auto result =
        co_await Show<LeagueWeeklyPopup>(IsEvent() ? LeagueWeeklyPopup::eventLayout : LeagueWeeklyPopup::layout,
                                         GetLeagueWeeklyParam(), leagueTextId, setUpPopup);
    // Undoes `ActiveButton` from the set-up step once the popup has returned its result.
    Share::HideButton();
    Close(result.isOk);
}

// Prepares images for the ranked players and for the albums of the player's own records. Album
// paths are only queued here under the key; `Run` then awaits the loading with that same key.
void LeagueWeeklyPresenter::Preload(const std::string& preloadKey) const {
    for (const Ranking& ranking : league_->RankingList) ranking.Preload(preloadKey);
    const Ranking* myRanking = league_->MyRanking();
    if (!myRanking) return;
    for (const RecordInfo& record : myRanking->RecordList())
        if (const Song* song = GetRecordedSong(&record); song && song->Album())
            PreloadControl::AddDownloadPath(preloadKey, song->Album()->ImageSmallPath());
}

LeagueWeeklyPopup::Param LeagueWeeklyPresenter::GetLeagueWeeklyParam() const {
    LeagueWeeklyPopup::Param param;
    param.title = LocaleControl::GetString(IsEvent() ? eventLeagueTextId : leagueTextId, LocaleType::Title, 0);
    param.leagueMusicInfoViewParam = GetMusicInfoParam();
    param.leagueInfoViewParam = {int(league_->LeagueClass), league_->ClassName, league_->ClassColor};
    param.topRankingCellViewParam = GetRankingViewParam(0);
    param.myInfoViewParam = GetLeagueMyInfoParam();
    param.rankingListViewRefreshHandler = [this](LeagueWeeklyLeagueInfoView& view) {
        // First place has its own cell above, so the list has one slot fewer and its indexes are
        // shifted by one: list index 0 shows rank index 1, which is second place. If `MaxCount`
        // were 30, the 29 slots would cover rank indexes 1 to 29.
        view.RankingListView().SetSlot(LeagueWeeklyControl::MaxCount - 1,
                                       [this](int index) { return GetRankingViewParam(index + 1); });
    };
    param.leagueEndTime = league_->EndTime;
    return param;
}

// Describes the appointed song. Without one, the title becomes the "any song" text and the score
// and album keep their defaults, while `noScoreText` is set in either case.
LeagueWeeklyMusicInfoView::Param LeagueWeeklyPresenter::GetMusicInfoParam() const {
    constexpr int anySongTextId = 20403410;
    const Ranking* myRanking = league_->MyRanking();
    const RecordInfo* record = myRanking ? myRanking->AppointRecord() : nullptr;
    const Song* song = GetRecordedSong(record);
    LeagueWeeklyMusicInfoView::Param param{.noScoreText = GetNoScoreText(record)};
    param.musicName = song ? song->MusicName() : LocaleControl::GetString(anySongTextId);
    if (!song) return param;
    // `record` cannot be null here, since `GetRecordedSong` returns a song only for an existing
    // record.
    param.score = record->Score;
    if (const AlbumInfo* album = song->Album())
        param.albumImagePath = album->ImageSmallPath(), param.albumTitle = album->Name();
    return param;
}

RankingView::Param LeagueWeeklyPresenter::GetRankingViewParam(int rankIndex) const {
    const Ranking* ranking = league_->At(rankIndex);
    // A place nobody holds still gets its number: rank index 4 without a player is shown as place
    // 5 with `isEntry` off.
    if (!ranking) return {.ranking = rankIndex + 1, .isEntry = false};
    return RankingView::MakeParam({*ranking, rankIndex + 1, LeagueWeeklyControl::GetRankingChangeState(*ranking)});
}

LeagueWeeklyMyInfoView::Param LeagueWeeklyPresenter::GetLeagueMyInfoParam() const {
    constexpr int titleTextId = 32020000, totalTextId = 32020001;
    // The event layout has room for a sixth song.
    const size_t MaxLeagueWeeklyMusicCount = IsEvent() ? 6 : 5;
    const Ranking* myRanking = league_->MyRanking();
    LeagueWeeklyMyInfoView::Param param{
        .viewTitle = LocaleControl::GetString(titleTextId),
        .totalScoreTitle = LocaleControl::GetString(totalTextId),
        .totalScore = StringExtension::ToCommaSeparatedStringL(myRanking ? myRanking->Score : 0),
        .rewardLabel = LocaleControl::GetString(RewardInfoPopup::titleTextId),
    };
    // Adds one entry per slot even when there are fewer records, so the view receives five or six
    // entries. With three records in a normal week, the last two keep just the "no record" text.
    for (size_t i = 0; i < MaxLeagueWeeklyMusicCount; ++i) {
        auto& scoreParam = param.scoreParams.emplace_back();
        scoreParam.noEntryText = LocaleControl::GetString(noRecordTextId);
        // The size check comes before the element's address is taken, so slots past the end give
        // null, which `GetRecordedSong` accepts.
        const RecordInfo* record =
            myRanking && i < myRanking->RecordList().size() ? &myRanking->RecordList()[i] : nullptr;
        const Song* song = GetRecordedSong(record);
        if (!song) continue;
        scoreParam.isClear = true, scoreParam.musicTitle = song->MusicName();
        scoreParam.score = StringExtension::ToCommaSeparatedStringI(record->Score);
        if (const AlbumInfo* album = song->Album()) scoreParam.albumPath = album->ImageSmallPath();
    }
    return param;
}

// Connects the popup's events to their actions. The handlers hold the popup by reference and, in
// part, this presenter by pointer, so both must outlive the bindings.
void LeagueWeeklyPresenter::BindEvents(LeagueWeeklyPopup& popup) {
    popup.BindEvent(LeagueWeeklyPopup::EVENT::Home, [&popup] { GoToLobby(&popup); });
    popup.BindEvent(LeagueWeeklyPopup::EVENT::TheFirst, [this, &popup] { ShowNameCard(popup, 0); });
    popup.BindEvent(LeagueWeeklyPopup::EVENT::Help, &OpenRankingHelp);
    popup.BindEvent(LeagueWeeklyPopup::EVENT::RewardInfo, [this] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(IsEvent() ? Presenter::EventChallengeRankingReward : Presenter::LeagueRewardInfo);
    });
    popup.BindEvent(LeagueWeeklyPopup::EVENT::Ready, [this, &popup](int songIndex) { OnReady(&popup, songIndex); });
    popup.BindEvent(LeagueWeeklyPopup::EVENT::Appoint, [&popup] { popup.Start(OnAppoint(&popup)); });

    LeagueWeeklyRankingListView& rankingList = popup.LeagueInfoView().RankingListView();
    // Clears earlier bindings on the list first, so that one click does not run a handler twice.
    rankingList.RemoveEvents();
    // Applies the same shift as the list's slots: a click on list index 0 opens the card for rank
    // index 1.
    rankingList.BindEvent(ListEvent::User, [this, &popup](int index) { ShowNameCard(popup, index + 1); });
    rankingList.BindEvent(ListEvent::NPC, [] { PlaySound(PopupSoundType::Cancel); });
}

// An empty place and an NPC each get only a sound of their own; a card opens just for a real
// player.
void LeagueWeeklyPresenter::ShowNameCard(LeagueWeeklyPopup& popup, int rankIndex) {
    const Ranking* ranking = league_->At(rankIndex);
    if (!ranking) return PlaySound(PopupSoundType::Small);
    if (ranking->IsNpc()) return PlaySound(PopupSoundType::Cancel);
    PlaySound(PopupSoundType::Select);
    // The namespace must be spelled out, because this method hides the free function of the same
    // name.
    popup.Start(velmorine::ShowNameCard(&popup, ranking->User, IsEvent()));
}

void LeagueWeeklyPresenter::OnReady(Ref<LeagueWeeklyPopup> popup, int songIndex) const {
    PlaySound(PopupSoundType::Select);
    const Ranking* myRanking = league_->MyRanking();
    const int16_t songCode = myRanking ? myRanking->GetRecordMusic(songIndex) : int16_t{-1};
    const Song* song = songCode < 0 ? nullptr : MusicDataWrapper::GetData(songCode);
    // Writes -1 when the slot has no usable song. These fields are static, so a choice from an
    // earlier click would otherwise carry over into the next song selection.
    GameControl::ForceSelectedMusicCode = song ? song->Code() : int16_t{-1};
    GameControl::ForceSelectedAlbumCode = song ? song->AlbumCode() : int16_t{-1};
    // Set only for an event league with a known song; in the other cases it is reset to false.
    SelectMusicControl::ForcedSelectMusicInfo = song && IsEvent();
    OpenSongSelection(popup);
}

host::Routine LeagueWeeklyPresenter::OnAppoint(Ref<LeagueWeeklyPopup> popup) {
    PlaySound(PopupSoundType::Select);
    // While appointing is not open, the click leads to ordinary song selection, which sends the
    // tracking event itself. The path below sends its own.
    if (!LeagueWeeklyControl::IsAppointMusicOpen()) {
        OpenSongSelection(popup);
        co_return;
    }
    TrackingControl::TrackEvent("06_league", "04_league_music", "", "", "Quantity", 1);
    const AppointMusicParam param{AppointMusicParam::PopupType::PlayPopup};
    // The league popup closes only if the appointment ended with `isOk`; otherwise the player
    // returns to it.
    if ((co_await PresenterFactory::Run(Presenter::AppointMusic, param)).isOk) popup->Close();
}

}
