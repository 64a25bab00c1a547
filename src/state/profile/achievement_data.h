#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/missions.h"
#include "state/profile/mission_data.h"

namespace velmorine {

// One step of an achievement, with its reward.
struct AchievementStep : Product {
    explicit AchievementStep(const AchievementData& data) : Product(data), data(data) {}
    const AchievementData& data;

    int64_t Code() const { return data.code64; }
    int16_t Index() const { return data.index; }
    int16_t Type() const { return data.type; }
    int64_t Value() const { return data.value; }  // number that must be reached to complete this step
    std::string Name() const, Description() const;
    // Null if there is no valid MissionData row for this achievement.
    Mission* MissionData() const { return MissionDataWrapper::GetData(data.conditionCode); }
    // The next step of the achievement; null if this is the last one.
    AchievementStep* NextData() const;
    WWWFile::DownloadPath RewardIconPath() const;

    bool IsTimeLimit() const { return data.timeStartAt && data.timeEndAt; }
    Term DisplayTerm() const;
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    static constexpr bool isAlwaysListed = true;
};

class AchievementDataWrapper : public TableView<AchievementData, AchievementStep> {};

}
