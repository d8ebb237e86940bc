/*
 * Checks companions, allies, the arena rival and the special monsters, each for the behaviour that
 * sets it apart from an ordinary one. The helpers bring them in: JoinPartners through the preset,
 * Call through the spawner from a chart row, CallAlly from the pool with the player's own profile
 * and stats. Where the hero's blows would blur the result, his search for targets is switched off
 * first. The handlers collect what the actors tell, and the tests clear these lists between two
 * measurements.
 */
#include "battle/BattleTest.h"
#include "lampwright/battle/Bosses.h"
#include "lampwright/battle/ChildTriggerEvent.h"
#include "lampwright/battle/Dissolve.h"
#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/Monster_Arena.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserStatData.h"

namespace lamp {
namespace {

// Those who fight beside the hero, and those who take a fight of their own.
struct FightersTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        ClearField();
    }
    // A partner has to be owned before it can be equipped. Places in the preset count from 1 while
    // the list counts from 0.
    static void JoinPartners(size_t count) {
        const Ref<InGamePartnerManager> partners = InGamePartnerManager::Instance();
        for (size_t i = 0; i < count; ++i) {
            partners->AddPartner(PartnerDataList()[i], 1);
            partners->EquipPartner(1, static_cast<int>(i) + 1, PartnerDataList()[i]);
        }
    }
    // Gives an empty Ref if the monster of this id is not of the Kind asked for. It stands three
    // to the right of the middle, and by default bears 1e9.
    template <class Kind>
    static Ref<Kind> Call(int id, double attack = 10, double hp = 1e9) {
        const auto monster = Supply().SpawnMonster(Charts().GetMonsterData(id), attack, hp);
        monster->SetPosition(Vector3(Supply().CenterPos()) + Vector3(3, 0));
        return monster->template Get<Kind>();
    }
    // Writes the hero's present values into a new record. Whoever is set up with it is as strong
    // as the hero is at the moment of the call.
    static std::shared_ptr<CUserStatData> HeroStats() {
        const auto stats = std::make_shared<CUserStatData>();
        stats->SetupStatusData(Hero().CharacterStatus.get());
        return stats;
    }
    static Ref<Character_GuildMember> CallAlly() {
        const auto ally =
            ObjectPool().GetObject<Character_GuildMember>(ResourceType::Character, "Character_GuildMember");
        Actors().SpawnGuildMembers(ally, UserProfileData(), HeroStats());
        ally->SetPosition(Vector3(Supply().CenterPos()));
        return ally;
    }
    // Keeps the sign, so that a test can tell a loss from a gain, and the order, so that it can
    // look at a certain blow.
    void HandleHp(Ref<CCharacterBase>, double change) { changes.push_back(change); }
    void HandleDamage(Ref<CCharacterBase>, double) { ++credited; }
    void HandleTouch(Ref<MonsterBase> monster) { touched.push_back(monster); }
    void HandleStay(Ref<MonsterBase>) { ++stays; }
    void HandleLeave(Ref<MonsterBase> monster) { left.push_back(monster); }
    std::vector<Ref<MonsterBase>> touched, left;
    std::vector<double> changes;
    int credited = 0, stays = 0;
};

TEST_F(FightersTest, CompanionsFollowFightAndKeepApart) {
    JoinPartners(3);
    ASSERT_EQ(Actors().Partners.size(), 3);
    Hero().SetPosition(Vector3(Supply().CenterPos()) + Vector3(-9, 0));
    Pass(4);
    for (const auto& partner : Actors().Partners)
        EXPECT_LT(Distance(partner->Position(), Hero().Position()), 4) << "it has followed";

    // From here on the hero attacks nobody, so a wound on the monster can come from the companions
    // alone.
    Hero().SetActiveSearchTarget(false);
    const auto monster = Put(4);
    ASSERT_TRUE(Until([&] { return monster->curHP < 1e9; })) << "they fight by themselves";
    Pass(3);
    const auto& partners = Actors().Partners;
    // With j below i each pair is compared once and nobody with itself.
    for (size_t i = 0; i < partners.size(); ++i)
        for (size_t j = 0; j < i; ++j)
            EXPECT_GT(Distance(partners[i]->Position(), partners[j]->Position()), 0.9f);
}

