#include "services/local/StoreMending.h"

#include <sqlite3.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "services/Cells.h"
#include "services/local/Store.h"

namespace lamp {

static bool IsSound(SQLite::Database& file) {
    try {
        return file.execAndGet("PRAGMA quick_check(1)").getString() == "ok";
    } catch (const SQLite::Exception& error) {
        if (error.getErrorCode() != SQLITE_CORRUPT) throw;
        return false;
    }
}

void PutUnfitLogAside(const std::string& path) {
    const FolderLock lock(std::filesystem::path(path).parent_path());
    SQLite::Database both(path, SQLite::OPEN_READWRITE, 1000);
    sqlite3_db_config(both.getHandle(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    // Whoever has the file open goes on writing into its log.
    const int locked = both.tryExec("PRAGMA locking_mode = EXCLUSIVE; SELECT 1 FROM sqlite_master");
    if (locked != SQLITE_OK && locked != SQLITE_CORRUPT) return;
    if (IsSound(both)) return;  // another window was faster
    // A link may lead there, and the log lies beside the file itself.
    const std::string file = sqlite3_db_filename(both.getHandle(), "main");
    SQLite::Database alone("file:" + EscapeUrl(file) + "?immutable=1",
                           SQLite::OPEN_READONLY | SQLite::OPEN_URI);
    if (!IsSound(alone)) return;
    // It may be all that is left of a newer game, and so may one that was put aside before.
    std::string aside = file + "-wal.unfit";
    while (std::filesystem::exists(aside)) aside += '~';
    std::remove((file + "-shm").c_str());  // only tells what is where in the log
    if (std::rename((file + "-wal").c_str(), aside.c_str()) == 0)
        log.Warning("the log beside this file does not fit and is put aside: " + aside);
}

// What can still be read of a damaged text. Members are told apart by what stands between them, which may
// stand within one, too.
static Json ReadableMembers(const std::string& text) {
    Json members = Json::object();
    if (text.size() < 2) return members;
    const std::string inside = FromCodePoints(CodePoints(text.substr(1, text.size() - 2)));
    const std::vector<std::string> pieces = Split(inside, ",\"");
    for (size_t first = 0; first < pieces.size(); ++first) {
        std::string member = first == 0 ? "{" : "{\"";
        for (size_t last = first; last < pieces.size(); ++last) {
            member += pieces[last];
            if (const Json read = Json::parse(member + '}', nullptr, false); read.is_object()) {
                members.update(read);
                first = last;
                break;
            }
            member += ",\"";
        }
    }
    return members;
}

void MendSharedTexts(Store& store) {
    static constexpr struct {
        const char *find, *mend, *otherwise;
    } texts[] = {{"SELECT meta, json_valid(meta) FROM guilds", "UPDATE guilds SET meta = ? WHERE meta = ?",
                  R"({"grade":1})"},
                 {"SELECT columns, json_valid(columns) FROM rows JOIN accounts ON accounts.inDate = owner "
                  "WHERE kind = 'sample' AND tableName IN ('UserProfileData', 'UserGuildBossRaidData')",
                  "UPDATE rows SET columns = ? WHERE columns = ?", "{}"},
                 {"SELECT text, json_valid(text) FROM chatLines WHERE isInLanguages",
                  "DELETE FROM chatLines WHERE text = ?2", "{}"},
                 {"SELECT contents, json_valid(contents) FROM posts",
                  "UPDATE posts SET contents = ? WHERE contents = ?", R"({"title":{},"content":{}})"}};
    for (const auto& [find, mend, otherwise] : texts) {
        std::vector<std::pair<std::string, std::string>> mended;
        for (auto found = store.Ask(find); found.executeStep();) {
            const std::string text = found.getColumn(0);
            const bool isValid = found.getColumn(1).getInt();
            if (isValid && Json::accept(text)) continue;
            Json readable = Json::parse(otherwise);
            readable.update(ReadableMembers(text));
            mended.push_back({text, WriteJson(readable)});
        }
        for (const auto& [text, readable] : mended) store.Do(mend, readable, text);
    }
}

}  // namespace lamp
