#pragma once
#include "basic/locale_control.h"
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/missions.h"
#include "state/profile/mission_data.h"

namespace velmorine {

// A mission that a day can bring, and its reward.
struct ScheduleMission : Product {
    explicit ScheduleMission(const ScheduleData& data) : Product(data), data(data) {}
    const ScheduleData& data;

    int16_t Code() const { return data.code; }
    int16_t Index() const { return data.index; }
    int16_t Type() const { return data.type; }
    int16_t Value() const { return data.value; }  // to be reached
    int Exp() const { return data.exp; }
    int16_t IconType() const { return data.iconType; }
    const std::string& Uri() const { return data.uri; }  // leads to where it is done
    const std::string& Name() const { return LocaleControl::GetString(data.titleLocale); }
    const std::string& Description() const { return LocaleControl::GetString(data.descLocale); }
    Mission* MissionData() const { return MissionDataWrapper::GetData(data.conditionCode); }  // null if there is none
    WWWFile::DownloadPath RewardIconPath() const;
};

class ScheduleDataWrapper : public TableView<ScheduleData, ScheduleMission> {};

}
