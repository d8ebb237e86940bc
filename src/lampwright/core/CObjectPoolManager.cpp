/*
 * Lends out copies of templates and takes them back, so that frequent objects need not be built
 * each time. GetObject prefers an idle copy and otherwise has InstantiateObj make one;
 * ReturnObject switches it off, lists it under its key and parks it below InstantiateTR. WarmUp
 * rebuilds the idle lists from what is parked there and then adds to them over several frames,
 * while other calls may change the same lists.
 */
#include "lampwright/core/CObjectPoolManager.h"

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/base/Clock.h"

namespace lamp {

DESCRIBE(CObjectPoolManager, Component)
OPTIONAL_FIELDS(CObjectPoolManager, InstantiateTR)
DESCRIBE(PoolingObject, Component)
OPTIONAL_FIELDS(PoolingObject, key)

Ref<SceneObject> CObjectPoolManager::GetObject(ResourceType resourceType, const std::string& key) {
    // Creates the list for a new key, which matters later: ReturnObject lists objects only under
    // keys that already have one.
    std::vector<Ref<SceneObject>>& idle = DicPoolingObjectList[key];
    Ref<SceneObject> object;
    if (!idle.empty()) {
        object = idle.back();
        idle.pop_back();
    }
    // An idle entry may have been destroyed in the meantime, so the reference is tested again
    // after it is taken.
    if (!object) object = InstantiateObj(resourceType, key);
    if (!object) return {};
    object->SetActive(true);
    // Idle ones survive every scene; one in use ends with its own.
    object->SetParent(Ref<SceneObject>(&mainLoop.SceneRoot()));
    return object;
}

// Looks for a known template by name before loading one, and remembers what it loads. The copy
// starts inactive and belongs to no list; the caller activates or parks it.
Ref<SceneObject> CObjectPoolManager::InstantiateObj(ResourceType resourceType, const std::string& key) {
    Ref<SceneObject> origin;
    for (const Ref<SceneObject>& known : OriginPoolingObject)
        if (!origin && known && known->Name() == key) origin = known;
    if (!origin) {
        origin = CAssetBundleManager::Instance()->GetResource(resourceType, key);
        if (origin) OriginPoolingObject.push_back(origin);
    }
    const Ref<SceneObject> made = SceneObject::Copy(origin);
    if (made) made->SetActive(false);
    return made;
}

bool CObjectPoolManager::IsIdle(const Ref<SceneObject>& object) const {
    for (const auto& [key, idle] : DicPoolingObjectList)
        if (std::find(idle.begin(), idle.end(), object) != idle.end()) return true;
    return false;
}

// The search before adding keeps an object returned twice from being lent to two users at once.
// Under an unknown key it is still switched off and parked, but not listed.
void CObjectPoolManager::ReturnObject(const std::string& key, const Ref<SceneObject>& gameObject) {
    if (!gameObject) return;
    gameObject->SetActive(false);
    const auto found = DicPoolingObjectList.find(key);
    if (found != DicPoolingObjectList.end() &&
        std::find(found->second.begin(), found->second.end(), gameObject) == found->second.end())
        found->second.push_back(gameObject);
    if (gameObject->Parent() != InstantiateTR) gameObject->SetParent(InstantiateTR);
}

void CObjectPoolManager::ResourcesLoadAllAndAddOriginPoolingObject() {
    OriginPoolingObject = assets.AllTemplates("Prefabs");
}

// Destroys idle copies only; those in use and the templates remain.
void CObjectPoolManager::Release() {
    for (const auto& [key, idle] : DicPoolingObjectList)
        for (const Ref<SceneObject>& object : idle)
            if (object) object->Destroy();
    DicPoolingObjectList.clear();
}

// The three busiest kinds are made beforehand, a few each frame, once the scene has settled.
Routine CObjectPoolManager::WarmUp() {
    // Counts scaled time, so the wait of three seconds stands still while the time scale is 0.
    for (float waited = 0; waited < 3; waited += clock.FrameTime() * clock.TimeScale()) co_await NextFrame();
    // Nothing is destroyed here, because parked objects are found again below InstantiateTR and
    // listed by their own names.
    DicPoolingObjectList.clear();
    if (InstantiateTR) {
        const std::vector<Ref<SceneObject>> parked = InstantiateTR->Children();
        for (const Ref<SceneObject>& object : parked) {
            // It may have been taken, destroyed or returned since the list was made.
            if (!object || object->IsActive() || object->Parent() != InstantiateTR || IsIdle(object))
                continue;
            DicPoolingObjectList[object->Name()].push_back(object);
            co_await NextFrame();
        }
    }
    static const std::map<std::string, ResourceType> busiest{{"HitEffect", ResourceType::Effect},
                                                             {"AttackTrailEffect", ResourceType::Effect},
                                                             {"UIDamageText", ResourceType::FieldUI}};
    for (const auto& [key, kind] : busiest) {
        for (int made = 0; made < 20; ++made) {
            const Ref<SceneObject> copy = InstantiateObj(kind, key);
            if (!copy) break;
            copy->SetParent(InstantiateTR);
            // Looks the list up anew for each copy, since Release may clear the map between
            // frames.
            DicPoolingObjectList[key].push_back(copy);
            // Pauses after the 1st, 6th, 11th and 16th copy to spread the work.
            if (made % 5 == 0) co_await NextFrame();
        }
        co_await NextFrame();
        co_await NextFrame();
    }
}

}  // namespace lamp
