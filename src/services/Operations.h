#pragma once
#include <set>
#include <string>
#include <vector>

#include "services/BackendClient.h"

namespace lamp {

// What can be asked of the backend. Each makes a request, which BackendClient queues, sends or waits for.

// A country is its two letters, so that each has a value; those that the game knows have names.
constexpr int LettersValue(const char (&letters)[3]) {
    return letters[0] << 8 | letters[1];
}
enum class Country {
    SouthKorea = LettersValue("KR"),
    Japan = LettersValue("JP"),
    Taiwan = LettersValue("TW"),
    China = LettersValue("CN"),
    India = LettersValue("IN"),
    Indonesia = LettersValue("ID"),
    Australia = LettersValue("AU"),
    UnitedStates = LettersValue("US"),
};
inline std::string Letters(Country country) {
    const int value = static_cast<int>(country);
    return {static_cast<char>(value >> 8), static_cast<char>(value & 0xFF)};
}

// Accounts
enum class FederationKind { Google = 0, Apple = 3 };
BackendRequest SignUp(const std::string& id, const std::string& password, const std::string& note = "");
BackendRequest LogIn(const std::string& id, const std::string& password, const std::string& note = "");
// With a key, a guest signs in with that from then on: his own was lost.
BackendRequest LogInWithToken(const std::string& newKey = {});
BackendRequest LogInFederated(const std::string& token, FederationKind kind, const std::string& note = "");
BackendRequest ChangeToFederated(const std::string& token, FederationKind kind);
BackendRequest FindFederated(const std::string& token, FederationKind kind);
BackendRequest UpdateFederationEmail(const std::string& token);
BackendRequest AccountInfo();
constexpr double newcomerDays = 14;  // so long he has a board of his own, and a sign in the chat
BackendRequest MyCountry();
BackendRequest SetCountry(Country country);
// Of letters, and of what the sample players say: "ko", "en", "ja" or "zh". Until it is told, the country
// decides.
BackendRequest SetLanguage(const std::string& language);
BackendRequest SetNickname(const std::string& text);
BackendRequest LogOut();
BackendRequest Withdraw();
BackendRequest RegisterPushToken(const std::string& token);
BackendRequest DeletePushToken();
inline std::string DevicePushToken() {
    return "";
}  // a phone's; none here

// The server
BackendRequest ServerStatus();   // first member: 0 online, 1 offline, 2 maintenance
BackendRequest LatestVersion();  // "version", "type"
BackendRequest ServerTime();     // "utcTime"
BackendRequest TempNotice();     // "isUse", "contents": languages joined by "||"; empty: there is none

// Charts and draws
BackendRequest ChartList();
BackendRequest ChartContents(const std::string& fileId);
BackendRequest DownloadChart(const std::string& fileId);     // and keeps a copy in the data folder
BackendRequest SaveChart(const std::string& fileId);         // the same without bringing the rows
void KeepSavedCharts(const std::set<std::string>& fileIds);  // and delete the others
std::string ReadSavedChart(const std::string& fileId);  // that copy's text, at once; empty when there is none
BackendRequest ProbabilityCards();
BackendRequest Draw(const std::string& fileId, int count);

// Player tables
BackendRequest ReadMyRows(const std::string& table);  // newest first
BackendRequest ReadRowsOf(const std::string& table, const std::string& accountId);
BackendRequest InsertRow(const std::string& table, const ColumnBag& bag);
BackendRequest UpdateRow(const std::string& table, const std::string& inDate, const std::string& owner,
                         const ColumnBag& bag);
BackendRequest DeleteRow(const std::string& table, const std::string& inDate, const std::string& owner);
// One to ten updates and deletes with 200 columns in all: all of them or none.
BackendRequest Transaction(const std::vector<BackendRequest>& actions);
BackendRequest InsertLog(const std::string& key, const ColumnBag& bag);

// Leaderboards
BackendRequest UserBoards();
BackendRequest SetScore(const std::string& uuid, const std::string& table, const std::string& rowInDate,
                        const ColumnBag& bag);
BackendRequest MyRank(const std::string& uuid);
BackendRequest TopRanks(const std::string& uuid, int limit);

// Guilds. The backend itself tests who may: the master everything, a vice master accept and expel, a member
// give. "403": he may not; "404": no such guild, member or applicant; "412": in no guild, or in one already;
// "429": full.
BackendRequest MyGuild();                              // "guild"
BackendRequest GuildByName(const std::string& name);   // "guildInDate"
BackendRequest Guild(const std::string& guildInDate);  // "guild"
// Rows, and the "firstKey" of the next page, empty after the last.
BackendRequest Guilds(int limit, const std::string& key = {});
BackendRequest CreateGuild(const std::string& name, int goodsCount, const ColumnBag& meta, Country country);
BackendRequest Apply(const std::string& guildInDate);  // "409": he has already
BackendRequest Applicants(int limit, int offset);      // rows "inDate" (the account), "nickname"
BackendRequest Approve(const std::string& account);
BackendRequest Reject(const std::string& account);
BackendRequest Leave();  // "412" also for a master while others remain
BackendRequest HandOverMaster(const std::string& account);
BackendRequest MakeViceMaster(const std::string& account);
BackendRequest ReleaseViceMaster(const std::string& account);
BackendRequest Expel(const std::string& account);
BackendRequest SetGuildMeta(const ColumnBag& meta);
BackendRequest SetImmediateRegistration(bool isOn);      // or else applicants wait to be approved
BackendRequest Members(const std::string& guildInDate);  // newest first
BackendRequest ContributeGoods(int kind, int amount);    // 1 to 10
BackendRequest UseGoods(int kind, int amount);           // below 0
BackendRequest MyGoods();                                // "goods": each kind's total and who gave it
BackendRequest Goods(const std::string& guildInDate);

// Random tables: players to meet, guilds to join
enum class RandomKind { Players = 0, Guilds = 1 };
BackendRequest RandomTables();  // rows "title", "uuid", "randomType"
// Enters the player or his guild; again: with another value.
BackendRequest SetRandomValue(RandomKind kind, const std::string& uuid, int value);
// Rows "gamerInDate", "score" or "guildInDate": whoever's value is within the gap, or else the nearest.
BackendRequest DrawRandom(RandomKind kind, const std::string& uuid, int pivot, int gap, int count);

// Receipts of phones' stores. "400": refused; any other failure decides nothing.
BackendRequest CheckReceipt(const std::string& receipt, const std::string& description, bool isSubscription);
BackendRequest CheckOneStoreReceipt(bool isGlobal, const std::string& productId, const std::string& token,
                                    const std::string& description);

}  // namespace lamp
