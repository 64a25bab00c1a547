#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

struct CardGradeInfo {
    explicit CardGradeInfo(const CardGradeData& data) : data(data) {}
    const CardGradeData& data;
    CardGrade Grade() const { return CardGrade(data.code); }
};

class CardGradeDataWrapper : public TableView<CardGradeData, CardGradeInfo> {
public:
    static CardGradeInfo* GetData(CardGrade grade) { return TableView::GetData(int16_t(grade)); }
    static CardGradeInfo* IsContain(double gradeValue);  // returns the grade whose range contains this average, or null
    // Returns the grade that a premium pack shows first: `grade`, or sometimes one lower.
    static CardGrade CheckRare(CardGrade grade);
};

}
