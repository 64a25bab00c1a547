#include "state/cards/card_balance.h"

#include "records/growth/card_growth.h"

namespace velmorine {

static growth::Curves curves;

static CardBalance* FindBalance(const CardBalanceData* row) {
    return row ? CardBalanceDataWrapper::GetData(row->code) : nullptr;
}

void CardBalanceDataWrapper::Open() {
    TableView::Open();
    curves = {};
    for (CardBalance& level : Map()) curves.Add(level.data);
}
void CardBalanceDataWrapper::Close() {
    curves = {};
    TableView::Close();
}

CardBalance* CardBalanceDataWrapper::GetData(int16_t growthType, CardGrade grade, int level) {
    return FindBalance(curves.Find(growthType, grade, level));
}
CardBalance* CardBalanceDataWrapper::GetDataWithAccrueExp(CardGrade grade, int16_t growthType, int accrueExp) {
    return FindBalance(curves.FindByExp(grade, growthType, accrueExp));
}

}
