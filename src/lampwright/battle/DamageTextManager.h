#pragma once
#include <array>
#include <deque>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "lampwright/battle/Damage.h"

namespace lamp {

// One number that pops, rises and fades. It is used again and again with the one sequence of its own.
class UIDamageText : public Component {
 public:
    Ref<Rect> content;
    Ref<Text> criticalText;
    Ref<Image> criticalImage, vorqriticalImage, zelriticalImage;
    Ref<Row> hlg;
    Ref<Text> damageText;
    std::vector<TextGradient> colorGradients;  // by Look
    Sequence sequence;

    void ShowDamageText(double damageAmount, bool isDamagedPlayer, const Critical& critical);
    void Return();
    float GetLabelWidth() const { return damageText ? damageText->PreferredWidth() : -1; }

 private:
    enum Look { Plain, TopCritical, Vorqritical, HeroHurt, HeroHealed, Zelritical };
    void Wear(Look look);
    void LayOut();
    void ShowBadge(const Ref<Image>& badge, float opacity);
    void BuildMotion();
    std::vector<Ref<Arranger>> arrangers;
};

// A plain text on a plate that pops, rises and fades: for what has no badges and tiers.
class UI_DamageText : public Component {
 public:
    Ref<SceneObject> BackImage;
    Ref<Text> DamageText;
    std::vector<TextGradient> colorGradients;  // over a monster, over anybody else
    Sequence sequence;

    void Initialize(const std::string& text, bool isDamagedMonster);
    void Return();
    float GetLabelWidth() const { return DamageText ? DamageText->PreferredWidth() : -1; }
};

// The numbers over whoever is hit: a hundred at the most, the oldest idle one first.
class DamageTextManager {
 public:
    static constexpr size_t limitCount = 100;

    void ShowDamageText(Vector2 pos, double damage, bool isDamagedPlayer, const Critical& critical);
    void ReturnDamageText(const Ref<UIDamageText>& text);
    void Release();

 private:
    Ref<UIDamageText> TakeIdle();
    std::deque<Ref<UIDamageText>> inactiveDamageTexts;
    std::vector<Ref<UIDamageText>> activeDamageTexts;
};

extern DamageTextManager damageTexts;

}  // namespace lamp
