/*
 * Checks the texts and gauges drawn over the actors: that damage numbers return to the pool and
 * survive a change of scene, that a plain label fits its plate and fades, and that a health bar
 * copes with odd values.
 */
#include "battle/BattleTest.h"
#include "lampwright/battle/DamageTextManager.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/core/CObjectPoolManager.h"

namespace lamp {
namespace {

// What is drawn over the actors.
struct FieldTextTest : BattleTest {
    // Both roots are searched, as pooled objects may live outside the scene. Idle ones must not
    // count, for the tests expect 0 after a fade.
    static size_t Numbers() {
        return mainLoop.SceneRoot().AllBelow<UIDamageText>().size() +
               mainLoop.SurvivingRoot().AllBelow<UIDamageText>().size();
    }
};

TEST_F(FieldTextTest, NumbersOfALeftBattleAreNotUsedInTheNext) {
    for (int battle = 0; battle < 2; ++battle) {
        ClearField();
        Pass(2);
        ASSERT_EQ(Numbers(), 0u);
        damageTexts.ShowDamageText({}, 5, false, {});
        Pass(2);
        EXPECT_EQ(Numbers(), 0u) << "idle again";
        // These three are still showing when the scene is left. If the pool handed them out again,
        // the second round would not count three.
        for (int i = 0; i < 3; ++i) damageTexts.ShowDamageText({}, 5, false, {});
        EXPECT_EQ(Numbers(), 3u) << "in battle " << battle;
        LoadScene("TitleScene");
        Pass(1);
        EnterBattle();
    }
}

TEST_F(FieldTextTest, APlainTextLiesOnItsPlateAndFades) {
    const auto label = ObjectPool().GetObject<UI_DamageText>(ResourceType::FieldUI, "UI_DamageText");
    label->Initialize("Dodged", true);
    EXPECT_EQ(label->DamageText->text, "Dodged");
    EXPECT_GT(label->GetLabelWidth(), 0);
    EXPECT_GT(label->BackImage->LocalScale().x, label->GetLabelWidth());
    // Half a second lies within the life of the label, one and a half beyond it.
    Pass(0.5);
    EXPECT_TRUE(label->Object().IsActive());
    Pass(1);
    EXPECT_FALSE(label->Object().IsActive()) << "idle again";
}

TEST_F(FieldTextTest, ABarWithoutHealthIsEmpty) {
    const Ref<UIHPBar> bar = SceneObject::Create("Bar")->Add<UIHPBar>();
    bar->gaugeImage = SceneObject::Create("Gauge")->Add<Image>();
    // Dividing by a maximum of 0 would give infinity or no number at all, and negative health a
    // negative fill. These must come out as 0, while 5 of 10 gives 0.5.
    for (const auto& [hp, most, fill] : {std::tuple(0., 0., 0.f), {5, 0, 0}, {5, 10, 0.5f}, {-5, 10, 0}}) {
        bar->SetHPBarGauge(hp, most, 0);
        EXPECT_EQ(bar->gaugeImage->fill, fill) << hp << " of " << most;
    }
}

}  // namespace
}  // namespace lamp
