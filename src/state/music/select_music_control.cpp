/*
 * Keeps the state behind the song selection screen in static members and answers its questions
 * about locks, prices, missions, teams and downloads. The filtered list is a snapshot:
 * Refresh_DisplaySortList() builds it from the full display list, and GetDisplayData() reads from
 * it. Lock checks instead use a song's position in the full list, so filters and sorting don't
 * affect them. Backgrounds are loaded from the preferences by UpdateMusicGameModeList(), which
 * must run before they are read or changed. The ranking of the selected song is handed in from
 * outside and kept until it is replaced or the screen is opened again.
 */
#include "state/music/select_music_control.h"

#include "foundation/json.h"
#include "foundation/text/serialization.h"
#include "masterdata/download/download_group.h"
#include "masterdata/player/ask.h"
#include "network/command/profile.h"
#include "records/growth/song_locks.h"
#include "records/growth/song_records.h"
#include "state/cards/inventory_control.h"
#include "state/events/game_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/profile/schedule_control.h"
#include "state/stage/stage_records.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine {

// Starts from a clean state even if the screen wasn't closed before. The ranking is reset here and
// not in Close(), so it stays readable after closing.
void SelectMusicControl::Open() {
    Close();
    IsOpened = true;
    selectMusicRanking_ = {};
}
void SelectMusicControl::Close() {
    IsOpened = false;
    displaySortList_.clear(), liveModes_.clear();
}

// Functions that filter and sort the list of songs.

static bool PassesFilters(const Song& song, Difficult difficulty) {
    // A mask of 0 means that the filter is off. Otherwise each bit admits one value, and a song
    // must pass both filters.
    const int attributeMask = SelectMusicControl::MusicList_Filtering_Attributes,
              starMask = SelectMusicControl::MusicList_Filtering_Clear;
    const int attribute = song.data.attribute;
    // The shift is evaluated before `&`. With Snow and Flower selected the mask is 5: attribute 1
    // gives 5 & 2 = 0 and is hidden, while attribute 2 gives 5 & 4 = 4 and passes. Attributes
    // outside 0 to 2 have no flag, so this filter never hides them.
    if (attributeMask && attribute >= 0 && attribute <= 2 && !(attributeMask & 1 << attribute)) return false;
    // The number of stars selects the bit. With a mask of 9 (NoClear and Clear03), songs with 0 or
    // 3 stars pass, and songs with 1 or 2 are hidden.
    return !starMask || starMask & 1 << StageRecords::GetRecordStar(song.Code(), difficulty);
}

// Call this again after changing the filters, the sort order or the difficulty, because the list
// doesn't follow them by itself. It holds pointers to the songs of the full list, not copies.
void SelectMusicControl::Refresh_DisplaySortList(Difficult difficulty) {
    displaySortList_.clear();
    for (Song* song : DisplayList())
        if (PassesFilters(*song, difficulty)) displaySortList_.push_back(song);
    // The default order needs no sorting, since the loop keeps the order of DisplayList(). For
    // songs released at the same time, the index decides, which keeps the result the same on each
    // refresh.
    if (MusicList_Sort != MusicListSortType::Default)
        std::ranges::sort(displaySortList_, {},
                          [](const Song* song) { return std::pair(song->data.releaseAt, song->Index()); });
}

// Resets both filters even if just one of them hides the song. The filtered list stays as it was
// until Refresh_DisplaySortList() is called. A null song changes nothing.
void SelectMusicControl::ResetFiltersIfHidden(const Song* song, Difficult difficulty) {
    if (song && !PassesFilters(*song, difficulty))
        MusicList_Filtering_Attributes = AllAttributes, MusicList_Filtering_Clear = AllClears;
}

Song* SelectMusicControl::GetDisplayData(int position) {
    const bool isValid = position >= 0 && size_t(position) < displaySortList_.size();
    return isValid ? displaySortList_[position] : nullptr;
}

// Functions that determine which songs are locked.

static const SongLocks songLocks{
    [](int position) -> const MusicData& { return SelectMusicControl::DisplayList()[position]->data; },
    &StageRecords::GetRecord};

// Compares addresses, not song codes, so `song` must be the very object from the display list. A
// copy wouldn't be found and would yield the size of the list, which is not a valid position.
static int GetPosition(const Song& song) {
    const auto& songs = SelectMusicControl::DisplayList();
    return int(std::ranges::find(songs, &song) - songs.begin());
}

bool SelectMusicControl::isLock(const Song& song, Difficult difficulty) {
    return songLocks.IsLocked(GetPosition(song), difficulty);
}
// The result is inverted: true means that the previous song has not unlocked this one yet.
bool SelectMusicControl::CheckPreviousMusic(const Song& song, Difficult difficulty) {
    return !songLocks.IsUnlockedByPrevious(GetPosition(song), difficulty);
}
Song* SelectMusicControl::GetMustClearMusic(const Song& song, Difficult difficulty) {
    // A negative position means that there is no song to clear. Other positions refer to the full
    // list, not to the filtered one.
    const int position = songLocks.FindPositionOfSongToClear(GetPosition(song), difficulty);
    return position < 0 ? nullptr : DisplayList()[position];
}

