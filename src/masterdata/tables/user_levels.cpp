/*
 * Implements the user level table: the values derived from a row, and the lowest and highest level
 * of each star type. These ranges are built from the rows on opening. Open() and Close() of the
 * wrapper must therefore be used instead of those of TableView, which don't touch the ranges.
 */
#include "masterdata/tables/user_levels.h"

#include "masterdata/asset_control.h"
#include "masterdata/tables/extra_resources.h"

#include <algorithm>

namespace velmorine {

ItemCategory UserLevel::PaymentType() const { return AssetControl::GetItemCategory(data.missionPaymentType); }
WWWFile::DownloadPath UserLevel::RewardIconPath() const { return ExtraResourceDataWrapper::GetPath(data.rewardIcon); }

// Any other index gives an empty value, which is 0 for numbers.
template <class T> static T SelectByIndex(int index, T first, T second, T third) {
    return index == 0 ? first : index == 1 ? second : index == 2 ? third : T{};
}
int16_t UserLevel::GetMissionCode(int index) const {
    return SelectByIndex(index, data.mission1, data.mission2, data.mission3);
}
const std::string& UserLevel::GetMissionDescription(int index) const {
    return LocaleControl::GetString(SelectByIndex(index, data.missionName1, data.missionName2, data.missionName3));
}
int64_t UserLevel::GetMissionValue(int index) const {
    return SelectByIndex(index, data.missionValue1, data.missionValue2, data.missionValue3);
}

void UserLevelDataWrapper::Open() {
    TableView::Open();
    ranges_.clear();
    for (const UserLevel& level : Map()) {
        const int16_t starType = level.data.starType, levelNumber = level.Level();
        auto range = std::ranges::find(ranges_, starType, &Range::StarType);
        // A new range starts with a single level and then widens: levels 3, 1 and 2 give 3 to 3,
        // then 1 to 3.
        if (range == ranges_.end()) range = ranges_.insert(range, {starType, levelNumber, levelNumber});
        range->Min = std::min(range->Min, levelNumber), range->Max = std::max(range->Max, levelNumber);
    }
    std::ranges::sort(ranges_, {}, &Range::StarType);
}
void UserLevelDataWrapper::Close() {
    ranges_.clear();
    TableView::Close();
}

UserLevel* UserLevelDataWrapper::GetDataWithAccrueExp(int accrueExp, bool canAdvancement) {
    for (UserLevel& level : Map()) {
        // With `expAccrue` 100 and `exp` 50, a level ends at 150: 149 still belongs to it, but 150
        // only if `canAdvancement` is true. The first match wins, so the rows must be in ascending
        // order.
        const int64_t levelEndExp = int64_t{level.data.expAccrue} + level.data.exp;
        if (accrueExp < levelEndExp || (accrueExp == levelEndExp && canAdvancement) ||
            (accrueExp >= levelEndExp && level.IsLast()))
            return &level;
    }
    return nullptr;
}

const UserLevelDataWrapper::Range* UserLevelDataWrapper::GetRange(int16_t starType) {
    const auto range = std::ranges::find(ranges_, starType, &Range::StarType);
    return range == ranges_.end() ? nullptr : &*range;
}

}
