#pragma once
#include <string>
#include <vector>

#include "engine/Component.h"

namespace lamp {

// Groups of templates that can be downloaded, by label. Here a group is a folder that ships with the program,
// so there is never anything to download.
class CAddressableBundleManager : public Component {
 public:
    std::string LabelForBundleDown, addressableName;
    Ref<SceneObject> SpawnablePrefab;
    std::vector<Ref<SceneObject>> handles;  // what was made of a group
    int curLoadCount = 0, maxLoadCount = 0;

    void GetDownloadSizeAsync(const std::string& label, const Action<>& complete);
    void DownloadDependenciesAsync(const std::string& label, const Action<>& complete);
    void LoadPrefab_AddressableName();
    void LoadAllPrefab_AssetLabel(const std::string& label);
    void CreatePrefab();
    void Release();
};

}  // namespace lamp
