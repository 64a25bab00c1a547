/*
 * Derives a song's videos, goals, file paths, prices and download state from its row in the song
 * table. What differs by difficulty goes through one table of member pointers, so the functions
 * need no separate branches for Easy, Normal and Hard. Paths are built on request, and the checks
 * for installed files ask about those same paths, so nothing is cached here that could become
 * outdated.
 */
#include "state/music/songs.h"

#include "basic/asset_path_control.h"
#include "engine_ext/remote/cache_file.h"
#include "masterdata/asset_control.h"
#include "records/asset/lists.h"

#include <algorithm>

namespace velmorine {
namespace {

using Paths = AssetPathControl;
using enum Difficult;

// One row for each difficulty, in the order Easy, Normal, Hard, because the difficulty's value is
// used as the index. The member pointers are applied to a song's data with `.*`; for Hard,
// `data.*columns->goal` reads `hardMusicGoal`, and the file name gets the suffix "_13".
constexpr struct ChartColumns {
    MediaRef MusicData::* file;
    const char* suffix;  // part of the file name: the number of lanes
    int16_t MusicData::* headphones;
    int16_t MusicData::* goal;
} chartColumns[] = {{&MusicData::seqEasy, "_4", &MusicData::easyHeadphone, &MusicData::easyMusicGoal},
                    {&MusicData::seqNormal, "_7", &MusicData::normalHeadphone, &MusicData::normalMusicGoal},
                    {&MusicData::seqHard, "_13", &MusicData::hardHeadphone, &MusicData::hardMusicGoal}};

// Returns null for values outside Easy to Hard, so callers must check the result before using it.
const ChartColumns* FindChartColumns(Difficult difficulty) {
    return difficulty >= EASY && difficulty <= HARD ? &chartColumns[int(difficulty)] : nullptr;
}

}

// Keeps a reference to the row, which must outlive the song. Creating a song also registers its
// preview audio for download.
Song::Song(const MusicData& data) : data(data) { AssetControl::AddDownloadPath(SoundPreviewDownloadPath()); }

std::vector<LiveVideo*> Song::LiveVideoDatas() const {
    std::vector<LiveVideo*> videos;
    // Codes without a matching video are skipped, so the result can be shorter than the list in
    // the table, or empty.
    for (const int16_t code : ReadCodes(data.videoList))
        if (auto* video = LiveVideoDataWrapper::GetData(code)) videos.push_back(video);
    // The code decides between videos with the same order index, which keeps their order stable.
    std::ranges::sort(videos, {}, [](auto* video) { return std::pair(video->OrderIndex(), video->Code()); });
    return videos;
}

MusicGoal* Song::GetMusicGoalData(Difficult difficulty) const {
    const ChartColumns* columns = FindChartColumns(difficulty);
    return columns ? MusicGoalDataWrapper::GetData(data.*columns->goal) : nullptr;
}

bool Song::HasChart(Difficult difficulty) const {
    const ChartColumns* columns = FindChartColumns(difficulty);
    return columns && !(data.*columns->file).empty();
}

WWWFile::DownloadPath Song::BackgroundImagePath() const {
    return Paths::ToImagePath(data.image, Paths::PATH_FOLDER_IMAGE_MUSIC_BG, std::to_string(Code()), "");
}
WWWFile::DownloadPath Song::SoundDownloadPath() const {
    return Paths::ToSoundPath(data.sound, Paths::PATH_FOLDER_SOUND, std::to_string(Code()), "");
}
WWWFile::DownloadPath Song::SoundPreviewDownloadPath() const {
    return Paths::ToSoundPath(data.previewSound, Paths::PATH_FOLDER_SOUND_PREVIEW, std::to_string(Code()), "");
}
WWWFile::DownloadPath Song::SeqDownloadPath(Difficult difficulty) const {
    const ChartColumns* columns = FindChartColumns(difficulty);
    if (!columns) return {};
    return Paths::ToSeqPath(data.*columns->file, Paths::PATH_FOLDER_SEQ, std::to_string(Code()), columns->suffix);
}

bool Song::IsInstalled_Image() const { return IsOnDevice(BackgroundImagePath()); }
bool Song::IsInstalled_Sound() const { return IsOnDevice(SoundDownloadPath()); }
bool Song::IsInstalled_SeqEasy() const { return IsOnDevice(SeqDownloadPath(EASY)); }
bool Song::IsInstalled_SeqNormal() const { return IsOnDevice(SeqDownloadPath(NORMAL)); }
bool Song::IsInstalled_SeqHard() const { return IsOnDevice(SeqDownloadPath(HARD)); }

// For a value outside Easy to Hard, only the image and the audio are checked. For a valid
// difficulty, the chart must be on the device.
bool Song::IsInstalled(Difficult difficulty) const {
    return IsInstalled_Image() && IsInstalled_Sound() &&
           (!FindChartColumns(difficulty) || IsOnDevice(SeqDownloadPath(difficulty)));
}
bool Song::IsInstalledAll() const {
    return IsInstalled_Image() && IsInstalled_Sound() &&
           std::ranges::all_of(std::array{EASY, NORMAL, HARD}, [this](Difficult difficulty) {
               // A difficulty without a chart doesn't count against the song here.
               return !HasChart(difficulty) || IsOnDevice(SeqDownloadPath(difficulty));
           });
}

int MusicDataWrapper::PlayHeadphoneCount(int16_t songCode, Difficult difficulty) {
    const Song* song = GetData(songCode);
    const ChartColumns* columns = FindChartColumns(difficulty);
    return song && columns ? song->data.*columns->headphones : 0;
}
int MusicDataWrapper::VideoWatchItemCount(int16_t songCode) {
    const Song* song = GetData(songCode);
    return song ? int(song->data.price) : 0;
}

// Collects what is not on the device yet. The full audio is not included;
// SelectMusicControl::DownloadMusic() fetches it.
std::vector<WWWFile::DownloadPath> MusicDataWrapper::GetNeedDownloadMusicData() {
    std::vector<WWWFile::DownloadPath> paths;
    for (const Song& song : Map()) {
        // The Easy chart decides whether a song is considered at all: if its path is missing, the
        // song's image and other charts are skipped, too.
        if (Paths::IsMissing(song.SeqDownloadPath(EASY))) continue;
        // If only the Hard path is missing and nothing is on the device, the song adds three
        // paths: the image, Easy and Normal.
        for (auto& path : {song.BackgroundImagePath(), song.SeqDownloadPath(EASY), song.SeqDownloadPath(NORMAL),
                           song.SeqDownloadPath(HARD)})
            if (!Paths::IsMissing(path) && !IsOnDevice(path)) paths.push_back(path);
    }
    return paths;
}

}
