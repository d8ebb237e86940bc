#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/FollowingScreen.h"

namespace lamp {

// A button of the event column: what there is of it comes and goes with the event, and closes the gap.
class EventButton : public FollowingScreen<Component> {
 public:
    Ref<lamp::Button> button;
    Ref<Rect> content;
    Event<> OnChangeContent;  // shown or hidden

    bool IsActiveContent() const { return content->Object().IsActive(); }
    virtual void Setup() {}
    virtual void SetActiveContent(bool isActive);
    virtual void OnClickButton() {}

    void Created() override;
    void LateFrame() override;

 protected:
    virtual void CheckTime() {}  // now and then

 private:
    float width = 0;  // while it is shown
};

}  // namespace lamp