// Function for daily missions that require a certain song or album.

bool SelectMusicControl::IsDaily(int16_t songCode, Difficult difficulty) {
    // The album conditions need the song's data, so a code without a song never counts as daily,
    // whatever the missions ask for.
    const Song* song = MusicDataWrapper::GetData(songCode);
    if (!song) return false;
    // The values of Schedule::Type that are handled here. Other types never match.
    enum { AlbumAtAnyDifficulty = 0, AlbumAtDifficulty = 1, SongAtDifficulty = 7 };
    return std::ranges::any_of(ScheduleControl::Map, [&](const Schedule& schedule) {
        if (schedule.Status != ScheduleStatus::PROGRESS || !schedule.MissionData) return false;
        const auto hasCondition = [&](const char* condition, int value) {
            // A condition that the mission doesn't list counts as not met. A mission of type 7
            // with "music" 12 and "level" 1 therefore matches only song 12 at the difficulty whose
            // value is 1, and without "level" it matches nothing.
            const auto found = schedule.MissionData->Conditions.find(condition);
            return found != schedule.MissionData->Conditions.end() && found->second == value;
        };
        switch (schedule.Type) {
            case SongAtDifficulty: return hasCondition("music", songCode) && hasCondition("level", int(difficulty));
            case AlbumAtDifficulty:
                return hasCondition("album", song->AlbumCode()) && hasCondition("level", int(difficulty));
            case AlbumAtAnyDifficulty: return hasCondition("album", song->AlbumCode());
            default: return false;
        }
    });
}

// Functions for the prices of playing songs and watching videos.

bool SelectMusicControl::IsHeadphoneDiscountEvent() {
    using Event = GameEventControl;
    // The event's value is a percentage of the normal price, so an open event with a value of 100
    // or more is not a discount.
    return Event::IsOpenGameEvent(GameEventType::DISCOUNT_HEADPHONE) &&
           Event::GetGameEventValue(GameEventType::DISCOUNT_HEADPHONE) < 100;
}

// At a value of 50, this is false on Easy and true at the other difficulties. At 150 it is true at
// every difficulty, because the exception covers discounts only.
bool SelectMusicControl::IsHeadphoneEvent(Difficult difficulty) {
    return GameEventControl::IsOpenGameEvent(GameEventType::DISCOUNT_HEADPHONE) &&
           !(IsHeadphoneDiscountEvent() && difficulty == Difficult::EASY);
}

int SelectMusicControl::GetPlayHeadphoneCount(int16_t songCode, Difficult difficulty) {
    const int normalPrice = MusicDataWrapper::PlayHeadphoneCount(songCode, difficulty);
    // The event's value is read only while the event is open; otherwise EventPrice() receives 0 as
    // the percentage.
    const int pricePercent = GameEventControl::IsOpenGameEvent(GameEventType::DISCOUNT_HEADPHONE)
                                 ? GameEventControl::GetGameEventValue(GameEventType::DISCOUNT_HEADPHONE)
                                 : 0;
    return EventPrice(normalPrice, pricePercent);
}

Answer<int> SelectMusicControl::VideoStart(int16_t songCode) {
    // The song code is captured by value because the callback can run after this function has
    // returned. The number of items to deduct is looked up at that point.
    return Ask(VideoWatchCommand::videoStart(songCode),
               [=] { UserControl::DecreaseVideoWatchItem(GetVideoWatchItemCount(songCode)); });
}

// Functions for the background shown behind the notes, such as a live video.

constexpr const char* liveModesKey = "music_gmaelivemodelist";  // misspelled, but already used in stored settings

using ModesBySong = std::map<int16_t, GAMELIVEMODE_TYPE>;
// Replaces the whole stored text, so `modes` must hold the settings of all songs, not just the
// changed one.
static void SaveLiveModes(const ModesBySong& modes) {
    Serialization<int16_t, GAMELIVEMODE_TYPE> serialized(modes);
    Preferences::SetText(liveModesKey, WriteJson(ValueOf(serialized)).dump());
}

// Stored choices win over the defaults, so a later change of GameControl::GameLiveMode doesn't
// affect songs that already have an entry. Entries for songs that are no longer listed are kept.
void SelectMusicControl::UpdateMusicGameModeList() {
    Serialization<int16_t, GAMELIVEMODE_TYPE> serialized;
    std::string errors;
    ParseJson(ValueOf(serialized), Preferences::GetText(liveModesKey, "{}"), errors);
    liveModes_ = serialized.ToDictionary();
    // The loop only adds entries, so a larger count is enough to tell that something must be
    // saved. If 10 entries are stored and 2 listed songs have none, the count grows to 12 and the
    // map is written.
    const size_t previousCount = liveModes_.size();
    for (const Song* song : DisplayList())
        if (!liveModes_.contains(song->Code()))
            liveModes_[song->Code()] =
                song->LiveVideoDatas().empty() ? GAMELIVEMODE_TYPE::QV_MODE : GameControl::GameLiveMode;
    if (liveModes_.size() > previousCount) SaveLiveModes(liveModes_);
}

