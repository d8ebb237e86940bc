#pragma once
#include <string>
#include <string_view>

#include "engine/drawing/PictureSource.h"
#include "engine/figures/FigureSkin.h"

namespace lamp {

// What {names} stand for while a picture or a look is drawn: attributes first, then colours, then what the
// look brings along, then whatever is around it.
class PictureScope {
 public:
    PictureScope(const PictureSource& source, const PictureSource::Entry& entry);
    PictureScope(const PictureScope& outer, pugi::xml_node use);

    std::string Value(std::string_view name) const;  // empty when nothing has it
    std::string Fill(std::string_view text) const;
    pugi::xml_node Look() const { return look; }

 private:
    std::string Picked(std::string_view value) const;
    void TakeLook();

    const PictureSource& source;
    const PictureScope* outer = nullptr;
    pugi::xml_node node, look, colours, lookColours;
    std::string own;
    int place = 0;
};

// Draws one picture: plain shapes go into one SVG text; what is soft or stays inside is a layer of its own.
class PictureComposer {
 public:
    PictureComposer(const PictureSource& source, int width, int height);
    Pixels Draw(const PictureSource::Entry& entry);

 private:
    enum class Way { Over, Inside };

    void AddLook(const PictureScope& scope);
    void AddChildren(pugi::xml_node node, const PictureScope& scope);
    void Add(pugi::xml_node node, const PictureScope& scope);
    void AddShape(pugi::xml_node node, const PictureScope& scope);
    void AddIcon(pugi::xml_node node, const PictureScope& scope);
    void AddFigure(pugi::xml_node node, const PictureScope& scope);
    void AddPart(const FigureSkin::Look& look, const Transform2D& place);
    std::string Toned(std::string value) const;
    void AddLayer(pugi::xml_node node, const PictureScope& scope, Way way);
    void Finish(Way way, float blur);
    Pixels Rasterised(const std::string& body, int width, int height) const;
    Pixels Sharp(const std::string& body) const;
    Pixels Soft(const std::string& body, float blur) const;

    const PictureSource& source;
    Pixels drawn;
    Vector2 view;
    Colour tone;  // multiplies all plain colours
    bool isInFigure = false;
    std::string definitions, shapes;
};

}  // namespace lamp
