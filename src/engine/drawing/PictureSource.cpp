/*
 * Reads the XML lists once, in the constructor, and afterwards answers by name. Families are
 * spread into single entries while reading; looks, colours and icons are looked up only when a
 * picture is described or drawn. Both of these go through a PictureScope, so sizes and shapes
 * follow the same {names}.
 */
#include "engine/drawing/PictureSource.h"

#include <fmt/format.h>

#include <set>

#include "engine/Assets.h"
#include "engine/base/Log.h"
#include "engine/drawing/PictureComposer.h"

namespace lamp {

PictureSource::PictureSource(const std::filesystem::path& folder) {
    // A folder is listed in no certain order. Sorted, the names come out alike each time, and so
    // does the winner among equal names.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".xml") files.insert(entry.path());
    for (const auto& file : files) Read(file);
}

void PictureSource::Read(const std::filesystem::path& file) {
    // Nodes are only handles into their document, so it has to stay. A deque does not move the
    // earlier ones as it grows.
    pugi::xml_document& document = documents.emplace_back();
    if (const auto result = document.load_file(file.c_str()); !result) {
        log.Error(file.string() + ": " + result.description() + " at byte " +
                  ToText(static_cast<long>(result.offset)));
        return;
    }
    const pugi::xml_node root = document.document_element();
    const std::string atlas = root.attribute("atlas").as_string("IconAtlas");
    for (const pugi::xml_node node : root) {
        const std::string_view kind = node.name();
        // Of two looks, colours or lists with one name the later counts; of two pictures, the
        // first.
        const std::string name = node.attribute("name").value();
        if (kind == "look")
            looks[name] = node;
        else if (kind == "colours")
            colours[name] = node;
        else if (kind == "list")
            lists[name] = node;
        else if (kind == "picture")
            AddFamily(node, atlas);
        else if (node.type() == pugi::node_element)
            log.Error(file.filename().string() + ": a list has no <" + std::string(kind) + ">");
    }
}

// "Planet_[01-20]_Icon" stands for twenty names, "Cap[@outfits]" for one for each word of that list.
void PictureSource::AddFamily(const pugi::xml_node& node, const std::string& atlas) {
    const std::string name = node.attribute("name").value();
    const std::string ownAtlas = node.attribute("atlas").as_string(atlas.c_str());
    const size_t open = name.find('['), close = name.find(']', open);
    if (open == name.npos) return Add(name, {node, ownAtlas});
    int place = 0;
    // All names of a family share one node. For "Planet_[01-20]_Icon" the word "03" gives
    // Planet_03_Icon, with "3" as its own and place 2.
    for (const std::string& word : Words(name.substr(open + 1, close - open - 1))) {
        const auto number = ParseInteger(word);
        Add(name.substr(0, open) + word + name.substr(close + 1),
            {node, ownAtlas, number ? ToText(*number) : word, place++});
    }
}

// Numbers keep the width of the first.
std::vector<std::string> PictureSource::Words(const std::string& family) const {
    // Asked while reading, so the list must stand above the family or in a file that sorts
    // earlier.
    if (family.starts_with("@"))
        return Split(Named(lists, family.substr(1), "list").attribute("values").value(), " ");
    // Without a dash both ends are the same word, which makes a single name.
    const std::vector<std::string> ends = Split(family, "-");
    const auto from = ParseInteger(ends.front()), to = ParseInteger(ends.back());
    std::vector<std::string> words;
    if (!from || !to) log.Error("no numbers in the family of pictures " + family);
    for (int64_t number = from.value_or(0); number <= to.value_or(-1); ++number)
        words.push_back(fmt::format("{:0{}}", number, ends.front().size()));
    return words;
}

void PictureSource::Add(const std::string& name, Entry entry) {
    if (!entries.emplace(name, std::move(entry)).second)
        return log.Error("two pictures have the name " + name);
    names.push_back(name);
}

const PictureSource::Entry* PictureSource::Find(std::string_view name) const {
    const auto found = entries.find(std::string(name));
    return found == entries.end() ? nullptr : &found->second;
}

// An empty name means that none is wanted and is no error. Either way the caller may read
// attributes from the empty node: they are empty too.
pugi::xml_node PictureSource::Named(const Nodes& nodes, const std::string& name, const char* kind) {
    if (name.empty()) return {};
    const auto found = nodes.find(name);
    if (found != nodes.end()) return found->second;
    log.Error(std::string("pictures: no ") + kind + " named " + name);
    return {};
}

std::string PictureSource::IconShapes(const std::string& name) const {
    // The icons are read when the first one is needed; another thread that asks meanwhile waits
    // here.
    std::call_once(iconsAreRead, [this] {
        icons = std::make_unique<Icons>(assets.Folder().parent_path() /
                                        "node_modules/@iconify-json/game-icons/icons.json");
    });
    std::string shapes = icons->Shapes(name);
    if (shapes.empty()) log.Error("pictures: no icon named " + name);
    return shapes;
}

// The picture's name must be among the entries. What is not written, or has too few numbers,
// leaves the picture's value as it was.
void PictureSource::Describe(Picture& picture) const {
    const PictureScope scope(*this, *Find(picture.name));
    std::vector<float> numbers;
    const auto read = [&](const char* name, size_t least) {
        return ParseFloats(scope.Value(name), numbers) && numbers.size() >= least;
    };
    if (read("size", 2)) picture.size = {numbers[0], numbers[1]};
    // Needs the size from the line before. Written from the upper left in pixels, kept as a share
    // from the lower left: "50 150" in 100 x 200 gives 0.5 and 0.25.
    if (read("pivot", 2)) picture.pivot = {numbers[0] / picture.size.x, 1 - numbers[1] / picture.size.y};
    // Four are tried first, since they would pass as "at least one" as well.
    if (read("slice", 4))
        picture.border = {numbers[0], numbers[1], numbers[2], numbers[3]};
    else if (read("slice", 1))
        picture.border = {numbers[0], numbers[0], numbers[0], numbers[0]};
    if (read("unit", 1)) picture.pixelsPerUnit = numbers[0];
    if (read("sharpest", 1)) picture.sharpest = numbers[0];
}

// Each call has a composer of its own, so drawings share nothing but this source.
Pixels PictureSource::Draw(const Picture& picture, int width, int height) const {
    return PictureComposer(*this, width, height).Draw(*Find(picture.name));
}

}  // namespace lamp
