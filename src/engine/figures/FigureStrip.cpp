/*
 * Poses a temporary figure at ten evenly spaced moments of a clip, row by row, and paints the
 * poses into one picture in memory, which is then saved. One scale, taken from the figure's box
 * and its margin, serves the whole picture. The figure must be set first, since its data gives the
 * box, the clip names and the skins that the later steps need.
 */
#include "engine/figures/FigureStrip.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/figures/Figure.h"

namespace lamp {
namespace {

constexpr int moments = 10;
constexpr float width = 1600, highestRow = 240;
constexpr float margin = 0.15f;  // around the figure's box, as a part of it

std::vector<std::string> Names(const std::string& text, const FigureData& data) {
    if (!text.empty()) return Split(text, ",");
    std::vector<std::string> all;
    for (const FigureClip& clip : data.clips) all.push_back(clip.name);
    return all;
}

SkinRef Combined(const std::string& names, const FigureData& data) {
    auto skin = std::make_shared<FigureSkin>("strip");
    for (const std::string& name : Split(names, ",")) {
        const SkinRef part = data.Skin(name);
        if (!part && !name.empty()) log.Warning("no skin " + name);
        skin->Add(part);
    }
    return skin;
}

}  // namespace

bool SaveFigureStrip(const std::filesystem::path& file, const std::string& name, const std::string& clips,
                     const std::string& skins) {
    const Ref<SceneObject> object = SceneObject::Create("strip");
    const Ref<Figure> figure = object->Add<Figure>();
    figure->SetFigure(name);
    const FigureData& data = figure->Data();
    if (data.clips.empty()) log.Warning("no figure " + name);
    figure->SetSkin(Combined(skins, data));

    const Vector2 room = data.box.Size() * (1 + 2 * margin);
    // The tighter of the two limits wins. A box of 100 by 200 needs room of 130 by 260; the width
    // allows 160 / 130 = 1.23, the height 240 / 260 = 0.92, so a cell becomes 120 by 240.
    const float scale = std::min(width / moments / room.x, highestRow / room.y);
    const std::vector<std::string> rows = Names(clips, data);
    // Without rows the picture is still one pixel high.
    const int height = std::max(1, ToInt(room.y * scale * static_cast<float>(rows.size())));
    Painter painter;
    painter.OpenInMemory(ToInt(room.x * scale * moments), height);
    painter.Begin({0.2f, 0.17f, 0.36f});
    Vector2 corner{0, static_cast<float>(height)};
    for (const std::string& clip : rows) {
        corner = {0, corner.y - room.y * scale};
        for (int moment = 0; moment < moments; ++moment, corner.x += room.x * scale) {
            figure->Clear();  // else it melts out of the clip before
            const EntryRef entry = figure->Play(clip, false);
            if (!entry) break;
            // Stops short of the clip's end: a length of 2 gives 0, 0.2 and so on up to 1.8.
            entry->time = entry->length * static_cast<float>(moment) / moments;
            // Taking off the box's minimum puts its corner one margin inside the cell, wherever
            // the figure's origin lies.
            const Vector2 place = corner + (data.box.Size() * margin - data.box.min) * scale;
            figure->Draw(painter, Transform2D::Of(place, 0, {scale, scale}));
        }
    }
    object->Destroy();
    return painter.Read().Save(file);
}

}  // namespace lamp
