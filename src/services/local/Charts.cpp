/*
 * Lists the CSV files of two folders under ids made from their checksums, and answers requests for
 * the lists, for the rows of one file and for random draws from it. The folders are read once, at
 * the first call that needs them, and the two lists stay as they are from then on. A request
 * brings back an id from a list, Find turns it into a path, and the rows are read from disk again
 * each time.
 */
#include <algorithm>
#include <random>
#include <set>

#include "engine/base/Files.h"
#include "services/Csv.h"
#include "services/local/ChartShelf.h"
#include "services/local/LocalBackend.h"

namespace lamp {

void ChartShelf::Add(std::vector<Entry>& to, std::string name, const std::filesystem::path& file,
                     const std::string& content) {
    // The name is part of the hash, so two entries for one file still get different ids. Ids lie
    // between 1 and 2147483647: a hash of 2147483646 gives 2147483647, and the next one gives 1.
    // An id that either list already has moves on to the next number.
    uint64_t hash = Checksum(name + content);
    constexpr uint64_t largest = 2147483647;
    std::string id;
    do {
        id = std::to_string(hash++ % largest + 1);
    } while (Find(id));
    to.push_back({std::move(name), id, file});
}

void ChartShelf::Read() {
    // The flag is set before the work because Add calls Find, which calls Read again; that inner
    // call has to return at once.
    if (std::exchange(isRead, true)) return;
    const auto filesIn = [](const std::filesystem::path& folder) {
        // A set sorts the paths. Directory order differs between machines, and with it a clash of
        // ids could be settled differently on each.
        std::set<std::filesystem::path> files;
        // With the error code a missing folder gives an empty list instead of an exception.
        std::error_code ignored;
        for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
            if (entry.path().extension() == ".csv") files.insert(entry.path());
        return files;
    };
    for (const std::filesystem::path& file : filesIn(gameData / "charts")) {
        const std::string key = file.stem().string(), content = ReadCsvText(file).value_or("");
        if (key == "ServerChart" || key == "WhiteListChart") {
            Add(charts, key, file, content);
            continue;
        }
        Add(charts, key + "_Live_1", file, content);
        Add(charts, key + "_Dev_1", file, content);
    }
    for (const std::filesystem::path& file : filesIn(gameData / "probability"))
        Add(cards, file.stem().string(), file, ReadWhole(file).value_or(""));
}

const std::vector<ChartShelf::Entry>& ChartShelf::Charts() {
    Read();
    return charts;
}

const std::vector<ChartShelf::Entry>& ChartShelf::Cards() {
    Read();
    return cards;
}

// The pointer leads into one of the lists and holds because nothing is added once Read is done.
const ChartShelf::Entry* ChartShelf::Find(const std::string& fileId) {
    Read();
    for (const auto* list : {&charts, &cards})
        for (const Entry& entry : *list)
            if (entry.fileId == fileId) return &entry;
    return nullptr;
}

namespace {

using Context = LocalBackend::Context;

BackendAnswer FileList(const std::vector<ChartShelf::Entry>& entries, const char* name, const char* explain,
                       const char* fileId) {
    Json rows = Json::array();
    for (const ChartShelf::Entry& entry : entries)
        rows.push_back({{name, entry.name},
                        {explain, ""},
                        {"old", "N"},
                        {fileId, entry.fileId},
                        {"uuid", entry.fileId}});
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

BackendAnswer ChartList(const Context& context) {
    BackendAnswer answer =
        FileList(context.server.Charts().Charts(), "chartName", "chartExplain", "selectedChartFileId");
    for (Json& row : answer.body["rows"]) row["inDate"] = "2026-01-01T00:00:00.000Z";
    return answer;
}

BackendAnswer CardList(const Context& context) {
    return FileList(context.server.Charts().Cards(), "probabilityName", "probabilityExplain",
                    "selectedProbabilityFileId");
}

Json RowsOf(const Context& context) {
    const ChartShelf::Entry* entry = context.server.Charts().Find(context.Text("fileId"));
    Json rows = entry ? ReadCsv(entry->file) : Json();
    // An unknown id and a file that gives null rows get the same answer.
    if (rows.is_null()) Refuse("404", "no such file");
    return rows;
}

BackendAnswer Contents(const Context& context) {
    BackendAnswer answer = BackendAnswer::Done();
    answer.body["rows"] = RowsOf(context);
    return answer;
}

// Each pick is independent of the others.
BackendAnswer DrawCard(const Context& context) {
    const int count = context.arguments.value("count", 0);
    if (count < 0 || count > 100) Refuse("400", "0 to 100 at once");
    const Json rows = RowsOf(context);
    std::vector<double> reached;
    double sum = 0;
    // Running sums, so the percents are weights and need not add up to 100: 20, 30 and 50 become
    // 20, 50 and 100.
    for (const Json& row : rows) reached.push_back(sum += NumberIn(row, "percent"));
    // The same seed, count and rows give the same cards again.
    std::mt19937_64 chance(context.arguments.value("seed", 0u));
    Json elements = Json::array();
    for (int i = 0; i < count && sum > 0; ++i) {
        // The upper 53 bits make an even fraction from 0 up to but not including 1, scaled to the
        // sum.
        const double drawn = static_cast<double>(chance() >> 11) * 0x1p-53 * sum;
        // The first sum above the drawn value wins: with 20, 50 and 100, a 19.9 hits the first row
        // and a 20 the second. A row of 0 percent repeats the sum before it and is passed over.
        const size_t hit = std::upper_bound(reached.begin(), reached.end(), drawn) - reached.begin();
        // Rounding can lift the drawn value to the sum itself, which would point past the last
        // row.
        elements.push_back(rows[std::min(hit, reached.size() - 1)]);
    }
    return BackendAnswer::Done({{"elements", std::move(elements)}});
}

}  // namespace

void AddChartOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    using enum LocalBackend::Access;
    table["ChartList"] = {ChartList, Reads, Always};
    table["ChartContents"] = {Contents, Reads, Always};
    table["ProbabilityCards"] = {CardList, Reads, Always};
    table["Draw"] = {DrawCard, Reads};
}

Json ChartShelf::Document(const char* file) const {
    // Without exceptions, broken or empty text parses to a discarded value, which is no object and
    // so becomes {}.
    const Json document = Json::parse(ReadWhole(gameData / file).value_or(""), nullptr, false);
    return document.is_object() ? document : Json::object();
}

Json ChartShelf::Table(const char* file) const {
    Json rows = ReadCsv(gameData / file);
    return rows.is_array() ? rows : Json::array();
}

}  // namespace lamp
