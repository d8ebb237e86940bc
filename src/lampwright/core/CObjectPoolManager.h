#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "lampwright/core/CAssetBundleManager.h"

namespace lamp {

// Keeps idle copies of short-lived objects (monsters, hits, damage numbers) by their template's name and
// hands them out again. An object is idle in one place only, however often it is returned.
class CObjectPoolManager : public Component {
 public:
    std::vector<Ref<SceneObject>> OriginPoolingObject;  // templates, found by name
    Ref<SceneObject> InstantiateTR;                     // idle copies wait below it
    std::map<std::string, std::vector<Ref<SceneObject>>> DicPoolingObjectList;

    Ref<SceneObject> GetObject(ResourceType resourceType, const std::string& key);
    template <class T>
    Ref<T> GetObject(ResourceType resourceType, const std::string& key) {
        const Ref<SceneObject> object = GetObject(resourceType, key);
        return object ? object->Get<T>() : Ref<T>();
    }
    void ReturnObject(const std::string& key, const Ref<SceneObject>& gameObject);
    Ref<SceneObject> InstantiateObj(ResourceType resourceType, const std::string& key);
    void ResourcesLoadAllAndAddOriginPoolingObject();
    void Release();

    void Started() override { Start(WarmUp()); }

 private:
    bool IsIdle(const Ref<SceneObject>& object) const;
    Routine WarmUp();
};

CObjectPoolManager& ObjectPool();

// Carries an object's key in its template.
class PoolingObject : public Component {
 public:
    std::string key;
};

}  // namespace lamp
