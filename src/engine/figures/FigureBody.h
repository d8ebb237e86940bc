#pragma once
#include <string>
#include <vector>

#include "engine/Event.h"
#include "engine/drawing/Painter.h"
#include "engine/figures/FigurePlayer.h"

namespace lamp {

// What a figure in the world and one in the interface have in common: clips, skins and their events.
class FigureBody : private FigureListener {
 public:
    // Replaces what runs, the same clip too, from its first moment; also while hidden. None, and nothing
    // changes, when there is no such clip.
    EntryRef Play(std::string_view name, bool loop);
    // Begins so many seconds after the running clip, or its running loop, has ended.
    void Queue(std::string_view name, bool loop, float delay = 0);
    void Clear();  // no clip; the figure stands as it was set up
    const EntryRef& Current() const { return player.Current(); }  // the last one played, completed or not

    float timeScale = 1;  // of every clip, times that of its entry
    float scaleX = 1;     // where it faces: -1 or 1

    // Raised in the order of a clip's moments, however long a frame is; an interrupted clip never completes.
    Event<const FigureEntry&> OnStart;
    Event<const FigureEntry&, const std::string&> OnEvent;
    Event<const FigureEntry&> OnComplete;

    const FigureData& Data() const;
    void SetFigure(const std::string& name);  // the kind of figure, by its name in assets/figures

    void SetSkin(const SkinRef& to);  // none: the default look
    void SetSkin(const std::string& name);
    const SkinRef& Skin() const { return skin; }
    void ResetSlots() { isDressed = false; }  // shows what was changed in the skin that it wears

    // What a template presets: the clip that runs from the start, looping unless said otherwise.
    void SetClip(const std::string& name);
    void SetLooping(bool on);

 protected:
    ~FigureBody() = default;
    void Advance(float seconds);
    void DrawParts(Painter& painter, const Transform2D& toScreen, const Paint& paint) const;

 private:
    struct Worn {
        const Picture* picture = nullptr;
        Colour colour;
        float size = 1;
    };

    void ClipStarted(const FigureEntry& entry) override { OnStart.Raise(entry); }
    void ClipPassed(const FigureEntry& entry, const std::string& event) override {
        OnEvent.Raise(entry, event);
    }
    void ClipCompleted(const FigureEntry& entry) override { OnComplete.Raise(entry); }
    void Dress() const;
    bool IsWhole(Painter& painter, const Transform2D& toScreen) const;
    void DrawSparks(Painter& painter, const Transform2D& toScreen, const Paint& paint, bool behind) const;

    FigurePlayer player{*this};
    SkinRef skin;
    std::string startClip, startSkin;
    bool isStartLooping = true;
    int64_t restsInFrame = -1;       // a clip that a figure's handler began moves from the next frame on
    mutable std::vector<Worn> worn;  // by part; found when it is first drawn
    mutable bool isDressed = false;
    mutable uint16_t wholeFor = 0;  // the edition of the painter that has drawn all of this look
};

}  // namespace lamp
