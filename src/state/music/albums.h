#pragma once
#include "basic/locale_control.h"
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/music.h"

namespace velmorine {

// An album by the music group, with its cover images. For the player's team of cards for this album, see Album
// (state/cards).
struct AlbumInfo {
    explicit AlbumInfo(const AlbumData& data);
    const AlbumData& data;

    int16_t Code() const { return data.code; }
    int16_t Index() const { return data.index; }
    int16_t MemberCount() const { return data.equipableSlot; }
    const std::string& Name() const { return LocaleControl::GetString(data.localeName); }
    const std::string& CategoryName() const { return LocaleControl::GetString(data.categoryName); }
    const std::string& AnalyticsData() const { return data.analyticsData; }
    DateTime ReleaseTime() const;
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 5, -5}; }
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    bool IsLeagueWeeklyAlbum() const;  // whether the player's league score includes one of its songs

    WWWFile::DownloadPath ImageSmallPath() const;
    WWWFile::DownloadPath ImageLargePath() const;
    // These paths are empty if the album has no second or third large cover.
    WWWFile::DownloadPath ImageLargePath2() const, ImageLargePath3() const;
    WWWFile::DownloadPath ImageLargePathOfIndex() const;
    WWWFile::DownloadPath UpdateImageLargePathOfIndex();  // switches to the next cover and returns its path
    int ImageLargePathMax() const;
    int ImageLargeIndex = 0;
};

class AlbumDataWrapper : public TableView<AlbumData, AlbumInfo> {};

}
