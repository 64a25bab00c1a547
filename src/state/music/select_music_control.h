#pragma once
#include "play/loading/game_control.h"
#include "records/entity/rankings.h"
#include "records/growth/song_locks.h"
#include "shell/answer.h"
#include "state/cards/album.h"
#include "state/music/songs.h"

#include <memory>

namespace velmorine {

enum class MusicListSortType { Default, Release };  // in the order of the songs, or the oldest first

// What the list shows, as flags. None: everything.
enum MusicListFiltering_Attributes { AllAttributes = 0, Snow = 1, Moon = 2, Flower = 4 };
enum MusicListFiltering_Clear { AllClears = 0, NoClear = 1, Clear01 = 2, Clear02 = 4, Clear03 = 8 };  // stars

// The selection of songs, and what a play of one needs.
class SelectMusicControl {
public:
    static void Open();  // with its screen
    static void Close();
    static inline bool IsOpened = false;

    // The songs in their order, and those that the player's choices leave in the list.
    static const std::vector<Song*>& DisplayList() { return MusicDataWrapper::DisplayList(); }
    static const std::vector<Song*>& DisplaySortList() { return displaySortList_; }
    static void Refresh_DisplaySortList(Difficult difficult);
    static void Reveal(const Song* song, Difficult difficulty);  // ends what hides it from the list
    static Song* GetDisplayData(int position);                   // in the list; null if there is none

    static constexpr Setting<MusicListSortType> MusicList_Sort{"music_list_sort", MusicListSortType::Default};
    static constexpr Setting<int> MusicList_Filtering_Attributes{"music_list_filtering_attributes", AllAttributes};
    static constexpr Setting<int> MusicList_Filtering_Clear{"music_list_filtering_clear", AllClears};

    // A locked song opens when it is bought, or when the one before it is cleared at that difficulty.
    static bool isLock(const Song& song, Difficult difficult);
    static bool CheckPreviousMusic(const Song& song, Difficult difficult);  // the songs before it keep it locked
    static Song* GetMustClearMusic(const Song& song, Difficult difficult);  // first; null for the first song

    static bool IsDaily(int16_t music, Difficult difficult);  // a schedule that is under way asks for it

    static constexpr int PassTicketCost = velmorine::PassTicketCost;  // diamonds that unlock a song without a ticket
    static int GetPlayHeadphoneCount(int16_t music, Difficult difficult);  // that a play costs now
    static bool IsHeadphoneDiscountEvent();
    static bool IsHeadphoneEvent(Difficult difficulty);  // plays cost something else now: cheaper ones leave Easy alone
    static int GetVideoWatchItemCount(int16_t music) { return MusicDataWrapper::VideoWatchItemCount(music); }
    static Answer<int> VideoStart(int16_t music);  // pays for a live video

    // What is behind the notes, for each song. New ones take over what the player likes, if they have a video.
    static void UpdateMusicGameModeList();
    static void UpdateMusicGameMode(int16_t music, GAMELIVEMODE_TYPE mode);
    static GAMELIVEMODE_TYPE GetMusicGameMode(int16_t music);

    // The cards that play the song: those of its album, or of the theme that the league asks for. Null if there is no
    // such album.
    static std::shared_ptr<const Album> GetAlbumData(int16_t music);
    static std::shared_ptr<const Album> GetAppointMusicAlbumData(AlbumInfo& album);
    static std::shared_ptr<const Album> GetMusicAlbumData(AlbumInfo& album);  // with its places empty

    // Fetches what a play of the song needs, once `isDownload` lets it. False if something can't be had. It is broken
    // off with the routine that waits for it.
    static host::Async<bool> DownloadMusic(int16_t music, std::function<void(float progress)> progress = {},
                                           std::function<bool()> isDownload = {});

    // The best player of the chosen song, and this one. Null if there is none. Each try of it asks anew.
    static void SetSelectMusicRanking(MusicRanking ranking);
    static const RankingUserInfo* GetSelectMusicTopInfo();
    static const RankingUserInfo* GetSelectMusicMyInfo();

    // How its screen opens next
    static inline bool ForcedSelectMusicInfo = false;         // with GameControl::ForceSelectedMusicCode in detail
    static inline std::optional<int> ForcedSelectMusicIndex;  // at this place of its list

private:
    static inline std::vector<Song*> displaySortList_;
    static inline std::map<int16_t, GAMELIVEMODE_TYPE> liveModes_;
    static inline MusicRanking selectMusicRanking_;
};

}
