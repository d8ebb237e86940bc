/*
 * Draws the chosen pictures and saves them on one sheet of fixed width. Add gives each its place
 * at once, but the height is known only when Whole closes the last row, so the pixels wait in
 * places until then.
 */
#include "engine/drawing/PictureSheet.h"

#include "engine/base/Log.h"
#include "engine/drawing/Pictures.h"

namespace lamp {

namespace {

// Pictures from left to right, in rows as high as their highest one.
class Sheet {
 public:
    static constexpr int width = 1600, gap = 8, largest = 512;

    void Add(const Picture& picture) {
        const float longest = std::max(picture.Size().x, picture.Size().y);
        // Shrinks only: 1024 becomes 512, smaller ones keep their size.
        Pixels drawn = picture.Draw(std::min(1.f, largest / longest));
        // Comes before rowHeight grows, as NextRow moves down by the height of the finished row.
        if (x + drawn.Width() + gap > width) NextRow();
        rowHeight = std::max(rowHeight, drawn.Height());
        places.push_back({x, y, std::move(drawn)});
        x += places.back().pixels.Width() + gap;
    }

    Pixels Whole() {
        // Leaves y as the full height: one picture 100 high gives 8 + 100 + 8 = 116.
        NextRow();
        Pixels whole(width, y);
        for (int row = 0; row < y; ++row)
            for (int column = 0; column < width; ++column) {
                static constexpr uint8_t dusk[] = {62, 56, 96, 255};
                std::copy_n(dusk, 4, whole.At(column, row));
            }
        for (const Place& place : places) whole.Put(place.pixels, place.x, place.y);
        return whole;
    }

 private:
    struct Place {
        int x, y;
        Pixels pixels;
    };
    void NextRow() {
        x = gap;
        y += rowHeight + gap;
        rowHeight = 0;
    }
    std::vector<Place> places;
    int x = gap, y = gap, rowHeight = 0;
};

}  // namespace

bool SavePictureSheet(const std::filesystem::path& file, std::string_view filter) {
    Sheet sheet;
    for (const std::string& name : pictures.Names())
        if (name.find(filter) != name.npos) sheet.Add(*pictures.Find(name));
    return sheet.Whole().Save(file);
}

}  // namespace lamp