// Call UpdateMusicGameModeList() first. Close() and Open() empty the map, and saving writes
// exactly what is in memory. Songs without an entry are not added.
void SelectMusicControl::UpdateMusicGameMode(int16_t songCode, GAMELIVEMODE_TYPE mode) {
    if (const auto found = liveModes_.find(songCode); found != liveModes_.end()) found->second = mode;
    SaveLiveModes(liveModes_);
}

GAMELIVEMODE_TYPE SelectMusicControl::GetMusicGameMode(int16_t songCode) {
    const auto found = liveModes_.find(songCode);
    return found == liveModes_.end() ? GAMELIVEMODE_TYPE::QV_MODE : found->second;
}

// Functions that select the team of cards for a song and download the song's files.

std::shared_ptr<const Album> SelectMusicControl::GetAlbumData(int16_t songCode) {
    using League = LeagueWeeklyControl;
    const Song* song = MusicDataWrapper::GetData(songCode);
    AlbumInfo* albumInfo = song ? song->Album() : nullptr;
    if (!albumInfo) return nullptr;
    // All three conditions must hold. A song of the week without a required theme uses the
    // player's normal team.
    if (League::IsAppointMusicOpen() && League::AppointMusicID() == songCode && League::IsAppointMusicLimitTheme())
        return GetAppointMusicAlbumData(*albumInfo);
    const Album* album = InventoryControl::GetAlbum(albumInfo->Code());
    // Copies the team, so the caller shares ownership of its own object and doesn't depend on the
    // inventory's pointer.
    return album ? std::make_shared<const Album>(*album) : nullptr;
}
std::shared_ptr<const Album> SelectMusicControl::GetAppointMusicAlbumData(AlbumInfo& album) {
    return std::make_shared<const Album>(album, InventoryControl::CardMap, true);
}
std::shared_ptr<const Album> SelectMusicControl::GetMusicAlbumData(AlbumInfo& album) {
    return std::make_shared<const Album>(album, CardMap(), false);
}

host::Async<bool> SelectMusicControl::DownloadMusic(int16_t songCode, std::function<void(float)> onProgress,
                                                    std::function<bool()> canStart) {
    // The song is looked up only after this wait, so the data is current when the download starts.
    if (canStart) co_await host::Until(std::move(canStart));
    const Song* song = MusicDataWrapper::GetData(songCode);
    if (!song) co_return false;
    std::vector paths{song->BackgroundImagePath(), song->SoundDownloadPath()};
    // Charts for all difficulties are fetched, not only the selected one. Difficulties without a
    // chart are left out, so they can't make the download fail.
    for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD})
        if (song->HasChart(difficulty)) paths.push_back(song->SeqDownloadPath(difficulty));

    const DownloadGroup downloads(new WWWFileWaiting);
    // One failed file makes this false for good, since `&=` can't turn it back to true. The
    // callbacks refer to this variable, which lives as long as the coroutine.
    bool isComplete = true;
    for (auto& path : paths)
        downloads->Add(WWWFile::LoadFrom_File_or_Location(
            path, WWWFile::OPTION_SAVE_ONLY | WWWFile::OPTION_AUTO_DELETE | WWWFile::OPTION_PROGRESS,
            WWWFile::ORDER::Default, [&](const WWWFile::Result& download) { isComplete &= download->IsSucceed; }));
    // Checks once per frame and stops at the first failure instead of waiting for the remaining
    // files.
    for (downloads->Start(); downloads->IsUpdating() && isComplete; co_await host::NextFrame())
        if (onProgress) onProgress(downloads->Progress());
    // The loop ends without reporting the last state, so it is reported here. After a failure this
    // can be less than the full progress.
    if (onProgress) onProgress(downloads->Progress());
    co_return isComplete;
}

// Functions for the selected song's top score and the player's own score.

void SelectMusicControl::SetSelectMusicRanking(MusicRanking ranking) { selectMusicRanking_ = std::move(ranking); }
// The pointer refers to the stored ranking and becomes invalid when SetSelectMusicRanking() or
// Open() replaces it.
static const RankingUserInfo* GetEntry(const MusicRanking& ranking, size_t position) {
    return position < ranking.rankingUserInfo.size() ? &ranking.rankingUserInfo[position] : nullptr;
}
const RankingUserInfo* SelectMusicControl::GetSelectMusicTopInfo() { return GetEntry(selectMusicRanking_, 0); }
// The ranking holds the top player first and the player's own entry second. With a single entry,
// this returns null while GetSelectMusicTopInfo() still returns a player.
const RankingUserInfo* SelectMusicControl::GetSelectMusicMyInfo() { return GetEntry(selectMusicRanking_, 1); }

}
