#pragma once

namespace lamp {

// The game server that a player belongs to, and the region of his chat channel.

enum class ServerType { KR = 1, KR2 = 2, JP = 3, TW = 4, GLOBAL = 5 };
enum class ContinentType { KR = 0, JP = 1, ASIA = 2, NA = 3 };

// As the device numbers them.
struct Languages {
    static constexpr int Chinese = 6, English = 10, Indonesian = 20, Japanese = 22, Korean = 23,
                         ChineseSimplified = 40, ChineseTraditional = 41;
};

}  // namespace lamp
