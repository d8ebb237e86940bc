/*
 * Compares the figure files with what the game asks of them. Two tables list names by figure:
 * clips with their events, and skins. The first two tests walk these tables, load the figure of
 * each row and look the names up in it. The third goes the other way: it takes the figures that
 * FigureData can name and checks that the pictures of their parts, sprays and skins exist. Words
 * cuts the lists of the tables apart, and ExpectPicture does the picture check for the third test.
 */
#include <sstream>

#include "engine/drawing/Pictures.h"
#include "engine/figures/FigureData.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

// What the game plays, by figure: clips, each with the events that the game waits for.
struct Needed {
    // The name under which FigureData::Load finds the figure; it also labels the failures of its
    // row.
    const char* figure;
    // Words with blanks between them, each a clip name, then a colon and the events with commas if
    // it has any: "attack_1:trail,damage" is the clip attack_1 that passes trail and then damage.
    // A word without a colon demands a clip with no events at all.
    const char* clips;
};

// Neighbouring string pieces are joined without anything between them, so a piece that is
// continued must end in a blank. Without the one after "dead", the hero's row would ask for a clip
// "deaddead2". To let a clip send one more event, change its row here as well, because the lists
// must match exactly.
constexpr Needed needed[] = {
    {"hero",
     "idle move dash_start dash_end attack_1:trail,damage attack_2:trail,damage attack_3:trail,damage dead "
     "dead2 dead3"},
    {"fever", "start animation end"},
    {"fever_burst", "start_attack:damage"},
    {"weapon_aura", "level_1 level_2 level_3 level_4 level_5 level_6 level_7"},
    {"trail", "attack_1 attack_2 attack_3"},
    {"trail_fever", "attack_1 attack_2 attack_3"},
    {"aura", "idle"},
    {"partner", "idle move attack_1:damage attack_2:damage attack_3:damage"},
    {"monster", "idle move attack:damage attack_1:damage attack_2:damage attack_3:damage hit dead"},
    {"monster_bird", "idle move attack:damage hit dead"},
    {"monster_body", "idle move attack_1:damage attack_2:damage attack_3:damage hit dead"},
    {"monster_underworld", "idle move attack_1:damage attack_2:damage hit dead"},
    {"monster_universe",
     "idle move attack_1:damage attack_2:damage attack_3:damage attack_4:damage attack_5:damage "
     "attack_6:damage hit dead"},
    {"escort", "idle move attack:damage hit dead"},
    {"atlas", "idle move attack:damage hit dead"},
    {"world_boss", "idle move attack:damage hit dead"},
    {"hit_effect", "hit_effect_1 hit_effect_2 hit_effect_3 hit_effect_4 hit_effect_5"},
    {"contest_body", "idle_body hit_body"},
    {"contest_arm", "idle_arm hit_arm"},
    {"contest_earth", "idle_earth hit_earth"},
    {"moon_hare",
     "idle attack1:damage attack_range1:damage attack_range2:damage attack_range3:damage attack2_left:damage "
     "attack2_right:damage dead"},
    {"hit",
     "hit_physical hit_physical2 hit_physical3 hit_fire hit_fire2 hit_fire3 hit_ice hit_ice2 hit_ice3 "
     "hit_light "
     "hit_light2 hit_light3 hit_dark hit_dark2 hit_dark3"},

    {"skill_20001",
     "animation:damage,dot_damage,big_damage animation_awakening_2:damage,dot_damage,big_damage "
     "animation_awakening_4:damage,dot_damage,big_damage animation_awakening_5:damage,dot_damage,big_damage"},
    {"skill_20002_blade", "start end:damage"},
    {"skill_20003_under",
     "animation_under_monster:damage,dot_damage,big_damage "
     "animation_under_monster_awakening_2:damage,dot_damage,big_damage "
     "animation_under_monster_awakening_4:damage,dot_damage,big_damage "
     "animation_under_monster_awakening_5:damage,dot_damage,big_damage"},
    {"skill_20003_upper",
     "animation_upper_monster animation_upper_monster_awakening_4 animation_upper_monster_awakening_5"},
    {"skill_20004", "start attack:damage attack_awakening_3:damage end"},
    {"skill_20005_blade", "animation:damage animation2:damage animation3:damage"},
    {"skill_20006_blade", "animation:damage"},
    {"skill_20007",
     "animation:damage,damage animation_awakening_3:damage,damage animation_awakening_5:damage,damage"},
    {"skill_20008_under", "animation_under_monster:damage animation_under_monster_awakening_3:damage"},
    {"skill_20008_upper", "animation_upper_monster:damage animation_upper_monster_awakening_3:damage"},
    {"skill_20009",
     "animation:damage,dot_damage,big_damage animation_awakening_2:damage,dot_damage,big_damage "
     "animation_awakening_4:damage,dot_damage,big_damage animation_awakening_5:damage,dot_damage,big_damage"},
    {"skill_20010",
     "animation:damage,dot_damage,big_damage animation_awakening_2:damage,dot_damage,big_damage "
     "animation_awakening_4:damage,dot_damage,big_damage animation_awakening_5:damage,dot_damage,big_damage"},
    {"skill_20011", "start start_awakening_5:damage animation:damage end"},
    {"skill_20012", "animation:damage animation_awakening_3:damage"},
    {"skill_20013_circle",
     "start animation end start_awakening_4 animation_awakening_4 end_awakening_4 start_awakening_5 "
     "animation_awakening_5 end_awakening_5"},
    {"skill_20013_bolt", "attack:damage"},
    {"skill_20014",
     "animation:damage,dot_damage,big_damage animation_awakening_1:damage,dot_damage,big_damage "
     "animation_awakening_3:damage,dot_damage,big_damage animation_awakening_5:damage,dot_damage,big_damage"},
    {"skill_20015",
     "start start_awakening_2 animation:damage,dot_damage,big_damage "
     "animation_awakening_4:damage,dot_damage,big_damage animation_awakening_5:damage,dot_damage,big_damage "
     "end"},
    {"skill_20015_reach", "animation"},
    {"skill_20016", "start"},
    {"skill_20016_blade", "animation_1:damage animation_2:damage animation_3:damage"},
    {"skill_20017", "animation:damage,dot_damage,big_damage"},
    {"skill_20018", "animation:damage,dot_damage,big_damage"},
    {"skill_20103", "animation"},
    {"skill_20104_under", "under_animation"},
    {"skill_20104_upper", "upper_animation:damage"},
    {"skill_20105_under", "animation_under_the_monster"},
    {"skill_20105_upper", "animation_upper_the_monster:damage"},
    {"skill_20203", "animation"},
    {"skill_20301", "start end:damage"},
    {"skill_20302_first", "start animation_under_monster end"},
    {"skill_20302_second", "animation_upper_monster:damage"},
    {"skill_20303", "heal:heal"},
    {"skill_20304_body", "animation"},
    {"skill_20304_start", "start"},

    {"reward", "start idle"},
    {"touch", "animation"},
    {"slot_flash", "animation"},
    {"boss_appear", "animation"},
    {"level_up", "animation"},
    {"transform", "start animation end"},
    {"prologue", "SCENE1 SCENE2 SCENE3 SCENE4 SCENE4_ING SCENE4_NO SCENE5_ING SCENE6_NO SCENE6_ING"},
    {"enhance", "success fail"},
    {"awaken", "animation"},
    {"body_tab", "animation fail"},
    {"body_slot", "enhance_stat bodyup_enforce fail"},
    {"atlas_tab", "hit"},
    {"wing", "idle succeed failed"},
    {"grade_flash", "got_A_grade got_S_grade got_SS_grade ing_S_grade ing_SS_grade"},
    {"dungeon_background", "animation"},
    {"result", "clear clear_idle failed failed_idle"},
    {"accessory_pick", "enhance_stat"},
    {"summon", "idle"},
    {"rune_summon", "summon_1 summon_2 summon_3 summon_4 summon_5"},
    {"hot_time", "animation animation_off"},
    {"special_event", "idle"},
    {"excavation", "0per_state 30per_state 60per_state Full_state"},
    {"dice", "roll 1 2 3 4 5 6"},
    {"dice_double", "animation"},
    {"star_slot", "able_stat earn_mini earn_midium earn_large earn_Xlarge"},
    {"star_enhance", "enhance_stat"},
    {"ad_buff", "animation done"},
};

