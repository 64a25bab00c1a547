/*
 * Chooses the card frame image of a theme type by grade and makes its download path. The
 * constructor registers the frames of all five grades with AssetControl.
 */
#include "state/cards/theme_types.h"

#include "basic/asset_path_control.h"
#include "masterdata/asset_control.h"

namespace velmorine {

ThemeType::ThemeType(const ThemeTypeData& data) : data(data) {
    using enum CardGrade;
    for (CardGrade grade : {C, B, A, S, R}) AssetControl::AddDownloadPath(GetImagePath(grade));
}

WWWFile::DownloadPath ThemeType::GetImagePath(CardGrade grade) const {
    // The grade's numeric value is the index into this table, so the rows must stay in the order
    // of the enum, with C at 0.
    static constexpr struct {
        MediaRef ThemeTypeData::* imageColumn;
        const char* suffix;
    } gradeImages[] = {{&ThemeTypeData::gradeC, "_c"},
                       {&ThemeTypeData::gradeB, "_b"},
                       {&ThemeTypeData::gradeA, "_a"},
                       {&ThemeTypeData::gradeS, "_s"},
                       {&ThemeTypeData::gradeR, "_r"}};
    // Keeps the index inside the table.
    if (grade < CardGrade::C || grade > CardGrade::R) return {};
    const auto& [imageColumn, suffix] = gradeImages[int(grade)];
    return AssetPathControl::ToImagePath(data.*imageColumn, AssetPathControl::PATH_FOLDER_IMAGE_THEME_TYPE_GRADE,
                                         std::to_string(data.code), suffix);
}

}
