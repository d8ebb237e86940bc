#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <vector>

#include "engine/Component.h"

namespace lamp {

// A screen, tab or card that listens to others only while it is shown: said once in Created, it holds for
// good.
//
//     class GoldPanel : public FollowingScreen<CUIPanelBase> {
//         void Created() override {
//             Follow(Items(), &CItemManager::OnAddItem, &GoldPanel::HandleGoodsChange);
//         }
template <class Base>
class FollowingScreen : public Base {
 public:
    void Enabled() override {
        Base::Enabled();
        for (const auto& follow : followed) follow(true);
    }
    void Disabled() override {
        for (const auto& follow : followed) follow(false);
        Base::Disabled();
    }

 protected:
    template <std::derived_from<Entity> Source, class Owner, class Event, class Self, class... Params>
    void Follow(Source& source, Event Owner::*event, void (Self::*method)(Params...)) {
        Begin([this, source = Ref<Source>(&source), event, method](bool on) {
            if (source) Listen((*source).*event, method, on);
        });
    }
    template <class Source, class Owner, class Event, class Self, class... Params>
    void Follow(const std::shared_ptr<Source>& source, Event Owner::*event, void (Self::*method)(Params...)) {
        Begin([this, source, event, method](bool on) { Listen((*source).*event, method, on); });
    }

 private:
    template <class Event, class Self, class... Params>
    void Listen(Event& event, void (Self::*method)(Params...), bool on) {
        Self* self = static_cast<Self*>(this);
        if (on)
            event.Add(self, method);
        else
            event.Remove(self, method);
    }
    void Begin(std::function<void(bool)> follow) {
        follow(true);
        followed.push_back(std::move(follow));
    }
    std::vector<std::function<void(bool)>> followed;
};

}  // namespace lamp
