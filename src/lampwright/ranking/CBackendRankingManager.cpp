/*
 * Sends the player's scores to the backend's leaderboards and keeps the lists, places and profiles
 * read back from them. The list of boards has to be loaded first: a board is found by a title
 * built from its kind, the server and, for the rise rate, the level band, and without a match
 * nothing is sent. Personal scores pass through one sender, which writes the ranking record at
 * once and lowers it again when the backend refuses. The hour of the server's clock decides which
 * boards may be written or read, and the combat power and rise rate updates, which call each
 * other, rely on it.
 */
#include "lampwright/ranking/CBackendRankingManager.h"

#include <algorithm>
#include <cmath>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "services/GuildBoards.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendRankingManager, Component)

// The makers' own accounts stay off the players' boards.
static bool IsUnranked() {
    // On a development build the same accounts are ranked like any other.
    return Game().isWhiteList && !Game().isDevelopBuild;
}

static CUserRankingData& Record() {
    return *UserRankingData();
}

static CUserProfileData& Profile() {
    return *UserProfileData();
}

static int MyRankSub() {
    return CDataManager::GetRankSub(Profile().Level);
}

static double MyCombatPower() {
    const Ref<InGameBuffManager> hero = InGameBuffManager::Instance();
    // Without a hero the power is 0. That does no harm to a positive best: 0 is below it, so no
    // combat power is sent, and the rise rate comes out as -100, which loses against the stored
    // one.
    return hero ? Charts().GetCombatPower(hero->CharacterStatus.Status.get()) : 0;
}

bool IsEvening() {
    return ServerClock().GetCurrentDateTime().Hour() >= 18;
}

bool IsSundayEvening() {
    return IsEvening() && ServerClock().GetCurrentDateTime().DayOfWeek() == 0;
}

// Accounts are compared by it, so its seconds always have three digits of fraction.
static std::string AccountTime(const std::string& text) {
    const auto time = ParseDate(text);
    // Text that does not parse is passed on unchanged.
    return time ? DateText(*time) : text;
}

CRankItem CRankItem::From(const Json& row, const std::string& totalCount) {
    const auto text = [&row](const char* name) { return TryParse<std::string>(name, row); };
    // This normalised time is also the key under which profiles are kept, so GetUserProfile has to
    // be asked with the gamerInDate of an item, not with raw text from the backend.
    return {AccountTime(text("gamerInDate")),
            text("nickname"),
            text("score"),
            text("index"),
            text("rank"),
            totalCount};
}

static std::vector<CRankItem> ItemsOf(const BackendAnswer& answer) {
    // The total stands once in the body, beside the rows, and is copied into every item.
    const auto totalCount = TryParse<std::string>("totalCount", answer.body);
    std::vector<CRankItem> items;
    for (const Json& row : answer.Rows()) items.push_back(CRankItem::From(row, totalCount));
    return items;
}

CRankTableItem CRankTableItem::From(const Json& row) {
    const auto text = [&row](const char* name) { return TryParse<std::string>(name, row); };
    return {.rankType = text("rankType"),
            .date = text("date"),
            .uuid = text("uuid"),
            .order = text("order"),
            .title = text("title"),
            .table = text("table"),
            .column = text("column"),
            .isReset = text("isReset") == "true",
            .rankStartDateAndTime = ParseDate(text("rankStartDateAndTime")),
            .rankEndDateAndTime = ParseDate(text("rankEndDateAndTime")),
            .extraDataColumn = text("extraDataColumn"),
            .extraDataType = text("extraDataType")};
}

void CBackendRankingManager::Init() {
    // The list is cleared on the first call alone, so a Setup in a later battle scene keeps the
    // boards already loaded.
    if (std::exchange(isInitialized, true)) return;
    RankTableItemList.clear();
}

void CBackendRankingManager::Setup() {
    Init();
    // Must be set before UpdateAllRanks, which picks the rise rate board by it, and before the
    // level handler is added, which compares the new band with it.
    curRankSub = MyRankSub();
    CUserDungeonData& contents = *UserDungeonData();
    // The score is lifted to at least 1 before UpdateAllRanks sends it to the PvP board.
    if (contents.PvPBattleScore < 1) {
        contents.PvPBattleScore = 1;
        Records().AddSaveUserData(contents, contents.GetPvPBattleScoreParam(), SaveDataType::Auto);
    }
    UpdateAllRanks();
    Profile().OnAddLevel.Add(this, &CBackendRankingManager::HandleChangePlayerLevel);
}

