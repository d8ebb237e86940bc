/*
 * Puts actors on the field and takes them off again, keeping the hero, his partners, other allies
 * and monsters in lists of their own. Actors are mostly taken from the object pool, listened to,
 * set up and added to a list; Release undoes this and hands them back by the name of their
 * resource. Deaths and changes of health pass through the handlers here and are raised again as
 * events for the whole field. Setup has to bring the hero in before partners can be spawned, since
 * they are placed around him.
 */
#include "lampwright/battle/InGameCharacterManager.h"

#include <algorithm>

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

DESCRIBE(InGameCharacterManager, Component)

constexpr const char* playerKey = "Player";
constexpr const char* guildMemberKey = "Character_GuildMember";

// In power save mode newcomers get no visible mesh. Without a scene they count as seen.
static bool IsSeen() {
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    return !scene || !scene->isPowerSaveMode;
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
    if (const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance())
        buffs->OnChangeStatus.Add(this, &InGameCharacterManager::HandleChangePlayerStatus);
    if (const Ref<InGamePartnerManager> partners = InGamePartnerManager::Instance()) {
        partners->OnChangePreset.Add(this, &InGameCharacterManager::HandleChangePartnerPreset);
        partners->OnEquipPartner.Add(this, &InGameCharacterManager::HandleEquipPartner);
        partners->OnUnequipPartner.Add(this, &InGameCharacterManager::HandleUnEquipPartner);
        partners->OnEnhancePartner.Add(this, &InGameCharacterManager::HandleEnhancePartner);
    }
    // The hero is fetched once and kept, so a later Setup uses the same one.
    if (!Player) Player = ObjectPool().GetObject<lamp::Player>(ResourceType::Character, playerKey);
    if (!Player) return;
    Listen(*Player);
    Player->Object().SetParent(Ref<SceneObject>(&Object()));
    Player->Object().SetActive(true);
    Player->Object().SetPosition({0, Spawner::Instance()->CenterPos().y, 0});
    // The joystick is handed over before the hero's own Setup runs.
    if (const Ref<UIInGameManager> root = UIInGameManager::Instance(); root && root->InGamePanel)
        Player->controller = root->InGamePanel->JoystickController;
    Player->Setup();
    SpawnAllEquipPartners();
}

// A new member of the field, whom nobody but the registry listens to yet.
void InGameCharacterManager::Join(CCharacterBase& actor) {
    // An actor from the pool may have served before, so it is released before anything is set on
    // it.
    actor.Release();
    Listen(actor);
    actor.Object().SetParent(Ref<SceneObject>(&Object()));
    actor.Object().SetActive(true);
    actor.SetActiveMeshRenderer(IsSeen());
}

void InGameCharacterManager::SpawnAllEquipPartners() {
    const Ref<InGamePartnerManager> partners = InGamePartnerManager::Instance();
    if (!partners) return;
    const int preset = partners->CurPresetNum;
    // Those who leave go first. The loop runs over a copy because Release erases from Partners.
    for (const Ref<CPartnerBase>& partner : std::vector(Partners))
        if (!partners->CheckAlreadyEquipPartnerInPreset(preset, partner->PartnerData())) Release(partner);
    int slotNum = 0;
    // Empty slots are counted too: a partner in slot 3 is placed as the third even if slot 2 is
    // empty.
    for (const auto& partner : InGamePartnerManager::Partners(partners->GetEquipInGamePartnerDatas(preset)))
        if (++slotNum; partner) SpawnPartner(partner->PartnerData, slotNum, true);
}

void InGameCharacterManager::HandleChangePartnerPreset() {
    // SpawnAllEquipPartners alone would leave a partner of both presets where he stands. Releasing
    // all of them first sets each up anew at his new slot.
    ReleaseAllPartners();
    SpawnAllEquipPartners();
}