TEST_F(FightersTest, CompanionsWhoHaveFollowedStandStillAtAnyFrameRate) {
    JoinPartners(3);
    const Vector3 middle(Supply().CenterPos());
    // Four seconds at either rate: 240 short frames or 40 long ones. A companion that steps past
    // its place in a long frame would turn back again and again, and never be idle.
    for (const double framesASecond : {60, 10})
        for (const Vector3 way : {Vector3(-6, 0), Vector3(6, -99)}) {  // the second leads to the road's edge
            // The second way asks for a point far below the field and gets the nearest one on its
            // edge, where the companions have less room to stand.
            Hero().SetPosition(Supply().CalcMapMaxVector(middle + way));
            for (int i = 0; i < 4 * framesASecond; ++i) mainLoop.RunFrame(1 / framesASecond);
            for (const auto& partner : Actors().Partners)
                EXPECT_EQ(partner->state, State::Idle) << framesASecond << " " << way.y;
        }
}

TEST_F(FightersTest, WhoeverLeavesThePresetLeavesTheField) {
    JoinPartners(2);
    // Both are held by Ref, since the list they come from changes in the next step.
    const Ref<CPartnerBase> first = Actors().Partners[0], second = Actors().Partners[1];
    InGamePartnerManager::Instance()->UnequipPartner(1, 1);
    EXPECT_EQ(Actors().Partners, std::vector{second});
    EXPECT_FALSE(first->Object().IsActive());
    // Nobody was equipped in the second preset, so the field is left without companions.
    InGamePartnerManager::Instance()->ChangePresetNum(2);
    EXPECT_TRUE(Actors().Partners.empty());
}

TEST_F(FightersTest, BlowsComeFasterByWhatRaisesThem) {
    Put(1)->OnChangeHp.Add(this, &FightersTest::HandleHp);
    // Counts the changes in the monster's health over five seconds at the given speed, after
    // forgetting those of the run before.
    const auto blowsAt = [this](double speed) {
        Hero().CharacterStatus->SetupStatusValue(StatusType::AttackSpeed_Per, speed);
        changes.clear();
        Pass(5);
        return static_cast<double>(changes.size());
    };
    const double before = blowsAt(1);
    EXPECT_GT(before, 0);
    // Double the speed should give about twice the blows. Half as many again is asked for, as a
    // blow may fall just outside the five seconds.
    EXPECT_GT(blowsAt(2), before * 1.5);
}

TEST_F(FightersTest, ACompanionGrowsWithTheHeroAndItsLevel) {
    JoinPartners(1);
    CPartnerBase& partner = *Actors().Partners[0];
    const CPartnerData& row = *partner.PartnerData();
    // Level, attack, speed and critical value are all set before SetupPartnerStatus, which works
    // out the companion's sheet from them.
    partner.inGamePartnerData->UserPartnerDetailData->Level = 20;
    Status& hero = *Hero().CharacterStatus;
    hero.Attack = 1234;
    hero.MoveSpeed = 99;
    hero.SetupStatusValue(StatusType::Critical_x8, 0.5);
    Actors().SetupPartnerStatus(partner.inGamePartnerData);
    EXPECT_EQ(partner.CharacterStatus->Attack, 1234);
    EXPECT_LT(partner.CharacterStatus->MoveSpeed, 99) << "its own";
    // The rate is the base value plus 20 times the value per level. A base of 0.1 with 0.01 per
    // level would give 0.3, and so 0.15 of the hero's 0.5. Attack is taken over whole.
    const double rate = row.Partner_StatCopy_Value + 20 * row.Partner_StatCopy_Upgrade_Value;
    EXPECT_NEAR(partner.CharacterStatus->GetStatusValue(StatusType::Critical_x8), 0.5 * rate, 1e-6);
}

