/*
 * Leads the title scene from start-up to the in-game scene as a chain of backend requests. A step
 * sends its request and returns; the answer is polled in Frame, and its handler calls the next
 * step, so the order lives in these calls and not in one function. State passes along in the
 * shared account, profile and server list, which later steps expect to be filled. A handler that
 * finds a failure through HasFailed must return, or the chain would go on behind the message.
 * Login differs: some refusals lead back to the buttons.
 */
#include "lampwright/ui/title/TitleManager.h"

#include "engine/Assets.h"
#include "engine/Pace.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "lampwright/backend/CBackendManager.h"
#include "lampwright/backend/CBackendNotificationManager.h"
#include "lampwright/core/CAnalyticsManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/core/SettingNames.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/FileFaultText.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/store/PartnerReports.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/title/CUINicknamePopup.h"
#include "lampwright/ui/title/CUIProloguePopup.h"
#include "lampwright/ui/title/UITitlePanel.h"
#include "lampwright/ui/title/UITitleRankingPanel.h"
#include "services/Analytics.h"
#include "services/DamagedRows.h"
#include "services/Operations.h"
#include "services/WebClient.h"

namespace lamp {

DESCRIBE(TitleManager, Component, UITitleManager)

namespace {

constexpr int mostCountryRounds = 3;

CUserInfo& Account() {
    return Records().UserInfo;
}
CUserProfileData& Profile() {
    return *UserProfileData();
}

Action<> Quit() {
    return {&Game(), &GameState::Quit};
}

}  // namespace

Ref<UITitlePanel> TitleManager::titlePanel() const {
    return UITitleManager->UITitlePanel;
}

void TitleManager::Created() {
    instance = this;
}

void TitleManager::Started() {
    FillLocalStrings(assets.Text("LocalString/LocalStringChart").value_or(""));
    // Labels that have started by now found no text.
    Texts().ChangeAllLocalizeText(Texts().GetLanguageType());
    BeginRoad();
}

// Each answer leads to the next request: at one a frame, the road would take a third of a second longer.
void TitleManager::Frame() {
    constexpr int mostAnswers = 20;
    for (int i = 0; i < mostAnswers && pace.HasTimeLeft() && backend.PollNext(0.002); ++i) continue;
}

// May run more than once: while the connection is not ready it registers itself and is called
// again from the top when OnInitialized is raised.
void TitleManager::BeginRoad() {
    CSoundManager::Instance()->SetQuiet(false);  // the lamp may have been low when the player was signed out
    CSoundManager::Instance()->PlayBgm(BGMType::Title);
    const Ref<CBackendManager> connection = CBackendManager::Instance();
    if (connection->IsInitialized())
        Start(LoadCSVFileRoutine({this, &TitleManager::PlayGame}));
    else
        connection->OnInitialized.Add(this, &TitleManager::BeginRoad);
}

// What ends the road is said, also where nothing more is known than that the connection failed.
void TitleManager::Stop(const std::string& message) {
    pace.isLoading = false;
    if (const auto popup = CUIConfirmPopup::Ask(message.empty() ? Localized("Msg_ServerError") : message))
        popup->SetConfirm(Localized("Name_Quit"), Quit());
}

// Gives true once the player has been told, so callers leave at once. FileFaultText may be empty;
// Stop then shows the general server error.
bool TitleManager::HasFailed(const BackendAnswer& answer) {
    if (answer.success) return false;
    log.Warning("the start stops: " + answer.Text());
    Stop(FileFaultText(answer));
    return true;
}

// The key and value reach only the attribution service; the analytics manager gets the bare name.
void TitleManager::LogEvent(const std::string& name, const std::string& key, const std::string& value) {
    CAnalyticsManager::Instance()->LogEvent(name);
    attribution.Log(name, {{key, value}});
}

void TitleManager::PlayGame() {
    const Ref<UITitlePanel> panel = titlePanel();
    panel->VersionText->text = (Game().isDevelopBuild ? "dev.v." : "v.") + application.Version();
    panel->LoadingText->text.clear();
    panel->LoadingImage->fill = 0;
    // Setup calls TokenLogin before it returns, so the labels and the bar have to be reset above.
    panel->Setup({this, &TitleManager::TokenLogin});
    LogEvent("game_start", "game_event", "game_start");
}

// A kind kept from the last login presses that button for the player, without asking for the
// server status; for CUSTOM this opens the form. With no kind, or an unknown one, the status comes
// first and the buttons after it.
void TitleManager::TokenLogin() {
    const std::string kind = settings.GetText(loginSetting);
    if (kind != "CUSTOM" && kind != "GUEST" && kind != "GOOGLE") return GetServerStatus();
    const Ref<UITitlePanel> panel = titlePanel();
    panel->CloseAllButtons();
    // Cleared before adding, or one login would run the rest of the chain twice.
    panel->OnLoginComplete.Clear();
    panel->OnLoginComplete.Add(this, &TitleManager::HandleLoginComplete);
    if (kind == "CUSTOM") panel->OnClickCustomLoginButton();
    if (kind == "GUEST") panel->OnClickGuestLoginButton();
    if (kind == "GOOGLE") panel->OnClickGoogleLoginButton();
}

void TitleManager::GetServerStatus() {
    titlePanel()->LoadingText->text = Localized("Msg_Server");
    if (Game().isDevelopBuild) return HandleGetServerStatus(true);
    backend.Send(
        ServerStatus(),
        [this](const BackendAnswer& answer) {
            if (HasFailed(answer)) return;
            // The first value of the body is the status: 1 and 2 stop the start as maintenance,
            // while 0, 3 or an empty body let the player go on.
            const int status = answer.body.empty() ? 0 : answer.Flat().begin()->get<int>();
            HandleGetServerStatus(status != 1 && status != 2);
        },
        this);
}

void TitleManager::HandleGetServerStatus(bool isOnline) {
    titlePanel()->LoadingText->text.clear();
    if (!isOnline) return Stop(Localized("Msg_Maintenance"));
    titlePanel()->OnLoginComplete.Clear();
    titlePanel()->OnLoginComplete.Add(this, &TitleManager::HandleLoginComplete);
    titlePanel()->ShowLoginButtons();
}

void TitleManager::HandleLoginComplete(const BackendAnswer& result) {
    titlePanel()->OnLoginComplete.Clear();
    if (result.success) {
        UpdateCountryCode();
        CBackendNotificationManager::Instance()->Connect();
    } else if (result.statusCode != "403") {
        TellOfRefusal(result);
        // Not a 403, so the player may try again: through the status back to the buttons, where
        // the listener is registered anew.
        GetServerStatus();
    } else if (result.message.find("blocked") != std::string::npos) {
        Stop(Format("{0}\n{1}", result.message, result.errorCode));
    } else if (result.errorCode == "ForbiddenException") {
        Stop("접속 가능한 인원을 초과했습니다.");
    } else {
        Stop();
    }
}

// Runs in rounds. The first asks for the country and reads the answer on the spot; later ones skip
// that and set the country from the device's language. With mostCountryRounds at 3 a fourth call
// stops the start, which ends the circle with HandleGetUserInfoComplete when the account's country
// stays empty.
void TitleManager::UpdateCountryCode() {
    // An account whose information still has no country after the read: the device's language decides, and
    // not for ever.
    const bool isKnown = countryRounds == 0 && backend.Wait(MyCountry()).success;
    if (++countryRounds > mostCountryRounds) return Stop();
    if (isKnown) return HandleUpdateCountryCodeComplete();
    LogEvent("update_countyCode", "update_countyCode", "");
    const Country country = CGameUtils::SystemLanguageToCountryCode(device.Language());
    backend.Send(
        SetCountry(country),
        [this](const BackendAnswer& answer) {
            if (answer.success) return HandleUpdateCountryCodeComplete();
            LogEvent("update_countyCode_failed", "update_countyCode_failed", "");
            HasFailed(answer);
        },
        this);
}

void TitleManager::HandleUpdateCountryCodeComplete() {
    LogEvent("update_countyCode_success", "update_countyCode_success", "");
    GetUserInfo();
}

void TitleManager::GetUserInfo() {
    backend.Queue(
        AccountInfo(),
        [this](const BackendAnswer& answer) {
            if (!HasFailed(answer)) HandleGetUserInfoComplete(answer.Flat().value("row", Json()));
        },
        this);
}

void TitleManager::HandleGetUserInfoComplete(const Json& row) {
    if (row.is_null()) return Stop();
    CUserInfo& account = Account();
    account.Load(row);
    // No country yet, so another round begins. What follows waits for the round that brings one,
    // and the account is reported once.
    if (account.countryCode.empty()) return UpdateCountryCode();
    if (!account.federationId.empty() && account.subscriptionType == "google")
        account.emailForFindPassword = CBackendManager::Instance()->GoogleConnect->GetEmailId();
    if (account.federationId.empty() && Game().LoginType == LoginType::Guest)
        account.subscriptionType = "Guest";
    LogEvent("account_id_select", "account_id_select",
             account.emailForFindPassword.empty() ? account.gamerId : account.emailForFindPassword);
    GetServerChart();
}

void TitleManager::GetServerChart() {
    // LoadServers only appends, so what an earlier pass left would stand there twice.
    ServerDataList().clear();
    backend.Send(
        ChartList(),
        [this](const BackendAnswer& answer) {
            if (HasFailed(answer)) return;
            for (const Json& entry : answer.Rows()) {
                const std::string fileId = entry.value("selectedChartFileId", "");
                // An id that is no number counts as 0 and is passed over like any other below 1.
                // Without a usable ServerChart the start ends.
                if (entry.value("chartName", "") == "ServerChart" && ParseInteger(fileId).value_or(0) >= 1)
                    return LoadServers(fileId);
            }
            Stop();
        },
        this);
}

void TitleManager::LoadServers(const std::string& fileId) {
    backend.Send(
        ChartContents(fileId),
        [this](const BackendAnswer& answer) {
            if (HasFailed(answer)) return;
            const Ref<CDataManager> data = Ref(&Charts());
            for (const Json& row : answer.Rows()) {
                auto server = std::make_unique<CServerData>();
                server->Server = TryParse<int>("Server", row);
                server->Open = TryParse<OpenType>("Open", row);
                // The chart manager takes ownership; the list holds what Keep returns.
                ServerDataList().push_back(data->Keep(std::move(server)));
            }
            GetUserServerData();
        },
        this);
}

// A look, no loading: the account's game in another window may still save.
void TitleManager::GetUserServerData() {
    CUserProfileData& profile = Profile();
    profile.Init();
    backend.Send(
        ReadRowsOf(profile.tableName, backend.Session().inDate),
        [this](const BackendAnswer& answer) {
            if (HasFailed(answer)) return;
            CUserProfileData& profile = Profile();
            const Json rows = answer.Rows();
            if (!rows.empty()) {
                if (rows[0].contains("Server")) profile.Server = TryParse<int>("Server", rows[0]);
                profile.inDate = answer.inDate;
                return HandleGetUserServerDataComplete();
            }
            // The account has no row yet. It is inserted now, because AssignServer updates the row
            // by its inDate.
            backend.Send(
                InsertRow(profile.tableName, profile.GetParam()),
                [this](const BackendAnswer& inserted) {
                    if (HasFailed(inserted)) return;
                    Profile().inDate = inserted.inDate;
                    HandleGetUserServerDataComplete();
                },
                this);
        },
        this);
}

// Decides by what is still missing; AssignServer and the server panel call it again when they are
// done. A new account with neither server nor name goes to the panel, comes back with a server,
// sees the prologue, and goes on to the version once it has a nickname.
void TitleManager::HandleGetUserServerDataComplete() {
    const bool hasServer = Profile().Server >= 1, hasName = !Account().nickname.empty();
    if (hasServer && hasName)
        GetServerVersion();
    else if (hasServer)
        PlayPrologue();
    else if (hasName)
        AssignServer();
    else
        titlePanel()->ShowServerPanel(Profile().Server,
                                      {this, &TitleManager::HandleGetUserServerDataComplete});
}

// For a named account without a server: KR and JP get their own, any other country, say US, gets
// GLOBAL. The profile is changed before the request, since the parameter sent is built from it.
void TitleManager::AssignServer() {
    const std::string& country = Account().countryCode;
    const ServerType server = country == "KR"   ? ServerType::KR
                              : country == "JP" ? ServerType::JP
                                                : ServerType::GLOBAL;
    CUserProfileData& profile = Profile();
    profile.Server = static_cast<int>(server);
    backend.Send(
        UpdateRow(profile.tableName, profile.inDate, backend.Session().inDate, profile.GetServerParam()),
        [this](const BackendAnswer& answer) {
            if (!HasFailed(answer)) HandleGetUserServerDataComplete();
        },
        this);
}

void TitleManager::PlayPrologue() {
    const auto popup =
        CPopupManager::Instance()->ShowPopup<CUIProloguePopup>(&titlePanel()->Canvas->Object());
    // The story can be missed, the name cannot: without this popup the nickname is asked at once,
    // but without the nickname popup the start stops.
    if (!popup) return AskForNickname();
    popup->OnYes = {this, &TitleManager::AskForNickname};
    popup->PlayPrologue(0);
}

void TitleManager::AskForNickname() {
    const auto popup =
        CPopupManager::Instance()->ShowPopup<CUINicknamePopup>(&titlePanel()->Canvas->Object());
    if (!popup) return Stop();
    popup->Setup(true, {this, &TitleManager::HandleNicknameCreated});
    popup->SetActiveCloseButton(false);
}

void TitleManager::HandleNicknameCreated() {
    Account().isFirstLogin = true;
    // Yes has left the prologue open. It closes here, and the title music then replaces what the
    // scenes were playing.
    CPopupManager::Instance()->ClosePopup<CUIProloguePopup>();
    LogEvent("character_create", "character_create", Account().nickname);
    GetServerVersion();
    CSoundManager::Instance()->PlayBgm(BGMType::Title);
}

void TitleManager::GetServerVersion() {
    titlePanel()->LoadingText->text = Localized("Msg_ServerVersion");
    // Desktop skips the version check, and serverVersion is left as it was.
    if (device.GetPlatform() == Platform::Desktop) return GetServerTime();
    backend.Send(
        LatestVersion(),
        [this](const BackendAnswer& answer) {
            if (HasFailed(answer)) return;
            const Json reply = answer.Flat();
            Game().serverVersion = reply.value("version", "");
            // A false from CompareVersion is taken as older. The update question needs both: an
            // older application with reply type 1, or a current one with type 2, goes on.
            const bool isOlder = !CGameUtils::CompareVersion(application.Version(), Game().serverVersion);
            if (reply.value("type", 0) == 2 && isOlder)
                ShowUpdate();
            else
                GetServerTime();
        },
        this);
}

void TitleManager::ShowUpdate() {
    const auto popup = CUIConfirmPopup::Ask(Localized("Msg_Update"));
    if (!popup) return;
    popup->SetConfirm(Localized("Name_Update"),
                      {this, [this] {
                           application.OpenUrl(CIAPManager::Instance()->StorePage());
                           ShowUpdate();  // nothing else leads on
                       }});
}

void TitleManager::GetServerTime() {
    titlePanel()->LoadingText->text = Localized("Msg_ServerLoad");
    backend.Send(
        ServerTime(),
        [this](const BackendAnswer& answer) {
            if (HasFailed(answer)) return;
            // A time that cannot be read ends the start, and an answer without utcTime is tried as
            // an empty text.
            if (ServerClock().SetTimestamp(answer.body.value("utcTime", "")))
                GetRankingData();
            else
                Stop();
        },
        this);
}

// Three requests in a row: the table list, the first 100 places by combat power, the player's own
// place. The actions are built backwards because each holds the one after it. They capture ranking
// by value, so the callbacks have a reference of their own after this function has returned.
void TitleManager::GetRankingData() {
    titlePanel()->LoadingText->text = Localized("Msg_RankingLoad");
    const Ref<CBackendRankingManager> ranking = CBackendRankingManager::Instance();
    const Action<> done{this, &TitleManager::HandleGetRankingDataComplete};
    const Action<> readMyPlace{this,
                               [ranking, done] { ranking->GetMyRankItem(RankType::CombatPower, done); }};
    ranking->SetRankTableListData({this, [ranking, readMyPlace] {
                                       ranking->GetRankItemList(RankType::CombatPower, 100, readMyPlace);
                                   }});
}

void TitleManager::ShowProgress(int done, int all) {
    const float part = all > 0 ? static_cast<float>(done) / static_cast<float>(all) : 0;
    titlePanel()->LoadingText->text = Format("{0}%", Number(part * 100, "0"));
    titlePanel()->LoadingImage->fill = part;
}

void TitleManager::HandleGetRankingDataComplete() {
    pace.isLoading = true;
    ShowProgress(0, 1);
    Charts().LoadAllChartData({this, &TitleManager::HandleLoadChartDataSuccess},
                              {this, &TitleManager::HandleLoadAllChartDataComplete});
}

void TitleManager::HandleLoadChartDataSuccess() {
    const Ref<CDataManager> data = Ref(&Charts());
    ShowProgress(data->curLoadCount, data->maxLoadCount);
}

void TitleManager::HandleLoadAllChartDataComplete() {
    ShowProgress(1, 1);
    // With several addresses the last one stays.
    for (const std::string& address : device.Ipv4Addresses()) Game().ipAddress = address;
    ReportMember();
    CIAPManager::Instance()->Initialize();
    const Ref<UITitlePanel> panel = titlePanel();
    // While the places are being counted nobody would stand on the podium.
    if (CBackendRankingManager::Instance()->Board(RankType::CombatPower).RankItemList.empty()) {
        panel->CloseAllButtons();
        return WaitForTouch();
    }
    panel->HideLogin();
    // The touch is not offered until the podium calls WaitForTouch.
    panel->RankingPanel->ShowTitleRankingPanel({this, &TitleManager::WaitForTouch});
}

// From here a touch leads to LoadRecords, through the panel's OnClickTouchPanel. Emptying
// LoadingText also takes the loading bar away.
void TitleManager::WaitForTouch() {
    pace.isLoading = false;
    const Ref<UITitlePanel> panel = titlePanel();
    panel->OnClickTouchPanel.Clear();
    panel->OnClickTouchPanel.Add(this, &TitleManager::LoadRecords);
    panel->LoadingText->text.clear();
    panel->TouchPanel->Object().SetActive(true);
}

void TitleManager::LoadRecords() {
    // Put away first, so that a second touch does not load the records again.
    titlePanel()->TouchPanel->Object().SetActive(false);
    titlePanel()->OnClickTouchPanel.Clear();
    pace.isLoading = true;
    const Ref<CUserManager> users = Ref(&Records());
    ShowProgress(users->loadCount, users->maxLoadCount());
    users->LoadAllGameDatas([this] { HandleLoadRecord(); });
}

// Shows the progress and leaves until loadCount has reached the maximum. With a maximum of 12, a
// call at 11 ends at the return and the one at 12 goes on to the scene.
void TitleManager::HandleLoadRecord() {
    const Ref<CUserManager> users = Ref(&Records());
    ShowProgress(users->loadCount, users->maxLoadCount());
    if (users->loadCount < users->maxLoadCount()) return;
    pace.isLoading = false;
    TellOfDamage();
}

// Who may miss something reads that before he goes on, once.
void TitleManager::TellOfDamage() {
    const Action<> enter{&Game(), [] { Game().LoadScene(GameType::InGame); }};
    const auto tell = [this, enter](const BackendAnswer& answer) {
        const Json rows = answer.Rows();
        // No rows, or the newest one already told: straight into the game.
        if (rows.empty() || rows[0].value("IsTold", false)) return enter();
        for (const Json& row : rows) {  // the newest first
            // What follows was told earlier. With untold, untold, told, the log gets two entries.
            if (row.value("IsTold", false)) break;
            log.Error("damaged, and kept: " + row.value("Table", "") + " " + row.value("InDate", ""));
        }
        const auto popup = CUIConfirmPopup::Ask(Localized("Msg_DamagedSave"));
        if (!popup) return enter();
        popup->SetConfirm("", {this, [enter, inDate = answer.inDate] {
                                   // Sent without a handler: the game is entered without waiting
                                   // to hear whether the mark was kept.
                                   backend.Send(UpdateRow(damagedRows, inDate, backend.Session().inDate,
                                                          ColumnBag().Add("IsTold", true)));
                                   enter();
                               }});
    };
    backend.Send(ReadMyRows(damagedRows), tell, this);
}

// Loads nothing itself: it counts down one second of scaled time, frame by frame, and then calls
// complete. At 0.02 seconds a frame that takes about fifty frames, at double time scale about
// twenty-five; at time scale 0 it would wait on.
Routine TitleManager::LoadCSVFileRoutine(Action<> complete) {
    for (float left = 1; left > 0; left -= clock.FrameTime() * clock.TimeScale()) co_await NextFrame();
    complete();
}

// A line becomes one entry, with its fields in the order id, Kr, Eng, JP, CN; further fields are
// ignored. Lines with fewer than five fields or no id are passed over, blank ones among them.
void TitleManager::FillLocalStrings(std::string_view file) {
    const Ref<CDataManager> data = Ref(&Charts());
    auto& texts = DicLocalStringData();
    texts.Clear();
    // Lines are cut before quotes are looked at, so a field cannot hold a real line break. The
    // file writes || for one: A||B becomes A and B on two lines.
    for (const std::string& line : Split(file, "\n")) {
        const std::vector<std::string> fields = SplitCSVFile(Trimmed(line));
        if (fields.size() < 5 || fields[0].empty()) continue;
        auto text = std::make_unique<CStringData>();
        text->String_Id = fields[0];
        text->Kr = Replaced(fields[1], "||", "\n");
        text->Eng = Replaced(fields[2], "||", "\n");
        text->JP = Replaced(fields[3], "||", "\n");
        text->CN = Replaced(fields[4], "||", "\n");
        texts[fields[0]] = data->Keep(std::move(text));
    }
}

// A comma inside quotes belongs to the field: a,"b,c",d gives a, then b,c, then d. The quotes
// themselves are dropped, doubled ones too. There is at least one field, even for an empty line,
// and a comma at the end adds an empty one.
std::vector<std::string> TitleManager::SplitCSVFile(std::string_view line) {
    std::vector<std::string> fields(1);
    bool isQuoted = false;
    for (const char c : line) {
        if (c == '"')
            isQuoted = !isQuoted;
        else if (c == ',' && !isQuoted)
            fields.emplace_back();
        else
            fields.back() += c;
    }
    return fields;
}

}  // namespace lamp
