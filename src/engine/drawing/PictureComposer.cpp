/*
 * Turns one entry of the picture lists into pixels. A scope resolves the {names}, while the
 * composer walks the nodes with it and gathers SVG text in shapes. Finish rasterises that text and
 * lays it on drawn, before and after each soft or inside layer and once more at the end, so that
 * later things cover earlier ones. The definitions outlive these steps; shapes starts empty after
 * each.
 */
#include "engine/drawing/PictureComposer.h"

#include <fmt/format.h>

#include <utility>

#include "engine/base/Log.h"
#include "engine/drawing/Scenery.h"
#include "engine/figures/FigurePose.h"

namespace lamp {

PictureScope::PictureScope(const PictureSource& source, const PictureSource::Entry& entry)
    : source(source), node(entry.node), own(entry.own), place(entry.place) {
    TakeLook();
}

// The number and the place come from around it, so {n} and "a|b|c" choose the same in a used look
// as in its picture. Only a pointer to the outer scope is kept: that one has to live longer.
PictureScope::PictureScope(const PictureScope& outer, pugi::xml_node use)
    : source(outer.source), outer(&outer), node(use), own(outer.own), place(outer.place) {
    TakeLook();
}

// Colours come first, because the name of the look may itself contain a {name} that the colours
// answer. Until they are set, the other nodes are empty and simply have no attributes.
void PictureScope::TakeLook() {
    const auto written = [this](pugi::xml_node from, const char* name) {
        const std::string value = Picked(from.attribute(name).value());
        // What a use writes is meant in the words of its surroundings, so the outer scope fills
        // it.
        return (outer ? *outer : *this).Fill(value);
    };
    colours = source.Colours(written(node, "colours"));
    look = source.Look(written(node, "look"));
    lookColours = source.Colours(look.attribute("colours").value());
}

std::string PictureScope::Picked(std::string_view value) const {
    if (value.find('|') == value.npos) return std::string(value);
    const auto choices = Split(value, "|");
    // Goes round when the family is longer than the choices: with three of them, place 4 takes 4 %
    // 3 = 1, the second.
    return choices[size_t(place) % choices.size()];
}

std::string PictureScope::Value(std::string_view name) const {
    const std::string key(name);
    if (key == "n") return own;
    // An attribute that is there but empty still counts and hides whatever comes after it.
    if (const auto written = node.attribute(key.c_str())) {
        const std::string value = Picked(written.value());
        return outer ? outer->Fill(value) : value;
    }
    if (const auto written = colours.attribute(key.c_str())) return written.value();
    // Filled from this scope, so what a look brings along may refer to attributes of the picture
    // that uses it.
    if (const auto written = look.attribute(key.c_str())) return Fill(Picked(written.value()));
    if (const auto written = lookColours.attribute(key.c_str())) return written.value();
    return outer ? outer->Value(name) : std::string();
}

std::string PictureScope::Fill(std::string_view text) const {
    std::string filled;
    while (true) {
        // The closing brace is sought from the opening one on, so a lone } before it stays plain
        // text. Without a further pair the rest is added up to any open brace, and that ends it.
        const size_t open = text.find('{'), close = text.find('}', open);
        filled += text.substr(0, open);
        if (close == text.npos) return filled;
        const std::string_view name = text.substr(open + 1, close - open - 1);
        const std::string value = Value(name);
        if (value.empty())
            log.Error("pictures: " + std::string(node.attribute("name").value()) + " has no " +
                      std::string(name));
        filled += value;
        text.remove_prefix(close + 1);
    }
}

PictureComposer::PictureComposer(const PictureSource& source, int width, int height)
    : source(source), drawn(width, height) {}

// Moves the result out, so a composer serves for one picture.
Pixels PictureComposer::Draw(const PictureSource::Entry& entry) {
    const PictureScope scope(source, entry);
    // The look's own size sets the units, whatever size the picture has: a look of "128 128" drawn
    // at 256 x 256 pixels gets two pixels for each unit. Without a readable size it is 128 x 128.
    const pugi::xml_node measured = scope.Look() ? scope.Look() : entry.node;
    std::vector<float> size;
    view = ParseFloats(measured.attribute("size").as_string("128 128"), size) && size.size() == 2
               ? Vector2{size[0], size[1]}
               : Vector2{128, 128};
    // The look goes first, so the picture's own shapes lie on top of it.
    AddLook(scope);
    AddChildren(entry.node, scope);
    Finish(Way::Over, 0);
    return std::move(drawn);
}

void PictureComposer::AddLook(const PictureScope& scope) {
    if (scope.Look()) AddChildren(scope.Look(), scope);
}

// Only elements are followed; comments and text between tags do not reach the SVG.
void PictureComposer::AddChildren(pugi::xml_node node, const PictureScope& scope) {
    for (const pugi::xml_node child : node.children())
        if (child.type() == pugi::node_element) Add(child, scope);
}

// The kinds known here go before SVG's elements of the same name. A use draws just the look it
// names: its attributes serve as {names}, its children are not visited.
void PictureComposer::Add(pugi::xml_node node, const PictureScope& scope) {
    const std::string_view kind = node.name();
    if (kind == "icon")
        AddIcon(node, scope);
    else if (kind == "figure")
        AddFigure(node, scope);
    else if (kind == "soft" || kind == "inside")
        AddLayer(node, scope, kind == "soft" ? Way::Over : Way::Inside);
    else if (kind == "use")
        AddLook(PictureScope(scope, node));
    else if (Scenery::Has(kind))
        shapes += Scenery(source, scope, view).Draw(node);
    else
        AddShape(node, scope);
}

// Plain SVG: as it stands, with the {names} filled in. Definitions serve every layer.
void PictureComposer::AddShape(pugi::xml_node node, const PictureScope& scope) {
    std::string& to = std::string_view(node.name()) == "defs" ? definitions : shapes;
    // Children append to shapes too, so it is emptied for them and put back afterwards. With "A"
    // gathered so far, a group becomes "A<g>...</g>"; the tag may be added only after the old text
    // is back.
    const std::string before = std::exchange(shapes, {});
    std::string tag = fmt::format("<{}", node.name());
    for (const pugi::xml_attribute a : node.attributes())
        tag += fmt::format(" {}=\"{}\"", a.name(), Toned(scope.Fill(a.value())));
    AddChildren(node, scope);
    tag += fmt::format(">{}</{}>", std::exchange(shapes, before), node.name());
    to += tag;
}

// An icon of the set in its square, `at` its centre. Lines around it are as wide as they are written.
void PictureComposer::AddIcon(pugi::xml_node node, const PictureScope& scope) {
    constexpr float side = 512;
    const auto number = [&](const char* name, float otherwise) {
        const auto written = node.attribute(name);
        return written ? static_cast<float>(ParseNumber(scope.Fill(written.value())).value_or(otherwise))
                       : otherwise;
    };
    std::vector<float> at;
    if (!ParseFloats(scope.Fill(node.attribute("at").value()), at) || at.size() != 2)
        at = {view.x / 2, view.y / 2};
    // Icons are drawn in 512 units: a size of 64 gives a scale of 0.125.
    const float scale = number("size", std::min(view.x, view.y)) / side;
    const bool isMirrored = scope.Fill(node.attribute("mirror").value()) == "true";
    // Works from right to left: the icon's centre goes to the origin, then it is scaled or
    // mirrored, turned, and moved to its place.
    shapes += fmt::format("<g transform=\"translate({} {}) rotate({}) scale({} {}) translate(-256 -256)\"",
                          at[0], at[1], number("turn", 0), isMirrored ? -scale : scale, scale);
    for (const pugi::xml_attribute a : node.attributes()) {
        const std::string_view name = a.name();
        // The group's scale would thin the line as well, so it is divided out: 2 at a scale of
        // 0.125 is written as 16. This has to be asked before the general test for "stroke".
        if (name == "stroke-width")
            shapes += fmt::format(" stroke-width=\"{}\"", number("stroke-width", 0) / scale);
        else if (name.starts_with("fill") || name.starts_with("stroke") || name == "opacity")
            shapes += fmt::format(" {}=\"{}\"", name, Toned(scope.Fill(a.value())));
    }
    shapes += fmt::format(">{}</g>", source.IconShapes(scope.Fill(node.attribute("of").value())));
}

// A figure as it stands, without its light: `at` its place, `size` as long as a unit of the world.
void PictureComposer::AddFigure(pugi::xml_node node, const PictureScope& scope) {
    const std::string name = scope.Fill(node.attribute("of").value());
    const std::shared_ptr<const FigureData> figure = FigureData::Load(name);
    std::vector<float> at, size;
    if (!figure || !ParseFloats(scope.Fill(node.attribute("at").value()), at) || at.size() != 2 ||
        !ParseFloats(scope.Fill(node.attribute("size").value()), size) || size.size() != 1)
        return log.Error("pictures: no place, size or figure for " + name);
    const std::string worn = scope.Fill(node.attribute("skin").value());
    const SkinRef skin = figure->Skin(worn);
    // No skin named is no error. One that is named but not found is reported, and the figure is
    // drawn all the same.
    if (!skin && !worn.empty()) log.Error("pictures: " + name + " has no skin " + worn);
    const std::vector<FigureSkin::Look> looks = figure->Dressed(skin.get());
    // Figures have y upwards, SVG downwards. The place is negated here and again in AddPart: at
    // "64 100" becomes y = -100, and a part at the figure's origin ends at 100.
    const Transform2D toView{size[0], 0, 0, size[0], at[0], -at[1]};
    FigurePose pose;
    pose.Stand(*figure);
    for (const int i : figure->drawOrder)
        if (!figure->parts[i].isGlowing) AddPart(looks[i], toView * pose.Parts()[i].place);
}

void PictureComposer::AddPart(const FigureSkin::Look& look, const Transform2D& place) {
    const PictureSource::Entry* entry = source.Find(*look.picture);
    if (!entry) return;
    const Picture picture(*look.picture, source);
    // From the picture's own units to those of the world: 200 wide and 2 units long in the world
    // makes 0.01, times the size of the look.
    const float scale = look.size * picture.WorldSize().x / picture.Size().x;
    const std::string before = std::exchange(shapes, {});
    const PictureScope scope(source, *entry);
    // Toned and AddLayer read these two while the part's shapes are made. Both are reset
    // afterwards, or the tone would colour what follows the figure.
    tone = look.colour;
    isInFigure = true;
    AddLook(scope);
    AddChildren(entry->node, scope);
    isInFigure = false;
    tone = {};
    // The inner translate brings the pivot to the origin. It is measured from below, so in a
    // height of 100 a pivot of 0.25 moves the shapes by (0.25 - 1) * 100 = -75. The signs of b and
    // c change with the direction of y.
    shapes = fmt::format(
        "{}<g stroke=\"none\" transform=\"matrix({} {} {} {} {} {}) translate({} {})\">{}</g>", before,
        place.a * scale, -place.b * scale, -place.c * scale, place.d * scale, place.x, -place.y,
        -picture.Pivot().x * picture.Size().x, (picture.Pivot().y - 1) * picture.Size().y, shapes);
}

// Gets every attribute, so what is no colour goes back untouched. White under a pure red tone
// becomes #ff0000; alpha is not written.
std::string PictureComposer::Toned(std::string value) const {
    const std::optional<Colour> colour = tone == Colour() ? std::nullopt : ParseColour(value);
    if (!colour) return value;
    const Colour toned = *colour * tone;
    return fmt::format("#{:02x}{:02x}{:02x}", ToInt(toned.r * 255), ToInt(toned.g * 255),
                       ToInt(toned.b * 255));
}

void PictureComposer::AddLayer(pugi::xml_node node, const PictureScope& scope, Way way) {
    if (isInFigure) return;  // a layer cannot be moved with its part
    // What was gathered before lies beneath the layer, and must not be blurred or kept inside with
    // it.
    Finish(Way::Over, 0);
    AddChildren(node, scope);
    const float blur =
        static_cast<float>(ParseNumber(scope.Fill(node.attribute("blur").as_string("0"))).value_or(0));
    // Blur is written in units of the view: 4 in a view 128 wide, drawn 256 wide, is 8 pixels.
    Finish(way, blur * static_cast<float>(drawn.Width()) / view.x);
}

Pixels PictureComposer::Rasterised(const std::string& body, int width, int height) const {
    return Pixels::FromSvg(
        fmt::format(
            "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{}\" height=\"{}\" viewBox=\"0 0 {} {}\" "
            "preserveAspectRatio=\"none\"><defs>{}</defs>{}</svg>",
            width, height, view.x, view.y, definitions, body),
        width, height);
}

// Twice the size and halved: smoother edges than the rasteriser's.
Pixels PictureComposer::Sharp(const std::string& body) const {
    constexpr int mostDoubled = 512 * 512;
    const int width = drawn.Width(), height = drawn.Height();
    // 512 x 512 is still doubled; anything with more pixels is rasterised once, at its own size.
    if (width * height > mostDoubled) return Rasterised(body, width, height);
    return Rasterised(body, width * 2, height * 2).Halved();
}

// What gets blurred needs few pixels.
Pixels PictureComposer::Soft(const std::string& body, float blur) const {
    constexpr float enough = 1.5f;  // pixels of blur
    const int width = drawn.Width(), height = drawn.Height();
    // Halves the resolution as long as enough blur remains: 8 pixels give 4, then 2, and 1 would
    // be too few, so a quarter of the size is blurred by 2 and stretched again.
    int part = 1;
    while (blur / static_cast<float>(part * 2) >= enough) part *= 2;
    // Rounded up, so a small layer never shrinks to nothing.
    Pixels layer = Rasterised(body, (width + part - 1) / part, (height + part - 1) / part);
    layer.Blur(blur / static_cast<float>(part));
    return part > 1 ? layer.Stretched(width, height) : layer;
}

// Lays the shapes so far over what is drawn.
void PictureComposer::Finish(Way way, float blur) {
    // With no shapes nothing is laid, not even an empty inside layer.
    if (shapes.empty()) return;
    const std::string body = std::exchange(shapes, {});
    const Pixels layer = blur > 0 ? Soft(body, blur) : Sharp(body);
    if (way == Way::Inside)
        drawn.PutInside(layer);
    else
        drawn.Put(layer);
}

}  // namespace lamp
