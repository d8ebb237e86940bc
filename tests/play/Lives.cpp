#include "play/Lives.h"

#include <fmt/core.h>

#include <random>
#include <set>

#include "engine/Input.h"
#include "engine/MainLoop.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "lampwright/backend/World.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/program/Hand.h"
#include "lampwright/program/SamplePlayer.h"
#include "lampwright/program/Visit.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "lampwright/ui/social/CUIInGameCouponPopup.h"
#include "lampwright/ui/social/CUIInGamePostPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonPopup_RunePanel.h"
#include "services/BackendFaults.h"
#include "services/Operations.h"
#include "services/local/Mailbox.h"
#include "support/MortalBackend.h"

namespace lamp {

namespace {

using Rows = std::map<std::string, Json>;  // the newest of each table

class Player {
 public:
    explicit Player(uint64_t seed) : source(seed) {
        clock.DriveByHand(DateTime::Of(2026, 3, 5, 1, 2, 3));
        random.Seed(seed);
        std::string name = (std::filesystem::temp_directory_path() / "lampwright-lives-XXXXXX").string();
        folder = mkdtemp(name.data());
        application.SetDataFolder(folder);
        device.Forget();
        DesignMail();
        SetWorld([this] { return OpenBackend(); });
    }
    ~Player() {
        End();
        settings.Open({});
        SetWorld({});
        application.SetDataFolder({});
        device.Forget();
        std::filesystem::remove_all(folder);
    }

    std::string Live() {
        for (int life = UpTo(2) + 2; life > 0 && lost.empty(); --life) {
            Start();
            if (!lost.empty()) break;
            CheckRune();
            SendLetter();
            Play(UpTo(40));
            unansweredRune = IsAskedAboutRune() ? UserRuneData()->SummonCount : 0;
            const int end = UpTo(9);
            IsDead() || end < 3 ? Kill() : end < 6 ? MeetSecondWindow() : Close();
            Remember();
            CheckFragments();
            clock.SkipWallTime(Chance(20) ? -3600.0 * UpTo(30) : 3600.0 * UpTo(60));
        }
        return lost;
    }

 protected:
    int UpTo(int most) { return std::uniform_int_distribution(0, most)(source); }
    bool Chance(int percent) { return UpTo(99) < percent; }
    void Lose(const std::string& what) {
        if (lost.empty()) lost = what;
    }

    std::unique_ptr<BackendServer> OpenBackend() {
        return std::make_unique<DyingBackend>(store, requestsLeft, folder / "gamedata");
    }
    bool IsDead() const { return requestsLeft <= 0; }

    static bool IsInBattle() { return static_cast<bool>(InGameSceneManager::Instance()); }

    void OpenTitle() {
        requestsLeft = longLife;
        application.Reopen();
        clock.SetTimeScale(1);
        settings.Open(folder / "settings.json");
        LoadScene("TitleScene");
    }
    // On a healthy machine every start leads into the battle, and to the same account.
    void Start() {
        OpenTitle();
        Hand hand;
        for (int tries = 0; tries < 400 && !IsInBattle(); ++tries) {
            mainLoop.Advance(0.25);
            hand.Act();
        }
        if (!IsInBattle()) return Lose("the game did not start");
        if (account.empty()) account = backend.Session().inDate;
        if (account != backend.Session().inDate) return Lose("another account was signed in");
        CheckNothingFell();
    }

    // What only rises never falls from one life to the next.
    void CheckNothingFell() {
        const Rows own = InMemory();
        for (const auto& [table, column] : rising)
            if (const double now = own.at(table).at(column).get<double>(); now < highest[column])
                Lose(fmt::format("{} fell from {} to {}", column, highest[column], now));
    }
    void Remember() {
        for (const auto& [table, column] : rising)
            highest[column] = std::max(highest[column], Newest(table).value(column, 0.0));
    }

