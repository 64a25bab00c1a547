#pragma once
#include "basic/locale_control.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"

namespace velmorine {

// What the store recommends: packages, memberships and limited offers.
struct Recommended {
    explicit Recommended(const RecommendStoreData& data) : data(data) {}
    const RecommendStoreData& data;
    int16_t Code() const { return data.code; }
    int BuyCount() const { return data.buyCount; }  // as often as a player can buy it; below 1: always
    const std::string& ProductName() const { return LocaleControl::GetString(data.productName); }
    bool IsDisplayed(DateTime now) const { return Term(data.timeStartAt, data.timeEndAt, 0, 0).Contains(now); }
};

class RecommendStoreDataWrapper : public TableView<RecommendStoreData, Recommended> {
public:
    static Recommended* GetDataWithGroup(int16_t group) {  // null if there is none
        for (auto& each : Map())
            if (each.data.productGroup == group) return &each;
        return nullptr;
    }
};

}
