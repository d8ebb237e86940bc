#pragma once
#include <string>

#include "lampwright/core/CAssetBundleManager.h"

namespace lamp {

// Makes objects from the templates of "Prefabs/". What is missing is logged and gives none.
class ResourceManager {
 public:
    Ref<SceneObject> Instantiate(const std::string& path, const Ref<SceneObject>& parent = {});
    Ref<SceneObject> Instantiate(ResourceType resourceType, const std::string& name,
                                 const Ref<SceneObject>& parent = {});
    void Destroy(const Ref<SceneObject>& go) {
        if (go) go->Destroy();
    }
};

}  // namespace lamp
