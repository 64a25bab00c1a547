/*
 * Finds balance rows by growth type and grade, plus either the level or the total experience,
 * through curves that are rebuilt whenever the table opens.
 */
#include "state/cards/card_balance.h"

#include "records/growth/card_growth.h"

namespace velmorine {

static growth::GrowthCurves growthCurves;

static CardBalance* FindBalance(const CardBalanceData* row) {
    // The curves return plain table data, so the row's code leads back to its CardBalance.
    return row ? CardBalanceDataWrapper::GetData(row->code) : nullptr;
}

void CardBalanceDataWrapper::Open() {
    TableView::Open();
    growthCurves = {};
    for (CardBalance& row : Map()) growthCurves.Add(row.data);
}
void CardBalanceDataWrapper::Close() {
    growthCurves = {};
    TableView::Close();
}

CardBalance* CardBalanceDataWrapper::GetData(int16_t growthType, CardGrade grade, int level) {
    return FindBalance(growthCurves.Find(growthType, grade, level));
}
CardBalance* CardBalanceDataWrapper::GetDataWithAccrueExp(CardGrade grade, int16_t growthType, int accrueExp) {
    // Grade and growth type are in the opposite order to GetData().
    return FindBalance(growthCurves.FindByExp(grade, growthType, accrueExp));
}

}