TEST_F(FightersTest, InTheArenaNobodyFallsButEveryBlowCounts) {
    const auto rival = Supply().SpawnPvPMonster(Charts().GetMonsterData(12701))->Get<Monster_Arena>();
    // Built from the hero's own stats, so the factor of 1.5 in damage and speed must come from the
    // rival's side.
    rival->Setup(UserProfileData(), HeroStats());
    rival->SetPosition(Hero().Position() + Vector3(8, 0));
    const Status &likeness = *rival->CharacterStatus, &own = *Hero().CharacterStatus;
    EXPECT_DOUBLE_EQ(likeness.TotalDamage(), own.TotalDamage() * 1.5);
    EXPECT_DOUBLE_EQ(likeness.TotalAttackSpeed(), own.TotalAttackSpeed() * 1.5);
    const double health = Hero().curHP;
    Hero().OnChangeHp.Add(this, &FightersTest::HandleHp);
    ASSERT_TRUE(Until([this] { return !changes.empty(); })) << "the rival comes";
    EXPECT_GT(changes[0], 0);
    EXPECT_EQ(Hero().curHP, health);
    // Taken off so that the second half hears from the rival alone.
    Hero().OnChangeHp.Remove(this, &FightersTest::HandleHp);

    changes.clear();
    rival->OnChangeHp.Add(this, &FightersTest::HandleHp);
    // The second blow is the telling one: it must still be counted in full, and the rival must
    // still stand after the first.
    for (int i = 0; i < 2; ++i) rival->TakeDamage({.amount = 1e6}, Hero());
    ASSERT_EQ(changes.size(), 2);
    EXPECT_LT(changes[1], -1e5);
    EXPECT_FALSE(rival->IsDead());
}

TEST_F(FightersTest, AGuildMemberFightsFallsAndGoesBackToThePool) {
    const auto ally = CallAlly();
    const auto monster = Put(6);
    Hero().SetActiveSearchTarget(false);
    ASSERT_TRUE(Until([&] { return monster->curHP < 1e9; }));
    // More than any health, so the ally is certainly down before it goes back.
    ally->TakeDamage({.amount = 1e30}, *monster);
    EXPECT_TRUE(ally->IsDead());
    Actors().ReleaseAllCharacters();
    // The pool gives out the same object, which must have got rid of its death.
    EXPECT_EQ(CallAlly(), ally);
    EXPECT_FALSE(ally->IsDead());
}

TEST_F(FightersTest, TheMoonHareHasTwoRoundsOfBlowsAndTellsWhoHitsIt) {
    const auto ally = CallAlly();
    // Both the limit and the present health are raised, so that the ally outlasts the rounds that
    // are watched.
    ally->CharacterStatus->Hp = ally->curHP = 1e9;
    const auto hare = Call<Monster_Rabbit_GuildRaid>(12604, 1);
    // Without a target the hare has to look for one; the check further down shows that it takes
    // the ally although the hero is there too.
    hare->Target = {};  // it chooses one
    std::vector<std::string> seen;
    // Notes the number and animation of a blow whenever they differ from the last note, and ends
    // with one note more than asked for. So watch(4) gives a round of four and the first blow of
    // the next, which shows where the round begins again.
    const auto watch = [&](size_t blows) {
        seen.clear();
        return Until(
            [&] {
                const EntryRef playing = hare->SA->Current();
                const std::string now = Format("{0} {1}", hare->curAttackCount, playing ? playing->name : "");
                if (hare->state == State::Attack && (seen.empty() || seen.back() != now)) seen.push_back(now);
                return seen.size() > blows;
            },
            30);
    };
    ASSERT_TRUE(watch(4));
    EXPECT_EQ(seen, (std::vector<std::string>{"1 attack1", "2 attack1", "3 attack1", "4 attack_range1",
                                              "1 attack1"}));
    EXPECT_EQ(hare->Target, ally) << "allies before the hero";
    // The pass through Idle breaks off the running attack, so the new round is seen from its first
    // blow.
    hare->ChangePhase(2);
    hare->ChangeState(State::Idle);
    ASSERT_TRUE(watch(6));
    EXPECT_EQ(seen, (std::vector<std::string>{"1 attack2_left", "2 attack2_right", "3 attack_range2",
                                              "4 attack2_left", "5 attack2_right", "6 attack_range3",
                                              "1 attack2_left"}));

    // Nobody else may strike the hare now, or the count of told blows would not be ours.
    Actors().ReleaseAllCharacters();
    Hero().SetActiveSearchTarget(false);
    hare->OnTakeDamage.Add(this, &FightersTest::HandleDamage);
    hare->TakeDamage({.amount = 1}, Hero());
    // The first blow of 1 leaves it standing and is told. This one fells it and is not, so the
    // count stays at 1.
    hare->TakeDamage({.amount = 1e30}, Hero());
    EXPECT_EQ(credited, 1) << "the blow that fells it is not told";
    EXPECT_TRUE(hare->IsDead());
}