// Those of players, then those of guilds.
void CBackendRankingManager::SetRankTableListData(Action<> complete) {
    RankTableItemList.clear();
    const auto take = [this](const BackendAnswer& answer) {
        for (const Json& row : answer.Rows()) RankTableItemList.push_back(CRankTableItem::From(row));
    };
    backend.Send(
        UserBoards(),
        [this, complete, take](const BackendAnswer& answer) {
            // Cleared a second time because another call may have filled the list while this one
            // was waiting; otherwise the players' boards would be in it twice.
            RankTableItemList.clear();
            take(answer);
            if (!answer.success) return complete();
            backend.Send(
                GuildBoards(),
                [complete, take](const BackendAnswer& guilds) {
                    // If the guild request fails, the players' boards stay in the list and
                    // complete is still called.
                    take(guilds);
                    complete();
                },
                this);
        },
        this);
}

// The three servers beyond Korea share their boards, some are shared by both Korean ones. A development build
// has its own.
static std::string GetRankTitle(RankBoardId id) {
    struct Title {
        RankType rankType;
        const char* name;
        bool joinsKorea = false;
    };
    // A kind of board needs an entry here before it can be looked up, since the search below
    // counts on finding one.
    static constexpr Title titles[]{{RankType::Stage, "S"},       {RankType::CombatPower, "CP"},
                                    {RankType::WorldBoss, "WB"},  {RankType::GuildBoss, "GR"},
                                    {RankType::GuildDPS, "GD"},   {RankType::Newbie, "Newbie", true},
                                    {RankType::CPRise, "CPRise"}, {RankType::PvPScore, "PVP", true}};
    const Title& title = *std::ranges::find(titles, id.rankType, &Title::rankType);
    const ServerType server = Records().UserInfo.ServerOr(Profile().Server);
    // The development build is tested first, so it overrides the server. On KR2 the rise rate of
    // band 3 becomes "CPRise_KR2_3", while the newcomers' board, which joins Korea, becomes
    // "Newbie_KR".
    const char* place = Game().isDevelopBuild       ? "_Dev"
                        : server == ServerType::KR  ? "_KR"
                        : server != ServerType::KR2 ? "_Global"
                        : title.joinsKorea          ? "_KR"
                                                    : "_KR2";
    return title.name + std::string(place) +
           (id.rankType == RankType::CPRise ? "_" + ToText(id.rankSub) : "");
}

const CRankTableItem* CBackendRankingManager::FindTable(RankBoardId id) const {
    const auto found = std::ranges::find(RankTableItemList, GetRankTitle(id), &CRankTableItem::title);
    // Points into RankTableItemList, so it holds only until that list is next changed. The
    // requests below take what they need from it at once, and no callback keeps the pointer.
    return found == RankTableItemList.end() ? nullptr : &*found;
}

bool CBackendRankingManager::IsCounting() {
    return ServerClock().GetCurrentDateTime().Hour() == 19;
}

// A list that was empty because of the counting is read as soon as that is over.
bool CBackendRankingManager::IsFresh(RankBoardId id) {
    const CRankBoard& board = Board(id);
    // An empty list is stale outside the counting hour whatever its age. During that hour its age
    // decides, as reading it again would bring nothing.
    if (board.RankItemList.empty() && !IsCounting()) return false;
    // With a stamp of 1000 the list is fresh up to and including 1600, and stale from 1601.
    return ServerClock().GetCurrentTimeStamp() - board.LastResetTimestamp <= lasts;
}

void CBackendRankingManager::GetRankItemList(RankBoardId id, int limit, Action<> complete) {
    const CRankTableItem* table = FindTable(id);
    // The list from before stays in place, and complete is called so that a waiting screen can go
    // on.
    if (!table || IsCounting()) return complete();
    backend.Queue(
        TopRanks(table->uuid, limit),
        [this, id, complete](const BackendAnswer& answer) {
            Board(id).RankItemList = ItemsOf(answer);
            complete();
        },
        this);
}

