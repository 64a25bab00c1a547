#include "state/music/albums.h"

#include "basic/asset_path_control.h"
#include "foundation/time/time_extension.h"
#include "masterdata/asset_control.h"
#include "state/events/league_weekly_control.h"

namespace velmorine {

static WWWFile::DownloadPath ImagePath(const AlbumInfo& album, const MediaRef& image, const char* suffix) {
    return AssetPathControl::ToImagePath(image, AssetPathControl::PATH_FOLDER_IMAGE_ALBUM, std::to_string(album.Code()),
                                         suffix);
}

AlbumInfo::AlbumInfo(const AlbumData& data) : data(data) {
    for (auto& path : {ImageSmallPath(), ImageLargePath(), ImageLargePath2(), ImageLargePath3()})
        AssetControl::AddDownloadPath(path);
}

DateTime AlbumInfo::ReleaseTime() const { return TimeExtension::MsToDateTime(data.releaseAt); }
bool AlbumInfo::IsLeagueWeeklyAlbum() const { return LeagueWeeklyControl::IsLeagueWeeklyPlayedAsAlbumCode(Code()); }

WWWFile::DownloadPath AlbumInfo::ImageSmallPath() const { return ImagePath(*this, data.imageSmall, "_s"); }
WWWFile::DownloadPath AlbumInfo::ImageLargePath() const { return ImagePath(*this, data.imageLarge, "_l"); }
WWWFile::DownloadPath AlbumInfo::ImageLargePath2() const {
    return data.imageLarge2.empty() ? WWWFile::DownloadPath() : ImagePath(*this, data.imageLarge2, "_l2");
}
WWWFile::DownloadPath AlbumInfo::ImageLargePath3() const {
    return data.imageLarge3.empty() ? WWWFile::DownloadPath() : ImagePath(*this, data.imageLarge3, "_l3");
}

WWWFile::DownloadPath AlbumInfo::ImageLargePathOfIndex() const {
    return ImageLargeIndex == 1 ? ImageLargePath2() : ImageLargeIndex == 2 ? ImageLargePath3() : ImageLargePath();
}
WWWFile::DownloadPath AlbumInfo::UpdateImageLargePathOfIndex() {
    do ImageLargeIndex = (ImageLargeIndex + 1) % 3;
    while (!ImageLargePathOfIndex());
    return ImageLargePathOfIndex();
}
int AlbumInfo::ImageLargePathMax() const { return 1 + !data.imageLarge2.empty() + !data.imageLarge3.empty(); }

}
