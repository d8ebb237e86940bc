/*
 * Runs the clips of a figure and draws it part by part in its current skin. Setters and Play
 * change the player or mark the look as outdated; Advance moves the player on, and DrawParts
 * dresses the figure if needed, takes the pose and paints. Names of skin and clip are remembered,
 * so they can be set before the figure they belong to. The pose and the count of running advances
 * are shared by all figures, so figures must be advanced and drawn on one thread.
 */
#include "engine/figures/FigureBody.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/figures/FigurePose.h"

namespace lamp {
namespace {

// DrawParts fills it, and IsWhole and DrawSparks read it, so it holds only within one DrawParts
// call.
FigurePose pose;  // of the figure that is being drawn
// Above 0 while the player of some figure moves on, which is how Play knows that an event handler
// called it.
int advancing = 0;

// A value of 0.2 with part 0.5 becomes 0.2 + 0.8 * 0.5 = 0.6. Opacity stays.
void Whiten(Paint& paint, float part) {
    const auto towardsWhite = [part](float& value) { value += (1 - value) * part; };
    for (Colour* colour : {&paint.colour, &paint.tint}) {
        towardsWhite(colour->r);
        towardsWhite(colour->g);
        towardsWhite(colour->b);
    }
}

}  // namespace

// Never null, so callers can ask for parts and skins before a figure is set.
const FigureData& FigureBody::Data() const {
    static const FigureData nothing;
    return player.Data() ? *player.Data() : nothing;
}

void FigureBody::SetFigure(const std::string& name) {
    // Comes first, since skin and clip are looked up by name in the new data.
    player.SetData(FigureData::Load(name));
    isDressed = false;
    if (!startSkin.empty()) SetSkin(startSkin);
    if (!startClip.empty()) Play(startClip, isStartLooping);
}

void FigureBody::SetClip(const std::string& name) {
    startClip = name;
    Play(name, isStartLooping);
}

void FigureBody::SetLooping(bool on) {
    isStartLooping = on;
    // Reaches the running clip too, so it works after SetClip as well as before.
    if (Current()) Current()->isLooping = on;
}

EntryRef FigureBody::Play(std::string_view name, bool loop) {
    // Makes Advance skip the rest of this frame. Otherwise a clip begun by another figure's
    // handler would lose its first moments or not, depending on which figure is advanced first.
    if (advancing > 0) restsInFrame = clock.FrameCount();
    player.timeScale = timeScale;
    return player.Play(name, loop);
}

void FigureBody::Queue(std::string_view name, bool loop, float delay) {
    player.Queue(name, loop, delay);
}

void FigureBody::Clear() {
    player.Clear();
}

void FigureBody::Advance(float seconds) {
    if (restsInFrame == clock.FrameCount()) return;
    player.timeScale = timeScale;
    ++advancing;
    player.Advance(seconds);
    --advancing;
}

void FigureBody::SetSkin(const SkinRef& to) {
    skin = to;
    isDressed = false;
}

void FigureBody::SetSkin(const std::string& name) {
    startSkin = name;
    SetSkin(Data().Skin(name));
}

void FigureBody::Dress() const {
    // One entry for each part in the order of the parts, so an index into Data().parts or the pose
    // is valid here too.
    worn.clear();
    for (const FigureSkin::Look& look : Data().Dressed(skin.get()))
        worn.push_back({pictures.Find(*look.picture), look.colour, look.size});
    isDressed = true;
    wholeFor = 0;
}

// All parts are asked for at once; what a clip shows later may come later.
bool FigureBody::IsWhole(Painter& painter, const Transform2D& toScreen) const {
    // Once whole, the figure is no longer held back in this edition, even if a clip brings in a
    // part whose picture isn't ready.
    if (wholeFor == painter.Edition()) return true;
    bool isWhole = true;
    for (size_t i = 0; i < worn.size(); ++i) {
        const FigurePose::Part& part = pose.Parts()[i];
        if (worn[i].picture && part.opacity > 0 &&
            !painter.HasSprite(*worn[i].picture, toScreen * part.place))
            isWhole = false;
    }
    if (isWhole) wholeFor = painter.Edition();
    return isWhole;
}

void FigureBody::DrawParts(Painter& painter, const Transform2D& toScreen, const Paint& paint) const {
    if (!player.Data()) return;
    if (!isDressed) Dress();
    // Must come before IsWhole and DrawSparks, or they would see the figure drawn before this one.
    pose.Take(player);
    const Transform2D facing = toScreen * Transform2D::Of({}, 0, {scaleX, 1});
    // Nothing is drawn until every visible part is there, so a figure never appears in pieces.
    if (!IsWhole(painter, facing)) return;
    DrawSparks(painter, facing, paint, true);
    for (const int i : Data().drawOrder) {
        const FigurePose::Part& part = pose.Parts()[i];
        if (!worn[i].picture || part.opacity <= 0) continue;
        Paint own = paint;
        own.colour = own.colour * worn[i].colour;
        own.colour.a *= std::min(part.opacity, 1.0f);
        own.isLight = Data().parts[i].isGlowing;
        if (own.isLight) {
            // Black stays black: a glowing part takes neither the figure's tint nor its whitening.
            own.tint = {0, 0, 0, 1};
        } else if (part.glow > 0) {
            Whiten(own, std::min(part.glow, 1.0f));
        }
        // The skin's size is applied innermost, so it scales the picture about the part's origin
        // without moving the part.
        painter.DrawSprite(*worn[i].picture,
                           facing * part.place * Transform2D::Of({}, 0, {worn[i].size, worn[i].size}), own);
    }
    DrawSparks(painter, facing, paint, false);
}

void FigureBody::DrawSparks(Painter& painter, const Transform2D& toScreen, const Paint& paint,
                            bool behind) const {
    for (const FigurePose::Spark& spark : pose.Sparks()) {
        const Picture* picture = spark.spray->Shown();
        // Called twice for each figure, before and after the parts; each call draws only its own
        // side.
        if (spark.spray->isBehind != behind || !picture) continue;
        Colour colour = paint.colour * spark.spray->colour;
        colour.a *= std::min(spark.opacity, 1.0f);
        painter.DrawSprite(*picture, toScreen * spark.place, {colour, {0, 0, 0, 1}, spark.spray->isGlowing});
    }
}

}  // namespace lamp
