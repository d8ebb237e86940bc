#pragma once
#include <array>
#include <vector>

#include "engine/Component.h"
#include "engine/base/Geometry.h"
#include "lampwright/battle/CPartnerBase.h"
#include "lampwright/battle/Character_GuildMember.h"
#include "lampwright/battle/MonsterBase.h"
#include "lampwright/battle/Player.h"

namespace lamp {

// Knows everybody on the field. Actors come from the pool and go back to it; whoever listens here hears of
// the deaths and the health of all of them. A dead monster is already back in the pool when its end is told.
class InGameCharacterManager : public Component {
 public:
    static Ref<InGameCharacterManager> Instance() { return instance; }

    Ref<lamp::Player> Player;
    std::vector<Ref<CPartnerBase>> Partners;      // the hero's companions
    std::vector<Ref<CCharacterBase>> Characters;  // other allies
    std::vector<Ref<MonsterBase>> Monsters;
    Event<Ref<CCharacterBase>> OnCharacterDeadEnter, OnCharacterDeadComplete;
    Event<Ref<CCharacterBase>, double> OnCharacterHpChange;
    Event<Ref<CPartnerBase>> OnSpawnPartner, OnReleasePartner;
    std::array<Colour, 4> hitColors, hitTintColors;  // by element

    void Setup();

    // Those of the preset in use come, others leave. They stand around the hero by their place in the list.
    void SpawnAllEquipPartners();
    Ref<CPartnerBase> SpawnPartner(const CPartnerData* row, int slotNum, bool refreshPosition);
    Vector3 GetPartnerPosition(int idx) const;
    void RearrangePartner(bool searchesTargets);
    void SetupPartnerStatus(const std::shared_ptr<CInGamePartnerData>& partner);

    Ref<MonsterBase> GetInactiveMonster(const CMonsterData* row);
    void SpawnMonster(const Ref<MonsterBase>& monster, const CMonsterData* row, double atk, double hp);
    void SpawnPvPMonster(const Ref<MonsterBase>& monster, const CMonsterData* row);
    void SpawnGuildMembers(const Ref<Character_GuildMember>& member,
                           const std::shared_ptr<CUserProfileData>& profile,
                           const std::shared_ptr<CUserStatData>& stats);
    int CountAliveMonsters(int monsterID) const;
    std::vector<Ref<MonsterBase>> GetCurAliveMonsters() const;
    Ref<MonsterBase> FindNearestAliveMonster(Vector3 from) const;
    // One that no other partner fights, if there is any.
    Ref<MonsterBase> FindNearestAliveMonsterToPartner(const CPartnerBase& partner) const;
    Vector2 WayFromOthers(const Ally& ally) const;  // away from allies that stand in its place

    void Release(const Ref<MonsterBase>& monster);
    void Release(const Ref<CCharacterBase>& ally);
    void Release(const Ref<CPartnerBase>& partner);
    void Release(const CPartnerData* row);
    void ReleaseAllPartners();
    void ReleaseAllMonsters();
    void ReleaseAllCharacters();

    void Created() override;

 private:
    void Listen(CCharacterBase& actor);
    void Join(CCharacterBase& actor);
    Ref<CPartnerBase> FindPartner(const CPartnerData* row) const;
    void HandleChangePlayerStatus();
    void HandleChangePartnerPreset();
    void HandleEquipPartner(int, const CPartnerData*) { SpawnAllEquipPartners(); }
    void HandleUnEquipPartner(int) { SpawnAllEquipPartners(); }
    void HandleEnhancePartner(std::shared_ptr<CInGamePartnerData> partner, int) {
        SetupPartnerStatus(partner);
    }
    void HandleCharacterDeadEnter(Ref<CCharacterBase> actor);
    void HandleCharacterDeadComplete(Ref<CCharacterBase> actor);
    void HandleCharacterChangeHP(Ref<CCharacterBase> actor, double change) {
        OnCharacterHpChange.Raise(actor, change);
    }
    inline static Ref<InGameCharacterManager> instance;
};

}  // namespace lamp