TEST_F(FightersTest, GreatOnesBearEverythingAndTellEachHit) {
    for (const int id : {12601, 12602, 12603}) {
        changes.clear();
        // Called with no health at all, and yet twenty blows of 1e9 must neither kill it nor grow
        // smaller. No frame runs in between, so the hero's own blows cannot add to the twenty.
        const auto boss = Call<MonsterBase>(id, 0, 0);
        boss->OnChangeHp.Add(this, &FightersTest::HandleHp);
        for (int i = 0; i < 20; ++i) boss->TakeDamage({.amount = 1e9}, Hero());
        EXPECT_EQ(changes.size(), 20) << id;
        EXPECT_LT(changes.back(), -1e8) << id;
        EXPECT_FALSE(boss->IsDead()) << id;
        EXPECT_EQ(boss->state, State::Hit) << id;
        // The state of being hit must end by itself, or a great one under steady blows would be
        // stuck in it.
        EXPECT_TRUE(Until([&] { return boss->state != State::Hit; }, 2)) << id;
        ClearField();
    }
}

TEST_F(FightersTest, EveryDungeonHasItsOwnKindOfCreature) {
    Hero().SetActiveSearchTarget(false);
    const auto bird = Call<Monster_Bird_Dungeon>(12021);
    // The goal is set before the state, as the flight heads for it.
    bird->MovePosition = Hero().Position() + Vector3(-6, 2);
    bird->ChangeState(State::Move);
    const auto thrown = Call<Monster_Suit_Dungeon>(12012);
    // Without a target it has no reason to walk off from the place where it lands.
    thrown->Target = {};
    const Vector3 landing = Hero().Position() + Vector3(6, 1);
    thrown->DoThrow(landing);
    const auto coward = Call<Monster_Body_Dungeon>(12052);
    // It runs from the hero in this step; the distance is taken before time passes and must grow
    // by more than 1.
    coward->curStep = 2;
    const float near = coward->TargetDistance();
    Pass(1.5);
    EXPECT_LT(Distance(bird->Position(), bird->MovePosition), 1.1f);
    EXPECT_LT(Distance(thrown->Position(), landing), 0.01f);
    EXPECT_GT(coward->TargetDistance(), near + 1);

    const auto smith = Call<Monster_Weapon_Dungeon>(12001);
    smith->Target = {};
    smith->ChangeState(State::Idle);
    smith->TakeDamage({.amount = 1}, Hero());
    EXPECT_EQ(smith->state, State::Hit);

    const auto keeper = Call<Monster_Skill_Dungeon>(12031);
    CDungeonSkillData stage;
    stage.Stage_Type = SkillDungeonStageType::Fire;
    keeper->DungeonSkillData = &stage;
    double dealt[2];
    // The same blow is worked out twice on a stage of fire, first with a holy skill and then with
    // a water skill. Water does 1.3 times as much: where holy deals 100, water deals 130.
    for (const bool isWater : {false, true}) {
        CSkillData skill;
        skill.SkillDamage_1_Value = 1;
        skill.Skill_Lab_Type = isWater ? SkillLabType::Water : SkillLabType::Holy;
        Critical critical;
        const Status sheet = *Hero().CharacterStatus;
        dealt[isWater] = keeper->CalcDamageAmount(
            {.amount = 100, .damageType = DamageType::SkillAttack, .skillData = &skill}, sheet, critical);
    }
    EXPECT_NEAR(dealt[1] / dealt[0], 1.3, 1e-5);
    // The stage is a local of this test, while the monster lives on, so the pointer must not
    // outlast it.
    keeper->DungeonSkillData = nullptr;
}

