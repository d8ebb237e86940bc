/*
 * Shows the numbers and texts that pop up over fighters. The manager takes an idle number or asks
 * the pool for a new one, places it, lets it dress itself and lists it as active; when its motion
 * ends, the number hands itself back and is switched off until the next hit. Because the numbers
 * are reused, each showing must reset whatever the last one changed. The plain text goes by
 * another way: it builds a new motion each time and returns straight to the object pool.
 */
#include "lampwright/battle/DamageTextManager.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CObjectPoolManager.h"

namespace lamp {

DESCRIBE(UIDamageText, Component, content, criticalText, criticalImage, vorqriticalImage, zelriticalImage,
         hlg, damageText, colorGradients)

DESCRIBE(UI_DamageText, Component, BackImage, DamageText, colorGradients)

DamageTextManager damageTexts;

void UIDamageText::Wear(Look look) {
    // A look without a gradient in the list keeps the gradient worn before.
    if (static_cast<size_t>(look) >= colorGradients.size()) return;
    criticalText->gradient = damageText->gradient = colorGradients[look];
}

void UIDamageText::ShowBadge(const Ref<Image>& shown, float opacity) {
    // An empty reference matches no badge, so all three go dark, as for the hero.
    for (const Ref<Image>& badge : {criticalImage, vorqriticalImage, zelriticalImage})
        badge->Object().SetActive(badge == shown);
    if (shown) shown->colour = Colour().WithOpacity(opacity);
}

void UIDamageText::ShowDamageText(double damageAmount, bool isDamagedPlayer, const Critical& critical) {
    // The old motion must not go on changing the colours and the place while they are set anew.
    if (sequence) sequence.Pause();
    hlg->spacing = -0.03f;
    const bool isMultiplied = !isDamagedPlayer && critical.multiple > 1;
    criticalText->text = isMultiplied ? "x" + Number(critical.multiple, "0") : "";
    // The last run faded both texts to nothing.
    criticalText->colour = damageText->colour = {};
    if (isDamagedPlayer) {
        // The sign decides for the hero: 12.3 is a wound and -12.3 is healing. Both read 13, since
        // the number is rounded up without its sign.
        Wear(damageAmount >= 0 ? HeroHurt : HeroHealed);
        ShowBadge({}, 0);
    } else if (critical.kind == CriticalDamageType::Vorqritical) {
        Wear(Vorqritical);
        ShowBadge(vorqriticalImage, 1);
    } else if (critical.kind == CriticalDamageType::Zelritical) {
        Wear(Zelritical);
        ShowBadge(zelriticalImage, 1);
        hlg->spacing = -0.36f;
    } else {
        // A clear badge keeps the number in its place.
        Wear(critical.isCritical ? TopCritical : Plain);
        ShowBadge(criticalImage, critical.isCritical ? 1 : 0);
    }
    content->anchoredPosition = {};
    damageText->text = CGameUtils::ToCurrencyString(std::ceil(std::abs(damageAmount)));
    const bool isQuiet = !isDamagedPlayer && !critical.isCritical;
    Object().SetLocalScale(isQuiet ? Vector3(0.7f, 0.7f, 1) : Vector3(1, 1, 1));
    // Texts, badges and spacing must be final by now, because the arrangers are off again
    // afterwards and would not follow a later change.
    LayOut();
    if (!sequence) BuildMotion();
    sequence.Restart();
}

// Once: a hundred numbers that are arranged in every frame would be most of a battle's work.
void UIDamageText::LayOut() {
    if (arrangers.empty()) arrangers = content->Object().AllBelow<Arranger>(true);
    for (const Ref<Arranger>& each : arrangers) each->SetEnabled(true);
    Rebuild(content);
    for (const Ref<Arranger>& each : arrangers) each->SetEnabled(false);
}

void UIDamageText::BuildMotion() {
    const Ref<SceneObject> moved(&content->Object());
    sequence = Sequence();
    // The pop takes 0.13 seconds and the rise ends at 0.73. The fade starts at 0.2 and lasts until
    // 0.8, which is when the number goes back.
    sequence.Append(Tween(moved, Property::Scale, 1.3f, 0.05f))
        .Append(Tween(moved, Property::Scale, 0.9f, 0.03f))
        .Append(Tween(moved, Property::Scale, 1.f, 0.05f))
        .Append(Tween(moved, Property::PlaceY, 1.5f, 0.6f));
    // The highest badge shines until the number is gone.
    for (const Ref<Component>& faded : {Ref<Component>(criticalText), Ref<Component>(damageText),
                                        Ref<Component>(criticalImage), Ref<Component>(vorqriticalImage)})
        sequence.Insert(0.2f, Tween(faded, Property::Opacity, 0.f, 0.6f));
    sequence.OnComplete({this, &UIDamageText::Return});
}

void UIDamageText::Return() {
    damageTexts.ReturnDamageText(this);
}

void UI_DamageText::Initialize(const std::string& text, bool isDamagedMonster) {
    constexpr float margin = 0.5f, rise = 1;
    const Ref<SceneObject> self(&Object());
    DamageText->text = text;
    DamageText->colour = {};
    DamageText->gradient = colorGradients.at(isDamagedMonster ? 0 : 1);
    // The plate is measured from the label, so the text has to be set first.
    BackImage->SetLocalScale({GetLabelWidth() + margin, 1, 1});
    // The rise ends at a height reckoned from where the object stands now, so the motion cannot be
    // reused, and callers must place the object before they call this.
    sequence.Kill();
    sequence = Sequence();
    sequence.Append(Tween(self, Property::Scale, 1.3f, 0.05f))
        .Append(Tween(self, Property::Scale, 0.9f, 0.03f))
        .Append(Tween(self, Property::Scale, 1.f, 0.05f))
        .Append(Tween(self, Property::Y, self->Position().y + rise, 0.6f))
        .Insert(0.2f, Tween(Ref<Component>(DamageText), Property::Opacity, 0.f, 0.6f))
        .OnComplete({this, &UI_DamageText::Return});
    sequence.Play();
}

void UI_DamageText::Return() {
    ObjectPool().ReturnObject("UI_DamageText", &Object());
}

Ref<UIDamageText> DamageTextManager::TakeIdle() {
    while (!inactiveDamageTexts.empty()) {
        const Ref<UIDamageText> oldest = inactiveDamageTexts.front();
        inactiveDamageTexts.pop_front();
        if (oldest) return oldest;  // else it has ended with its scene
    }
    // Numbers that ended with their scene must not count against the limit. No idle ones are left
    // at this point, so the active ones are all there are; with 100 of them the new hit shows no
    // number.
    std::erase_if(activeDamageTexts, [](const auto& text) { return !text; });
    if (activeDamageTexts.size() >= limitCount) return {};
    return ObjectPool().GetObject<UIDamageText>(ResourceType::FieldUI, "UIDamageText");
}

void DamageTextManager::ShowDamageText(Vector2 pos, double damage, bool isDamagedPlayer,
                                       const Critical& critical) {
    if (settings.GetInt("DamageText", 1) == 0) return;
    const Ref<UIDamageText> text = TakeIdle();
    if (!text) return;
    text->Object().SetActive(true);
    text->Object().ToFront();  // or one that fades would cover it
    text->Object().SetPosition({pos.x + random.Real(-0.5f, 0.5f), pos.y + 2});
    text->ShowDamageText(damage, isDamagedPlayer, critical);
    // Only a listed number can be returned to the idle ones.
    activeDamageTexts.push_back(text);
}

void DamageTextManager::ReturnDamageText(const Ref<UIDamageText>& text) {
    // One that a leaving battle has called back still comes to the end of its motion.
    if (std::erase(activeDamageTexts, text) == 0) return;
    text->Object().SetActive(false);
    inactiveDamageTexts.push_back(text);
}

void DamageTextManager::Release() {
    // Returning a number erases it from the active list, so the loop needs a copy.
    const std::vector<Ref<UIDamageText>> active = activeDamageTexts;
    for (const Ref<UIDamageText>& text : active)
        if (text) ReturnDamageText(text);
    // What remains are empty references, which the loop passed over.
    activeDamageTexts.clear();
}

}  // namespace lamp
