/*
 * Builds the shared data of a figure from XML. The files are parsed once, at first use, and their
 * nodes are kept by figure name. Load looks a name up and lets a reader go through the node, after
 * the one it is like; then it sorts the parts for drawing and spreads the tones, which needs all
 * parts and clips in place. The result is kept under a lock and handed out again. Mistakes in a
 * file go to the log and do not stop the loading.
 */
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <deque>
#include <map>
#include <mutex>
#include <pugixml.hpp>

#include "engine/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/figures/FigureData.h"

namespace lamp {
namespace {

// Must stand in the order of Channel: the place of a name here is cast to its channel.
constexpr std::array<std::string_view, 9> channelNames{"x",    "y",    "turn", "squash", "size",
                                                       "wide", "tall", "fade", "glow"};

// The files under assets/figures, and where each figure stands in them.
class FigureFiles {
 public:
    FigureFiles() {
        std::error_code missing;
        // With an error code, a missing folder gives an empty walk instead of an exception, and
        // there are simply no figures.
        for (const auto& entry : std::filesystem::directory_iterator(assets.Folder() / "figures", missing)) {
            if (entry.path().extension() == ".xml") Read(entry.path());
        }
    }
    pugi::xml_node Find(std::string_view name) const {
        const auto figure = figures.find(name);
        return figure == figures.end() ? pugi::xml_node() : figure->second;
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& [name, node] : figures) names.push_back(name);
        return names;
    }

 private:
    void Read(const std::filesystem::path& file) {
        // The nodes kept in the map point into their document. A deque does not move its elements
        // when it grows at the end, so they stay valid.
        pugi::xml_document& document = documents.emplace_back();
        const pugi::xml_parse_result result = document.load_file(file.c_str());
        if (!result)
            log.Error(fmt::format("{}: {} at {}", file.string(), result.description(), result.offset));
        for (const pugi::xml_node& figure : document.document_element().children("figure")) {
            // The figure that was there first is kept. A folder is walked in no fixed order, so
            // between two files either may win.
            if (!figures.emplace(figure.attribute("name").value(), figure).second) {
                log.Error(
                    fmt::format("{}: a second figure {}", file.string(), figure.attribute("name").value()));
            }
        }
    }

    std::deque<pugi::xml_document> documents;
    std::map<std::string, pugi::xml_node, std::less<>> figures;
};

const FigureFiles& Files() {
    // Made at the first call, and only once even when threads meet here. A file changed later is
    // not seen.
    static const FigureFiles files;
    return files;
}

// Reads one entry into a figure, after the figure it is like. What is wrong is logged and left out.
class FigureReader {
 public:
    explicit FigureReader(FigureData& data) : data(data) {}

    void Read(const pugi::xml_node& root);

 private:
    void ReadPart(const pugi::xml_node& node, int parent);
    void ReadSkin(const pugi::xml_node& node);
    void ReadSkinRule(const pugi::xml_node& node);
    void ReadClip(const pugi::xml_node& node);
    void ReadEvents(const pugi::xml_node& node, FigureClip& clip);
    void ReadTracks(const pugi::xml_node& node, FigureClip& clip);
    void ReadTrack(const pugi::xml_attribute& attribute, FigureTrack& track);
    void ReadSpray(const pugi::xml_node& node, FigureClip& clip);

    int PartNamed(std::string_view name);
    std::vector<std::string> Words(std::string_view text);
    float ToNumber(std::string_view text);
    float NumberOf(const pugi::xml_node& node, const char* attribute, float otherwise);
    std::vector<float> Numbers(std::string_view text);
    FigureSpray::Range RangeOf(const pugi::xml_node& node, const char* attribute,
                               FigureSpray::Range otherwise);
    Vector2 VectorOf(const pugi::xml_node& node, const char* attribute, Vector2 otherwise);
    Colour ToColour(std::string_view text);
    std::vector<Colour> Colours(std::string_view text);
    void Complain(std::string_view what) { log.Error(fmt::format("figure {}: {}", data.name, what)); }

