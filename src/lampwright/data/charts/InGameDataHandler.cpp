/*
 * Loads the game's charts as a chain of states: fetch the backend's chart list, download the
 * charts whose saved copy is out of date, then hand the rows of one chart after another to
 * CDataManager. GoNextProcess enters a state and RunLoadProcess runs it again after a failure,
 * until the tries are used up. The settings hold, under each chart's key, the file id of its saved
 * copy, which is used only while it equals the listed id. loadNumber keeps late answers to an
 * earlier load from driving the current one.
 */
#include "lampwright/data/charts/InGameDataHandler.h"

#include <algorithm>
#include <set>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"
#include "lampwright/data/charts/CDataManager.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(InGameDataHandler, Component)
OPTIONAL_FIELDS(InGameDataHandler, curDataLoadText)

CChartListData CChartListData::Of(const Json& row) {
    CChartListData entry;
    entry.chartName = TryParse<std::string>("chartName", row);
    entry.chartExplain = TryParse<std::string>("chartExplain", row);
    entry.old = TryParse<std::string>("old", row);
    entry.selectedChartFileId = TryParse<int>("selectedChartFileId", row);
    // The id is read a second time as text, because the int alone can't tell whether the cell held
    // a number at all.
    entry.isChartUpload = ParseInteger(TryParse<std::string>("selectedChartFileId", row)).has_value();
    entry.uuid = TryParse<std::string>("uuid", row);
    entry.inDate = TryParse<std::string>("inDate", row);

    // "Attack_Live_12" gives key "Attack", live, version "12"; "Attack_Dev" gives the same key,
    // not live. A name of one piece, or of more than three, is its own key and never live.
    const std::vector<std::string> pieces = Split(entry.chartName, "_");
    const bool isVariant = pieces.size() == 2 || pieces.size() == 3;
    entry.keyName = isVariant ? pieces[0] : entry.chartName;
    entry.isLiveChart = isVariant && pieces[1] == "Live";
    if (pieces.size() == 3) entry.chartVersion = pieces[2];
    return entry;
}

void InGameDataHandler::LoadAllChartData() {
    // Raised first, so that callbacks still under way from an earlier load find a number that
    // isn't theirs.
    ++loadNumber;
    chartListDatas.clear();
    loadChartNames.clear();
    // It points into chartListDatas, which has just been emptied.
    curLoadChartListData = nullptr;
    GoNextProcess(LoadProcess::GET_CHART_LIST);
}

void InGameDataHandler::GoNextProcess(LoadProcess next) {
    // Each state entered gets the full number of tries; a retry must call RunLoadProcess instead,
    // or it would never run out.
    repeatCount = 0;
    loadProcess = next;
    RunLoadProcess();
}

void InGameDataHandler::RunLoadProcess() {
    // The first run counts too: with a maximum of 3 a state runs three times, and the fourth call
    // raises loadFailed.
    if (++repeatCount > maxRepeatCount) return loadFailed.Raise();
    switch (loadProcess) {
        case LoadProcess::GET_CHART_LIST:
            return GetChartList();
        case LoadProcess::CHECK_NEW_CHART_DATA_NEED:
            return CheckNewChartDataNeed();
        case LoadProcess::SET_CHART_DATA:
            return SetChartData();
        case LoadProcess::SET_SERVER_DATA_TO_LOCAL:
            return SetServerDataToLocal();
        case LoadProcess::FINISH:
            return LoadFinish();
    }
}

void InGameDataHandler::GetChartList() {
    backend.Send(
        ChartList(),
        [this, load = loadNumber](const BackendAnswer& answer) {
            if (load == loadNumber) OnChartList(answer);
        },
        this);
}

