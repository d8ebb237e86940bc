#pragma once
#include <optional>
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"

namespace lamp {

struct CWorldData;

// Why the player can't go there yet; none when he can.
std::optional<std::string> WhyClosed(const CWorldData& world);

// A content in the hall: its picture, its name, and a lock that says what opens it. It points at itself while
// the guide quest leads there.
class WorldCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Text> titleText, lockText;
    Ref<Image> iconImage;
    std::vector<Ref<Image>> placeImages;
    Ref<Rect> lockPanel;
    Ref<UIInGameContentsLockPanel> contentsLockPanel;

    const Ref<lamp::Button>& Button() const { return button; }
    const CWorldData* WorldData() const { return worldData; }
    virtual void Setup(const CWorldData* world);

 protected:
    const CWorldData* worldData = nullptr;

 private:
    void SetupContentsLockPanel();
    bool isContentsLockSetUp = false;
};

// One that costs a ticket, with those that are left.
class UIInGameDungeonCard : public WorldCard {
 public:
    Ref<UIInGameGoodsPanel> goodsPanel;
    void Setup(const CWorldData* world) override;
};

// One that is free to enter, with how far the player is.
class UIInGameContentsCard : public WorldCard {
 public:
    Ref<Text> descText;
    void Setup(const CWorldData* world) override;
};

}  // namespace lamp
