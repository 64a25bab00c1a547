#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

// The frame images for cards of one theme type. Each card grade has its own image.
struct ThemeType {
    explicit ThemeType(const ThemeTypeData& data);
    const ThemeTypeData& data;
    WWWFile::DownloadPath GetImagePath(CardGrade grade) const;  // empty for CardGrade::N, which has no frame
};

class ThemeTypeDataWrapper : public TableView<ThemeTypeData, ThemeType> {};

}
