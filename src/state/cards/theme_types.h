#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

// The card frames of one theme type.
struct ThemeType {
    explicit ThemeType(const ThemeTypeData& data);
    const ThemeTypeData& data;
    WWWFile::DownloadPath GetImagePath(CardGrade grade) const;  // empty for CardGrade::N
};

class ThemeTypeDataWrapper : public TableView<ThemeTypeData, ThemeType> {};

}
