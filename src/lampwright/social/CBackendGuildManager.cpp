/*
 * Holds the game's picture of the player's guild: its data, members, applicants and goods, and the
 * tables from which guilds and opponents are drawn. A request made through Ask has its successful
 * answer taken into these fields before the caller's result runs, so the result already reads the
 * new state. An answer that puts him in no guild wipes the picture, whichever of those requests
 * brought it. LoadForBattle fetches the guild first and its members after it, because the second
 * request needs the guild's inDate. Guild buffs, the saved guild name and the founding price
 * follow from the same answers.
 */
#include "lampwright/social/CBackendGuildManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "lampwright/backend/CBackendNotificationManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendGuildManager, Component)

static const std::string& Account() {
    // The key by which he is recognised as master, founder or member throughout these methods.
    return backend.Session().inDate;
}

static int PlayersServer() {
    return static_cast<int>(Records().UserInfo.ServerOr(UserProfileData()->Server));
}

Reply CBackendGuildManager::Handing(Result result, Taken take) {
    // The order matters: a lost guild is cleared first, then a success is taken in, and the result
    // comes last, so it sees the fields as they now stand. A failure skips take but still reaches
    // the result. All is captured by value, as the answer arrives after the caller has returned.
    return [this, result, take](const BackendAnswer& answer) {
        if (answer.errorCode == inNoGuild) HandleNoGuild();
        if (answer.success && take) take(answer);
        result(answer);
    };
}

// Takes in what succeeded, then hands the answer on.
void CBackendGuildManager::Ask(BackendRequest request, Result result, Taken take) {
    backend.Send(std::move(request), Handing(std::move(result), std::move(take)), this);
}

// Life

void CBackendGuildManager::Init() {
    if (std::exchange(isInitialized, true)) return;
    OnInitialized.RaiseOnce();
}

void CBackendGuildManager::Setup() {
    Init();
    CBackendNotificationManager& pushes = *CBackendNotificationManager::Instance();
    pushes.OnApprovedGuildJoin.Add(this, &CBackendGuildManager::HandleApprovedGuildJoin);
    pushes.OnReceivedGuildApplicant.Add(this, &CBackendGuildManager::HandleReceivedGuildApplicant);
    // The score is read now and travels with the callback. The table is read only inside it, since
    // FindTable sets curPvPRandomInfoTable before the result is called; if no table was found,
    // SetRandomData does nothing.
    const int score = UserDungeonData()->PvPBattleScore;
    GetPvPRandomDataTableList({this, [this, score](const BackendAnswer& answer) {
                                   if (answer.success) SetRandomData(curPvPRandomInfoTable, score, {});
                               }});
    CheckCanReceiveReward();
}

void CBackendGuildManager::LoadForBattle() {
    GetMyGuildInfoV3({this, &CBackendGuildManager::HandleMyGuild});
}