    FigureData& data;
    // Holds the lists of the figure this one is like as well, since the same reader goes through
    // both.
    std::map<std::string, std::vector<std::string>> lists;
};

void FigureReader::Read(const pugi::xml_node& root) {
    // The other figure is read into the same data first, so what follows overrides it or adds to
    // it. When it is missing, nothing of this figure is read.
    if (const pugi::xml_attribute like = root.attribute("like")) {
        const pugi::xml_node other = Files().Find(like.value());
        if (!other || other == root) return Complain(fmt::format("no other figure {}", like.value()));
        Read(other);
    }
    if (const std::vector<float> box = Numbers(root.attribute("box").value()); box.size() == 4) {
        data.box = {{box[0], box[1]}, {box[2], box[3]}};
    }
    // Parts come first, wherever they stand in the file, since skins and clips look them up by
    // name. The rest goes in the order of the file: a list, or a clip or rule that others are
    // like, must stand before its use.
    for (const pugi::xml_node& node : root.children("part")) ReadPart(node, -1);
    for (const pugi::xml_node& node : root.children()) {
        const std::string_view kind = node.name();
        // The words are filled in right away: a list may name earlier ones, and a later change to
        // those does not reach it.
        if (kind == "list") lists[node.attribute("name").value()] = Words(node.attribute("values").value());
        if (kind == "skin") ReadSkin(node);
        if (kind == "skins") ReadSkinRule(node);
        if (kind == "clip") ReadClip(node);
    }
}

void FigureReader::ReadPart(const pugi::xml_node& node, int parent) {
    const std::string_view name = node.attribute("name").value();
    int index = data.Part(name);
    // A part known from the figure this one is like keeps its index and parent, even when nested
    // elsewhere here, and only the attributes given replace its own. A new one goes to the end and
    // so stands behind its parent, as the pose and the tones need it.
    if (index < 0) {
        index = static_cast<int>(data.parts.size());
        FigurePart& added = data.parts.emplace_back();
        added.name = name;
        added.parent = parent;
    }
    FigurePart& part = data.parts[index];
    part.place = VectorOf(node, "at", part.place);
    part.turn = NumberOf(node, "turn", part.turn);
    part.scale = VectorOf(node, "scale", part.scale);
    part.order = static_cast<int>(NumberOf(node, "order", static_cast<float>(part.order)));
    if (const pugi::xml_attribute picture = node.attribute("picture")) part.picture = picture.value();
    if (const pugi::xml_attribute colour = node.attribute("colour")) part.colour = ToColour(colour.value());
    if (const pugi::xml_attribute tone = node.attribute("tone")) part.tone = ToColour(tone.value());
    if (const pugi::xml_attribute glowing = node.attribute("glowing")) part.isGlowing = glowing.as_bool();
    // Adding a child may move the whole vector and with it the part referred to above, so the
    // children come last and get only the index.
    for (const pugi::xml_node& child : node.children("part")) ReadPart(child, index);
}

void FigureReader::ReadSkin(const pugi::xml_node& node) {
    auto skin = std::make_shared<FigureSkin>(node.attribute("name").value());
    for (const pugi::xml_node& look : node.children()) {
        PartNamed(look.name());
        const pugi::xml_attribute picture = look.attribute("picture"), colour = look.attribute("colour");
        skin->Add({look.name(), picture ? std::optional<std::string>(picture.value()) : std::nullopt,
                   colour ? ToColour(colour.value()) : Colour{}, NumberOf(look, "size", 1)});
    }
    // A skin takes the place of one with the same name, such as one from the figure this one is
    // like.
    std::erase_if(data.skins, [&](const SkinRef& other) { return other->Name() == skin->Name(); });
    data.skins.push_back(skin);
}

void FigureReader::ReadSkinRule(const pugi::xml_node& node) {
    if (const pugi::xml_attribute from = node.attribute("from")) {  // what another kind of figure wears
        // Reads only the rules in that figure's own entry, not those of a figure it is like. Lists
        // and part names in them are looked up in the present figure.
        for (const pugi::xml_node& rule : Files().Find(from.value()).children("skins")) ReadSkinRule(rule);
        return;
    }
    SkinRule rule;
    rule.pattern = node.attribute("name").value();
    rule.names = Words(node.attribute("names").value());
    // Only the choices are taken over, not the names, and they stand before the rule's own. If one
    // of the patterns is missing, the whole rule is left out.
    for (const std::string& like : Words(node.attribute("like").value())) {
        const auto other = std::ranges::find(data.rules, like, &SkinRule::pattern);
        if (other == data.rules.end()) return Complain(fmt::format("skins like {}, which are missing", like));
        rule.choices.insert(rule.choices.end(), other->choices.begin(), other->choices.end());
    }
    for (const pugi::xml_node& look : node.children()) {
        PartNamed(look.name());
        SkinRule::Choice choice{look.name(), Words(look.attribute("pictures").value()),
                                Colours(look.attribute("colours").value()),
                                Numbers(look.attribute("sizes").value())};
        // Words drops empty words, so the dash holds the place: "cap - hood" gives three entries,
        // the middle one empty. Without it the later pictures would move up.
        std::ranges::replace(choice.pictures, "-", "");  // nothing, in a list
        rule.choices.push_back(std::move(choice));
    }
    data.rules.push_back(std::move(rule));
}

void FigureReader::ReadClip(const pugi::xml_node& node) {
    FigureClip clip;
    if (const pugi::xml_attribute like = node.attribute("like")) {
        // The copy below takes over events, tracks and sprays. It is made before data.clips
        // changes, which could move the clip pointed to.
        const FigureClip* pattern = data.Clip(like.value());
        if (pattern) {
            clip = *pattern;
        } else {
            Complain(fmt::format("clip like {}, which is missing", like.value()));
        }
    }
    clip.length = NumberOf(node, "length", clip.length);
    clip.settle = NumberOf(node, "settle", clip.settle);
    // Written this way round, the test also catches a NaN. A looping clip of length 0 would use up
    // no time and keep the player's Advance from ever ending.
    if (!(clip.length > 0)) {
        Complain(fmt::format("clip {} has no length", node.attribute("name").value()));
        clip.length = 1;
    }
    ReadEvents(node, clip);
    ReadTracks(node, clip);

    // Each name gets a copy of its own: name="run walk" gives two clips. One already there under
    // that name makes way, so a clip may be like its namesake and replace it.
    for (const std::string& name : Words(node.attribute("name").value())) {
        std::erase_if(data.clips, [&](const FigureClip& other) { return other.name == name; });
        clip.name = name;
        data.clips.push_back(clip);
    }
}

// events="trail .1, damage .25"
void FigureReader::ReadEvents(const pugi::xml_node& node, FigureClip& clip) {
    const pugi::xml_attribute events = node.attribute("events");
    // Without the attribute, the events of the clip it is like stay.
    if (!events) return;
    clip.events.clear();
    if (!*events.value()) return;  // none of those of the clip it is like
    for (const std::string& event : Split(events.value(), ",")) {
        const std::vector<std::string> words = Words(event);
        if (words.size() != 2) return Complain(fmt::format("clip {}: event \"{}\"", clip.name, event));
        const float time = ToNumber(words[1]);
        if (time < 0 || time > clip.length)
            Complain(fmt::format("event {} stands outside of its clip", event));
        clip.events.push_back({time, words[0]});
    }
    // The player walks through the events with one index and stops at the first that is still
    // ahead, so they must be sorted by time. Those at the same time are passed in the order
    // written.
    std::ranges::stable_sort(clip.events, {}, &FigureClip::Event::time);
}

void FigureReader::ReadTracks(const pugi::xml_node& node, FigureClip& clip) {
    for (const pugi::xml_node& child : node.children()) {
        if (child.type() != pugi::node_element) continue;
        // Sprays add to those of the clip it is like and replace none. The name is taken: a part
        // called spray cannot have tracks.
        if (std::string_view(child.name()) == "spray") {
            ReadSpray(child, clip);
            continue;
        }
        const int part = PartNamed(child.name());
        if (part < 0) continue;
        for (const pugi::xml_attribute& attribute : child.attributes()) {
            const auto channel = std::ranges::find(channelNames, attribute.name());
            if (channel == channelNames.end()) {
                Complain(fmt::format("{} has no {}", child.name(), attribute.name()));
                continue;
            }
            FigureTrack track;
            track.part = part;
            track.channel = static_cast<Channel>(channel - channelNames.begin());
            ReadTrack(attribute, track);
            // There is one track for a part and channel: a new turn for an arm replaces the turn
            // taken over and leaves the arm's other channels alone.
            std::erase_if(clip.tracks, [&](const FigureTrack& other) {
                return other.part == track.part && other.channel == track.channel;
            });
            clip.tracks.push_back(std::move(track));
        }
    }
}

// Key poses: "0 0, .12 -35 out-cubic, .3 20". A wave around a rest: "5 ~ 20 2 .25" swings by 20 around 5,
// twice in the clip, a quarter of a wave ahead.
void FigureReader::ReadTrack(const pugi::xml_attribute& attribute, FigureTrack& track) {
    const std::string_view text = attribute.value();
    // Numbers left out keep their defaults: "~ 10" swings by 10 around 0, once in the clip.
    if (const size_t wave = text.find('~'); wave != std::string_view::npos) {
        const std::vector<float> rest = Numbers(text.substr(0, wave)), swing = Numbers(text.substr(wave + 1));
        if (!rest.empty()) track.rest = rest[0];
        if (swing.size() > 0) track.swing = swing[0];
        if (swing.size() > 1) track.waves = swing[1];
        if (swing.size() > 2) track.phase = swing[2];
        return;
    }
    for (const std::string& key : Split(text, ",")) {
        const std::vector<std::string> words = Words(key);
        // A lone number is a value at time 0, but only as the first key: "20, .3 5" goes from 20
        // at the start to 5 at .3.
        if (words.size() == 1 && track.keys.empty()) {
            track.keys.push_back({0, ToNumber(words[0])});
            continue;
        }
        // Two words take the default ease. A third must be one that ParseEase knows, else this key
        // is left out and the next one read.
        const std::optional<Ease> ease = words.size() > 2 ? ParseEase(words[2]) : Ease::InOutSine;
        if (words.size() < 2 || words.size() > 3 || !ease) {
            Complain(fmt::format("{}=\"{}\": no key \"{}\"", attribute.name(), text, key));
            continue;
        }
        const float time = ToNumber(words[0]);
        // Times must rise: in "0 0, .3 5, .2 8" the third key is dropped, and so is one at the
        // same time as the last.
        if (!track.keys.empty() && time <= track.keys.back().time) {
            Complain(fmt::format("{}=\"{}\": keys out of order", attribute.name(), text));
            continue;
        }
        track.keys.push_back({time, ToNumber(words[1]), *ease});
    }
}

void FigureReader::ReadSpray(const pugi::xml_node& node, FigureClip& clip) {
    FigureSpray spray;
    // With an unknown part the sparks come from part 0, since the tones and the pose use this as
    // an index and -1 is none.
    spray.part = std::max(0, PartNamed(node.attribute("from").value()));
    spray.place = VectorOf(node, "at", spray.place);
    spray.picture = node.attribute("picture").value();
    spray.count = static_cast<int>(NumberOf(node, "count", static_cast<float>(spray.count)));
    spray.begin = RangeOf(node, "begin", spray.begin);
    spray.life = RangeOf(node, "life", spray.life);
    spray.speed = RangeOf(node, "speed", spray.speed);
    spray.angle = RangeOf(node, "angle", spray.angle);
    spray.size = RangeOf(node, "size", spray.size);
    spray.fade = RangeOf(node, "fade", spray.fade);
    spray.area = VectorOf(node, "area", spray.area);
    spray.fall = NumberOf(node, "fall", spray.fall);
    spray.drag = NumberOf(node, "drag", spray.drag);
    spray.spin = NumberOf(node, "spin", spray.spin);
    spray.isAimed = node.attribute("aimed").as_bool();
    spray.isGlowing = node.attribute("glowing").as_bool();
    spray.isBehind = node.attribute("behind").as_bool();
    if (const pugi::xml_attribute colour = node.attribute("colour")) spray.colour = ToColour(colour.value());
    clip.sprays.push_back(std::move(spray));
}

// The callers decide what the -1 means: tracks are skipped, while looks of skins and rules are
// kept and only logged.
int FigureReader::PartNamed(std::string_view name) {
    const int part = data.Part(name);
    if (part < 0) Complain(fmt::format("no part {}", name));
    return part;
}

// "@metal" stands for all words of the list of that name.
std::vector<std::string> FigureReader::Words(std::string_view text) {
    std::vector<std::string> words;
    for (std::string& word : Split(text, " ")) {
        if (word.starts_with("@")) {
            // An unknown name makes an empty list here, which is logged at each use. With metal as
            // "iron steel", "gold @metal" gives gold, iron and steel.
            const std::vector<std::string>& list = lists[word.substr(1)];
            if (list.empty()) Complain(fmt::format("no list {}", word));
            words.insert(words.end(), list.begin(), list.end());
        } else if (!word.empty()) {
            words.push_back(std::move(word));
        }
    }
    return words;
}

float FigureReader::ToNumber(std::string_view text) {
    const std::optional<double> number = ParseNumber(text);
    // What is no number counts as 0 and so still takes up its place in a row of numbers.
    if (!number) Complain(fmt::format("\"{}\" is no number", text));
    return static_cast<float>(number.value_or(0));
}

std::vector<float> FigureReader::Numbers(std::string_view text) {
    std::vector<float> numbers;
    for (const std::string& word : Words(text)) numbers.push_back(ToNumber(word));
    return numbers;
}

float FigureReader::NumberOf(const pugi::xml_node& node, const char* attribute, float otherwise) {
    const pugi::xml_attribute found = node.attribute(attribute);
    // The default is only for an attribute that is not there; one that cannot be read gives 0.
    return found ? ToNumber(found.value()) : otherwise;
}

std::vector<Colour> FigureReader::Colours(std::string_view text) {
    std::vector<Colour> colours;
    for (const std::string& word : Words(text)) colours.push_back(ToColour(word));
    return colours;
}

// One number stands for both ends.
FigureSpray::Range FigureReader::RangeOf(const pugi::xml_node& node, const char* attribute,
                                         FigureSpray::Range otherwise) {
    // In pugixml an attribute that is not there has an empty text, which gives no numbers and so
    // the default.
    const std::vector<float> numbers = Numbers(node.attribute(attribute).value());
    if (numbers.empty()) return otherwise;
    return {numbers.front(), numbers.back()};
}

Vector2 FigureReader::VectorOf(const pugi::xml_node& node, const char* attribute, Vector2 otherwise) {
    // One number goes for both axes: scale="2" is 2 wide and 2 high. Of three or more, only the
    // first and the last count.
    const std::vector<float> numbers = Numbers(node.attribute(attribute).value());
    if (numbers.empty()) return otherwise;
    return {numbers.front(), numbers.back()};
}

Colour FigureReader::ToColour(std::string_view text) {
    const std::optional<Colour> colour = ParseColour(text);
    // As with numbers, a colour that cannot be read keeps its place in a list, as a default one.
    if (!colour) Complain(fmt::format("\"{}\" is no colour", text));
    return colour.value_or(Colour{});
}

void SortForDrawing(FigureData& data) {
    // Sorts indices, as the parts themselves must stay where parents, tracks and sprays point to
    // them. Orders 0, 2, 0, -1 give 3, 0, 2, 1: equal ones keep the order in which the parts were
    // added.
    data.drawOrder.resize(data.parts.size());
    for (size_t i = 0; i < data.parts.size(); ++i) data.drawOrder[i] = static_cast<int>(i);
    std::ranges::stable_sort(data.drawOrder, {}, [&](int part) { return data.parts[part].order; });
}

// Parents stand before their children.
void SpreadTones(FigureData& data) {
    for (FigurePart& part : data.parts) {
        // The parent's tone already holds those of all above it, so one pass is enough. This must
        // run just once for a figure, or the tones would go in twice.
        if (part.parent >= 0) part.tone = part.tone * data.parts[part.parent].tone;
        part.colour = part.colour * part.tone;
    }
    for (FigureClip& clip : data.clips) {
        // Comes after the parts, when their tones hold those of all their parents. Clips made
        // under several names have sprays of their own, so each is toned once.
        for (FigureSpray& spray : clip.sprays) spray.colour = spray.colour * data.parts[spray.part].tone;
    }
}

}  // namespace

std::shared_ptr<const FigureData> FigureData::Load(std::string_view name) {
    static std::mutex lock;  // pictures of figures are drawn beside the game
    static std::map<std::string, std::shared_ptr<const FigureData>, std::less<>> known;
    // Held during the whole reading, so that threads asking for the same figure share one result.
    // A figure that this one is like is read from its node and not through Load, which would lock
    // the same mutex again.
    const std::scoped_lock locked(lock);
    if (const auto figure = known.find(name); figure != known.end()) return figure->second;

    const pugi::xml_node node = Files().Find(name);
    // A miss is kept as well, so asking again costs one look into the map.
    if (!node) return known[std::string(name)] = nullptr;
    auto data = std::make_shared<FigureData>();
    data->name = name;
    FigureReader(*data).Read(node);
    SortForDrawing(*data);
    SpreadTones(*data);
    // The map holds the figure for good, so it outlives the players that use it, up to the end of
    // the program.
    return known[std::string(name)] = data;
}

std::vector<std::string> FigureData::Names() {
    // Needs no lock: the language guards the making of the files object, and after that it is only
    // read. The names come sorted, as the map keeps them.
    return Files().Names();
}

}  // namespace lamp