Ref<CPartnerBase> InGameCharacterManager::FindPartner(const CPartnerData* row) const {
    const auto found =
        std::ranges::find(Partners, row, [](const auto& partner) { return partner->PartnerData(); });
    // An empty Ref means that no partner of this row is on the field; SpawnPartner and Release
    // both rely on that.
    return found == Partners.end() ? Ref<CPartnerBase>() : *found;
}

Ref<CPartnerBase> InGameCharacterManager::SpawnPartner(const CPartnerData* row, int slotNum,
                                                       bool refreshPosition) {
    if (!row || !Player) return {};
    // Only a partner the user owns can come, for Setup needs his record.
    const auto owned = InGamePartnerManager::Instance()->GetHaveInGamePartnerData(row);
    if (!owned) return {};
    // One who is already here is returned as he is: no new place, no new skill and no event. This
    // lets SpawnAllEquipPartners be called after every change of equipment.
    if (const Ref<CPartnerBase> present = FindPartner(row)) return present;
    const Ref<CPartnerBase> partner =
        ObjectPool().GetObject<CPartnerBase>(ResourceType::Character, row->Resource);
    if (!partner) return {};
    Join(*partner);
    Partners.push_back(partner);
    if (refreshPosition) partner->SetPosition(GetPartnerPosition(slotNum - 1));
    partner->Setup(owned, Player, true);
    if (const Ref<InGameSkillManager> skills = InGameSkillManager::Instance())
        skills->EquipPartnerSkill(partner, row);
    // Raised last, when the partner is listed, set up and has his skill.
    OnSpawnPartner.Raise(partner);
    return partner;
}

Vector3 InGameCharacterManager::GetPartnerPosition(int idx) const {
    if (!Player) return {};
    // Index 0 stands to the hero's left, 1 to his right, and any other below him. With the hero at
    // (10, 5), index 1 gives (12, 4).
    const Vector3 offset = idx == 0 ? Vector3(-2, -1) : idx == 1 ? Vector3(2, -1) : Vector3(0, -3);
    return Player->Position() + offset;
}

void InGameCharacterManager::RearrangePartner(bool searchesTargets) {
    for (size_t i = 0; i < Partners.size(); ++i) {
        CPartnerBase& partner = *Partners[i];
        // The old target is dropped before the state changes, so that Idle does not begin with it.
        partner.TargetMonster = {};
        partner.SetActiveSearchTarget(false);  // it stands before it looks around
        partner.ChangeState(State::Idle);
        partner.SetActiveSearchTarget(searchesTargets);
        partner.SetPosition(GetPartnerPosition(static_cast<int>(i)));
    }
}

void InGameCharacterManager::SetupPartnerStatus(const std::shared_ptr<CInGamePartnerData>& partner) {
    // A partner who is not on the field has no status to refresh, and an empty record is passed
    // over too.
    if (const Ref<CPartnerBase> actor = partner ? FindPartner(partner->PartnerData) : Ref<CPartnerBase>())
        actor->SetupStatus(false);
}

// A held button changes the hero a hundred times a frame: the partners follow once.
void InGameCharacterManager::HandleChangePlayerStatus() {
    // Only a mark is set here, so many changes in one frame cost no more than setting it again.
    for (const Ref<CPartnerBase>& partner : Partners) partner->isStatusStale = true;
}

Ref<MonsterBase> InGameCharacterManager::GetInactiveMonster(const CMonsterData* row) {
    // Without a row the Ref is empty, which SpawnMonster and SpawnPvPMonster pass over.
    return row ? ObjectPool().GetObject<MonsterBase>(ResourceType::Character, row->Resource)
               : Ref<MonsterBase>();
}

void InGameCharacterManager::SpawnMonster(const Ref<MonsterBase>& monster, const CMonsterData* row,
                                          double atk, double hp) {
    if (!monster) return;
    // Clears what an earlier use may have left, before listening and Setup begin.
    monster->Release();
    Listen(*monster);
    monster->Object().SetParent(Ref<SceneObject>(&Object()));
    monster->Setup(row, atk, hp);
    monster->SetHitEffectColors(hitColors, hitTintColors);
    if (monster->UIHPBar) monster->UIHPBar->SetActive(false);
    monster->SetActiveMeshRenderer(IsSeen());
    Monsters.push_back(monster);
}

