/*
 * Makes the download paths of a prism's small and large images and hands both to AssetControl when
 * the prism is constructed.
 */
#include "state/cards/prisms.h"

#include "basic/asset_path_control.h"
#include "masterdata/asset_control.h"

namespace velmorine {

// The prism's code and the suffix tell the images apart: code 7 passes "7" with "_s" or "_l".
static WWWFile::DownloadPath ImagePath(const Prism& prism, const MediaRef& image, const char* suffix) {
    return AssetPathControl::ToImagePath(image, AssetPathControl::PATH_FOLDER_IMAGE_PRISM,
                                         std::to_string(prism.data.code), suffix);
}

Prism::Prism(const PrismData& data) : data(data) {
    for (auto& path : {PrismImageSmallPath(), PrismImageLargePath()}) AssetControl::AddDownloadPath(path);
}

WWWFile::DownloadPath Prism::PrismImageSmallPath() const { return ImagePath(*this, data.prismImageSmall, "_s"); }
WWWFile::DownloadPath Prism::PrismImageLargePath() const { return ImagePath(*this, data.prismImageLarge, "_l"); }

}
