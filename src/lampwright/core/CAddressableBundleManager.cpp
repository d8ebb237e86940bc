/*
 * Makes scene objects out of templates, singly or by label, and remembers those made from a group
 * or from SpawnablePrefab in handles until Release destroys them. The two download methods call
 * complete before they return, so a caller must be ready for it at once.
 */
#include "lampwright/core/CAddressableBundleManager.h"

#include "engine/Assets.h"
#include "engine/base/Log.h"

namespace lamp {

DESCRIBE(CAddressableBundleManager, Component)
OPTIONAL_FIELDS(CAddressableBundleManager, LabelForBundleDown, addressableName, SpawnablePrefab)

void CAddressableBundleManager::GetDownloadSizeAsync(const std::string&, const Action<>& complete) {
    complete();
}

void CAddressableBundleManager::DownloadDependenciesAsync(const std::string& label,
                                                          const Action<>& complete) {
    // An unknown label only leaves a warning; complete still follows, so whoever waits for it goes
    // on.
    if (assets.AllTemplates(label).empty()) log.Warning("there is no group " + label);
    complete();
}

void CAddressableBundleManager::LoadPrefab_AddressableName() {
    // This object is not put into handles, so Release leaves it alone.
    const Ref<SceneObject> made = SceneObject::Copy(assets.Template(addressableName));
    log.Message(made ? "LoadPrefab_AddressableName" : "there is no template " + addressableName);
}

void CAddressableBundleManager::LoadAllPrefab_AssetLabel(const std::string& label) {
    const std::vector<Ref<SceneObject>> group = assets.AllTemplates(label);
    curLoadCount = 0;
    maxLoadCount = static_cast<int>(group.size());
    for (const Ref<SceneObject>& origin : group) {
        handles.push_back(SceneObject::Copy(origin));
        ++curLoadCount;
    }
}

void CAddressableBundleManager::CreatePrefab() {
    handles.push_back(SceneObject::Copy(SpawnablePrefab));
}

void CAddressableBundleManager::Release() {
    for (const Ref<SceneObject>& made : handles) {
        // An object may be gone already, so each is tested first.
        if (made) made->Destroy();
        --curLoadCount;
    }
    handles.clear();
}

}  // namespace lamp
