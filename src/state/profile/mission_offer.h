#pragma once
#include "basic/locale_control.h"
#include "masterdata/tables/extra_resources.h"
#include "masterdata/tables/product.h"
#include "state/profile/mission_data.h"

namespace velmorine {

// A daily mission or a beginner mission, with its reward.
template <class Row> struct MissionOffer : Product {
    explicit MissionOffer(const Row& data) : Product(data), data(data) {}
    const Row& data;

    int16_t Code() const { return data.code; }
    int16_t Index() const { return data.index; }
    int16_t Value() const { return data.value; }  // number that must be reached to complete the mission
    int16_t IconType() const { return data.iconType; }
    const std::string& Uri() const { return data.uri; }  // link opened by the mission's shortcut button
    const std::string& Name() const { return LocaleControl::GetString(data.titleLocale); }
    const std::string& Description() const { return LocaleControl::GetString(data.descLocale); }
    // Null if there is no valid MissionData row for this mission.
    Mission* MissionData() const { return MissionDataWrapper::GetData(data.conditionCode); }
    WWWFile::DownloadPath RewardIconPath() const { return ExtraResourceDataWrapper::GetPath(data.rewardIcon); }
};

using BeginnerMissionDesign = MissionOffer<BeginnerMissionData>;
class BeginnerMissionDataWrapper : public TableView<BeginnerMissionData, BeginnerMissionDesign> {};

struct ScheduleMission : MissionOffer<ScheduleData> {
    using MissionOffer::MissionOffer;
    int16_t Type() const { return data.type; }
    int Exp() const { return data.exp; }
};
class ScheduleDataWrapper : public TableView<ScheduleData, ScheduleMission> {};

}
