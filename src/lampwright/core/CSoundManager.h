#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/sound/SoundSource.h"
#include "lampwright/core/Singleton.h"

namespace lamp {

enum class BGMType {
    Title = 0,
    Stage = 1,
    Dungeon_Tower = 2,
    Dungeon_WorldBoss = 3,
    Dungeon_Wave = 4,
    Dungeon_Weapon = 5,
    Dungeon_Suit = 6,
    Dungeon_Wing = 7,
    Dungeon_Skill = 8,
    Dungeon_Arena = 9,
    CutScene = 10,
    CutScene_Fire = 11,
    GuildRaid_Rabbit = 12,
};

enum class EffectSoundType {
    Click = 0,
    Summon = 1,
    Popup = 2,
    LevelUp = 3,
    Gain = 4,
    NormalAttack_1 = 5,
    NormalAttack_2 = 6,
    NormalAttack_3 = 7,
    FeverNormalAttack = 8,
    CutScene_Popup = 9,
    LampLit = 10,
};

// Battle sounds fall silent while a popup is open, those of the interface never.
enum class EffectSoundPlayType { InGame = 0, UI = 1 };

// Plays one background track at a time, and short sounds on two channels. What is missing stays silent.
class CSoundManager : public Singleton<CSoundManager> {
 public:
    float GetBgmVolume();
    float GetEffectSoundVolume();
    void SetBgmVolume(float value);
    void SetEffectSoundVolume(float value);
    void PlayBgm(BGMType bgmType);
    void Pause(bool isPaused);
    void SetQuiet(bool on);  // music waits, and nothing of the interface rings
    void PlayEffectSound(EffectSoundPlayType playType, EffectSoundType soundType);
    void PlaySkillEffectSound(const std::string& keyName);
    void SetEffectSound(EffectSoundPlayType playType, bool isActive);
    void Init();

    void Created() override;
    void Started() override;

    Ref<SoundSource> bgmSource;
    std::array<Ref<SoundSource>, 2> effectAudioSource;  // by EffectSoundPlayType
    float bgmVolume = 1, effectVolume = 1;
    float effectVolumeMultiplier = 0.3f;
    std::array<bool, 2> isEffectVolumeActive{};
    bool isQuiet = false;
};

}  // namespace lamp