// Skin names that must be found, by figure. They are samples rather than full lists: of a numbered
// series often just some members stand here, such as Monster_1 and Monster_20.
struct Skins {
    const char* figure;
    // Separated by blanks, so a skin name with a blank in it can't be listed. A slash is simply
    // part of the name.
    const char* names;
};

constexpr Skins skins[] = {
    {"hero",
     "Default_0 Weapon/Pole_1 Weapon/Lantern_6 Armor/Apron_1 Armor/Regalia_6 Cap/Apprentice "
     "Glove/Dawnbringer "
     "Shoes/BirthdayCandle Suit/MothDancer Costume/Aurora Wing/Icon_Wing_6001 Wing/Icon_Wing_6020"},
    {"wing", "Wing/Icon_Wing_6001 Wing/Icon_Wing_6020"},
    {"aura", "Aura_1 Aura_2 Aura_3"},
    {"partner", "Partner/EmberWisp Partner/Umbra"},
    {"monster",
     "Monster_1 Monster_20 Monster_Armor_1 Monster_Armor_2 Monster_Armor_3 Monster_Weapon_1 Monster_Weapon_2 "
     "Monster_Weapon_3 Monster_Crown"},
    {"monster_body", "Monster_Normal_1 Monster_Normal_2 Monster_Boss_1"},
    {"monster_universe", "1_Type_A 20_Type_B"},
    {"moon_hare", "Phase_1 Phase_2"},
    {"prologue", "KOR ID JP ENG"},
    {"summon", "summon_weapon summon_armor summon_skill summon_partner"},
    {"special_event", "marble bingo"},
    {"ad_buff", "gold exp dash finaldamage"},
};

