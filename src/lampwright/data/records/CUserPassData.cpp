/*
 * Keeps progress on each pass under the type its chart rows share, and moves the free and premium
 * tracks forward through one common setter.
 */
#include "lampwright/data/records/CUserPassData.h"

#include "lampwright/data/charts/EventRows.h"

namespace lamp {

void CUserPassData::Describe(RecordColumns& columns) {
    columns.Entries("Pass_", lamp::PassDataList(), PassDataList, &CPassData::Pass_Type);
}

void CUserPassData::SetReceived(const CPassData* pass, int CUserPassDetailData::*track, int index) {
    if (!pass) return;
    Entry entry = FindEntry(PassDataList, pass->Pass_Type);
    // A track at 5 ignores 3 or 5 and queues nothing, while 8 moves it to 8.
    if (entry && (*entry).*track >= index) return;
    if (!entry) entry = CreateNewPassData(*pass, 0);
    (*entry).*track = index;
    Queue(GetParam());
}

// An entry already listed is reused, and the assignment puts both received steps back to 0.
CUserPassData::Entry CUserPassData::CreateNewPassData(const CPassData& pass, double progress) {
    Entry entry = FindEntry(PassDataList, pass.Pass_Type);
    if (!entry) entry = PassDataList.emplace_back(std::make_shared<CUserPassDetailData>());
    *entry = {pass.Pass_Type, progress};
    return entry;
}

ColumnBag CUserPassData::GetParam(const CPassData& pass) {
    return GetParam(pass.Pass_Type);
}

}  // namespace lamp
