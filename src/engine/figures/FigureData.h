#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/figures/FigureSkin.h"
#include "engine/motion/Ease.h"

namespace lamp {

class Picture;

// What a clip can change of a part. Places, turns and squash add to the set-up pose, the others multiply it.
enum class Channel { X, Y, Turn, Squash, Size, Wide, Tall, Fade, Glow };

// How one channel of a part goes through a clip: by key poses, or as a wave that fits into the loop.
struct FigureTrack {
    struct Key {
        float time = 0;
        float value = 0;
        Ease ease = Ease::InOutSine;  // on the way to this key
    };

    int part = 0;
    Channel channel = Channel::X;
    std::vector<Key> keys;
    float rest = 0, swing = 0, waves = 1, phase = 0;

    float At(float time, float length) const;
};

// Sparks, dust, embers: pictures thrown from a part. Each one's way follows from its number and the time
// alone, so nothing has to be stepped or kept.
struct FigureSpray {
    struct Range {
        float from = 0, to = 0;
        float At(float part) const { return from + (to - from) * part; }
    };

    int part = 0;
    Vector2 place;  // from that part
    std::string picture;
    Colour colour;
    int count = 8;
    // Each spark takes its own value between these two:
    Range begin;  // when it is born
    Range life{0.4f, 0.4f};
    Range speed{1, 1};
    Range angle{0, 360};
    // These go from the first to the second in the course of its life:
    Range size{1, 0};
    Range fade{1, 0};
    Vector2 area;          // half width and height of where they are born
    float fall = 0;        // pulls it down
    float drag = 0;        // 1: it comes to rest at the end of its life
    float spin = 0;        // degrees a second
    bool isAimed = false;  // turned into the direction of its flight
    bool isGlowing = false;
    bool isBehind = false;

    const Picture* Shown() const;  // looked for when it is first drawn

 private:
    mutable const Picture* shown = nullptr;
    mutable bool isKnown = false;
};

struct FigureClip {
    struct Event {
        float time = 0;
        std::string name;
    };

    std::string name;
    float length = 1;
    float settle = 0;           // the pose before it melts into this clip for so long
    std::vector<Event> events;  // by time
    std::vector<FigureTrack> tracks;
    std::vector<FigureSpray> sprays;
};

struct FigurePart {
    std::string name;
    int parent = -1;  // always an earlier part
    Vector2 place;
    float turn = 0;
    Vector2 scale{1, 1};
    int order = 0;
    std::string picture;  // empty: a joint, or only shown by a skin
    Colour colour;
    Colour tone;             // for this part, all below it and the sparks they throw
    bool isGlowing = false;  // light: added to what is behind
};

// A family of skins by rule. In "Weapon/*_#" the star is one of the rule's names and # a number; the number,
// else the place of the name, walks through the lists of colours, pictures and sizes again and again. A star
// in the name of a picture is that name, too.
struct SkinRule {
    struct Choice {
        std::string part;
        std::vector<std::string> pictures;
        std::vector<Colour> colours;
        std::vector<float> sizes;
    };

    std::string pattern;
    std::vector<std::string> names;
    std::vector<Choice> choices;

    SkinRef Make(std::string_view skin) const;  // none when the skin's name does not fit
};

// All that is known of one kind of figure: parts, skins and clips, as read from assets/figures. It never
// changes once read and is shared by every figure of that kind.
class FigureData {
 public:
    // By name, read once and kept. None when there is no such figure; what is wrong in its file is logged.
    static std::shared_ptr<const FigureData> Load(std::string_view name);
    static std::vector<std::string> Names();  // of all figures

    const FigureClip* Clip(std::string_view name) const;
    float ClipLength(std::string_view name) const;  // 0 when there is none
    SkinRef Skin(std::string_view name) const;      // none when no skin or rule has that name
    std::vector<FigureSkin::Look> Dressed(const FigureSkin* skin) const;  // by part: what each shows
    int Part(std::string_view name) const;                                // -1 when there is none

    std::string name;
    Bounds box{{-1, 0}, {1, 2}};  // the room it takes while standing
    std::vector<FigurePart> parts;
    std::vector<int> drawOrder;
    std::vector<FigureClip> clips;
    std::vector<SkinRef> skins;
    std::vector<SkinRule> rules;

 private:
    mutable std::unordered_map<std::string, SkinRef> made;  // by rule, on demand
};

}  // namespace lamp