void CBackendRankingManager::GetMyRankItem(RankBoardId id, Action<> complete) {
    const CRankTableItem* table = FindTable(id);
    if (!table) return complete();
    backend.Queue(
        MyRank(table->uuid),
        [this, id, complete](const BackendAnswer& answer) {
            const std::vector<CRankItem> items = ItemsOf(answer);
            // An answer without rows removes the place known before, so a player who has dropped
            // off the board does not keep an old rank.
            Board(id).myRankItem = items.empty() ? std::nullopt : std::optional(items[0]);
            // Listeners hear of successful reads only, but complete follows in either case. The
            // event names the kind of board, not the band.
            if (answer.success) OnGetMyRankItem.Raise(id.rankType);
            complete();
        },
        this);
}

void CBackendRankingManager::LoadUserProfiles(const std::vector<CRankItem>& items, Action<> complete) {
    const int64_t now = ServerClock().GetCurrentTimeStamp();
    // All profiles age together: the stamp is that of the last clearing, so one read late in the
    // ten minutes is dropped with the rest.
    if (now - UserProfileDataResetTimestamp > lasts) {
        UserProfileDataResetTimestamp = now;
        DicUserProfileDatas.clear();
    }
    // Starts at 1 for the loop itself, so complete can't run before all requests are queued. With
    // three accounts of which one is known it rises to 3, and two answers and the call after the
    // loop bring it to 0. An empty list completes at once.
    const auto missing = std::make_shared<int>(1);
    const auto countDown = [missing, complete] {
        if (--*missing == 0) complete();
    };
    for (const CRankItem& item : items) {
        // A profile enters the map when its answer arrives, so an account listed twice is read
        // twice; the count still comes out right because each request adds its own one.
        if (DicUserProfileDatas.contains(item.gamerInDate)) continue;
        ++*missing;
        const auto profile = std::make_shared<CUserProfileData>();
        profile->Init();
        backend.Queue(
            ReadRowsOf(profile->tableName, item.gamerInDate),
            [this, account = item.gamerInDate, profile, countDown](const BackendAnswer& answer) {
                const Json rows = answer.Rows();
                if (!rows.empty() && profile->SetData(rows[0])) {
                    profile->inDate = answer.inDate;
                    profile->owner_inDate = account;
                    // A profile that could not be read is not stored, so the next call asks for it
                    // again.
                    DicUserProfileDatas[account] = profile;
                }
                countDown();
            },
            this);
    }
    countDown();
}

std::shared_ptr<CUserProfileData> CBackendRankingManager::GetUserProfile(
    const std::string& gamerInDate) const {
    const auto found = DicUserProfileDatas.find(gamerInDate);
    return found == DicUserProfileDatas.end() ? nullptr : found->second;
}

// A score that was refused does not count as sent, however many are on their way.
template <class Value>
void CBackendRankingManager::SendScore(RankBoardId id, Value CUserRankingData::*column, Value score,
                                       Action<bool> complete) {
    if (IsUnranked()) return complete(true);
    const CRankTableItem* table = FindTable(id);
    if (!table) return complete(false);
    // Written before the request is built, because GetParam reads the new value from the record.
    const Value before = std::exchange(Record().*column, score);
    backend.Queue(
        SetScore(table->uuid, table->table, Record().inDate, Record().GetParam({table->column})),
        [column, before, complete](const BackendAnswer& answer) {
            // Takes the lower of the two because scores may overlap. With 10 recorded, 12 and then
            // 15 are sent; if both are refused, the first answer gives min(10, 15) = 10 and the
            // second min(12, 10) = 10, whereas simply restoring would leave 12.
            if (!answer.success) Record().*column = std::min(before, Record().*column);
            complete(answer.success);
        },
        this);
}

void CBackendRankingManager::UpdateStageRank(int stage, Action<bool> complete) {
    // The member and the score must have the same type, as Value is deduced from both. No
    // comparison with the stored stage is made here, so the caller has to pass the best one.
    SendScore(RankType::Stage, &CUserRankingData::MaxStage, stage, std::move(complete));
}

void CBackendRankingManager::UpdatePvPScoreRank(int pvpScore, Action<bool> complete) {
    SendScore(RankType::PvPScore, &CUserRankingData::PvPScore, pvpScore, std::move(complete));
}