// Both helpers are static, as they keep nothing between calls; what the tests share is the engine
// set up by EngineTest.
class FigureContentTest : public EngineTest {
 protected:
    // Reading through a stream splits at any run of white space, so doubled blanks between joined
    // pieces do no harm and an empty text gives no words.
    static std::vector<std::string> Words(const char* text) {
        std::istringstream words(text);
        // The empty braces make the default iterator, which marks the end of the stream.
        return {std::istream_iterator<std::string>(words), {}};
    }
    // An empty name means that nothing is shown and passes. The caller's loop goes on after a
    // failure, so one run reports each missing picture together with the figure that wants it.
    static void ExpectPicture(const FigureData& figure, const std::string& picture) {
        EXPECT_TRUE(picture.empty() || pictures.Find(picture)) << figure.name << " shows " << picture;
    }
};

// A figure that lacks a clip, or an event in it, leaves a fighter in its attack for ever.
TEST_F(FigureContentTest, HasEveryClipAndEventThatTheGameWaitsFor) {
    for (const Needed& row : needed) {
        const auto figure = FigureData::Load(row.figure);
        // ASSERT ends the whole test here, because the figure is dereferenced below. Rows after a
        // figure that can't be loaded are therefore not checked in that run.
        ASSERT_TRUE(figure) << row.figure;
        for (const std::string& word : Words(row.clips)) {
            // For a word without a colon this is npos, and substr(0, npos) then takes the whole
            // word as the name.
            const size_t colon = word.find(':');
            const std::string name = word.substr(0, colon);
            // A clip of length zero fails like one that is missing. This has to be an ASSERT and
            // come first, since the clip is dereferenced when its events are read.
            ASSERT_GT(figure->ClipLength(name), 0) << row.figure << " " << name;
            std::vector<std::string> events, expected;
            // Skipped without a colon, which leaves the expected list empty: for "dead" any event
            // in the clip is a failure.
            if (colon != word.npos) expected = Split(word.substr(colon + 1), ",");
            for (const auto& event : figure->Clip(name)->events) events.push_back(event.name);
            // Order and number count, not just presence: "animation:damage,damage" wants damage
            // twice, and a clip that sends it once, or sends something else in between, fails.
            EXPECT_EQ(events, expected) << row.figure << " " << name;
        }
    }
}

