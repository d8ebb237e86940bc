#include "lampwright/battle/InGameCharacterManager.h"

#include <algorithm>

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

DESCRIBE(InGameCharacterManager, Component)

constexpr const char* playerKey = "Player";

static CObjectPoolManager& Pool() {
    return ObjectPool();
}

static bool IsSeen() {
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    return !scene || !scene->bPowerSaveMode;
}

// Fire, water, light and shadow, bright on the figure and dim behind it.
void InGameCharacterManager::Created() {
    instance = this;
    hitColors = {Colour(1, 0.62f, 0.45f), Colour(0.6f, 0.85f, 1), Colour(1, 0.95f, 0.65f),
                 Colour(0.82f, 0.62f, 1)};
    hitTintColors = {Colour(0.45f, 0.1f, 0), Colour(0, 0.15f, 0.4f), Colour(0.35f, 0.28f, 0.05f),
                     Colour(0.2f, 0, 0.35f)};
}

void InGameCharacterManager::Listen(CCharacterBase& actor) {
    actor.OnDeadEnter.Add(this, &InGameCharacterManager::HandleCharacterDeadEnter);
    actor.OnDeadComplete.Add(this, &InGameCharacterManager::HandleCharacterDeadComplete);
    actor.OnChangeHp.Add(this, &InGameCharacterManager::HandleCharacterChangeHP);
}

void InGameCharacterManager::Setup() {
    if (!Player) Player = Pool().GetObject<lamp::Player>(ResourceType::Character, playerKey);
    if (!Player) return;
    Listen(*Player);
    Player->Object().SetParent(Ref<SceneObject>(&Object()));
    Player->Object().SetActive(true);
    Player->Object().SetPosition({0, Spawner::Instance()->CenterPos().y, 0});
    if (const Ref<UIInGameManager> root = UIInGameManager::Instance(); root && root->InGamePanel)
        Player->controller = root->InGamePanel->JoystickController;
    Player->Setup();
}

Ref<MonsterBase> InGameCharacterManager::GetUnActiveMonster(const CMonsterData* row) {
    return row ? Pool().GetObject<MonsterBase>(ResourceType::Character, row->Resource) : Ref<MonsterBase>();
}

void InGameCharacterManager::SpawnMonster(const Ref<MonsterBase>& monster, const CMonsterData* row,
                                          double atk, double hp) {
    if (!monster) return;
    monster->Release();
    Listen(*monster);
    monster->Object().SetParent(Ref<SceneObject>(&Object()));
    monster->Setup(row, atk, hp);
    monster->SetHitEffectColors(hitColors, hitTintColors);
    if (monster->UIHPBar) monster->UIHPBar->SetActive(false);
    monster->SetActiveMeshRenderer(IsSeen());
    Monsters.push_back(monster);
}

int InGameCharacterManager::CountAliveMonsters(int monsterID) const {
    return static_cast<int>(std::ranges::count_if(Monsters, [monsterID](const Ref<MonsterBase>& monster) {
        return monster && !monster->IsDead() && monster->MonsterData &&
               monster->MonsterData->Data_Id == monsterID;
    }));
}

std::vector<Ref<MonsterBase>> InGameCharacterManager::GetCurAliveMonsters() const {
    std::vector<Ref<MonsterBase>> alive;
    for (const Ref<MonsterBase>& monster : Monsters)
        if (monster && !monster->IsDead() && monster->MonsterData) alive.push_back(monster);
    return alive;
}

// Of two at the same distance the later one.
Ref<MonsterBase> InGameCharacterManager::FindNearestAliveMonster(Vector3 from) const {
    Ref<MonsterBase> nearest;
    float best = 9999;
    for (const Ref<MonsterBase>& monster : Monsters) {
        if (!monster || monster->IsDead()) continue;
        const float distance = Distance(from, monster->Position());
        if (distance > best) continue;
        best = distance;
        nearest = monster;
    }
    return nearest;
}

void InGameCharacterManager::HandleCharacterDeadEnter(Ref<CCharacterBase> actor) {
    if (actor->CharacterType == CharacterType::Monster && Player && !Player->IsDead()) Player->DrainHP();
    OnCharacterDeadEnter.Raise(actor);
}

void InGameCharacterManager::HandleCharacterDeadComplete(Ref<CCharacterBase> actor) {
    // An ally may be made like a monster; it stays until its controller is done with it.
    auto* monster = dynamic_cast<MonsterBase*>(actor.Get());
    if (monster && monster->CharacterType == CharacterType::Monster) Release(Ref<MonsterBase>(monster));
    OnCharacterDeadComplete.Raise(actor);
}

void InGameCharacterManager::Release(const Ref<MonsterBase>& monster) {
    const Ref<MonsterBase> released = monster;  // the argument may be an entry of the list
    if (!released) return;
    released->Release();
    std::erase(Monsters, released);
    if (released->MonsterData)
        Pool().ReturnObject(released->MonsterData->Resource, Ref<SceneObject>(&released->Object()));
}

void InGameCharacterManager::Release(const Ref<CCharacterBase>& ally) {
    const Ref<CCharacterBase> released = ally;
    if (!released) return;
    released->Release();
    std::erase(Characters, released);
}

void InGameCharacterManager::ReleaseAllMonters() {
    for (const Ref<MonsterBase>& monster : std::vector(Monsters)) Release(monster);
    Monsters.clear();
}

void InGameCharacterManager::ReleaseAllCharacters() {
    for (const Ref<CCharacterBase>& ally : std::vector(Characters)) Release(ally);
    Characters.clear();
}

}  // namespace lamp
