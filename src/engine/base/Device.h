#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

namespace lamp {

enum class Platform { Desktop, Android, IPhone, Other };
enum class Orientation { LandscapeLeft, LandscapeRight };

// The machine that the game runs on.
class Device {
 public:
    Platform GetPlatform() const { return platform; }
    void SetPlatform(Platform to) { platform = to; }  // for tests, to walk the phones' roads

    // Random, made once for a data folder and kept there apart from the settings.
    const std::string& Id();
    std::string Model() const;
    std::string SystemText() const;
    // Chinese 6, English 10, Indonesian 20, Japanese 22, Korean 23, simplified Chinese 40, traditional 41;
    // any other has a number of its own from 100 on.
    int Language() const;
    void SetLanguage(int to) { language = to; }
    std::vector<std::string> Ipv4Addresses() const;

    // Of a phone in the hand; a desktop stands still.
    Orientation orientation = Orientation::LandscapeLeft;
    Vector3 acceleration;

    void Forget() { id.clear(); }  // when the data folder changes

 private:
    Platform platform = Platform::Desktop;
    std::optional<int> language;
    std::string id;
};

extern Device device;

}  // namespace lamp
