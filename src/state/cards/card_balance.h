#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

// The stats of cards with a given growth type, grade and level.
struct CardBalance {
    explicit CardBalance(const CardBalanceData& data) : data(data) {}
    const CardBalanceData& data;
};

class CardBalanceDataWrapper : public TableView<CardBalanceData, CardBalance> {
public:
    static void Open();
    static void Close();
    using TableView::GetData;
    static CardBalance* GetData(int16_t growthType, CardGrade grade, int level);
    static CardBalance* GetDataWithAccrueExp(CardGrade grade, int16_t growthType, int accrueExp);
};

}
