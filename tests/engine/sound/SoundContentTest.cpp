/*
 * Looks up a recipe for each sound name in its lists and checks the recipes and the samples made
 * from them. Effects are synthesised one by one and must be short, loud enough, not cut off and
 * nearly silent at their end. Music is judged by its recipe, and one piece is also synthesised to
 * compare its two ends, since it plays in a loop.
 */
#include <algorithm>

#include "engine/sound/SoundClip.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

// What the game asks for.
const std::vector<std::string> music{
    "Title",          "Stage",         "Dungeon_Tower",   "Dungeon_WorldBoss", "Dungeon_Wave",
    "Dungeon_Weapon", "Dungeon_Suit",  "Dungeon_Wing",    "Dungeon_Skill",     "Dungeon_Arena",
    "CutScene",       "CutScene_Fire", "GuildRaid_Rabbit"};
const std::vector<std::string> effects{
    "Click",          "Summon",         "Popup",          "LevelUp",           "Gain",
    "NormalAttack_1", "NormalAttack_2", "NormalAttack_3", "FeverNormalAttack", "CutScene_Popup"};
// Each name is joined to its folder's path as it stands, so its spelling has to match the recipe's
// letter by letter.
const std::vector<std::string> skills{"Fire_1_Awkening1",
                                      "Fire_1_Awkening4",
                                      "Fire_2_start",
                                      "Fire_3",
                                      "Fire_3_Awakening2",
                                      "Fire_3_Awakening5",
                                      "Fire_4",
                                      "Water_1",
                                      "Water_2",
                                      "Water_3",
                                      "Water_4",
                                      "Water_4_Awakening",
                                      "Holy_1_1",
                                      "Holy_1_2",
                                      "Holy_1_3",
                                      "Holy_1_4",
                                      "Holy_2",
                                      "Holy_2_1",
                                      "Holy_2_2",
                                      "Holy_3",
                                      "Holy_4",
                                      "Holy_4_1",
                                      "Dark_1",
                                      "Dark_2",
                                      "Dark_3_Heart",
                                      "Dark_3_Knife",
                                      "Dark_4",
                                      "VorqSkill",
                                      "VorqSkill2"};

using SoundContent = EngineTest;

// Hands the samples back after its own checks, so that callers can look at the ends without
// synthesising again.
SoundSamples ExpectClean(const SoundRecipe& recipe) {
    const SoundSamples samples = Synthesise(recipe);
    EXPECT_NEAR(samples.Length(), recipe.length, 0.001) << recipe.name;
    const auto [low, high] = std::minmax_element(samples.values.begin(), samples.values.end());
    EXPECT_GT(*high, 5000) << recipe.name << " is hardly heard";
    // A 16-bit sample reaches 32767, so a peak below 30000 leaves headroom. The comparison is made
    // in int, where even -(-32768) fits.
    EXPECT_LT(std::max<int>(*high, -*low), 30000) << recipe.name << " is cut off at the top";
    return samples;
}

TEST_F(SoundContent, EveryEffectIsThereShortAndClean) {
    // A missing recipe ends only this call of the lambda: the rest of its list is skipped, but the
    // other list is still checked.
    const auto check = [](const std::string& path, const std::vector<std::string>& names, double longest) {
        for (const std::string& name : names) {
            const SoundRecipe* recipe = FindSoundRecipe(path + name);
            ASSERT_TRUE(recipe) << name;
            EXPECT_LT(recipe->length, longest) << name;
            // The last value must stay below 60 of 32767, close to silence.
            EXPECT_LT(std::abs(ExpectClean(*recipe).values.back()), 60) << name << " breaks off";
        }
    };
    check("Sound/EffectSound/", effects, 5);
    check("Sound/EffectSound/Skill/", skills, 6);
}

TEST_F(SoundContent, EveryPieceOfMusicIsThereAndLoops) {
    for (const std::string& name : music) {
        const SoundRecipe* recipe = FindSoundRecipe("Sound/BGM/" + name);
        ASSERT_TRUE(recipe) << name;
        EXPECT_TRUE(recipe->isMusic) << name;
        EXPECT_GE(recipe->length, 30) << name;
        EXPECT_LE(recipe->length, 60) << name;
    }
    // The loop has already asserted that this recipe exists, so the pointer can be followed.
    const std::vector<int16_t> values = ExpectClean(*FindSoundRecipe("Sound/BGM/Title")).values;
    // The values of two channels alternate, so the last but one belongs to the same channel as the
    // first.
    EXPECT_LT(std::abs(values.front() - values[values.size() - 2]), 300) << "it clicks where it begins again";
}

}  // namespace
}  // namespace lamp
