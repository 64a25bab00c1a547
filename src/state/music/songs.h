#pragma once
#include "records/enums.h"
#include "state/music/albums.h"
#include "state/music/live_videos.h"
#include "state/music/music_goals.h"

namespace velmorine {

// A song and its files. The full audio, the background image and the charts are usually downloaded when the player
// first starts the song.
struct Song {
    explicit Song(const MusicData& data);
    const MusicData& data;

    int16_t Code() const { return data.code; }
    int16_t AlbumCode() const { return data.album; }
    int16_t Index() const { return data.index; }
    const std::string& MusicName() const { return LocaleControl::GetString(data.localeName); }
    AlbumInfo* Album() const { return AlbumDataWrapper::GetData(data.album); }  // null if the table has no such album
    // The song's concert videos, in display order.
    std::vector<LiveVideo*> LiveVideoDatas() const;
    // Returns null if the song has no goals at this difficulty.
    MusicGoal* GetMusicGoalData(Difficult difficulty) const;
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 0, 0}; }
    bool IsEvent(DateTime now) const { return data.timeStartAt && DisplayTerm().Contains(now); }

    bool HasChart(Difficult difficulty) const;
    bool IsEasyMusic() const { return HasChart(Difficult::EASY); }
    bool IsNormalMusic() const { return HasChart(Difficult::NORMAL); }
    bool IsHardMusic() const { return HasChart(Difficult::HARD); }

    WWWFile::DownloadPath BackgroundImagePath() const, SoundDownloadPath() const, SoundPreviewDownloadPath() const;
    WWWFile::DownloadPath SeqDownloadPath(Difficult difficulty) const;
    bool IsInstalled_Image() const, IsInstalled_Sound() const;
    bool IsInstalled_SeqEasy() const, IsInstalled_SeqNormal() const, IsInstalled_SeqHard() const;
    bool IsInstalled(Difficult difficulty) const;  // checks the background image, the audio and the chart
    bool IsInstalledAll() const;
};

class MusicDataWrapper : public TableView<MusicData, Song> {
public:
    // The normal price of a session in headphones, without events; 0 if there is no such song or difficulty.
    static int PlayHeadphoneCount(int16_t songCode, Difficult difficulty);
    static int VideoWatchItemCount(int16_t songCode);
    static std::vector<WWWFile::DownloadPath> GetNeedDownloadMusicData();
};

}