    void Play(int seconds) {
        Hand hand;
        for (int i = 0; i < 4 * seconds && !application.HasToQuit() && !IsDead(); ++i) {
            if (Chance(15)) Disturb();
            if (Chance(8)) RunErrand();
            if (Chance(3)) clock.SkipWallTime(UpTo(90000));
            Chance(30) ? TapSomething() : hand.Act();
            mainLoop.Advance(0.25);
        }
    }
    void Disturb() {
        BackendFaults::Rule rule;
        if (Chance(30)) rule.refuseWith = "503";
        if (Chance(20)) rule.losesAnswer = true;
        if (Chance(20)) rule.delay = UpTo(12);
        backend.Faults().On("Transaction", rule);
    }
    // For what others keep for him until he has it, or what he pays for. The process may end at any request
    // of it, also between an answer and the next save.
    void RunErrand() {
        if (!IsInBattle()) return;
        if (Chance(25)) requestsLeft = UpTo(8);
        const int errand = UpTo(2);
        if (errand == 0) {
            if (const auto letters = Open<CUIInGamePostPopup>()) TapSoon(letters->receiveAllButton);
        } else if (errand == 1) {
            const auto coupons = Open<CUIInGameCouponPopup>();
            if (!coupons) return;
            coupons->inputField->SetText(coupon);
            TapSoon(coupons->confirmButton);
        } else if (const auto runes = OpenRunes()) {
            TapSoon(runes->summonButton);
        }
    }
    static Ref<CUIInGameSummonPopup_RunePanel> OpenRunes() {
        constexpr int runeTab = 3;
        const auto summons = Open<CUIInGameSummonPopup>();
        if (!summons) return {};
        summons->OnClickMenuButtons(runeTab);
        return summons->CurOpenedPanel.As<CUIInGameSummonPopup_RunePanel>();
    }
    static void TapSoon(const Ref<Component>& button) {
        mainLoop.Advance(0.25);
        if (button && button->Object().IsShown()) Tap(button);
    }
    // Any button but those that leave the account or the game.
    void TapSomething() {
        static const std::set<std::string, std::less<>> leaving{"logOutButton", "withdrawAccountButton",
                                                                "loginButton"};
        std::vector<Ref<Button>> buttons;
        for (const Canvas* canvas : Canvas::All())
            if (canvas->visible && !canvas->isInWorld)
                for (const Ref<Button>& button : canvas->Object().AllBelow<Button>())
                    if (button->interactable && !leaving.contains(button->Object().Name()))
                        buttons.push_back(button);
        if (buttons.empty()) return;
        input.Tap(Ref<SceneObject>(&buttons[UpTo(static_cast<int>(buttons.size()) - 1)]->Object()));
    }

    // As the end of the program does it, on a connection that has become good again.
    void Close() {
        Recover();
        mainLoop.Quit();
        const Rows own = InMemory();
        backend.Shutdown();
        Compare(own, Stored(), "after the game was closed");
        End();
    }
    // What was asked and not yet carried out is lost, and everything in memory.
    void Kill() {
        requestsLeft = 0;
        End();
    }
    void End() {
        backend.Faults().Clear();
        backend.Shutdown();
        mainLoop.EndAll();
    }
    void Recover() {
        requestsLeft = longLife;
        backend.Faults().Clear();
        mainLoop.Advance(0.1);
        clock.SkipWallTime(11);  // answers that were lost count as such
        mainLoop.Advance(0.1);
    }

    // The account signs in elsewhere, and plays on there.
    void MeetSecondWindow() {
        Recover();
        BackendClient window;
        window.Initialise([this] { return OpenBackend(); });
        if (!window.Wait(LogIn(device.Id(), device.Id())).success)
            return Lose("no second window could sign in");
        clock.SetTimeScale(0);  // what is won after the save is not meant
        for (int i = 0; i < 30 && !UserProfileData()->inDate.empty(); ++i) mainLoop.Advance(0.05);
        const Rows own = InMemory();  // this one has heard of it, and saves for the last time
        mainLoop.Advance(0.5);
        const Rows stored = Stored();
        const Json profile = window.Wait(ReadMyRows("UserProfileData")).Rows().at(0);
        const int level = profile.value("Level", 0) + 1;
        window.Wait(
            UpdateRow("UserProfileData", profile.at("inDate"), account, ColumnBag().Add("Level", level)));
        highest["Level"] = level;
        window.Shutdown();
        mainLoop.Advance(5);
        mainLoop.Quit();
        Compare(own, stored, "as the second window opened");
        End();
    }

