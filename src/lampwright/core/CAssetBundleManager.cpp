/*
 * Turns a resource type and a key into a path and fetches the template there, and looks up
 * pictures in the atlases by key. Instance finds or makes the one manager, and Started keeps it
 * alive from scene to scene. Nothing has to be loaded beforehand; pictures that were found stay in
 * DicSprite.
 */
#include "lampwright/core/CAssetBundleManager.h"

#include <array>

#include "engine/Assets.h"
#include "engine/MainLoop.h"

namespace lamp {

DESCRIBE(CAssetBundleManager, Component)

Ref<CAssetBundleManager> CAssetBundleManager::instance;

Ref<CAssetBundleManager> CAssetBundleManager::Instance() {
    // One that is already in the scene is preferred; a new object is made only if there is none.
    if (!instance) instance = FindFirst<CAssetBundleManager>();
    if (!instance) instance = SceneObject::Create("AssetBundleManager")->Add<CAssetBundleManager>();
    return instance;
}

void CAssetBundleManager::Started() {
    Object().SurviveScenes();
    instance = this;
}

std::string CAssetBundleManager::GetPathToResourceType(ResourceType resourceType) {
    switch (resourceType) {
        case ResourceType::Atlas:
            return "Atlas/";
        case ResourceType::BGM:
            return "Sound/BGM/";
        case ResourceType::EffectSound:
            return "Sound/EffectSound/";
        case ResourceType::Character:
            return "Prefabs/Character/";
        case ResourceType::FieldUI:
            return "Prefabs/FieldUI/";
        case ResourceType::Popup:
            return "Prefabs/Popup/";
        case ResourceType::Skill:
            return "Prefabs/Skill/";
        case ResourceType::Effect:
            return "Prefabs/Effect/";
        case ResourceType::UI:
            return "Prefabs/UI/";
    }
    // A type without a folder gives an empty string, so GetResource then takes the key as the
    // whole path.
    return "";
}

Ref<SceneObject> CAssetBundleManager::GetResource(ResourceType resourceType, const std::string& key) {
    const std::string path = GetPathToResourceType(resourceType) + key;
    // Empty only if the type has no folder and the key is empty too; an atlas with an empty key
    // still gives "Atlas/".
    return path.empty() ? Ref<SceneObject>() : assets.Template(path);
}

Ref<SceneObject> CAssetBundleManager::GetAssetGameObject(const std::string& type,
                                                         const std::string& resourceName) {
    // The type is a folder name here: "UI" and "Coin" give "Prefabs/UI/Coin".
    return assets.Template(Format("Prefabs/{0}/{1}", type, resourceName));
}

const Picture* CAssetBundleManager::GetSprite(AtlasType atlasType, const std::string& key) {
    if (key.empty()) return nullptr;
    if (const auto known = DicSprite.find(key); known != DicSprite.end()) return known->second;
    static constexpr std::array<std::pair<AtlasType, const char*>, 4> atlases{
        {{AtlasType::UIAtlas, "UIAtlas"},
         {AtlasType::IconAtlas, "IconAtlas"},
         {AtlasType::BgAtlas, "BgAtlas"},
         {AtlasType::TitleSceneAtlas, "TitleSceneAtlas"}}};
    // Only a picture that was found is kept. A miss returns null and is looked up again the next
    // time.
    for (const auto& [type, name] : atlases)
        if (type == atlasType)
            if (const Picture* found = pictures.Find(key, name)) return DicSprite[key] = found;
    return nullptr;
}

}  // namespace lamp
