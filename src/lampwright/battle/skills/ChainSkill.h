#pragma once
#include "lampwright/battle/skills/CSkillBase.h"

namespace lamp {

class ChainSkill;

// Lightning that reaches one foe.
class ChainBolt : public Component {
 public:
    Ref<Figure> SA;

    void Attack(const ChainSkill& from, const Ref<MonsterBase>& target);
    // Spans from there to its foe, where the next one begins.
    Vector3 Span(const Vector3& from);
    Ref<MonsterBase> Target() const { return targetMonster; }
    void Created() override;

 private:
    void HandleEvent(const FigureEntry& entry, const std::string& name);
    void HandleComplete(const FigureEntry&) { Object().SetActive(false); }
    Ref<const ChainSkill> skill;
    Ref<MonsterBase> targetMonster;
};

// Drifts down and up, and lets lightning leap from foe to foe three times.
class MagicCircle : public Component {
 public:
    Ref<Figure> SA;
    Ref<ChainBolt> bolt;  // of which it has as many as it needs

    void Begin(const ChainSkill& from);
    void SetActiveMeshRenderer(bool isActive);
    void Created() override;
    void LateFrame() override;

 private:
    void Play(const std::string& clip);
    void Attack();
    void SpanBolts();
    CSkillBase::Targets FindChain() const;
    void HandleComplete(const FigureEntry& entry);
    Ref<const ChainSkill> skill;
    std::vector<Ref<ChainBolt>> bolts;
    int attackCount = 0;
    float drifted = 0, turnsAfter = 1;  // seconds
};

// Up to three magic circles around the caster. The skill ends with the last of them.
class ChainSkill : public CSkillBase {
 public:
    std::vector<Ref<MagicCircle>> circles;

    void Frame() override;

 protected:
    void Begin() override;
};

}  // namespace lamp
