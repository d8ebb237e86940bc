#pragma once
#include <string>

#include "engine/Component.h"
#include "services/BackendClient.h"

namespace lamp {

class UITitleManager;
class UITitlePanel;

// Walks a started application to the battle scene: log-in, country, account, server, prologue and nickname
// for a new player, version, time, leaderboard, charts, a touch, records. Each step is begun by the end of
// the one before; where one cannot go on, the player reads why, and the button quits.
class TitleManager : public Component {
 public:
    static Ref<TitleManager> Instance() { return instance; }

    Ref<lamp::UITitleManager> UITitleManager;
    Ref<UITitlePanel> titlePanel() const;

    void Created() override;
    void Started() override;
    void Frame() override;

    // Log-in, account and server choice.
    void BeginRoad();
    void PlayGame();
    void TokenLogin();
    void GetServerStatus();
    void HandleGetServerStatus(bool isOnline);
    void HandleLoginComplete(const BackendAnswer& result);
    void UpdateCountryCode();
    void HandleUpdateCountryCodeComplete();
    void GetUserInfo();
    void HandleGetUserInfoComplete(const Json& row);
    void GetServerChart();
    void GetUserServerData();
    void HandleGetUserServerDataComplete();

    // Version, time, data and entry.
    void GetServerVersion();
    void GetServerTime();
    void GetRankingData();
    void HandleGetRankingDataComplete();
    void HandleLoadChartDataSuccess();
    void HandleLoadAllChartDataComplete();

    // The built-in texts, a second after the scene began.
    Routine LoadCSVFileRoutine(Action<> complete);
    static std::vector<std::string> SplitCSVFile(std::string_view line);
    static void FillLocalStrings(std::string_view file);

 private:
    inline static Ref<TitleManager> instance;

    void LoadServers(const std::string& fileId);
    void AssignServer();
    void PlayPrologue();
    void AskForNickname();
    void HandleNicknameCreated();
    void ShowUpdate();
    void WaitForTouch();
    void LoadRecords();
    void HandleLoadRecord();
    void TellOfDamage();
    void ShowProgress(int done, int all);
    void Stop(const std::string& message = "");  // the road ends here
    bool HasFailed(const BackendAnswer& answer);
    static void LogEvent(const std::string& name, const std::string& key, const std::string& value);

    int countryRounds = 0;
};

}  // namespace lamp
