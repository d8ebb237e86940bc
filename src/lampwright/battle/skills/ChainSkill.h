#pragma once
#include "lampwright/battle/skills/CSkillBase.h"

namespace lamp {

class ChainSkill;

// Lightning from where it stands to one foe.
class ChainBolt : public Component {
 public:
    Ref<Figure> SA;

    void Attack(const ChainSkill& from, const Ref<MonsterBase>& target);
    Ref<MonsterBase> Target() const { return targetMonster; }
    void Created() override;
    void LateFrame() override;  // keeps to its foe

 private:
    void HandleEvent(const FigureEntry& entry, const std::string& name);
    void HandleComplete(const FigureEntry&) { Object().SetActive(false); }
    Ref<const ChainSkill> skill;
    Ref<MonsterBase> targetMonster;
};

// Hovers, and lets lightning leap from foe to foe three times.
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
    CSkillBase::Targets FindChain() const;
    void HandleComplete(const FigureEntry& entry);
    Ref<const ChainSkill> skill;
    std::vector<Ref<ChainBolt>> bolts;
    int attackCount = 0;
    float hovered = 0;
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