void InGameCharacterManager::SpawnPvPMonster(const Ref<MonsterBase>& monster, const CMonsterData* row) {
    if (!monster) return;
    Join(*monster);
    // Set after Join, which releases the actor. Release of a monster needs the row to find its
    // pool.
    monster->MonsterData = row;
    monster->SetHitEffectColors(hitColors, hitTintColors);
    // This monster is given the hero as its target from the start.
    monster->Target = Player;
    Monsters.push_back(monster);
}

void InGameCharacterManager::SpawnGuildMembers(const Ref<Character_GuildMember>& member,
                                               const std::shared_ptr<CUserProfileData>& profile,
                                               const std::shared_ptr<CUserStatData>& stats) {
    if (!member) return;
    Join(*member);
    member->Setup(profile, stats);
    // Guild members are kept in Characters, so neither the searches for monsters nor
    // ReleaseAllMonsters touch them.
    Characters.push_back(member);
}

int InGameCharacterManager::CountAliveMonsters(int monsterID) const {
    return static_cast<int>(std::ranges::count_if(Monsters, [monsterID](const Ref<MonsterBase>& monster) {
        // Monsters whose fall is still playing are in the list but do not count.
        return monster && !monster->IsDead() && monster->MonsterData &&
               monster->MonsterData->Data_Id == monsterID;
    }));
}

std::vector<Ref<MonsterBase>> InGameCharacterManager::GetCurAliveMonsters() const {
    std::vector<Ref<MonsterBase>> alive;
    // One without a row is left out, so callers may read MonsterData of each entry.
    for (const Ref<MonsterBase>& monster : Monsters)
        if (monster && !monster->IsDead() && monster->MonsterData) alive.push_back(monster);
    return alive;
}

