/*
 * Shows a row of the nation table as a localized name and an icon path.
 */
#pragma once
#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/reference.h"

namespace velmorine {

struct Nation {
    explicit Nation(const NationData& data) : data(data) {}
    /* Only a reference, so the row must outlive this object. */
    const NationData& data;

    int16_t Code() const { return data.code; }
    const std::string& Name() const { return LocaleControl::GetString(data.name); }
    /* Built anew at each call; unlike in Artist, the constructor doesn't register it for download. */
    WWWFile::DownloadPath IconImagePath() const {
        return AssetPathControl::ToImagePath(data.nationImage, AssetPathControl::PATH_FOLDER_IMAGE_NATION,
                                             std::to_string(data.code), "");
    }
};

class NationDataWrapper : public TableView<NationData, Nation> {};

}
