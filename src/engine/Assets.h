#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/SceneObject.h"

namespace lamp {

class Template;

// What the game loads by path, without extension, from the folder assets/. A path that leads nowhere gives
// none.
class Assets {
 public:
    const std::filesystem::path& Folder();    // found from where the program stands
    const std::filesystem::path& GameData();  // the game's design tables, beside it
    std::optional<std::string> Text(const std::string& path);

    // "Prefabs/Popup/UIConfirmPopup": an object that is never shown; copies are made of it.
    Ref<SceneObject> Template(const std::string& path);
    std::vector<Ref<SceneObject>> AllTemplates(const std::string& folder);
    std::vector<std::string> TemplatePaths();  // of every file
    void LoadAhead();                          // one more scene or popup, while there is time

    // A class's own template, found by the name of the class with or without its leading C.
    std::filesystem::path FileOfClass(const std::string& className);
    void Forget();  // loaded templates; for the end of the program and of a test

 private:
    std::filesystem::path folder, gameData;
    std::map<std::string, Ref<SceneObject>> templates;
    std::map<std::string, std::filesystem::path> templateFiles;  // by name without extension
    std::optional<std::vector<std::string>> ahead;               // still to be loaded
    void FindTemplateFiles();
};

extern Assets assets;

}  // namespace lamp
