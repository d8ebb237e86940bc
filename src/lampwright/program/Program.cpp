/*
 * Carries one command line from its options to an exit status. RunProgram answers wrong options
 * and the call for help at once; else Begin prepares the surroundings, one mode runs, and End
 * tears everything down. Playing, in a window or offscreen, uses the settings in the data folder,
 * while the modes that only look get a temporary folder and a backend in memory. Begin has to come
 * first, since the folder, the language and the world must be chosen before a mode loads its first
 * scene. Errors logged on the way decide the status at the end.
 */
#include "lampwright/program/Program.h"

#include <fmt/core.h>

#include <csignal>
#include <random>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/Pace.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Memory.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/drawing/PictureSheet.h"
#include "engine/drawing/Screen.h"
#include "engine/sound/Mixer.h"
#include "lampwright/backend/World.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/program/FightPictures.h"
#include "lampwright/program/Hand.h"
#include "lampwright/program/SamplePlayer.h"
#include "lampwright/program/SkillPictures.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/title/TitleManager.h"
#include "lampwright/ui/title/UITitlePanel.h"
#include "services/BackendClient.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

// Offscreen play counts as played too, so it gets the signal handlers and the settings file; only
// the three looking modes live apart.
bool IsPlayed(const Options& options) {
    return options.open.empty() && options.skills.empty() && options.sheet.empty();
}

// A closed terminal, a shutdown or Ctrl+C ends the game as a closed window does; the second time at once.
void EndWhenAsked() {
    struct sigaction action {};
    // The handler only asks for the end. The loops test HasToQuit between frames, so the saving
    // happens later in End and not inside the signal.
    action.sa_handler = [](int) { application.Quit(); };
    // SA_RESETHAND puts the default action back as soon as the first signal arrives, so a second
    // one of the same kind kills the process.
    action.sa_flags = static_cast<int>(SA_RESETHAND);
    for (const int signal : {SIGHUP, SIGTERM, SIGINT}) sigaction(signal, &action, nullptr);
    std::signal(SIGPIPE, SIG_IGN);  // nobody reads the log any more
}

