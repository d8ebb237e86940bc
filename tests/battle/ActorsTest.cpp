/*
 * Checks the drawn material against what the battle will ask of it: the clips and events of actors
 * and effects, and the seams between the pictures of each world. No fight is run. The charts are
 * read from the game's data folder and say which monsters, auras and worlds there are, so a new
 * row is tested without a change here. Make copies an object from the assets and ExpectClips
 * compares its figure with a list of words.
 */
#include "engine/drawing/Pictures.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/MonsterBase.h"
#include "lampwright/battle/Player.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

// What the battle makes its actors and scenery of.
class ActorsTest : public EngineTest {
 protected:
    // Fills a set of tables of this test's own, straight from the files, so neither a login nor a
    // backend is needed.
    void SetUp() override {
        EngineTest::SetUp();
        ReadChartFolder(charts, assets.GameData() / "charts", [](const auto&, const auto&) {});
    }
    // Works on a copy, as the battle does, and returns an empty Ref when there is no object to
    // copy, so that the caller can assert on it.
    template <class T>
    static Ref<T> Make(ResourceType kind, const std::string& key) {
        const auto object = SceneObject::Copy(CAssetBundleManager::Instance()->GetResource(kind, key));
        return object ? object->Get<T>() : Ref<T>();
    }
    // "attack:damage": a clip with an event that a state waits for. One without length would never end.
    static void ExpectClips(const std::string& who, const Ref<Figure>& figure, const std::string& clips) {
        // Each word is a clip, with an event after the colon if one is needed. "attack_1:damage
        // attack_1:trail" thus looks at the same clip twice, once for each event. A missing clip
        // ends this list only; the caller goes on with its next one.
        for (const std::string& word : Split(clips, " ")) {
            const std::vector<std::string> parts = Split(word, ":");
            const FigureClip* clip = figure->Data().Clip(parts[0]);
            ASSERT_TRUE(clip && clip->length > 0) << who << " " << parts[0];
            if (parts.size() == 1) continue;
            EXPECT_TRUE(std::any_of(clip->events.begin(), clip->events.end(),
                                    [&](const auto& event) { return event.name == parts[1]; }))
                << who << " " << word;
        }
    }

    ChartTables charts;
};

// Shared by the hero and the rivals. The attack clips carry two events each, one for the blow and
// one for the trail drawn with it.
constexpr const char* heroClips =
    "idle move dash_start dash_end attack_1:damage attack_1:trail attack_2:damage attack_2:trail "
    "attack_3:damage attack_3:trail dead";

TEST_F(ActorsTest, EveryActorHasTheClipsThatItsStatesPlay) {
    const Ref<Player> hero = Make<Player>(ResourceType::Character, "Player");
    ASSERT_TRUE(hero && hero->FeverSA && hero->WeaponAuraSA && hero->Follow && hero->ShadowRenderer);
    ExpectClips("hero", hero->SA, heroClips);
    ExpectClips("fever", hero->FeverSA, "start animation end");
    ExpectClips("weapon aura", hero->WeaponAuraSA, "level_1 level_2 level_3 level_4 level_5 level_6 level_7");
    // There has to be one aura object for each row of the chart, no more and no fewer.
    EXPECT_EQ(hero->Auras.size(), charts.Table(AuraItemDataList).size());

    for (const auto& [id, row] : charts.Table(DicMonsterData)) {
        const Ref<MonsterBase> monster = Make<MonsterBase>(ResourceType::Character, row->Resource);
        ASSERT_TRUE(monster && monster->SA) << row->Resource;
        // Great ones that stand still have states of their own; a rival fights like a hero.
        if (row->Monster_Detection_Type == MonsterDetectionType::Stop) continue;
        // A monster without a type is a rival and runs through the hero's states, dashes and three
        // attacks included; the others need five clips.
        const bool isRival = row->Monster_Type == MonsterType::None;
        ExpectClips(row->Resource, monster->SA, isRival ? heroClips : "idle move attack:damage hit dead");
    }
}

TEST_F(ActorsTest, EveryEffectEnds) {
    const auto trail = Make<AttackTrailEffect>(ResourceType::Effect, "AttackTrailEffect");
    ExpectClips("trail", trail->SA, "attack_1 attack_2 attack_3");
    ExpectClips("fever trail", trail->FeverAttackSA, "attack_1 attack_2 attack_3");
    // The burst is the one effect here that also deals a blow, so its clip needs the event besides
    // a length.
    ExpectClips("burst", Make<FeverAppearEffect>(ResourceType::Effect, "FeverAppearEffect")->SA,
                "start_attack:damage");
    ExpectClips("after-image", Make<DummyPlayerObj>(ResourceType::Effect, "DummyPlayerObj")->SA,
                "dash_start");
    const auto hit = Make<HitEffect>(ResourceType::Effect, "HitEffect");
    // The kind is put into all three names: fire gives hit_fire, hit_fire2 and hit_fire3.
    for (const char* kind : {"physical", "fire", "ice", "light", "dark"})
        ExpectClips("hit", hit->SA, Format("hit_{0} hit_{0}2 hit_{0}3", kind));
}

// Compares the lowest row of the upper picture with the top row of the lower one and returns the
// greatest gap in any of the three colour channels. Pixels of (120, 80, 40) and (123, 79, 46)
// differ by 3, 1 and 6, which gives 6. The loop runs over the upper picture's width, so both must
// be equally wide.
int Difference(const Pixels& above, const Pixels& below) {
    int most = 0;
    for (int x = 0; x < above.Width(); ++x)
        for (int channel = 0; channel < 3; ++channel)
            most =
                std::max(most, std::abs(above.At(x, above.Height() - 1)[channel] - below.At(x, 0)[channel]));
    return most;
}

// The three pictures of a world are stacked, and people fight on the one in the middle.
TEST_F(ActorsTest, EveryWorldIsOnePictureWithRoomForAFight) {
    constexpr float scale = 0.1f;
    constexpr int unseen = 8;  // of 255, between rows of ten pixels
    for (const CWorldData* world : ValuesOf(charts.Table(DicWorldData))) {
        const std::string& name = world->World_Resource;
        const Picture* up = pictures.Find(name + "_Up", "BgAtlas");
        const Picture* middle = pictures.Find(name, "BgAtlas");
        const Picture* down = pictures.Find(name + "_Down", "BgAtlas");
        ASSERT_TRUE(up && middle && down) << name;
        // The size is measured in units of the world, not in pixels: at least 20 wide and 3.5
        // high.
        EXPECT_GE(middle->WorldSize().x, 20) << name;
        EXPECT_GE(middle->WorldSize().y, 3.5) << name;
        // Asserted and not just expected, since Difference reads both rows up to the same x.
        ASSERT_EQ(up->WorldSize().x, middle->WorldSize().x) << name;
        ASSERT_EQ(down->WorldSize().x, middle->WorldSize().x) << name;
        // Drawn once and used for both seams, as the lower edge's partner above and the upper
        // edge's partner below.
        const Pixels ground = middle->Draw(scale);
        EXPECT_LE(Difference(up->Draw(scale), ground), unseen) << name;
        EXPECT_LE(Difference(ground, down->Draw(scale)), unseen) << name;
    }
}

}  // namespace
}  // namespace lamp