void InGameDataHandler::OnChartList(const BackendAnswer& answer) {
    if (!answer.success) return RunLoadProcess();
    chartListDatas.clear();
    for (const Json& row : answer.Rows())
        if (CChartListData entry = CChartListData::Of(row); !entry.chartName.empty())
            chartListDatas.push_back(std::move(entry));

    const Action<> next(this, [this] { GoNextProcess(LoadProcess::CHECK_NEW_CHART_DATA_NEED); });
    const auto whiteList = std::ranges::find(chartListDatas, "WhiteListChart", &CChartListData::chartName);
    // Without a white list there is nothing to wait for, and the load goes straight on.
    if (whiteList == chartListDatas.end()) return next();
    CheckWhiteList(ToText(whiteList->selectedChartFileId), next);
}

void InGameDataHandler::CheckWhiteList(const std::string& selectedChartFileId, Action<> complete) {
    backend.Queue(
        ChartContents(selectedChartFileId),
        [this, complete, load = loadNumber](const BackendAnswer& answer) {
            const Json rows = answer.Rows();
            const bool isListed = std::ranges::any_of(
                rows, [&](const Json& row) { return TryParse<std::string>("Nickname", row) == nickname; });
            // Raised with true for a listed nickname and with false when the list could not be
            // fetched. A fetched list without the nickname raises nothing. The load goes on in all
            // three cases.
            if (isListed || !answer.success) whiteListChecked.Raise(isListed);
            if (load == loadNumber) complete();
        },
        this);
}

// A develop build takes the entries that are not live, other builds the live ones. The pointer
// holds only until chartListDatas changes.
const CChartListData* InGameDataHandler::FindChart(const std::string& keyName) const {
    const auto entry = std::ranges::find_if(chartListDatas, [&](const CChartListData& entry) {
        return entry.keyName == keyName && entry.isLiveChart == !isDevelopBuild;
    });
    return entry == chartListDatas.end() ? nullptr : &*entry;
}

// Runs again after the downloads: by then the stored ids match the list, and the second pass goes
// on to reading the saved copies.
void InGameDataHandler::CheckNewChartDataNeed() {
    loadChartNames.clear();
    dicNeedSaveCharts.clear();
    SavedCharts::FileIds fileIds;
    for (const std::string& key : ChartTables::ChartKeys()) {
        loadChartNames.push_back(key);
        const CChartListData* entry = FindChart(key);
        if (!entry) {
            log.Error("the backend lists no chart " + key);
            // A chart missing from the list fails the load at once, as asking again is only for
            // failed answers.
            return loadFailed.Raise();
        }
        fileIds.emplace_back(key, ToText(entry->selectedChartFileId));
        if (settings.GetInt(key) == entry->selectedChartFileId) continue;
        if (entry->selectedChartFileId == 0) return loadFailed.Raise();
        dicNeedSaveCharts[entry->selectedChartFileId] = *entry;
    }
    if (!dicNeedSaveCharts.empty()) return DownloadNeededCharts();
    // Hands over the ids of all charts together, so that later copies can be read while earlier
    // ones are being set.
    savedCharts.ReadAhead(std::move(fileIds));
    StartNextChart();
}

void InGameDataHandler::DownloadNeededCharts() {
    // Counts the answers still to come, failed ones included, so only the last of them decides how
    // to go on.
    openDownloads = static_cast<int>(dicNeedSaveCharts.size());
    for (const auto& [id, entry] : dicNeedSaveCharts)
        backend.Send(
            SaveChart(ToText(id)),
            [this, id = id, key = entry.keyName, load = loadNumber](const BackendAnswer& answer) {
                if (load != loadNumber) return;
                if (answer.success) {
                    // Stored chart by chart: if one of three downloads fails, the next try finds
                    // the other two up to date and asks for that one alone.
                    settings.SetInt(key, id);
                    dicNeedSaveCharts.erase(id);
                    // The rows come again when they are wanted.
                    if (!answer.message.empty() && openDownloads == 1) log.Warning(answer.message);
                }
                if (--openDownloads > 0) return;
                // What is still missing is asked for again, as long as there are tries.
                dicNeedSaveCharts.empty() ? CheckNewChartDataNeed() : RunLoadProcess();
            },
            this);
}

// Needs at least one name left in loadChartNames.
void InGameDataHandler::StartNextChart() {
    curLoadChartListData = FindChart(loadChartNames.front());
    loadChartNames.pop_front();
    GoNextProcess(LoadProcess::SET_CHART_DATA);
}

