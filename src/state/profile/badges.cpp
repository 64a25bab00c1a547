/*
 * Builds the paths of a badge's small and large images and registers both for download as soon as
 * the badge is constructed.
 */
#include "state/profile/badges.h"

#include "basic/asset_path_control.h"
#include "masterdata/asset_control.h"

namespace velmorine {

static WWWFile::DownloadPath MakeBadgeImagePath(const Badge& badge, const MediaRef& image, const char* suffix) {
    // The two images share the badge's code and differ in the suffix: code 7 passes "7" with "_s"
    // or "_l".
    return AssetPathControl::ToImagePath(image, AssetPathControl::PATH_FOLDER_IMAGE_BADGE, std::to_string(badge.Code()),
                                         suffix);
}

Badge::Badge(const BadgeData& data) : data(data) {
    for (auto& path : {BadgeImageSmallPath(), BadgeImageLargePath()}) AssetControl::AddDownloadPath(path);
}

WWWFile::DownloadPath Badge::BadgeImageSmallPath() const {
    return MakeBadgeImagePath(*this, data.badgeImageSmall, "_s");
}
WWWFile::DownloadPath Badge::BadgeImageLargePath() const {
    return MakeBadgeImagePath(*this, data.badgeImageLarge, "_l");
}

}
