#pragma once
#include <string>
#include <vector>

#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

namespace lamp {

// A short text that stands still for a moment, then rises and fades. Shown again, it starts afresh.
class UIInGameAlertMessage : public Component {
 public:
    Ref<Image> BGImage;
    Ref<Text> MsgText;
    float curTime = 0, showTimeLength = 0, fadeOutTimeLength = 0;
    float moveDistance = 100, moveSpeed = 0;
    Vector2 anchoredPosition;
    Colour originalBackgroundColor, originalTextColor;
    bool isMove = false;

    void ShowMsg(const std::string& msg, float showTime, float fadeOutTime);
    void Created() override;
    void LateFrame() override;
};

// The same for a change of combat power: the new value, and the change behind an arrow.
class UIInGameCombatPowerAlertMessage : public Component {
 public:
    Ref<Image> bgImage;
    Ref<Rect> content, msgRect;
    Ref<Text> msgText;
    float curTime = 0, showTimeLength = 0, fadeOutTimeLength = 0;
    float moveDistance = 100, moveSpeed = 0;
    Vector2 anchoredPosition;
    Colour originalBackgroundColor, originalTextColor;
    bool isMove = false;

    void ShowMsg(double curValue, double changedValue, float showTime, float fadeOutTime);
    void Created() override;
    void LateFrame() override;
};

// Both kinds, each a ring of a few: the oldest is taken over when all are showing. Of several, one is seen.
class InGameAlertMessagePanel : public Component {
 public:
    std::vector<Ref<UIInGameAlertMessage>> UIInGameAlertMessageList;
    std::vector<Ref<UIInGameCombatPowerAlertMessage>> uiInGameCombatPowerAlertMessageList;
    float ShowTimeLength = 1.5f, FadeOutTimeLength = 0.2f;

    void ShowMsg(const std::string& msg);
    void ShowCombatPowerMsg(double curValue, double changedValue);
    Ref<UIInGameAlertMessage> GetInactiveAlertMsg();
    Ref<UIInGameCombatPowerAlertMessage> GetInactiveCombatPowerAlertMsg();

    void Started() override;
    void LateFrame() override;
};

}  // namespace lamp