TEST_F(FightersTest, ABladeTellsWhomItTouchesOnce) {
    Hero().SetActiveSearchTarget(false);
    const auto near = Put(3), far = Put(9);
    const Ref<SceneObject> object = SceneObject::Create("blade", {});
    const auto blade = object->Add<ChildTriggerEvent>();
    blade->size = {2, 2};
    blade->offset = {1, 0};
    blade->OnEnter.Add(this, &FightersTest::HandleTouch);
    blade->OnStay.Add(this, &FightersTest::HandleStay);
    blade->OnExit.Add(this, &FightersTest::HandleLeave);
    // The box lies one to the right of its object, so an object one to the left of the monster
    // puts the box right upon it.
    object->SetPosition(near->Position() - Vector3(1, 0));
    Pass(0.2);
    EXPECT_EQ(touched, std::vector{near});
    // 0.2 seconds are ten steps of 0.02: one tells the entry and nine the stay.
    EXPECT_EQ(stays, 9) << "in each step after the first";
    EXPECT_TRUE(left.empty());
    object->SetPosition(far->Position() + Vector3(1, 0));
    // Turned by half a circle the offset points to the left, so from one to the right of the far
    // monster the box covers it again. The offset must turn with the object for this.
    object->SetRotation({0, 0, 180});
    Pass(0.2);
    EXPECT_EQ(touched, (std::vector{near, far}));
    // The body has not moved out of the box; death alone must count as leaving.
    Kill(far);
    Pass(0.1);
    EXPECT_EQ(left, (std::vector{near, far}));
    // The blade still holds handlers of this fixture, so it goes before the test does.
    object->Destroy();
}

TEST_F(FightersTest, APictureDissolvesWithinASecond) {
    const Ref<SceneObject> object = SceneObject::Create("picture", {});
    const auto picture = object->Add<SpriteRenderer>();
    const auto dissolve = object->Add<Dissolve>();
    // Time alone changes nothing; the picture fades from the moment the switch is set.
    Pass(0.5);
    EXPECT_EQ(picture->colour.a, 1);
    dissolve->isDissolving = true;
    Pass(0.5);
    EXPECT_NEAR(picture->colour.a, 0.5f, 0.05f);
    // One and a half seconds after the start, to show that the fading stops at 0 and does not run
    // below it.
    Pass(1);
    EXPECT_EQ(picture->colour.a, 0);
    object->Destroy();
}

TEST_F(FightersTest, TheEscortBearsTenHitsHoweverHard) {
    const auto escort =
        ObjectPool().GetObject<Character_Orlevan>(ResourceType::Character, "Character_Orlevan");
    escort->Init();
    escort->SetupStatus(true);
    escort->ChangeState(State::Idle);
    // Each hit takes a tenth, whatever its damage. He is looked at before each blow, so he must
    // live through nine and fall with the tenth.
    for (int hit = 1; hit <= 10; ++hit) {
        EXPECT_FALSE(escort->IsDead()) << hit;
        escort->TakeDamage({.amount = 1e30}, Hero());
    }
    EXPECT_TRUE(escort->IsDead());
}

}  // namespace
}  // namespace lamp