// Of two at the same distance the later one.
Ref<MonsterBase> InGameCharacterManager::FindNearestAliveMonster(Vector3 from) const {
    Ref<MonsterBase> nearest;
    // Also the limit of the search: a monster farther away than this is not found, and the result
    // may be empty.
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

Ref<MonsterBase> InGameCharacterManager::FindNearestAliveMonsterToPartner(const CPartnerBase& partner) const {
    const auto isTaken = [&](const Ref<MonsterBase>& monster) {
        return std::ranges::any_of(Partners, [&](const Ref<CPartnerBase>& other) {
            // The partner's own target does not count as taken, or he would be driven away from
            // the monster he is fighting.
            return other.Get() != &partner && other->TargetMonster == monster;
        });
    };
    Ref<MonsterBase> free, taken;
    float best = 9999;
    for (const Ref<MonsterBase>& monster : Monsters) {
        if (!monster || monster->IsDead()) continue;
        const float distance = Distance(partner.Position(), monster->Position());
        if (distance > best) continue;
        // A taken monster does not lower the bound, so a free one farther off still wins: with a
        // taken one at 2 and a free one at 5, the free one is returned.
        if (isTaken(monster)) {
            taken = monster;
            continue;
        }
        best = distance;
        free = monster;
    }
    // A taken monster is returned only when no free one was found. Without living monsters in
    // range the result is empty.
    return free ? free : taken;
}

Vector2 InGameCharacterManager::WayFromOthers(const Ally& ally) const {
    constexpr float room = 1.8f;
    Vector2 way;
    const auto leave = [&](const CCharacterBase* other) {
        if (!other || other == &ally || other->IsDead()) return;
        // Allies at 1.8 or more apart do not push one another.
        const float distance = Distance(other->Position(), ally.Position());
        if (distance >= room) return;
        // Of two in the very same place each has a side of its own.
        const Vector2 away = distance > 0.01f ? Direction(other->Position(), ally.Position())
                                              : Vector2(other < &ally ? 1.f : -1.f, 0);
        // The push grows as the distance shrinks: at 0.9 it is half, at 0.45 three quarters. The
        // pushes are added up and not normalised, so several neighbours can give a vector longer
        // than 1, and opposite ones cancel out.
        way = way + away * (1 - distance / room);
    };
    leave(Player.Get());
    for (const Ref<CPartnerBase>& partner : Partners) leave(partner.Get());
    for (const Ref<CCharacterBase>& other : Characters) leave(other.Get());
    return way;
}

void InGameCharacterManager::HandleCharacterDeadEnter(Ref<CCharacterBase> actor) {
    // The kind is asked, not the class, because an ally may be a MonsterBase too. The hero drains
    // before listeners hear of the death, and a dead hero gets nothing.
    if (actor->CharacterType == CharacterType::Monster && Player && !Player->IsDead()) Player->DrainHP();
    OnCharacterDeadEnter.Raise(actor);
}

void InGameCharacterManager::HandleCharacterDeadComplete(Ref<CCharacterBase> actor) {
    // An ally may be made like a monster; it stays until its controller is done with it.
    auto* monster = dynamic_cast<MonsterBase*>(actor.Get());
    // Releases before raising the event, so a listener that counts Monsters no longer finds this
    // one.
    if (monster && monster->CharacterType == CharacterType::Monster) Release(Ref<MonsterBase>(monster));
    OnCharacterDeadComplete.Raise(actor);
}

void InGameCharacterManager::Release(const Ref<MonsterBase>& monster) {
    // Erasing from the list would otherwise change what the reference names halfway through.
    const Ref<MonsterBase> released = monster;  // the argument may be an entry of the list
    if (!released) return;
    released->Release();
    std::erase(Monsters, released);
    // The row is read after Release, which therefore must not clear it. Its resource is the key of
    // the pool, so a monster without a row leaves the list but is not returned.
    if (released->MonsterData)
        ObjectPool().ReturnObject(released->MonsterData->Resource, Ref<SceneObject>(&released->Object()));
}

void InGameCharacterManager::Release(const Ref<CCharacterBase>& ally) {
    const Ref<CCharacterBase> released = ally;
    if (!released) return;
    released->Release();
    std::erase(Characters, released);
    // Only guild members go back to the pool here; any other ally is just released and taken off
    // the list.
    if (released->CharacterType == CharacterType::GuildMember)
        ObjectPool().ReturnObject(guildMemberKey, Ref<SceneObject>(&released->Object()));
}

void InGameCharacterManager::Release(const Ref<CPartnerBase>& partner) {
    const Ref<CPartnerBase> released = partner;
    if (!released) return;
    released->Release();
    std::erase(Partners, released);
    // PartnerData has to outlast the actor's Release, for the pool and the skills are both told by
    // it.
    ObjectPool().ReturnObject(released->PartnerData()->Resource, Ref<SceneObject>(&released->Object()));
    if (const Ref<InGameSkillManager> skills = InGameSkillManager::Instance())
        skills->UnequipPartnerSkill(released->PartnerData());
    OnReleasePartner.Raise(released);
}

void InGameCharacterManager::Release(const CPartnerData* row) {
    // A row with no partner on the field gives an empty Ref, and nothing happens.
    Release(FindPartner(row));
}

void InGameCharacterManager::ReleaseAllPartners() {
    // Works on a copy, since each Release erases from Partners.
    for (const Ref<CPartnerBase>& partner : std::vector(Partners)) Release(partner);
}

void InGameCharacterManager::ReleaseAllMonsters() {
    for (const Ref<MonsterBase>& monster : std::vector(Monsters)) Release(monster);
    // Release passes over an empty entry without erasing it; this removes such entries.
    Monsters.clear();
}

void InGameCharacterManager::ReleaseAllCharacters() {
    for (const Ref<CCharacterBase>& ally : std::vector(Characters)) Release(ally);
    Characters.clear();
}

}  // namespace lamp