void CBackendRankingManager::UpdateCombatPowerRank(double calcCombatPower, Action<bool> complete) {
    // Comes before the comparison so that next week's base is taken even when the power is no new
    // best. It can't loop, since on Sunday evening UpdateRiseRateRank returns before it would call
    // back here.
    if (IsSundayEvening()) UpdateRiseRateRank(MyRankSub(), calcCombatPower, {});
    // A power equal to the best is sent again.
    if (calcCombatPower < Record().CombatPower) return complete(true);
    SendScore(RankType::CombatPower, &CUserRankingData::CombatPower, calcCombatPower,
              {this, [this, calcCombatPower, complete](bool isSent) {
                   if (isSent) {
                       // The profile follows only once the score has gone through. An unranked
                       // account also gets here with true, so its profile changes although its
                       // ranking record does not.
                       if (Profile().SetCombatPower(calcCombatPower))
                           Records().AddSaveUserData(Profile(), Profile().GetCombatPowerParam());
                       OnUpdateCombatPowerRank.Raise();
                   }
                   complete(isSent);
               }});
}

static void SaveRiseRate() {
    Records().AddSaveUserData(Record(), Record().GetRiseRateParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

static void TakeNextBase(double combatPower) {
    // The first call of the evening fixes the base; what is gained later that evening counts
    // towards the next week. BeginWeek sets it back to 0, which lets the following Sunday take a
    // new one.
    if (Record().LastResetCP >= 1) return;
    // With a best of 900 and a present power of 850 the base is 900, so taking off equipment does
    // not lower it.
    Record().LastResetCP = std::max(combatPower, Record().CombatPower);
    SaveRiseRate();
}

// Without a base from Sunday the best of before counts.
static void BeginWeek() {
    CUserRankingData& record = Record();
    const DateTime now = ServerClock().GetCurrentDateTime();
    const DateTime last = DateTime::FromUnixSeconds(record.LastCPTimestamp);
    // The week goes on until the first weekly reset after the stored time has passed. A LastCP of
    // 0 means that no week has begun yet.
    if (record.LastCP > 0 && now <= ServerClock().GetNextWeeklyResetDateTime(last)) return;
    record.LastCP = record.LastResetCP > 0 ? record.LastResetCP : std::max(record.LastCP, record.CombatPower);
    // The Sunday base is used up here, and the old week's rate must go too, or it would win as the
    // best of the new week.
    record.LastResetCP = record.RiseRate = 0;
    record.LastCPTimestamp = now.UnixSeconds();
    SaveRiseRate();
}

void CBackendRankingManager::UpdateRiseRateRank(int rankSub, double calcCombatPower, Action<bool> complete) {
    if (IsUnranked()) return complete(true);
    if (IsSundayEvening()) TakeNextBase(calcCombatPower);
    if (IsSundayEvening() || rankSub < 1) return complete(false);
    // Has to run before the new power is recorded below: without a Sunday base it takes the
    // recorded best as the start, and the growth would otherwise be measured from the new power
    // itself.
    BeginWeek();
    if (calcCombatPower > Record().CombatPower) UpdateCombatPowerRank(calcCombatPower, {});
    const double base = Record().LastCP;
    // In percent: from a base of 2000 to 2500 is 25. At 1900 it is -5, and a stored rate of 10 is
    // then sent again.
    const double rate = base > 0 ? (calcCombatPower - base) / base * 100 : 0;
    const double best = std::max(rate, Record().RiseRate);
    // No growth this week means nothing to send, which counts as success.
    if (best <= 0) return complete(true);
    SendScore({RankType::CPRise, rankSub}, &CUserRankingData::RiseRate, best, std::move(complete));
    Records().AddSaveUserData(Record(), Record().GetRiseRateParam());  // a refused save may still hold less
}

void CBackendRankingManager::UpdateNewbieRank(Action<bool> complete) {
    constexpr double day = 24 * 3600;
    constexpr int playableDays = 4, playableLevel = 20000;
    const auto created = ParseDate(Records().UserInfo.inDate);
    if (IsEvening() || !created) return complete(false);
    // Kept as a fraction, so an account made three and a half days ago counts 3.5.
    const double days = ServerClock().GetCurrentDateTime().SecondsSince(*created) / day;
    // Too high a level for so young an account is only logged; the score goes on to the checks
    // below.
    if (days < playableDays && Profile().Level > playableLevel)
        CBackendLogManager::Instance()->AddLog_Bug_User();
    if (days >= newcomerDays) return complete(false);
    // Uses the combat power already in the record, so UpdateAllRanks updates the combat power
    // first.
    SendScore(RankType::Newbie, &CUserRankingData::CombatPower, Record().CombatPower, std::move(complete));
}

// His best is sent each time, since the board may have begun anew.
void CBackendRankingManager::UpdateWorldBossRank(double dps) {
    // The fraction is dropped: with a best of 1200 a fight of 1500.7 records 1500, and one of 900
    // leaves 1200. Because the record is set before sending, a refusal does not take this best
    // away.
    Record().DPS = std::trunc(std::max(dps, Record().DPS));
    Records().AddSaveUserData(Record(), Record().GetParam({"DPS"}));
    if (IsSundayEvening()) return Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    SendScore(RankType::WorldBoss, &CUserRankingData::DPS, Record().DPS, {});
}

void CBackendRankingManager::ContributeGuildGoods_GB(int value, Action<bool> complete) {
    const CRankTableItem* table = FindTable(RankType::GuildBoss);
    if (!table || IsUnranked() || !CBackendGuildManager::Instance()->myGuildData) return complete(false);
    constexpr int raidGoods = static_cast<int>(GuildGoods::RaidScore) + 1;
    const int64_t known =
        CBackendGuildManager::Instance()->dicMyGuildGoodsData[GuildGoods::RaidScore].totalGoodsAmount;
    backend.Queue(
        ContributeToBoard(table->uuid, raidGoods, value, known + value),
        [value, complete](const BackendAnswer& answer) {
            GoodsByKind& goods = CBackendGuildManager::Instance()->dicMyGuildGoodsData;
            // Looked up again when the answer comes, as the goods may have been replaced
            // meanwhile; if the entry is gone there is nothing to raise.
            const auto raid = goods.find(GuildGoods::RaidScore);
            if (answer.success && raid != goods.end()) raid->second.totalGoodsAmount += value;
            complete(answer.success);
        },
        this);
}

void CBackendRankingManager::ContributeGuildGoods_GD(int amount, Action<bool> complete) {
    const CRankTableItem* table = FindTable(RankType::GuildDPS);
    const CGuildDataPtr guild = CBackendGuildManager::Instance()->myGuildData;
    if (!table || IsUnranked() || !guild) return complete(false);
    const int score = guild->dpsScore + amount;
    backend.Send(
        SetGuildScore(table->uuid, score),
        [guild, score, complete](const BackendAnswer& answer) {
            // The sum is sent whole and taken over only on success. The callback holds the guild
            // it was computed for, so a late answer does not touch another one.
            if (answer.success) guild->dpsScore = score;
            complete(answer.success);
        },
        this);
}

RankBoardId CBackendRankingManager::MyBoard(RankType rankType) const {
    // Every other kind is registered under band 0, so a different number would miss its entry in
    // the boards.
    return {rankType, rankType == RankType::CPRise ? curRankSub : 0};
}

void CBackendRankingManager::UpdateMyRank(RankType rankType, Action<bool> complete) {
    switch (rankType) {
        case RankType::Stage:
            return UpdateStageRank(UserStageData()->MaxStage, std::move(complete));
        case RankType::CombatPower:
            return UpdateCombatPowerRank(MyCombatPower(), std::move(complete));
        case RankType::Newbie:
            return UpdateNewbieRank(std::move(complete));
        case RankType::CPRise:
            return UpdateRiseRateRank(curRankSub, MyCombatPower(), std::move(complete));
        case RankType::PvPScore:
            return UpdatePvPScoreRank(UserDungeonData()->PvPBattleScore, std::move(complete));
        default:
            return complete(true);  // whose scores arrive when they are made
    }
}

void CBackendRankingManager::UpdateAllRanks() {
    for (const RankType rankType :
         {RankType::Stage, RankType::PvPScore, RankType::CombatPower, RankType::CPRise, RankType::Newbie})
        UpdateMyRank(rankType, {this, [this, rankType](bool isSent) {
                                    // True also covers cases where nothing was sent, so the place
                                    // is read anew then too. After a refusal the place known
                                    // before remains.
                                    if (isSent) GetMyRankItem(MyBoard(rankType), {});
                                }});
}

// Who rises into the next band is on both boards.
void CBackendRankingManager::HandleChangePlayerLevel() {
    const int before = std::exchange(curRankSub, MyRankSub());
    if (before == curRankSub) return;
    // On a rise from band 2 to 3 the same best rate goes to both boards, the old one first.
    for (const int rankSub : {before, curRankSub}) UpdateRiseRateRank(rankSub, MyCombatPower(), {});
}

}  // namespace lamp
