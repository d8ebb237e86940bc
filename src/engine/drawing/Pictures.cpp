/*
 * Finds pictures by name and draws them on demand. The first lookup with a name builds the shared
 * source; each picture found is then kept, so later lookups give the same pointer. A picture holds
 * only a reference to that source and asks it for its atlas and pixels.
 */
#include "engine/drawing/Pictures.h"

#include "engine/Assets.h"
#include "engine/drawing/PictureSource.h"

namespace lamp {

Pictures pictures;

Picture::Picture(std::string name, const PictureSource& source) : name(std::move(name)), source(source) {
    source.Describe(*this);
}

Picture::~Picture() = default;

const std::string& Picture::Atlas() const {
    return source.Find(name)->atlas;
}

Pixels Picture::Draw(float scale) const {
    return source.Draw(*this, std::max(1, ToInt(std::ceil(size.x * scale))),
                       std::max(1, ToInt(std::ceil(size.y * scale))));
}

float Picture::Opacity(float u, float v) const {
    if (u < 0 || v < 0 || u > 1 || v > 1) return 0;
    constexpr float sideForTouches = 128;
    // Drawn once, at most 128 pixels on the longer side: 512 by 256 gives a scale of 0.25 and a
    // copy of 128 by 64. The scale never exceeds 1.
    if (!touched)
        touched = std::make_unique<Pixels>(Draw(std::min(1.f, sideForTouches / std::max(size.x, size.y))));
    const int x = std::min(touched->Width() - 1, ToInt(u * touched->Width()));
    // Rows run from the top but v from the bottom, hence 1 - v. The min keeps v = 0 in the last
    // row.
    const int y = std::min(touched->Height() - 1, ToInt((1 - v) * touched->Height()));
    return touched->At(x, y)[3] / 255.f;
}

Pictures::Pictures() = default;
Pictures::~Pictures() = default;

const Picture* Pictures::Find(std::string_view name) {
    if (name.empty()) return nullptr;
    if (!source) source = std::make_unique<PictureSource>(assets.Folder() / "pictures");
    const std::string key(name);
    if (const auto found = known.find(key); found != known.end()) return found->second.get();
    // A miss is not kept, so the source is asked again next time.
    if (!source->Find(name)) return nullptr;
    return known.emplace(key, std::make_unique<Picture>(key, *source)).first->second.get();
}

const Picture* Pictures::Find(std::string_view name, std::string_view atlas) {
    const Picture* found = Find(name);
    return found && found->Atlas() == atlas ? found : nullptr;
}

std::vector<std::string> Pictures::Names() {
    Find("any");  // the lists are read when the first picture is asked for
    return source->Names();
}

}  // namespace lamp
