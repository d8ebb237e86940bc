/*
 * Finds the game's folders on disk and loads texts and templates from them by path. Folder is the
 * root of it all: the first call searches and keeps the answer, and the other lookups build on it.
 * Template makes an object from a file once and keeps it until Forget; AllTemplates and LoadAhead
 * go through it, so they fill the same store.
 */
#include "engine/Assets.h"

#include "engine/MainLoop.h"
#include "engine/Template.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace lamp {

namespace fs = std::filesystem;

Assets assets;

// The program may be started from anywhere: its folders are looked for in and above the current folder, then
// above the program file.
const fs::path& Assets::Folder() {
    if (!folder.empty()) return folder;
    // A failed lookup gives an empty path instead of an exception, and the inner loop then skips
    // that start.
    std::error_code ignored;
    for (fs::path start :
         {fs::current_path(ignored), fs::read_symlink("/proc/self/exe", ignored).parent_path()})
        for (fs::path at = start; !at.empty(); at = at.parent_path()) {
            if (fs::exists(at / "assets" / "templates")) return folder = at / "assets";
            // The parent of the root is the root itself, so without this the loop would never end.
            if (at == at.root_path()) break;
        }
    log.Error("the folder assets/ was not found");
    // The fallback is kept like a real find, so the search and its error message come only once.
    return folder = "assets";
}

const fs::path& Assets::GameData() {
    if (gameData.empty()) gameData = Folder().parent_path() / "gamedata";
    return gameData;
}

std::optional<std::string> Assets::Text(const std::string& path) {
    // The bare path comes last, so a caller may also give a name with its extension.
    for (const char* extension : {".csv", ".txt", ""})
        if (auto text = ReadWhole(Folder() / (path + extension))) return text;
    return {};
}

// "Prefabs/Popup/UIConfirmPopup" becomes "Popup/UIConfirmPopup", as the folder on disk has no
// Prefabs level. Paths under Scenes/ stay as they are.
static std::string WithoutPrefabs(const std::string& path) {
    return path.starts_with("Prefabs") ? path.substr(8) : path;
}

Ref<SceneObject> Assets::Template(const std::string& path) {
    // An entry that no longer holds an object counts as missing and is loaded again.
    if (const auto found = templates.find(path); found != templates.end() && found->second)
        return found->second;
    const fs::path file = Folder() / "templates" / (WithoutPrefabs(path) + ".xml");
    if (!fs::exists(file)) return {};
    const auto loaded = lamp::Template::Load(file);
    if (!loaded) return {};
    // Kept under the path as it was given, and only on success: a missing file is looked for again
    // at the next call.
    return templates[path] = loaded->Make(0, mainLoop.TemplateRoot());
}

std::vector<Ref<SceneObject>> Assets::AllTemplates(const std::string& path) {
    std::vector<Ref<SceneObject>> all;
    // The path is compared as plain text, so "Prefabs/Popup" would also match a folder whose name
    // merely begins with Popup.
    for (const std::string& each : TemplatePaths())
        if (each.starts_with(path)) all.push_back(Template(each));
    return all;
}

std::vector<std::string> Assets::TemplatePaths() {
    std::vector<std::string> all;
    const fs::path top = Folder() / "templates";
    for (const auto& entry : fs::recursive_directory_iterator(top)) {
        if (entry.path().extension() != ".xml") continue;
        const std::string path = fs::relative(entry.path(), top).replace_extension().string();
        all.push_back(path.starts_with("Scenes/") ? path : "Prefabs/" + path);
    }
    // Directory order is unspecified. LoadAhead relies on this sorting, which puts Prefabs/ before
    // Scenes/.
    std::sort(all.begin(), all.end());
    return all;
}

void Assets::LoadAhead() {
    // The list is made on the first call; after that each call takes one path from the back. An
    // empty list means done, while no list means not begun.
    if (!ahead) {
        ahead = TemplatePaths();  // the scenes last, which are wanted first
        std::erase_if(*ahead, [](const std::string& path) {
            return !path.starts_with("Scenes/") && !path.starts_with("Prefabs/Popup/");
        });
    }
    if (ahead->empty()) return;
    Template(ahead->back());
    ahead->pop_back();
}

void Assets::FindTemplateFiles() {
    // The key is the bare file name, so it should be unique across folders: of two equal ones, the
    // file visited later stays.
    for (const auto& entry : fs::recursive_directory_iterator(Folder() / "templates"))
        if (entry.path().extension() == ".xml") templateFiles[entry.path().stem().string()] = entry.path();
}

fs::path Assets::FileOfClass(const std::string& className) {
    if (templateFiles.empty()) FindTemplateFiles();
    // The full name wins. CUIConfirmPopup, without a file of its own name, is looked up as
    // UIConfirmPopup; if that fails too, the path is empty.
    if (const auto own = templateFiles.find(className); own != templateFiles.end()) return own->second;
    if (!className.starts_with("C")) return {};
    const auto own = templateFiles.find(className.substr(1));
    return own == templateFiles.end() ? fs::path() : own->second;
}

void Assets::Forget() {
    for (auto& [path, object] : templates)
        if (object) object->Destroy();
    templates.clear();
}

}  // namespace lamp
