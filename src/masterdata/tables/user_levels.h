#pragma once
#include "basic/locale_control.h"
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/missions.h"

namespace velmorine {

struct UserLevel : Product {
    explicit UserLevel(const UserLevelData& data) : Product(data), data(data) {}
    const UserLevelData& data;

    int16_t Level() const { return data.code; }
    bool IsLast() const { return data.exp == 0; }
    const std::string& Title() const { return LocaleControl::GetString(data.titleLocale); }
    ItemCategory PaymentType() const;  // unused: skipping the missions always costs diamonds
    WWWFile::DownloadPath RewardIconPath() const;

    // The last level of each star rank except the highest has three missions, which lead to the next rank. Players can
    // also pay to skip them. `index` (0 to 2) selects the mission.
    int16_t GetMissionCode(int index) const;
    const std::string& GetMissionDescription(int index) const;
    int64_t GetMissionValue(int index) const;
};

class UserLevelDataWrapper : public TableView<UserLevelData, UserLevel> {
public:
    static void Open();
    static void Close();

    // Returns the level for a total amount of experience. At the end of a star rank, players stay at the last level
    // while `canAdvancement` is true, because they must advance first.
    static UserLevel* GetDataWithAccrueExp(int accrueExp, bool canAdvancement);

    struct Range {  // the levels with the same star type
        int16_t StarType = 0, Min = 0, Max = 0;
    };
    static const std::vector<Range>& RangeList() { return ranges_; }
    static const Range* GetRange(int16_t starType);

private:
    static inline std::vector<Range> ranges_;
};

}
