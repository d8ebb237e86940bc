/*
 * Both overloads build a path and pass it to Make, which copies the template found there for the
 * given parent; the name without its folder goes along only for the log.
 */
#include "lampwright/core/ResourceManager.h"

#include "engine/Assets.h"
#include "engine/base/Log.h"

namespace lamp {

static Ref<SceneObject> Make(const std::string& path, const std::string& called,
                             const Ref<SceneObject>& parent) {
    const Ref<SceneObject> origin = assets.Template(path);
    if (!origin) log.Warning("Failed to load prefab : " + called);
    // Without a template the null origin itself is the result, so callers have to check what they
    // get.
    return origin ? SceneObject::Copy(origin, parent) : origin;
}

Ref<SceneObject> ResourceManager::Instantiate(const std::string& path, const Ref<SceneObject>& parent) {
    return Make("Prefabs/" + path, path, parent);
}

Ref<SceneObject> ResourceManager::Instantiate(ResourceType resourceType, const std::string& name,
                                              const Ref<SceneObject>& parent) {
    return Make(CAssetBundleManager::GetPathToResourceType(resourceType) + name, name, parent);
}

}  // namespace lamp