TEST_F(FigureContentTest, HasTheSkinsThatCodeAndChartsName) {
    for (const Skins& row : skins) {
        const auto figure = FigureData::Load(row.figure);
        // Skin may build a skin from a rule of the figure, so a name can be found here without
        // being among its listed skins.
        for (const std::string& name : Words(row.names))
            EXPECT_TRUE(figure->Skin(name)) << row.figure << " " << name;
        // The start of a numbered name without its number must not match, or a rule would accept
        // names that stand for no skin.
        EXPECT_FALSE(figure->Skin("Monster_")) << row.figure;
        // The same for a name whose group is known and whose member isn't. Both are asked of each
        // figure in the table, whether or not it has such a group.
        EXPECT_FALSE(figure->Skin("Cap/Nobody")) << row.figure;
    }
    const auto hero = FigureData::Load("hero");
    // Asking twice must give equal references. Blade_2 and Blade_3 come next and must differ in
    // the picture of their first look, which shows that the number in the name reaches the
    // picture.
    EXPECT_EQ(hero->Skin("Weapon/Blade_2"), hero->Skin("Weapon/Blade_2"));
    EXPECT_NE(hero->Skin("Weapon/Blade_2")->Looks()[0].picture,
              hero->Skin("Weapon/Blade_3")->Looks()[0].picture);
}

// Reading logs what is wrong in a file, and a logged error fails the test.
TEST_F(FigureContentTest, EveryFigureReadsWellAndShowsPicturesThatExist) {
    // Takes the names from FigureData itself, so a new figure is covered without a row in the
    // tables above.
    for (const std::string& name : FigureData::Names()) {
        const auto figure = FigureData::Load(name);
        ASSERT_TRUE(figure) << name;
        for (const FigurePart& part : figure->parts) ExpectPicture(*figure, part.picture);
        for (const FigureClip& clip : figure->clips) {
            // Sprays belong to a clip and bring pictures of their own, beside those of the
            // figure's parts.
            for (const FigureSpray& spray : clip.sprays) ExpectPicture(*figure, spray.picture);
        }
        for (const SkinRule& rule : figure->rules) {
            // Tries each rule with the numbers 1 to 25. A series that a rule describes must have
            // its pictures that far; raise the limit when a longer one is to be covered.
            for (int number = 1; number <= 25; ++number) {
                // The number takes the place of "#": a pattern "Monster_#" would give "Monster_3"
                // for 3.
                std::string skin = Replaced(rule.pattern, "#", std::to_string(number));
                // A rule with names also fills "*", going round the list: with three names, 1
                // takes the second, 2 the third and 3 the first. Up to 25 names all get a turn,
                // though each number meets just one of them. The check for an empty list also
                // keeps the remainder from dividing by zero.
                if (!rule.names.empty()) skin = Replaced(skin, "*", rule.names[number % rule.names.size()]);
                const SkinRef made = figure->Skin(skin);
                ASSERT_TRUE(made) << name << " " << skin;
                // A look may leave the picture unset; the empty string then stands for it and
                // passes the check.
                for (const auto& look : made->Looks()) ExpectPicture(*figure, look.picture.value_or(""));
            }
        }
        // The skins written out in the file, in addition to those that the rules produce.
        for (const SkinRef& skin : figure->skins) {
            for (const auto& look : skin->Looks()) ExpectPicture(*figure, look.picture.value_or(""));
        }
    }
}

}  // namespace
}  // namespace lamp
