#pragma once
#include <random>
#include <string>
#include <string_view>

#include "engine/drawing/PictureComposer.h"

namespace lamp {

// Shapes for landscapes that follow from a seed: ridges with things growing on them, and stars. They join at
// the left and right edge, so that the picture can be repeated.
class Scenery {
 public:
    Scenery(const PictureSource& source, const PictureScope& scope, Vector2 view)
        : source(source), scope(scope), view(view) {}

    static bool Has(std::string_view kind);
    std::string Draw(pugi::xml_node node);  // as SVG

 private:
    std::string Ridge(pugi::xml_node node);
    std::string Grown(pugi::xml_node node, const std::vector<float>& heights);
    std::string Stars(pugi::xml_node node);
    std::string IconAt(const std::string& shapes, Vector2 foot, float size, bool isMirrored) const;

    std::vector<float> Numbers(pugi::xml_node node, const char* name, std::vector<float> otherwise) const;
    float Between(float low, float high);

    const PictureSource& source;
    const PictureScope& scope;
    Vector2 view;
    std::minstd_rand chance;
};

}  // namespace lamp