// Who only looks at a screen touches neither his account nor his files.
std::filesystem::path folderToForget;
void LiveApart() {
    // mkdtemp overwrites the six X in place, which is why the template is a string of its own that
    // can be written to; afterwards it holds the real path.
    std::string name = (std::filesystem::temp_directory_path() / "lampwright-look-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::runtime_error("no room for a folder: " + name);
    // Stays empty when the game is played. End deletes a folder only when this one is set, so a
    // player's data folder must never be put here.
    folderToForget = name;
    application.SetDataFolder(folderToForget);
    SetWorld(
        [] { return std::make_unique<LocalBackend>(Store::InMemory(assets.GameData()), assets.GameData()); });
}

void Begin(const Options& options) {
    random.Seed(options.seed ? *options.seed : std::random_device()());
    if (!IsPlayed(options)) {
        if (options.language) device.SetLanguage(*options.language);
        // Returns before the signal handlers and the settings: a looking mode opens no settings
        // file, and its language goes to the device alone.
        return LiveApart();
    }
    EndWhenAsked();
    // The path of the settings is built from the data folder below, so the folder has to be set
    // before they are opened.
    if (!options.data.empty()) application.SetDataFolder(options.data);
    if (!options.backend.empty()) SetWorldFile(options.backend);
    if (!options.player.empty())
        SetWorld([] {
            return std::make_unique<LocalBackend>(Store::InMemory(assets.GameData()), assets.GameData());
        });
    if (options.language) device.SetLanguage(*options.language);
    settings.Open(application.DataFolder() / "settings.json");
    // Written after Open, so it replaces a LanguageType that an earlier run left in the file.
    if (options.language) settings.SetInt("LanguageType", *options.language);
}

// Reactions to the end first, which may still save; then the backend finishes what it has accepted.
void SaveAtLast() {
    // PlayInWindow also hangs this on the loss of the display, so that saving does not depend on
    // the loop getting back to End.
    mainLoop.Quit();
    backend.Shutdown();
    settings.Close();
}

int End() {
    SaveAtLast();
    std::error_code ignored;
    // Removed only after SaveAtLast, so that what is written at the end goes as well. With the
    // error code remove_all reports a failure instead of throwing, and the rest still closes.
    if (!folderToForget.empty()) std::filesystem::remove_all(folderToForget, ignored);
    assets.Forget();
    mainLoop.EndAll();
    mixer.Close();
    screen.Close();
    return log.Errors() > 0 ? 1 : 0;
}

void RunFirstFrames(const char* sceneName) {
    LoadScene(sceneName);
    mainLoop.Advance(0.5);
}

void PlayInWindow() {
    TakeMemoryAhead();
    mixer.Open();
    LoadScene("TitleScene");
    for (int i = 0; i < 2; ++i) mainLoop.RunFrame(0);  // the backend opens while the window does
    screen.OpenWindow("Lampwright");
    screen.OnDisplayLost(SaveAtLast);
    while (!application.HasToQuit()) pace.RunFrame();
}

void Say(const std::string& state) {
    fmt::print("{}\n", state);
}

void PlayOffscreen(const Options& options) {
    clock.DriveByHand(DateTime::FromUnixSeconds(clock.UtcNow().UnixSeconds()));
    screen.StayOffscreen(options.width, options.height);
    RunFirstFrames("TitleScene");
    if (!options.player.empty()) {
        ReadChartsAtOnce();
        BecomeSamplePlayer(options.player);
    }
    if (!options.film.empty()) std::filesystem::create_directories(options.film);
    Hand hand;
    // Each turn is one act of the hand and a quarter of a second. These numbers are exact in
    // binary, so the sums hit the marks: the 80th step starts at 19.75, reaches 20 and saves
    // 00020.png.
    constexpr double betweenReports = 10, betweenPictures = 20, step = 0.25;
    double nextReport = betweenReports, nextPicture = betweenPictures;
    for (double played = 0; played < options.seconds && !application.HasToQuit(); played += step) {
        hand.Act();
        mainLoop.Advance(step);
        if (!options.film.empty() && played + step >= nextPicture) {
            screen.SavePicture(options.film / fmt::format("{:05.0f}.png", nextPicture));
            nextPicture += betweenPictures;
        }
        if (played + step < nextReport) continue;
        nextReport += betweenReports;
        Say(fmt::format("{:5.0f} s  {}", played + step, hand.State()));
    }
    if (!options.picture.empty()) screen.SavePicture(options.picture);
    Say(fmt::format("{} errors={}", hand.State(), log.Errors()));
}

Ref<SceneObject> OpenScreen(const std::string& name) {
    const Ref<SceneObject> canvas = UIInGameManager::Instance()->MainPopupPanel;
    if (assets.Template("Prefabs/Popup/" + name)) {
        const auto popup = CPopupManager::Instance()->ShowPopup<CBasicPopup>(canvas, name);
        return Ref<SceneObject>(&popup->Object());
    }
    // The slash makes the whole last part of the path match: "Card" finds "Shop/Card" but not
    // "Shop/ItemCard". The first match is taken, and no match gives an empty reference, which
    // ShowScreen reports.
    for (const std::string& path : assets.TemplatePaths())
        if (path.ends_with("/" + name)) return SceneObject::Copy(assets.Template(path), canvas);
    return {};
}

// What samples of a scene change: SAMPLE(InGameScene.Menu, [](Ref<UIInGameManager> root) {..})
Ref<SceneObject> InterfaceOfScene() {
    if (const Ref<UIInGameManager> battle = UIInGameManager::Instance()) return &battle->Object();
    return &TitleManager::Instance()->UITitleManager->Object();
}

void ShowSkills(const Options& options) {
    clock.DriveByHand(clock.UtcNow());
    screen.StayOffscreen(options.width, options.height);
    RunFirstFrames("TitleScene");
    // The charts are read between the two scenes, so that their rows are there when the battle
    // scene starts.
    ReadChartsAtOnce();
    RunFirstFrames("InGameScene");
    SaveSkillPictures(options.skills);
}

void ShowScreen(const Options& options) {
    // With a seed it is the same picture at any time of any day.
    clock.DriveByHand(options.seed ? DateTime::Of(2026, 3, 5, 1, 2, 3) : clock.UtcNow());
    screen.StayOffscreen(options.width, options.height);
    // "InGameScene.Menu" gives "InGameScene". Without a dot find returns npos, and substr takes
    // the whole name.
    const std::string name = options.open.substr(0, options.open.find('.'));
    const bool isScene = name.ends_with("Scene");
    RunFirstFrames("TitleScene");
    ReadChartsAtOnce();
    // Big numbers are written as where that language is spoken.
    Records().UserInfo.countryCode = Letters(CGameUtils::SystemLanguageToCountryCode(device.Language()));
    const bool isFight = IsFight(options.open);
    if (name != "TitleScene")  // nobody plays there yet
        BecomeSamplePlayer(options.player.empty() ? "week" : options.player);
    if (isFight) GoToFight(options.open);
    const Ref<SceneObject> opened = isScene || isFight ? InterfaceOfScene() : OpenScreen(name);
    const auto* fill = Samples::Find(options.open);
    // A plain name may do without a sample, but one with a dot may not: there name differs from
    // options.open. The logged error also makes the exit status 1.
    if (!opened || (!fill && name != options.open)) return log.Error("no screen is called " + options.open);
    if (fill)
        (*fill)(opened);
    else if (!isScene && !isFight)
        Say(name + " has no sample: what its code would fill in is missing");
    mainLoop.Advance(1);
    const std::string file = options.picture.empty() ? options.open + ".png" : options.picture.string();
    if (screen.SavePicture(file)) Say("The picture is in " + file);
}

std::string Help() {
    return assets.Text("options").value_or("");
}

}  // namespace

int RunProgram(const Options& options) {
    if (!options.wrong.empty()) {
        for (const std::string& each : options.wrong) fmt::print(stderr, "not understood: {}\n", each);
        fmt::print(stderr, "{}", Help());
        return 2;
    }
    if (options.wantsHelp) {
        fmt::print("{}", Help());
        return 0;
    }
    Begin(options);
    screen.covered = options.covered;
    // The first match wins: a sheet before skills, skills before a screen, a screen before
    // offscreen play.
    if (!options.sheet.empty())
        SavePictureSheet(options.picture.empty() ? "sheet.png" : options.picture, options.sheet);
    else if (!options.skills.empty())
        ShowSkills(options);
    else if (!options.open.empty())
        ShowScreen(options);
    else if (options.isOffscreen)
        PlayOffscreen(options);
    else
        PlayInWindow();
    return End();
}

}  // namespace lamp