// Others read it in the profile.
static void KeepGuildName(const std::string& name) {
    // The guild is loaded again and again; without this test each load would save the records at
    // once, though the name is the same.
    if (name == UserProfileData()->GuildName) return;
    UserProfileData()->ChangeGuildName(name);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void CBackendGuildManager::HandleMyGuild(const BackendAnswer& answer) {
    // Started before the test, so the timer also runs for a player without a guild.
    RefreshGuildRandomInfoTable();
    if (!answer.success) return;
    RefreshGuildData();
    // myGuildData is set here, as GetMyGuildInfoV3 takes the answer in before it calls this
    // method.
    GetGuildMemberListV3(myGuildData->inDate, {});
}

// He may have been sent away, also while the game was closed.
void CBackendGuildManager::HandleNoGuild() {
    // Players who never had a guild get the same answer, and there is nothing to tell them. If the
    // guild is unknown here but a name is still saved, he lost it since the last session and is
    // told. Both are emptied below, so the next such answer stays quiet.
    if (!myGuildData && UserProfileData()->GuildName.empty()) return;
    ForgetGuild();
    KeepGuildName("");
    Game().ShowAlertMsg(Localized("Msg_GuildLost"));
}

void CBackendGuildManager::CheckMembership() {
    // Neither a result nor a take: the request is sent only for the check in Handing, which calls
    // HandleNoGuild if he is no longer a member.
    Ask(MyGuild(), {});
}

void CBackendGuildManager::ForgetGuild() {
    myGuildData = nullptr;
    myGuildMemberData = nullptr;
    dicMyGuildGoodsData.clear();
    GuildApplicantsDataList.clear();
    GuildApplicantsUserInfoDataList.clear();
    GuildDataList.clear();
    RecommendGuildDataList.clear();
    GuildMemberStatDataList.clear();
    // Raised as marks that data read earlier is out of date; the timer in RefreshGuildData sets
    // the same two.
    hasChangedGuildData = refreshesUserStatData = true;
    // The buffs come from the guild and must end with it. There may be no buff manager, hence the
    // test.
    if (const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance()) {
        buffs->ReleaseAllGuildBuff();
        buffs->ReleaseAllGuildDPSBuff();
    }
    // Comes last, since it raises OnChangedGuildData and the listeners should find the guild
    // already gone.
    RefreshGuildData();
}

void CBackendGuildManager::Release() {
    for (Event<>* event :
         {&OnChangedCanReceiveReward, &OnChangedGuildData, &OnGetMyGuildData, &OnGetGuildMemberData})
        event->Clear();
    ForgetGuild();
    refreshesRandomInfoTable = true;
    canReceiveDPSReward = false;
}

void CBackendGuildManager::Frame() {
    // One frame in 30 is enough, and only in the game itself and with a guild.
    if (clock.FrameCount() % 30 != 0 || Game().gameType != GameType::InGame || !myGuildData) return;
    if (!dicMyGuildGoodsData.contains(GuildGoods::Unused)) return;
    // std::exchange hands back the state of the last check and stores the new one, so a change can
    // be told from a lasting state.
    const bool isResting = IsSundayEvening(), wasResting = std::exchange(isContestResting, isResting);
    const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance();
    if (!buffs) return;
    // Releasing is repeated at each check during the rest, while setting up happens once, at the
    // step from resting to not resting. Two checks in a row outside the rest do nothing.
    if (isResting) buffs->ReleaseAllGuildDPSBuff();
    if (wasResting && !isResting) buffs->SetupAllGuildDPSBuff(false);
}

// Guilds

static void Read(const BackendAnswer& answer, CGuildData& guild) {
    const Json body = answer.Flat();
    // An answer without a "guild" field leaves the given object as it was.
    if (body.contains("guild")) guild.Init(body["guild"]);
}

static CBackendGuildManager::Result Telling(const CBackendGuildManager::Found& result) {
    // Turns a callback that wants a guild into one that takes a plain answer. A failure hands over
    // nullptr; a success hands over an object of its own, so myGuildData isn't touched when
    // another guild is looked up.
    return {CBackendGuildManager::Instance(), [result](const BackendAnswer& answer) {
                const CGuildDataPtr guild = answer.success ? std::make_shared<CGuildData>() : nullptr;
                if (guild) Read(answer, *guild);
                result(answer, guild);
            }};
}

void CBackendGuildManager::GetMyGuildInfoV3(Result result) {
    Ask(MyGuild(), std::move(result), [this](const BackendAnswer& answer) {
        // The object is kept and filled anew, so whoever holds the pointer sees the fresh data.
        if (!myGuildData) myGuildData = std::make_shared<CGuildData>();
        Read(answer, *myGuildData);
        KeepGuildName(myGuildData->guildName);
        if (const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance()) {
            // Set up after Read, because the buffs depend on the guild that has just come in.
            buffs->SetupAllGuildBuff();
            buffs->SetupAllGuildDPSBuff(false);
        }
        // Only the master's game does this, so that the members don't all write the same column.
        if (myGuildData->server < 1 && myGuildData->masterInDate == Account()) GiveServer();
        // Makes up for a founding whose answer never reached the game. PayForGuild remembers the
        // guild, so later loads cost nothing.
        if (myGuildData->founder == Account()) PayForGuild(myGuildData->inDate);
        OnGetMyGuildData.Raise();
    });
}

// Guilds of earlier days belong to no server, and nobody could find them.
void CBackendGuildManager::GiveServer() {
    ModifyGuildV3(ColumnBag().Add("server", UserProfileData()->Server), {});
    // With a server the guild can be entered into the table from which others draw.
    Recommend();
}

void CBackendGuildManager::Recommend() {
    // The table must be found before the value 1 can be written to it, so the second request waits
    // for the first. Without a matching table nothing is written.
    GetRandomDataTableList({this, [this](const BackendAnswer& answer) {
                                if (answer.success) SetRandomData(curRandomInfoTable, 1, {});
                            }});
}

void CBackendGuildManager::GetGuildInfoV3ByGuildName(const std::string& guildName, Found result) {
    // A name yields only the guild's inDate, so a second request fetches the guild itself. If the
    // name isn't found, the failed answer goes to the caller with nullptr.
    backend.Send(
        GuildByName(guildName),
        [this, result](const BackendAnswer& answer) {
            if (answer.success)
                GetGuildInfoV3ByGuildIndate(TryParse<std::string>("guildInDate", answer.Flat()), result);
            else
                result(answer, nullptr);
        },
        this);
}

void CBackendGuildManager::GetGuildInfoV3ByGuildIndate(const std::string& guildIndate, Found result) {
    // With an empty inDate nothing is sent and result isn't called.
    if (guildIndate.empty()) return;
    backend.Queue(Guild(guildIndate), Handing(Telling(result), {}), this);
}

void CBackendGuildManager::GetGuildListV3(Result result, int limit) {
    backend.Send(
        Guilds(limit, firstKey),
        [this, result](const BackendAnswer& answer) {
            // The key from this answer goes into the next request, so repeated calls move on
            // through the guilds. After a failure it stays, and the next call asks for the same
            // part again.
            if (answer.success) firstKey = TryParse<std::string>("firstKey", answer.Flat());
            // Only the part fetched last is held; a screen that wants to keep earlier ones must
            // copy them in its result.
            GuildDataList.clear();
            for (const Json& row : answer.Rows()) {
                GuildDataList.push_back(std::make_shared<CGuildData>());
                GuildDataList.back()->Init(row);
            }
            result(answer);
        },
        this);
}

void CBackendGuildManager::CreateGuild(const std::string& guildName, int mark, const std::string& intro,
                                       Country countryCode,
                                       const std::shared_ptr<CRandomInfoTable>& randomInfoTable,
                                       Result result) {
    // The table serves only as a condition here; PayForGuild looks it up again through Recommend.
    // When the condition fails, result isn't called.
    if (guildName.empty() || !randomInfoTable) return;
    constexpr int goodsKinds = 10;
    const ColumnBag meta = ColumnBag()
                               .Add("grade", GuildGradeType::Grade_D)
                               .Add("mark", mark)
                               .Add("createTimestamp", ServerClock().GetCurrentTimeStamp())
                               .Add("intro", intro)
                               .Add("notice", "")
                               .Add("isLive", !Game().isDevelopBuild)
                               .Add("server", PlayersServer())
                               .Add("founder", Account());
    // The qualifier is needed, since inside the class the plain name would find this method and
    // not the free function that builds the request.
    Ask(lamp::CreateGuild(guildName, goodsKinds, meta, countryCode), std::move(result),
        [this](const BackendAnswer& answer) {
            // Paid only after the backend has made the guild, so a refused name costs nothing. The
            // "founder" column above lets GetMyGuildInfoV3 catch up if this never runs.
            PayForGuild(TryParse<std::string>("guildInDate", answer.Flat()));
        });
}

// The note that he has paid stays for good: he may come back into his guild at any time.
void CBackendGuildManager::PayForGuild(const std::string& guildIndate) {
    const CItemDataBase* jewels = Items().GetItemData(DataId::Jewel);
    // The block runs only if no note with this guild's key exists yet. CreateGuild and each later
    // load of the guild may both come here, and the price is taken once.
    const bool isNew = Records().GiveOnce("guild " + guildIndate, [jewels] {
        const double cost = Tunables().Guild_Found_Cost;
        // Takes no more than he has: with a cost of 500 and 300 jewels, 300 go and the count ends
        // at 0.
        Items().AddItem(jewels, -std::min(cost, Items().GetItemCount(jewels)));
    });
    // A guild already paid for is neither saved nor entered into the table again.
    if (!isNew) return;
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Recommend();
}

// Who comes and goes

void CBackendGuildManager::RequestGuildJoinByInDate(const std::string& guildInDate, Result result) {
    Ask(Apply(guildInDate), std::move(result));
}

void CBackendGuildManager::GetApplicantsV3(int limit, int offset, Result result) {
    Ask(Applicants(limit, offset), std::move(result), [this](const BackendAnswer& answer) {
        // Replaced only on success; a failed request leaves the earlier applicants in place.
        GuildApplicantsDataList.clear();
        for (const Json& row : answer.Rows())
            GuildApplicantsDataList.push_back(
                {TryParse<std::string>("inDate", row), TryParse<std::string>("nickname", row)});
    });
}

void CBackendGuildManager::ApproveApplicantV3(const std::string& gamerIndate, Result result) {
    // The lists of applicants and members aren't changed by this, only their watchers are alerted;
    // ForgetApplicant takes an entry out.
    Ask(Approve(gamerIndate), std::move(result), [this](const BackendAnswer&) { RefreshGuildData(); });
}

void CBackendGuildManager::RejectApplicantV3(const std::string& gamerIndate, Result result) {
    Ask(Reject(gamerIndate), std::move(result));
}

void CBackendGuildManager::AcceptGuildJoinRequest(int index) {
    // The index counts in this fresh list of at most 100, not in GuildApplicantsDataList. The game
    // stands still for both requests.
    const Json rows = backend.Wait(Applicants(100, 0)).Rows();
    // With no rows each index is out of range, so an empty list ends here too.
    if (index < 0 || index >= static_cast<int>(rows.size())) return log.Message("no such applicant");
    const auto applicant = TryParse<std::string>("inDate", rows.at(static_cast<size_t>(index)));
    log.Message("applicant approved: " + backend.Wait(Approve(applicant)).Text());
}

void CBackendGuildManager::SetRegistrationValueV3() {
    const BackendAnswer answer = backend.Wait(SetImmediateRegistration(false));
    if (!answer.success) log.Message("the guild's doors stay as they were: " + answer.Text());
}

void CBackendGuildManager::WithdrawGuildV3(Result result) {
    Ask(Leave(), std::move(result), [this](const BackendAnswer&) {
        // Having gone by himself he needs no alert: guild and saved name are both cleared here, so
        // HandleNoGuild finds nothing left to report.
        ForgetGuild();
        KeepGuildName("");
    });
}

void CBackendGuildManager::NominateMasterV3(const std::string& gamerIndate, Result result) {
    Ask(HandOverMaster(gamerIndate), std::move(result), [this, gamerIndate](const BackendAnswer&) {
        // The change is made by hand in the data already loaded, so rank and rights are right
        // without another request.
        if (myGuildMemberData) myGuildMemberData->position = GuildPositionType::member;
        for (const CGuildMemberDataPtr& member : GuildMemberDataList) {
            // The player steps down before the new master is raised, so the order holds even if
            // both are the same account.
            if (member->gamerInDate == Account()) member->position = GuildPositionType::member;
            if (member->gamerInDate != gamerIndate) continue;
            member->position = GuildPositionType::master;
            if (!myGuildData) continue;
            // IsMaster compares this field, so from here on he loses the master's rights in the
            // game.
            myGuildData->masterInDate = gamerIndate;
            myGuildData->masterNickname = member->nickname;
        }
    });
}

void CBackendGuildManager::NominateViceMasterV3(const std::string& gamerIndate, Result result) {
    Ask(MakeViceMaster(gamerIndate), std::move(result));
}

void CBackendGuildManager::ReleaseViceMasterV3(const std::string& gamerIndate, Result result) {
    Ask(ReleaseViceMaster(gamerIndate), std::move(result));
}

void CBackendGuildManager::ExpelMemberV3(const std::string& gamerIndate, Result result) {
    Ask(Expel(gamerIndate), std::move(result), [this](const BackendAnswer&) { RefreshGuildData(); });
}

void CBackendGuildManager::ModifyGuildV3(const ColumnBag& param, Result result) {
    // With no columns to change nothing is sent, and result isn't called.
    if (!param.IsEmpty()) Ask(SetGuildMeta(param), std::move(result));
}

// Members

void CBackendGuildManager::GetGuildMemberListV3(const std::string& guildIndate, Result result) {
    if (guildIndate.empty()) return;
    Ask(Members(guildIndate), std::move(result), [this](const BackendAnswer& answer) {
        GuildMemberDataList.clear();
        for (const Json& row : answer.Rows()) {
            GuildMemberDataList.push_back(std::make_shared<CGuildMemberData>(row));
            // His own entry is shared with the list, so a change through either pointer shows in
            // both.
            if (GuildMemberDataList.back()->gamerInDate == Account())
                myGuildMemberData = GuildMemberDataList.back();
        }
        // The members are kept in the reverse of the order in which they came. The event waits
        // until the list is complete.
        std::ranges::reverse(GuildMemberDataList);
        OnGetGuildMemberData.Raise();
    });
}

std::vector<CBackendGuildManager::Person> CBackendGuildManager::MembersAsPeople() const {
    std::vector<Person> people;
    for (const CGuildMemberDataPtr& member : GuildMemberDataList)
        people.push_back({member->gamerInDate, member->nickname});
    return people;
}

// Who cannot be read counts as a beginner; who has no row yet leaves his place empty.
template <class Record>
void CBackendGuildManager::LoadRecords(ListOf<Record>& list, const std::vector<Person>& people,
                                       void (*stamp)(Record&, const Person&), Result result) {
    list.clear();
    // Each load of a list gets a number. If load 1 still waits for five answers when load 2
    // begins, those five no longer match and aren't added to the newer list.
    const int load = ++loads[&list];
    for (const Person& person : people) {
        const auto record = std::make_shared<Record>();
        // Init gives the beginner's values that stay if no row can be read, and the stamp ties the
        // record to its person before any answer is there.
        record->Init();
        stamp(*record, person);
        // The list is captured by reference and filled later, so only lists that outlive the
        // requests, such as this object's members, may be passed.
        backend.Queue(
            ReadRowsOf(record->tableName, person.account),
            [this, &list, load, record, result](const BackendAnswer& answer) {
                const Json rows = answer.Rows();
                if (!rows.empty()) {
                    record->SetData(rows[0]);
                    record->inDate = TryParse<std::string>("inDate", rows[0]);
                }
                // Entries come in the order of the answers and may be null, so readers must test
                // each one.
                if (load == loads[&list]) list.push_back(answer.success && rows.empty() ? nullptr : record);
                // Called once for each person, even for an outdated load, and not at all if there
                // are no people. A caller who waits for the end must count.
                result(answer);
            },
            this);
    }
}

static CBackendGuildManager::Result WithoutAnswer(const Action<>& result) {
    return {CBackendGuildManager::Instance(), [result](const BackendAnswer&) { result(); }};
}

void CBackendGuildManager::LoadProfiles(ListOf<CUserProfileData>& list, const std::vector<Person>& people,
                                        const Action<>& result) {
    // The account is stamped on as well as the nickname, because ProfileOf and the Forget methods
    // search by it.
    LoadRecords<CUserProfileData>(
        list, people,
        [](CUserProfileData& profile, const Person& person) {
            profile.nickName = person.nickname;
            profile.owner_inDate = person.account;
        },
        WithoutAnswer(result));
}

void CBackendGuildManager::GetGuildMemberUserInfoDatas(Action<> result) {
    LoadProfiles(GuildMemberUserInfoDataList, MembersAsPeople(), result);
}

void CBackendGuildManager::GetGuildApplicantsUserInfoDatas(Action<> result) {
    std::vector<Person> people;
    // Applicants are turned into the same pairs as members, so both kinds of profile load in one
    // way into separate lists.
    for (const auto& [account, nickname] : GuildApplicantsDataList) people.push_back({account, nickname});
    LoadProfiles(GuildApplicantsUserInfoDataList, people, result);
}

void CBackendGuildManager::GetUserGuildBossRaidDatas(Result result) {
    LoadRecords<CUserGuildBossRaidData>(
        GuildBossRaidDataList, MembersAsPeople(),
        [](CUserGuildBossRaidData& raid, const Person& member) { raid.gamerInDate = member.account; },
        std::move(result));
}

void CBackendGuildManager::GetGuildMemberStatDatas(Action<> result) {
    LoadRecords<CUserStatData>(
        GuildMemberStatDataList, MembersAsPeople(),
        [](CUserStatData& stats, const Person& member) { stats.owner_inDate = member.account; },
        WithoutAnswer(result));
}

template <class Record, class Base>
static std::shared_ptr<Record> FindOf(const std::vector<std::shared_ptr<Record>>& list,
                                      std::string Base::*key, const std::string& account) {
    const auto found =
        std::ranges::find_if(list, [&](const auto& record) { return record && (*record).*key == account; });
    return found == list.end() ? nullptr : *found;
}

std::shared_ptr<CUserProfileData> CBackendGuildManager::ProfileOf(const std::string& gamerIndate) const {
    // Members come before applicants, and an account in neither list gives nullptr.
    const auto member = FindOf(GuildMemberUserInfoDataList, &CUserProfileData::owner_inDate, gamerIndate);
    return member ? member
                  : FindOf(GuildApplicantsUserInfoDataList, &CUserProfileData::owner_inDate, gamerIndate);
}

std::shared_ptr<CUserGuildBossRaidData> CBackendGuildManager::BossRaidDataOf(
    const std::string& gamerIndate) const {
    // His own record is the live one, which may be ahead of the copy fetched for the list.
    if (gamerIndate == Account()) return UserGuildBossRaidData();
    return FindOf(GuildBossRaidDataList, &CUserGuildBossRaidData::gamerInDate, gamerIndate);
}

template <class Record, class Base>
static void Forget(std::vector<std::shared_ptr<Record>>& list, std::string Base::*key,
                   const std::string& account) {
    // Null entries stay, as they cannot be tied to an account.
    std::erase_if(list, [&](const auto& record) { return record && (*record).*key == account; });
}

void CBackendGuildManager::ForgetMember(const std::string& gamerIndate) {
    // Changes only what is held here and sends nothing; ExpelMemberV3 is the one that asks the
    // backend.
    Forget(GuildMemberDataList, &CGuildMemberData::gamerInDate, gamerIndate);
    Forget(GuildMemberUserInfoDataList, &CUserProfileData::owner_inDate, gamerIndate);
    Forget(GuildBossRaidDataList, &CUserGuildBossRaidData::gamerInDate, gamerIndate);
    Forget(GuildMemberStatDataList, &CUserStatData::owner_inDate, gamerIndate);
    // IsLeader looks in this list, so the rights must go along with the entry.
    if (myGuildData) myGuildData->viceMasterList.erase(gamerIndate);
}

void CBackendGuildManager::ForgetApplicant(const std::string& gamerIndate) {
    std::erase_if(GuildApplicantsDataList,
                  [&](const CGuildApplicantsData& applicant) { return applicant.inDate == gamerIndate; });
    Forget(GuildApplicantsUserInfoDataList, &CUserProfileData::owner_inDate, gamerIndate);
}

// What the player may

bool CBackendGuildManager::IsMaster() const {
    return myGuildData && myGuildData->masterInDate == Account();
}

bool CBackendGuildManager::IsLeader() const {
    // Vice masters count as leaders but not as masters, so use IsMaster where only one person may
    // act.
    return IsMaster() || (myGuildData && myGuildData->viceMasterList.contains(Account()));
}

static bool IsToday(const DateTime& moment) {
    // Compares calendar days, not a span of 24 hours: a moment at 23:59 is no longer today two
    // minutes later.
    return moment.StartOfDay() == ServerClock().GetCurrentDateTime().StartOfDay();
}
static bool IsToday(const std::string& moment) {
    const auto date = ParseDate(moment);
    // A text that is no date counts as not today.
    return date && IsToday(*date);
}

bool CBackendGuildManager::HasJoinedToday() const {
    return myGuildMemberData && IsToday(myGuildMemberData->inDate);
}

bool CBackendGuildManager::CanAttend() const {
    // Needs both the guild and his own entry, so it stays false until the members are loaded. The
    // day of joining doesn't count. A timestamp of 0 falls in 1970 and so doesn't stand in the
    // way.
    return myGuildData && myGuildMemberData && !HasJoinedToday() &&
           !IsToday(DateTime::FromUnixSeconds(UserGuildData()->AttendanceTimestamp));
}

bool CBackendGuildManager::CheckAttendance(const std::string& gamerIndate) const {
    // Attendance is read from the guild's experience: whoever last gave some today has attended.
    // Until GetMyGuildGoodsV3 has filled the goods, the answer is false for everyone.
    const auto experience = dicMyGuildGoodsData.find(GuildGoods::Experience);
    return experience != dicMyGuildGoodsData.end() &&
           std::ranges::any_of(experience->second.userList, [&](const CGuildGoodsDetailData& giver) {
               return giver.inDate == gamerIndate && IsToday(giver.updatedAt);
           });
}

// Goods

static int Number(GuildGoods goods) {
    // The requests count goods from 1 while the enum counts from 0, so the first kind is sent as
    // 1.
    return static_cast<int>(goods) + 1;
}

void CBackendGuildManager::ContributeGoodsV3(GuildGoods goodsType, int amount, Result result) {
    Ask(ContributeGoods(Number(goodsType), amount), std::move(result));
}

void CBackendGuildManager::UseGoodsV3(GuildGoods goodsType, int amount, Result result) {
    // Spending is sent as a negative amount, whichever sign the caller gives: 5 and -5 both become
    // -5.
    Ask(UseGoods(Number(goodsType), -std::abs(amount)), std::move(result));
}

void CBackendGuildManager::GetMyGuildGoodsV3(Result result) {
    // The whole map is replaced, so goods missing from the answer disappear. Frame leaves the
    // contest buffs alone until it has been filled.
    Ask(MyGoods(), std::move(result),
        [this](const BackendAnswer& answer) { dicMyGuildGoodsData = ReadGuildGoods(answer.Flat()); });
}

void CBackendGuildManager::GetGuildGoodsByIndateV3(const std::string& guildIndate, Result result) {
    // Here an empty inDate does reach the result, at once and with a default answer, before this
    // method returns.
    if (guildIndate.empty()) return result({});
    backend.Queue(Goods(guildIndate), Handing(std::move(result), {}), this);
}

// Timers

void CBackendGuildManager::RefreshGuildData() {
    constexpr const char* key = "BackendGuildManagerRefreshGuildData";
    // The listener calls this method, which registers it again under the same key, so the refresh
    // keeps itself going after the first call.
    ServerClock().addTimeEventListener(TIMER_TYPE::REMOVE, 600, {}, key, [this] {
        RefreshGuildData();
        hasChangedGuildData = refreshesUserStatData = true;
    });
    OnChangedGuildData.Raise();
}

void CBackendGuildManager::RefreshGuildRandomInfoTable() {
    constexpr const char* key = "BackendGuildManagerRefreshGuildRandomInfoTable";
    // Renews itself in the same way but raises no event; it only sets a mark for whoever reads the
    // table next.
    ServerClock().addTimeEventListener(TIMER_TYPE::REMOVE, 10, {}, key, [this] {
        RefreshGuildRandomInfoTable();
        refreshesRandomInfoTable = true;
    });
}

// Tables to draw from

std::string CBackendGuildManager::GetRandomInfoTableTitle(int serverType) const {
    if (Game().isDevelopBuild) return "Guild_Dev";
    constexpr const char* titles[] = {"Guild_KR", "Guild_KR2", "Guild_JP", "Guild_TW"};
    // Servers 1 to 4 pick from the table, so 2 gives "Guild_KR2", and anything else, such as 0 or
    // 5, gives "Guild_Global". FindTable looks for exactly this text, so it must match the title
    // on the backend.
    return serverType >= 1 && serverType <= 4 ? titles[serverType - 1] : "Guild_Global";
}

std::string CBackendGuildManager::GetRandomPvPInfoTableTitle() const {
    return Game().isDevelopBuild ? "PvP_Dev" : "PvP_KR";
}

void CBackendGuildManager::FindTable(std::shared_ptr<CRandomInfoTable>& place, const std::string& title,
                                     Result result) {
    // The place is filled when the answer comes, so it must be a field that still exists then. It
    // is set before the result runs, which may therefore use it at once.
    Ask(RandomTables(), std::move(result), [this, &place, title](const BackendAnswer& answer) {
        RandomInfoTableList.clear();
        for (const Json& row : answer.Rows())
            RandomInfoTableList.push_back({TryParse<std::string>("title", row),
                                           TryParse<std::string>("uuid", row),
                                           TryParse<std::string>("randomType", row) == "user"});
        const auto found = std::ranges::find(RandomInfoTableList, title, &CRandomInfoTable::title);
        // A title that isn't in the list empties the place; a failed request leaves the table
        // found earlier. The copy keeps it independent of RandomInfoTableList, which the next
        // search clears.
        place = found == RandomInfoTableList.end() ? nullptr : std::make_shared<CRandomInfoTable>(*found);
    });
}

void CBackendGuildManager::GetRandomDataTableList(Result result) {
    FindTable(curRandomInfoTable, GetRandomInfoTableTitle(PlayersServer()), std::move(result));
}

void CBackendGuildManager::GetPvPRandomDataTableList(Result result) {
    FindTable(curPvPRandomInfoTable, GetRandomPvPInfoTableTitle(), std::move(result));
}

void CBackendGuildManager::SetRandomData(const std::shared_ptr<CRandomInfoTable>& table, int value,
                                         Result result) {
    // Without a table nothing is sent and result isn't called.
    if (!table || table->uuid.empty()) return;
    // The kind must agree with that of the table, which FindTable read from its row.
    const RandomKind kind = table->isOfPlayers ? RandomKind::Players : RandomKind::Guilds;
    Ask(SetRandomValue(kind, table->uuid, value), std::move(result));
}

void CBackendGuildManager::GetRandomData(const std::string& uuid, int pivot, int gap, int count,
                                         Result result) {
    constexpr int lowest = -2147483647;
    // Bounds are applied before sending: a gap of 50 becomes 10 and a count of 0 becomes 1. Of all
    // pivots only the smallest int is changed, by one.
    Ask(DrawRandom(RandomKind::Guilds, uuid, std::max(pivot, lowest), std::clamp(gap, 0, 10),
                   std::clamp(count, 1, 10)),
        std::move(result));
}

void CBackendGuildManager::GetRandomPvPData(const std::string& uuid, int pivot, int gap, int count,
                                            Drawn result) {
    // The numbers go out as given, unlike in GetRandomData, and the drawn players are handed to
    // the caller without being kept here.
    backend.Send(
        DrawRandom(RandomKind::Players, uuid, pivot, gap, count),
        [result](const BackendAnswer& answer) {
            std::vector<CRandomInformation> drawn;
            for (const Json& row : answer.Rows())
                drawn.push_back({TryParse<std::string>("gamerInDate", row), TryParse<int>("score", row)});
            result(answer, drawn);
        },
        this);
}

// Rewards for damage

void CBackendGuildManager::CheckCanReceiveReward() {
    const CUserGuildBossRaidData& record = *UserGuildBossRaidData();
    // A step counts if its id is above the last one received and its damage is strictly below his.
    // With step 3 received and a damage of 1000, step 4 at 900 makes this true, while step 4 at
    // 1000 doesn't.
    canReceiveDPSReward = std::ranges::any_of(PersonalDPSDataList(), [&record](const CPersonalDPSData* step) {
        return step->PersonalDPS_Id > record.ReceivedGuildPersonalDPSIdx &&
               step->PersonalDPS_Damage < record.GuildDPS;
    });
    // Raised even if the value is the same as before, so a listener should read it and not take
    // the event for a change.
    OnChangedCanReceiveReward.Raise();
}

}  // namespace lamp
