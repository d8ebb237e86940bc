#pragma once
#include <string>
#include <unordered_map>

#include "engine/Component.h"
#include "engine/drawing/Pictures.h"

namespace lamp {

enum class ResourceType {
    Atlas = 1,
    BGM = 101,
    EffectSound = 102,
    Character = 201,
    FieldUI = 202,
    Popup = 203,
    Skill = 204,
    Effect = 205,
    UI = 206,
};

enum class AtlasType { UIAtlas = 1, IconAtlas = 2, BgAtlas = 3, TitleSceneAtlas = 10 };

// Loads templates and pictures by kind and name. What is missing is none.
class CAssetBundleManager : public Component {
 public:
    static Ref<CAssetBundleManager> Instance();

    static std::string GetPathToResourceType(ResourceType resourceType);
    Ref<SceneObject> GetResource(ResourceType resourceType, const std::string& key);
    Ref<SceneObject> GetAssetGameObject(const std::string& type, const std::string& resourceName);
    // A name once found is answered from memory, whatever the atlas.
    const Picture* GetSprite(AtlasType atlasType, const std::string& key);

    void Started() override;

 private:
    static Ref<CAssetBundleManager> instance;
    std::unordered_map<std::string, const Picture*> DicSprite;
};

}  // namespace lamp