    // Runes cost fragments, and these come from letters and the coupon alone.
    static Json Fragments(int count) {
        return {
            {{"item", {{"chartFileName", "GoodsChart"}, {"Data_Id", DataId::RuneFrag}, {"Key", "RuneFrag"}}},
             {"itemCount", count}}};
    }
    void DesignMail() const {
        std::filesystem::create_directory(folder / "gamedata");
        for (const char* part : {"charts", "probability"})
            std::filesystem::create_directory_symlink(std::filesystem::absolute(assets.GameData() / part),
                                                      folder / "gamedata" / part);
        const Json coupons = {{{"code", coupon}, {"items", Fragments(inCoupon)}}};
        WriteWhole(folder / "gamedata/mail.json", Json{{"coupons", coupons}}.dump());
    }
    void SendLetter() {
        PutPost(*store, account, PostKind::Admin,
                {{"title", Json::object()}, {"content", Json::object()}, {"items", Fragments(inLetter)}});
        store->Do("UPDATE posts SET expires = '2099-01-01T00:00:00.000Z'");  // he may take his time
        ++letters;
    }
    // What was closed or noted was given, once, and what was paid brought a rune.
    void CheckFragments() {
        const Json notes = Newest("UserShopData").value("SettledPurchases", Json::array());
        int given = inLetter * letters;
        auto waiting = store->Ask("SELECT inDate FROM posts WHERE account = ?", account);
        while (waiting.executeStep())
            if (!std::ranges::count(notes, Json(waiting.getColumn(0).getString()))) given -= inLetter;
        const std::string gift = std::string("coupon ") + coupon;
        if (std::ranges::count(notes, Json(gift)) ||
            store->Ask("SELECT 1 FROM gifts WHERE gift = ?", gift).executeStep())
            given += inCoupon;
        const double paid = runePrice * Newest("UserRuneData").value("SummonCount", 0.0);
        const double own = Newest("UserGoodsData").value("RuneFrag", 0.0);
        if (own != given - paid)
            Lose(fmt::format("{} fragments of {} that were given and {} that were paid", own, given, paid));
    }

    static bool IsAskedAboutRune() {
        return IsInBattle() && CPopupManager::Instance()->isOpened("UIInGameRuneSummonResultPopup");
    }
    // One that was paid for is asked about again, when the process ended before the answer.
    void CheckRune() {
        if (unansweredRune == 0 || UserRuneData()->SummonCount != unansweredRune) return;
        OpenRunes();
        if (!IsAskedAboutRune()) Lose("a rune that was paid for and not yet answered is gone");
    }

    static Json Columns(CUserDataBase& record) { return Json::parse(WriteJson(record.GetParam().Columns())); }
    static Rows InMemory() {
        Rows rows;
        for (const auto& record : Records().UserDataList) rows[record->tableName] = Columns(*record);
        return rows;
    }
    Json Newest(const std::string& table) const {
        auto row =
            store->Ask("SELECT columns FROM rows WHERE tableName = ? AND owner = ? ORDER BY inDate DESC",
                       table, account);
        return row.executeStep() ? Json::parse(row.getColumn(0).getString()) : Json::object();
    }
    Rows Stored() const {
        Rows rows;
        for (const auto& record : Records().UserDataList) rows[record->tableName] = Newest(record->tableName);
        return rows;
    }
    // Nothing at all: 0, "", a list of nothing. What was never written reads as that, in one form or another.
    static bool IsNothing(const Json& cell) {
        return cell.is_structured() ? std::ranges::all_of(cell, IsNothing)
                                    : cell.is_null() || cell == 0 || cell == "" || cell == false;
    }
    // A list that was written short is read with its full length.
    static bool IsSame(const Json& one, const Json& other) {
        if (one == other || (IsNothing(one) && IsNothing(other))) return true;
        if (!one.is_array() || !other.is_array()) return false;
        for (size_t i = 0; i < std::max(one.size(), other.size()); ++i)
            if (!IsSame(i < one.size() ? one[i] : Json(), i < other.size() ? other[i] : Json())) return false;
        return true;
    }
    // A step of growth that was looked at and never paid for opens again at its lowest level.
    static bool IsUnpaidStep(const std::string& column, const Json& level) {
        const auto id = ParseInteger(column.substr(column.rfind('_') + 1));
        const CCharacterEnhanceDataBase* row =
            id ? Charts().GetCharacterStatEnhanceData(ToInt(*id)) : nullptr;
        return row && level == row->Default_Level;
    }
    // What the player has reached before the quest came may lie beyond its goal; each start finds that anew.
    static Json UpToGoal(Json quest) {
        const int id = quest.contains("ProgressValue") ? quest.value("Id", 0) : 0;
        const auto& rows = GuideQuestDataList();
        if (id >= 1 && id <= std::ssize(rows))
            quest["ProgressValue"] =
                std::min(quest.value("ProgressValue", 0.0), rows[id - 1]->Progress_Value);
        return quest;
    }
    // The records of a game that has ended read what is stored, as the next start will.
    void Compare(const Rows& own, const Rows& stored, const char* when) {
        for (const auto& record : Records().UserDataList) {
            const std::string table = record->tableName;
            record->Init();
            record->SetData(stored.at(table));
            Json read = Columns(*record);
            if (table == "UserStageData")
                read["DailyRewardStage"] = own.at(table)["DailyRewardStage"];  // made up for
            CompareRow(table, own.at(table), read, when);
        }
    }
    void CompareRow(const std::string& table, const Json& own, const Json& read, const std::string& when) {
        for (const auto& [name, cell] : own.items())
            if (const Json kept = read.value(name, Json());
                !IsSame(UpToGoal(kept), UpToGoal(cell)) && !(kept.is_null() && IsUnpaidStep(name, cell)))
                Lose(fmt::format("{} {} {}: {} instead of {}", table, name, when, kept.dump(), cell.dump()));
    }