void InGameDataHandler::SetChartData() {
    const CChartListData& chart = *curLoadChartListData;
    // The id is gone if the saved copy was given up since the check; then the chart is downloaded
    // instead.
    if (settings.GetInt(chart.keyName) != chart.selectedChartFileId)
        return GoNextProcess(LoadProcess::SET_SERVER_DATA_TO_LOCAL);
    DeleteStaleFile();
    Start(SetSavedChartData(chart.keyName, loadNumber));
}

// The key is taken by value because the routine lives on over several frames, in which a new load
// may clear the chart list. The load number is checked again after the wait for the same reason.
Routine InGameDataHandler::SetSavedChartData(std::string key, int load) {
    while (load == loadNumber && !savedCharts.IsRead(key)) co_await NextFrame();
    if (load != loadNumber || SetChartDataToInGameData(savedCharts.Take(key))) co_return;
    log.Warning("the saved copy of " + key + " is missing or damaged and is downloaded again");
    GoNextProcess(LoadProcess::SET_SERVER_DATA_TO_LOCAL);
}

void InGameDataHandler::SetServerDataToLocal() {
    // Until the download succeeds no id vouches for the saved copy, so a load broken off here
    // fetches the chart anew next time.
    settings.Remove(curLoadChartListData->keyName);
    backend.Queue(
        DownloadChart(ToText(curLoadChartListData->selectedChartFileId)),
        [this, load = loadNumber](const BackendAnswer& answer) {
            if (load == loadNumber) OnChartDownloaded(answer);
        },
        this);
}

void InGameDataHandler::OnChartDownloaded(const BackendAnswer& answer) {
    // Repeats the download, as this is still the current state; rows that are turned down below
    // use up tries in the same way.
    if (!answer.success) return RunLoadProcess();
    DeleteStaleFile();
    // Before the rows are read: a bad one among them takes the id away again.
    settings.SetInt(curLoadChartListData->keyName, curLoadChartListData->selectedChartFileId);
    if (!SetChartDataToInGameData(ChartTables::ReadRowsOf(curLoadChartListData->keyName, answer.Rows())))
        RunLoadProcess();
}

bool InGameDataHandler::SetChartDataToInGameData(ReadRows rows) {
    const std::string& key = curLoadChartListData->keyName;
    if (isDevelopBuild) ShowText(key);
    // Bound to the load that began it, so rows finished late don't push a newer load to FINISH.
    const Action<> next(this, [this, load = loadNumber] {
        if (load == loadNumber) GoNextProcess(LoadProcess::FINISH);
    });
    return Get<CDataManager>()->SetChartData(key, std::move(rows), next);
}

// Reached once for each chart: loadSuccess is raised every time, loadComplete only after the last.
void InGameDataHandler::LoadFinish() {
    loadSuccess.Raise();
    if (!loadChartNames.empty()) return StartNextChart();
    // Has to come before the list is cleared, since it takes the ids to keep from there.
    DeleteReplacedCopies();
    chartListDatas.clear();
    curLoadChartListData = nullptr;
    settings.Flush();
    loadComplete.Raise();
}

// Earlier versions kept their copies there.
void InGameDataHandler::DeleteStaleFile() const {
    // With an error_code, remove reports a failure instead of throwing, so a file that can't be
    // deleted doesn't stop the load.
    std::error_code ignored;
    std::filesystem::remove(application.DataFolder() / (curLoadChartListData->keyName + ".txt"), ignored);
}

void InGameDataHandler::DeleteReplacedCopies() const {
    std::set<std::string> current;
    // Every listed chart counts, also those this build doesn't load, such as the live ones in a
    // develop build.
    for (const CChartListData& chart : chartListDatas) current.insert(ToText(chart.selectedChartFileId));
    KeepSavedCharts(current);
}

void InGameDataHandler::ShowText(const std::string& text) {
    // The text field is optional.
    if (curDataLoadText) curDataLoadText->SetText(text);
}

}  // namespace lamp
