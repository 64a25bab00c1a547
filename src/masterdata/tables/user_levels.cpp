#include "masterdata/tables/user_levels.h"

#include "masterdata/asset_control.h"
#include "masterdata/tables/extra_resources.h"

#include <algorithm>

namespace velmorine {

ItemCategory UserLevel::PaymentType() const { return AssetControl::GetItemCategory(data.missionPaymentType); }
WWWFile::DownloadPath UserLevel::RewardIconPath() const { return ExtraResourceDataWrapper::GetPath(data.rewardIcon); }

template <class T> static T Choose(int index, T first, T second, T third) {
    return index == 0 ? first : index == 1 ? second : index == 2 ? third : T{};
}
int16_t UserLevel::GetMissionCode(int index) const {
    return Choose(index, data.mission1, data.mission2, data.mission3);
}
const std::string& UserLevel::GetMissionDescription(int index) const {
    return LocaleControl::GetString(Choose(index, data.missionName1, data.missionName2, data.missionName3));
}
int64_t UserLevel::GetMissionValue(int index) const {
    return Choose(index, data.missionValue1, data.missionValue2, data.missionValue3);
}

void UserLevelDataWrapper::Open() {
    TableView::Open();
    ranges_.clear();
    for (const UserLevel& level : Map()) {
        const int16_t star = level.data.starType, number = level.Level();
        auto range = std::ranges::find(ranges_, star, &Range::StarType);
        if (range == ranges_.end()) range = ranges_.insert(range, {star, number, number});
        range->Min = std::min(range->Min, number), range->Max = std::max(range->Max, number);
    }
    std::ranges::sort(ranges_, {}, &Range::StarType);
}
void UserLevelDataWrapper::Close() {
    ranges_.clear();
    TableView::Close();
}

UserLevel* UserLevelDataWrapper::GetDataWithAccrueExp(int accrueExp, bool canAdvancement) {
    for (UserLevel& level : Map()) {
        const int64_t end = int64_t{level.data.expAccrue} + level.data.exp;
        if (accrueExp < end || (accrueExp == end && canAdvancement) || (accrueExp >= end && level.IsLast()))
            return &level;
    }
    return nullptr;
}

const UserLevelDataWrapper::Range* UserLevelDataWrapper::GetRange(int16_t starType) {
    const auto range = std::ranges::find(ranges_, starType, &Range::StarType);
    return range == ranges_.end() ? nullptr : &*range;
}

}