    static constexpr std::pair<const char*, const char*> rising[] = {{"UserProfileData", "Level"},
                                                                     {"UserStageData", "MaxStage"}};

    std::mt19937_64 source;
    std::filesystem::path folder;
    std::shared_ptr<Store> store = Store::InMemory();
    static constexpr int longLife = 1000000000;
    int requestsLeft = longLife;  // until the process is killed
    static constexpr const char* coupon = "LIVES";
    static constexpr int inLetter = 15, inCoupon = 40, runePrice = 10;
    int letters = 0;
    double unansweredRune = 0;  // its number, if the last life ended with the question open
    std::string account, lost;
    std::map<std::string, double> highest;
};

// Has come far, and presses whatever the screens have.
class GrownPlayer : public Player {
 public:
    using Player::Player;

    std::string PressEverything() {
        Begin();
        for (const std::string& screen : Split(screens, " "))
            for (int visit = 0; visit < 10; ++visit) {
                for (int tap = 0; tap < 30; ++tap) {
                    PressSomethingOn("UIInGame" + screen + "Popup");
                    mainLoop.Advance(0.1);
                }
                CPopupManager::Instance()->CloseAllPopup();
                CheckSaved("after a visit to " + screen);
            }
        return lost;
    }

 private:
    void Begin() {
        OpenTitle();
        mainLoop.Advance(0.1);
        ReadChartsAtOnce();
        BecomeSamplePlayer("week");
        Game().gameType = GameType::InGame;  // or the lamp is turned low, whatever he presses
        account = backend.Session().inDate;
        for (const auto& record : Records().UserDataList)
            Records().AddSaveUserData(*record, record->GetParam());
    }
    // Each kind of button as often as the others: the cards of a list have one path.
    void PressSomethingOn(const std::string& screen) {
        const auto& open = CPopupManager::Instance()->OpenedPopupList;
        if (open.empty()) OpenScreen(UIInGameManager::Instance()->MainPopupPanel, screen);
        if (open.empty()) return Lose(screen + " does not open");
        std::vector<Ref<Button>> buttons = open.back()->Object().AllBelow<Button>();
        std::erase_if(buttons,
                      [](const auto& each) { return !each->interactable || !each->Object().IsShown(); });
        if (buttons.empty()) return;
        std::ranges::shuffle(buttons, source);
        const auto timesPressed = [this](const auto& each) -> int& { return pressed[each->Object().Path()]; };
        const Ref<Button> next = *std::ranges::min_element(buttons, {}, timesPressed);
        ++timesPressed(next);
        Tap(next);
    }
    // What is in memory alone is gone at the next start.
    void CheckSaved(const std::string& when) {
        Records().SaveUserDatasImmediately(SaveDataType::All);
        const Rows own = InMemory();
        for (int frame = 0; frame < 3; ++frame) mainLoop.RunFrame(0);
        for (const auto& [table, row] : own) CompareRow(table, row, Newest(table), when);
    }

    static constexpr const char* screens =
        "Character Equipment Summon Partner Skill Preset Collection Observatory Archeology Shop Pass Gift "
        "Attendance Mission Event SpecialEvent AnniversaryEvent Stage Rank AdBuff TakeWalk Craft Dressroom";
    std::map<std::string, int> pressed;
};

}  // namespace

std::string PlayLives(uint64_t seed) {
    return Player(seed).Live();
}

std::string PressEverything(uint64_t seed) {
    return GrownPlayer(seed).PressEverything();
}

}  // namespace lamp
