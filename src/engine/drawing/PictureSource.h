#pragma once
#include <deque>
#include <filesystem>
#include <memory>
#include <mutex>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/drawing/Icons.h"
#include "engine/drawing/Pictures.h"

namespace lamp {

// The lists under assets/pictures/ as they are written: pictures, the looks that they share and the colours.
// The head of assets/pictures/looks.xml explains the language.
class PictureSource {
 public:
    explicit PictureSource(const std::filesystem::path& folder);

    struct Entry {
        pugi::xml_node node;
        std::string atlas;
        std::string own = "0";  // its number in a family such as "Planet_[01-20]_Icon", or its word
        int place = 0;          // in that family, from 0: picks from "a|b|c"
    };

    const std::vector<std::string>& Names() const { return names; }
    const Entry* Find(std::string_view name) const;
    void Describe(Picture& picture) const;
    Pixels Draw(const Picture& picture, int width, int height) const;

    pugi::xml_node Look(const std::string& name) const { return Named(looks, name, "look"); }
    pugi::xml_node Colours(const std::string& name) const { return Named(colours, name, "colours"); }
    std::string IconShapes(const std::string& name) const;

 private:
    using Nodes = std::unordered_map<std::string, pugi::xml_node>;

    void Read(const std::filesystem::path& file);
    void AddFamily(const pugi::xml_node& node, const std::string& atlas);
    std::vector<std::string> Words(const std::string& family) const;
    void Add(const std::string& name, Entry entry);
    static pugi::xml_node Named(const Nodes& nodes, const std::string& name, const char* kind);

    std::deque<pugi::xml_document> documents;
    std::unordered_map<std::string, Entry> entries;
    std::vector<std::string> names;
    Nodes looks, colours, lists;
    mutable std::once_flag iconsAreRead;  // two threads may draw
    mutable std::unique_ptr<Icons> icons;
};

}  // namespace lamp
