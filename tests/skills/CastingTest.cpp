/*
 * Casts skills at placed foes and judges them by what happens to the foe, the hero and the list of
 * running skills. Most cases clear the field, put one foe before the hero, cast a chart row
 * directly and let time pass until ActiveSkillList is empty. Health lost from a start of 1e9 then
 * shows what the skill did. The cases on automatic and tapped casting equip skills first and go
 * through the manager or the battle panel instead.
 */
#include <set>

#include "engine/Input.h"
#include "lampwright/battle/skills/ChainSkill.h"
#include "lampwright/battle/skills/VolleySkill.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/summon/SkillCards.h"
#include "skills/SkillTest.h"

namespace lamp {
namespace {

class CastingTest : public SkillTest {
 protected:
    // With the field empty and the search for targets off, a skill meets only the foes that a test
    // puts there, and the hero has a target only when a test sets one.
    void SetUp() override {
        SkillTest::SetUp();
        ClearField();
        Hero().SetActiveSearchTarget(false);
    }
    // Only its way of being cast differs from what a player sees.
    static void Cast(const CSkillData& row) {
        // The entry is built for this one cast, so a row can be cast that the hero has neither
        // learnt nor equipped.
        const auto entry = std::make_shared<CUserSkillDetailData>(row.Data_Id, 1, 0, row.Awakening_Level);
        const bool isPartners = row.Skill_Type == SkillType::PartnerSkill;
        const auto work = ObjectPool().GetObject<CSkillBase>(
            ResourceType::Skill, (isPartners ? "PartnerSkill_" : "Skill_") + ToText(row.Data_Id));
        // A failed ASSERT leaves only this function; the test that called it runs on.
        ASSERT_TRUE(work) << row.Data_Id;
        // The cast goes past the manager, so the skill is listed by hand. Without this the tests
        // that wait for an empty list would be satisfied at once.
        Skills().ActiveSkillList.push_back(work);
        work->UseSkill(Hero(), std::make_shared<InGamePassiveSkillData>(&row, entry));
    }
};

TEST_F(CastingTest, EverySkillDoesItsWorkAndEnds) {
    // Skills that are expected to leave the foe's health untouched. For every other id that is
    // cast a loss is demanded, so a new skill that does no harm has to be named here.
    const auto strikes = [](const CSkillData& row) {
        return row.Data_Id != 20103 && row.Data_Id != 20203 && row.Data_Id != 20303 && row.Data_Id != 20304;
    };
    int cast = 0;
    for (const CSkillData* row : SkillDataList()) {
        const bool isActive = row->Skill_Type == SkillType::Active;
        // Rows that are not active and carry a stat are not cast at all. 20203 has a test of its
        // own below, as it waits for a deadly blow.
        if ((!isActive && row->HaveStat_Id > 0) || row->Data_Id == 20051 || row->Data_Id == 20203) continue;
        if (row->Awakening_Level != 0 && row->Awakening_Level != 4) continue;
        SCOPED_TRACE(Format("skill {0} at awakening {1}", row->Data_Id, row->Awakening_Level));
        ClearField();
        Hero().SetFlip(1);
        const Ref<MonsterBase> monster = Put(0.8f);
        Hero().TargetMonster = monster;
        const double before = monster->curHP;
        Cast(*row);
        // The comparison below counts any loss of health, whoever caused it, so the hero loses his
        // target before time passes.
        Hero().TargetMonster = {};
        EXPECT_TRUE(Until([] { return Skills().ActiveSkillList.empty(); }, 12)) << "it never ends";
        // Two truths are compared, so this fails when a striking skill misses and also when a
        // harmless one hurts.
        EXPECT_EQ(monster->curHP < before, strikes(*row));
        ++cast;
    }
    // A floor of 43 casts. If the chart came up short or the filters above skipped too much, the
    // loop would otherwise pass without having tried anything.
    EXPECT_GE(cast, 18 * 2 + 3 + 4);
}

TEST_F(CastingTest, ACardTellsWhatItsSkillDoesToAFoe) {
    // The test measures the loss over a whole cast, while the cards of these skills give the
    // number for a single blow.
    const std::set<int> tellEachBlow{20002, 20004, 20005, 20006, 20016};
    for (int id = 20001; id <= 20018; ++id) {
        if (tellEachBlow.contains(id)) continue;
        ClearField();
        Hero().SetFlip(1);
        const Ref<MonsterBase> monster = Put(0.8f);
        Cast(*Row(id));
        EXPECT_TRUE(Until([] { return Skills().ActiveSkillList.empty(); }, 12));
        const std::string text = SkillText(*Row(id), 0);
        // The number follows the first closing bracket of the markup: "<b>250%</b>" gives 250, as
        // stod stops at the percent sign. A text without markup is read from its start, because
        // npos + 1 is 0.
        const double told = std::stod(text.substr(text.find('>') + 1));
        // Health lost as a percentage of the hero's damage: with a total damage of 50, a loss of
        // 125 makes 250. The card may be off by one part in a hundred.
        const double done = (1e9 - monster->curHP) / Hero().CharacterStatus->TotalDamage() * 100;
        EXPECT_NEAR(done / told, 1, 0.01) << text;
    }
}

TEST_F(CastingTest, ByItselfOneSkillAtATimeIsCastAndNeverTheLastMana) {
    Equip({20001, 20009});
    const auto first = Skills().GetInGameActiveSkillData(20001),
               second = Skills().GetInGameActiveSkillData(20009);
    Hero().TargetMonster = Put(0.5f);
    // Mana that equals the cost is held back when skills cast themselves, though the same amount
    // is enough for a tap, as the next test shows.
    Hero().curMana = first->SkillData->Mana_Cost;
    Skills().SetAutoSkill(true);
    Skills().FixedStep();
    EXPECT_TRUE(first->IsReady()) << "exactly enough is not enough by itself";
    Hero().curMana = 100;
    Skills().FixedStep();
    EXPECT_FALSE(first->IsReady());
    EXPECT_TRUE(IsAtWork(20001));
    // The skill that had to wait is given a cool time of 0.1, which the 0.2 passed below outlasts.
    EXPECT_FLOAT_EQ(second->CoolTime, 0.1f) << "not in the same moment";
    Pass(0.2);
    EXPECT_TRUE(IsAtWork(20009));
}

TEST_F(CastingTest, ATappedSlotCastsItsSkillAndShowsHowLongItRests) {
    Equip({20001});
    const auto& slots =
        UIInGameManager::Instance()->InGamePanel->UIInGameSkillPanel->ArrUIInGameActiveSkillButtons;
    Hero().curMana = Row(20001)->Mana_Cost;
    Pass(0.1);
    // The tap goes to the button's own object, so the whole way from the input through the panel
    // to the manager is tried.
    input.Tap(Ref<SceneObject>(&slots[0]->Object()));
    Pass(0.1);
    EXPECT_TRUE(IsAtWork(20001)) << "by hand the last mana may go";
    EXPECT_GT(slots[0]->GaugeImage->fill, 0.9f);
    EXPECT_EQ(slots[0]->CoolTimeText->text.size(), 3u) << slots[0]->CoolTimeText->text;
    EXPECT_TRUE(slots[0]->ManaPanel->Object().IsShown());
    Learn({20004});
    // Slots are counted from one here and from zero in the panel's array. Preset 2 fills only its
    // first slot, so after the change slots[0] has to show the new price and slots[1] no icon.
    Skills().EquipSkill(2, 1, Row(20004), true);
    Skills().ChangePresetNum(2, false, false);
    EXPECT_EQ(slots[0]->ManaText->text, ToText(Row(20004)->Mana_Cost)) << "another skill has its own price";
    EXPECT_FALSE(slots[1]->IconImage->Object().IsShown());
}

TEST_F(CastingTest, ALanceStandsWhereItFallsWhileTheHeroWalksOn) {
    const auto lances = [] { return mainLoop.SceneRoot().AllBelow<SkillBlade>(); };
    Cast(*Row(20006));
    ASSERT_TRUE(Until([&] { return !lances().empty(); }));
    const float place = lances()[0]->Object().Position().x;
    // A blade that hung below the hero would be carried along by these 3 units.
    Hero().SetPosition(Hero().Position() + Vector3(3, 0));
    EXPECT_FLOAT_EQ(lances()[0]->Object().Position().x, place);
}

TEST_F(CastingTest, ANetHaulsFoesTogetherButNoBoss) {
    const Ref<MonsterBase> foe = Put(3);
    // The row is copied before its type is changed, since the chart's own row may serve other
    // monsters too. Keep takes ownership of the copy, so the giant's pointer stays good.
    CMonsterData boss = *foe->MonsterData;
    boss.Monster_Type = MonsterType::BossMonster;
    const Ref<MonsterBase> giant = Put(3);
    giant->MonsterData = Charts().Keep(std::make_unique<CMonsterData>(std::move(boss)));
    const Vector3 place = giant->Position();
    Hero().SetFlip(1);
    Cast(*Row(20007));
    Pass(2);
    EXPECT_NEAR(Distance(Hero().Position(), foe->Position()), 2, 0.1);
    EXPECT_EQ(giant->Position().x, place.x);
    // The giant has to be hurt as well: that he did not move would prove nothing if the net had
    // missed him.
    EXPECT_LT(giant->curHP, 1e9);
}

TEST_F(CastingTest, EverySkillHurtsAGiantAtItsFeet) {
    for (int id = 20001; id <= 20018; ++id) {
        ClearField();
        Hero().SetFlip(1);
        const Ref<MonsterBase> giant = Supply().SpawnMonster(Charts().GetMonsterData(12601), 0, 1e9);
        giant->SetPosition(Hero().Position() + Vector3(2, 0));
        Cast(*Row(id));
        EXPECT_TRUE(Until([] { return Skills().ActiveSkillList.empty(); }, 12));
        EXPECT_LT(giant->curHP, 1e9) << id;
    }
}

TEST_F(CastingTest, TheLastStandKeepsTheHeroAliveForFiveSeconds) {
    // He starts out vulnerable, so that the flag seen later can only come from the skill.
    Hero().isInvincible = false;
    Cast(*Row(20203));
    const Ref<MonsterBase> monster = Put(0.5f);
    const double whole = Hero().CharacterStatus->TotalHp();
    const auto bite = [&](double amount) { Hero().TakeDamage({.amount = amount}, *monster); };
    bite(whole * 0.2);
    EXPECT_FALSE(Hero().isInvincible) << "that would not fell him";
    // A blow that would kill leaves him at 1 health and starts his protection. Then 4.8 seconds
    // still lie within it, and 4.8 + 0.4 = 5.2 lie beyond.
    bite(whole * 100);
    EXPECT_EQ(Hero().curHP, 1);
    Pass(4.8);
    bite(whole * 100);
    EXPECT_FALSE(Hero().IsDead());
    Pass(0.4);
    EXPECT_FALSE(Hero().isInvincible);
    EXPECT_TRUE(Skills().ActiveSkillList.empty());
}

TEST_F(CastingTest, MarkedFoesSufferMoreUntilTheMarkFades) {
    const Ref<MonsterBase> monster = Put(1);
    Cast(*Row(20304));
    EXPECT_GT(monster->CharacterStatus->CurseDebuff_Per, 1);
    Pass(11);
    EXPECT_EQ(monster->CharacterStatus->CurseDebuff_Per, 0);

    Cast(*Row(20304));
    // No time passes before the check, so the mark has to be lifted by the deactivation itself and
    // not by running out.
    Hero().Object().SetActive(false);
    EXPECT_EQ(monster->CharacterStatus->CurseDebuff_Per, 0) << "nor does it outlast its caster";
    Hero().Object().SetActive(true);
}

TEST_F(CastingTest, LightningThatWasCutShortDoesNotComeBackWithTheNextCast) {
    const auto flashes = [] { return Skills().ActiveSkillList.at(0)->Object().AllBelow<ChainBolt>().size(); };
    Put(1);
    Cast(*Row(20013));
    ASSERT_TRUE(Until([&] { return flashes() > 0; }));
    // The skill goes back while its bolts are still showing. The next cast may get the same pooled
    // object, and bolts left below it would be counted at once.
    Skills().ReleaseAllActiveSkills();
    Cast(*Row(20013));
    EXPECT_EQ(flashes(), 0);
}

struct KillCounter {
    int kills = 0;
    // The comparison adds 1 for a monster and 0 for anyone else, so the hero's own death does not
    // count.
    void Count(Ref<CCharacterBase> actor) { kills += actor->CharacterType == CharacterType::Monster; }
};

// Built on SkillTest and not on CastingTest, so the field keeps its foes and the hero still looks
// for targets.
TEST_F(SkillTest, WithSkillsTheHeroFellsMoreFoes) {
    const auto killsInAMinute = [] {
        const auto counter = std::make_shared<KillCounter>();
        Actors().OnCharacterDeadEnter.Add(counter, &KillCounter::Count);
        Pass(60);
        return counter->kills;
    };
    EXPECT_GT(killsInAMinute(), 144) << "what an absence pays";
    Road().MaxStage = Road().CurStage = 20;  // where a foe stands more than a blow
    EnterBattle();
    // The minute without skills is measured before any are equipped and while automatic casting is
    // still off; the last line compares against it.
    const int alone = killsInAMinute();
    Equip({20001, 20002, 20005, 20009, 20013});
    Skills().SetAutoSkill(true);
    EXPECT_GT(killsInAMinute(), alone * 3);
}

}  // namespace
}  // namespace lamp
