/*
 * Keeps the last reward step taken in each event, and the counters of the two events that come
 * back. Reading goes by the event chart and makes an entry for each event that has a column;
 * writing goes by the entries. Raising a step queues the whole record at once, while the resets
 * leave the saving to their caller, who has partial bags for it.
 */
#include "lampwright/data/records/CUserEventData.h"

#include <algorithm>

#include "lampwright/data/charts/EventRows.h"

namespace lamp {

// The first of equal numbers keeps its place: 3, 5, 3 becomes 3, 5.
static void DropRepeated(std::vector<int>& list) {
    std::vector<int> kept;
    for (const int each : list)
        if (!std::ranges::count(kept, each)) kept.push_back(each);
    list = kept;
}

void CUserEventData::Describe(RecordColumns& columns) {
    if (columns.IsReading()) {
        // The qualifier is needed because the member EventDataList hides the chart function of the
        // same name.
        for (const CEventData* event : RecordColumns::Walked(lamp::EventDataList())) {
            const std::string name = "Event_" + ToText(event->Event_Id);
            // An event that is listed already is passed over, so one id does not get two entries
            // and two values for one column.
            if (!columns.Has(name) || Find(event)) continue;
            const Entry entry = EventDataList.emplace_back(std::make_shared<CUserEventDetailData>());
            entry->Id = event->Event_Id;
            columns.Read(name, entry->ReceivedIdx);
        }
    } else {
        for (const Entry& entry : EventDataList)
            columns.Write("Event_" + ToText(entry->Id), entry->ReceivedIdx);
    }
    // The repeat count below is written only from 0 on, so that the -1 of an unknown count does
    // not enter the row. The Spring count is treated alike.
    COLUMNS(PlayTime, LastResetTimestamp)
    if (columns.IsReading() || EventRepeatIdx >= 0) COLUMNS_IF_PRESENT(EventRepeatIdx)
    COLUMNS(AnniversaryResetTime, AnniversaryRewardResetCount)
    columns.Value("ReceivedAnniversaryReward", ReceivedAnniversaryRewards);
    COLUMNS(SpringPlayTime, SpringLastResetTimestamp)
    if (columns.IsReading() || SpringEventRepeatIdx >= 0) COLUMNS_IF_PRESENT(SpringEventRepeatIdx)
    COLUMNS(SpringResetTime, SpringRewardResetCount, SpringReceivedRewards)
    if (!columns.IsReading()) return;
    // Done after reading only, so that collecting a bag leaves the lists alone.
    DropRepeated(ReceivedAnniversaryRewards);
    DropRepeated(SpringReceivedRewards);
}

CUserEventData::Entry CUserEventData::Find(const CEventData* event) const {
    return event ? FindEntry(EventDataList, event->Event_Id) : nullptr;
}

int CUserEventData::GetEventReceivedIdx(const CEventData* event) const {
    const Entry entry = Find(event);
    return entry ? entry->ReceivedIdx : 0;
}

// At step 4 a call with 3 or 4 changes and queues nothing, while 5 is stored and queued. An event
// without an entry gets one whatever the index.
void CUserEventData::SetEventReceivedIdx(const CEventData* event, int index) {
    if (!event) return;
    Entry entry = Find(event);
    if (entry && entry->ReceivedIdx >= index) return;
    if (!entry) entry = EventDataList.emplace_back(std::make_shared<CUserEventDetailData>());
    *entry = {event->Event_Id, index};
    Queue(GetParam());
}

int CUserEventData::ResetSpringReward() {
    SpringReceivedRewards.clear();
    return ++SpringRewardResetCount;
}

int CUserEventData::ResetAnniversaryReward() {
    ReceivedAnniversaryRewards.clear();
    return ++AnniversaryRewardResetCount;
}

ColumnBag CUserEventData::GetParam(const CEventData* event) {
    return event ? GetParam({"Event_" + ToText(event->Event_Id)}) : ColumnBag();
}

// Made by hand and not through Describe, which holds back negative counts; both columns are in
// this bag whatever their values.
ColumnBag CUserEventData::GetEventRepeatIdxParam() const {
    return ColumnBag()
        .Add("EventRepeatIdx", EventRepeatIdx)
        .Add("SpringEventRepeatIdx", SpringEventRepeatIdx);
}

ColumnBag CUserEventData::GetAnniversaryResetTimeParam() {
    return GetParam({"AnniversaryResetTime", "AnniversaryRewardResetCount", "ReceivedAnniversaryReward",
                     "SpringResetTime", "SpringRewardResetCount", "SpringReceivedRewards"});
}

// Each counter travels with the list that its reset empties, so a saved reset does not leave the
// old draws beside the new count.
ColumnBag CUserEventData::GetAnniversaryRewardParam() {
    return GetParam({"AnniversaryRewardResetCount", "ReceivedAnniversaryReward", "SpringRewardResetCount",
                     "SpringReceivedRewards"});
}

}  // namespace lamp
