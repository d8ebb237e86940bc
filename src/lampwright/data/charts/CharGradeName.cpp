#include "lampwright/data/charts/CharGradeName.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

std::string CharGradeName(int grade) {
    for (const CCharGradeData* row : CharGradeDataList())
        if (row->CharGrade_Id == grade && row->CharGrade_Type == 0) return Localized(row->TextCode_Name);
    return "";
}

}  // namespace lamp
