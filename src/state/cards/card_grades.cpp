/*
 * Looks up the grade that an average falls into and sometimes lowers a grade by one for display.
 */
#include "state/cards/card_grades.h"

#include "foundation/math/random.h"

#include <algorithm>

namespace velmorine {

CardGradeInfo* CardGradeDataWrapper::IsContain(double gradeValue) {
    const auto found = std::ranges::find_if(Map(), [&](const CardGradeInfo& grade) {
        // The lower bound is excluded and the upper one included, so a value on a shared boundary
        // belongs to the lower range.
        return grade.data.minGradeValue < gradeValue && gradeValue <= grade.data.maxGradeValue;
    });
    return found == Map().end() ? nullptr : &*found;
}

CardGrade CardGradeDataWrapper::CheckRare(CardGrade grade) {
    const CardGradeInfo* gradeInfo = GetData(grade);
    const bool hasLowerGrade = grade > CardGrade::C && grade < CardGrade::N;
    const bool showsLowerGrade = gradeInfo && SystemExtension::RandomRange(0, 100) < gradeInfo->data.rareRate;
    return hasLowerGrade && showsLowerGrade ? CardGrade(int(grade) - 1) : grade;
}

}
