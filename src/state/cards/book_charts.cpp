/*
 * Builds the download paths of an artist's photo and name image for the card book, and registers
 * both when the row is constructed.
 */
#include "state/cards/book_charts.h"

#include "basic/asset_path_control.h"
#include "masterdata/asset_control.h"

namespace velmorine {

using Paths = AssetPathControl;

BookChart::BookChart(const CardBookChartData& data) : data(data) {
    for (auto& path : {CardBookPhotoPath(), CardBookNamePath()}) AssetControl::AddDownloadPath(path);
}

WWWFile::DownloadPath BookChart::CardBookPhotoPath() const {
    // Both images use the same code and an empty suffix, so only the folder argument separates
    // them.
    return Paths::ToImagePath(data.cardAlbumArtistImage, Paths::PATH_FOLDER_IMAGE_ARTIST_CARD_BOOK_PHOTO,
                              std::to_string(data.code), "");
}
WWWFile::DownloadPath BookChart::CardBookNamePath() const {
    return Paths::ToImagePath(data.cardAlbumNameImage, Paths::PATH_FOLDER_IMAGE_ARTIST_CARD_BOOK_NAME,
                              std::to_string(data.code), "");
}

}
