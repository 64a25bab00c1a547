#pragma once
#include "play/loading/game_control.h"
#include "records/entity/rankings.h"
#include "records/growth/song_locks.h"
#include "shell/answer.h"
#include "state/cards/album.h"
#include "state/music/songs.h"

#include <memory>

namespace velmorine {

enum class MusicListSortType { Default, Release };  // `Default`: in display order; `Release`: oldest song first

// Filters for the song list. Flags can be combined, and 0 shows all songs.
enum MusicListFiltering_Attributes { AllAttributes = 0, Snow = 1, Moon = 2, Flower = 4 };
enum MusicListFiltering_Clear { AllClears = 0, NoClear = 1, Clear01 = 2, Clear02 = 4, Clear03 = 8 };  // number of stars

// The state of the song selection screen: the list of songs, their locks and prices, backgrounds, teams of cards, and
// downloads.
class SelectMusicControl {
public:
    static void Open();  // called by the song selection screen
    static void Close();
    static inline bool IsOpened = false;

    // All songs in display order, and the songs that match the player's filters.
    static const std::vector<Song*>& DisplayList() { return MusicDataWrapper::DisplayList(); }
    static const std::vector<Song*>& DisplaySortList() { return displaySortList_; }
    static void Refresh_DisplaySortList(Difficult difficulty);
    // Removes the player's filters if they hide this song.
    static void ResetFiltersIfHidden(const Song* song, Difficult difficulty);
    // Returns a song from the filtered list; null if `position` is out of range.
    static Song* GetDisplayData(int position);

    static constexpr Setting<MusicListSortType> MusicList_Sort{"music_list_sort", MusicListSortType::Default};
    static constexpr Setting<int> MusicList_Filtering_Attributes{"music_list_filtering_attributes", AllAttributes};
    static constexpr Setting<int> MusicList_Filtering_Clear{"music_list_filtering_clear", AllClears};

    // Locked songs can be bought, or unlocked by clearing the previous song at the same difficulty. For the exact
    // rules, see SongLocks.
    static bool isLock(const Song& song, Difficult difficulty);
    // Returns false if the player has unlocked this song by clearing the previous one.
    static bool CheckPreviousMusic(const Song& song, Difficult difficulty);
    // Returns the song that unlocks `song` when cleared. Null for the first song in the list.
    static Song* GetMustClearMusic(const Song& song, Difficult difficulty);

    // Whether a daily mission in progress requires the song or its album, at this or any difficulty.
    static bool IsDaily(int16_t songCode, Difficult difficulty);

    static constexpr int PassTicketCost = velmorine::PassTicketCost;  // diamonds to unlock a song without a ticket
    static int GetPlayHeadphoneCount(int16_t songCode, Difficult difficulty);  // the current price in headphones
    static bool IsHeadphoneDiscountEvent();
    static bool IsHeadphoneEvent(Difficult difficulty);  // whether to announce a price event, except discounts on Easy
    static int GetVideoWatchItemCount(int16_t songCode) { return MusicDataWrapper::VideoWatchItemCount(songCode); }
    static Answer<int> VideoStart(int16_t songCode);  // pays for watching a live video

    // Each song has its own setting for what is shown behind the notes. Songs with a video start out with the player's
    // general setting, GameControl::GameLiveMode.
    static void UpdateMusicGameModeList();
    static void UpdateMusicGameMode(int16_t songCode, GAMELIVEMODE_TYPE mode);
    static GAMELIVEMODE_TYPE GetMusicGameMode(int16_t songCode);

    // Returns the player's team of cards for the song's album. If the song is the league's song of the week and
    // requires a card theme, returns the player's best cards of that theme instead. Null if there is no such song or
    // album.
    static std::shared_ptr<const Album> GetAlbumData(int16_t songCode);
    static std::shared_ptr<const Album> GetAppointMusicAlbumData(AlbumInfo& album);
    static std::shared_ptr<const Album> GetMusicAlbumData(AlbumInfo& album);  // an empty team for the album

    // Waits until `canStart` returns true, then downloads the files needed to play the song. Returns false if that
    // fails. Cancelling the waiting routine also cancels the download.
    static host::Async<bool> DownloadMusic(int16_t songCode, std::function<void(float progress)> onProgress = {},
                                           std::function<bool()> canStart = {});

    // This week's top score for a song and the player's own, as last loaded by StageControl::GetRankTopNMe(); null if
    // there is none.
    static void SetSelectMusicRanking(MusicRanking ranking);
    static const RankingUserInfo* GetSelectMusicTopInfo();
    static const RankingUserInfo* GetSelectMusicMyInfo();

    // These values determine what the song selection screen shows when it is next opened.
    static inline bool ForcedSelectMusicInfo = false;         // whether to open the selected song's details
    static inline std::optional<int> ForcedSelectMusicIndex;  // position in DisplaySortList() of the song to select

private:
    static inline std::vector<Song*> displaySortList_;
    static inline std::map<int16_t, GAMELIVEMODE_TYPE> liveModes_;
    static inline MusicRanking selectMusicRanking_;
};

}
