/*
 * Sounds are asked for by enum value, looked up as a name in one of two tables, loaded by path and
 * played on a source: one for music, two for effects. Volumes live in the settings as whole
 * percentages; the getters read them anew on each call and keep the last reading in a field.
 * Created has to run before Started, since Init and the volume setters use the sources without a
 * check. Both effect channels are off until Started turns them on.
 */
#include "lampwright/core/CSoundManager.h"

#include <utility>

#include "engine/base/Settings.h"
#include "engine/sound/SoundClip.h"

namespace lamp {

DESCRIBE(CSoundManager, Component)

namespace {

constexpr const char *bgmSetting = "BGM", *effectSetting = "EffectSound";

struct Track {
    BGMType type;
    const char* name;
};
constexpr std::array<Track, 13> tracks{{{BGMType::Title, "Title"},
                                        {BGMType::Stage, "Stage"},
                                        {BGMType::Dungeon_Tower, "Dungeon_Tower"},
                                        {BGMType::Dungeon_WorldBoss, "Dungeon_WorldBoss"},
                                        {BGMType::Dungeon_Wave, "Dungeon_Wave"},
                                        {BGMType::Dungeon_Weapon, "Dungeon_Weapon"},
                                        {BGMType::Dungeon_Suit, "Dungeon_Suit"},
                                        {BGMType::Dungeon_Wing, "Dungeon_Wing"},
                                        {BGMType::Dungeon_Skill, "Dungeon_Skill"},
                                        {BGMType::Dungeon_Arena, "Dungeon_Arena"},
                                        {BGMType::CutScene, "CutScene"},
                                        {BGMType::CutScene_Fire, "CutScene_Fire"},
                                        {BGMType::GuildRaid_Rabbit, "GuildRaid_Rabbit"}}};

struct Effect {
    EffectSoundType type;
    const char* name;
};
constexpr std::array<Effect, 11> effects{{{EffectSoundType::Click, "Click"},
                                          {EffectSoundType::Summon, "Summon"},
                                          {EffectSoundType::Popup, "Popup"},
                                          {EffectSoundType::LevelUp, "LevelUp"},
                                          {EffectSoundType::Gain, "Gain"},
                                          {EffectSoundType::NormalAttack_1, "NormalAttack_1"},
                                          {EffectSoundType::NormalAttack_2, "NormalAttack_2"},
                                          {EffectSoundType::NormalAttack_3, "NormalAttack_3"},
                                          {EffectSoundType::FeverNormalAttack, "FeverNormalAttack"},
                                          {EffectSoundType::CutScene_Popup, "CutScene_Popup"},
                                          {EffectSoundType::LampLit, "LampLit"}}};

// Gives null for a value that has no entry, and PlayBgm and PlayEffectSound then play nothing. A
// new enum value therefore needs a row in its table to be heard.
template <class Entries, class Type>
const char* NameOf(const Entries& entries, Type type) {
    for (const auto& entry : entries)
        if (entry.type == type) return entry.name;
    return nullptr;
}

}  // namespace

void CSoundManager::Created() {
    Singleton::Created();
    // Only the manager that became the instance makes sources, and a second call finds bgmSource
    // set and makes no more.
    if (instance != this || bgmSource) return;
    const auto add = [this](const char* name) {
        return SceneObject::Create(name, Ref<SceneObject>(&Object()))->Add<SoundSource>();
    };
    bgmSource = add("background");
    effectAudioSource = {add("battle"), add("interface")};
}

void CSoundManager::Started() {
    Init();
    isEffectVolumeActive = {true, true};
}

void CSoundManager::Init() {
    bgmSource->loop = true;
    // Reading and setting again hands the stored volume to the source, and writes the default of
    // 100 where no setting existed.
    SetBgmVolume(GetBgmVolume());
    SetEffectSoundVolume(GetEffectSoundVolume());
}

float CSoundManager::GetBgmVolume() {
    return bgmVolume = static_cast<float>(settings.GetInt(bgmSetting, 100));
}
float CSoundManager::GetEffectSoundVolume() {
    return effectVolume = static_cast<float>(settings.GetInt(effectSetting, 100));
}

void CSoundManager::SetBgmVolume(float value) {
    settings.SetInt(bgmSetting, ToInt(value));
    // The value is read back after it is stored, so the source gets the whole number that was
    // kept: 70 becomes 0.7.
    bgmSource->SetVolume(GetBgmVolume() * 0.01f);
}

void CSoundManager::SetEffectSoundVolume(float value) {
    settings.SetInt(effectSetting, ToInt(value));
    // With the multiplier at 0.3, a full setting of 100 gives 0.3 and one of 50 gives 0.15.
    const float volume = effectVolumeMultiplier * GetEffectSoundVolume() * 0.01f;
    for (const Ref<SoundSource>& source : effectAudioSource) source->SetVolume(volume);
}

void CSoundManager::PlayBgm(BGMType bgmType) {
    const char* name = NameOf(tracks, bgmType);
    const auto clip = name ? SoundClip::Load(std::string("Sound/BGM/") + name) : nullptr;
    // A missing clip leaves the present track running, and the clip that is already set is not
    // begun anew.
    if (!clip || clip == bgmSource->clip) return;
    bgmSource->Stop();
    bgmSource->clip = clip;
    bgmSource->loop = true;
    bgmSource->Play();
    // The new track is started first and then paused, so that SetQuiet(false) resumes this one and
    // not the old.
    if (isQuiet) Pause(true);
}

void CSoundManager::Pause(bool isPaused) {
    if (GetBgmVolume() <= 0) return;
    if (isPaused)
        bgmSource->Pause();
    else
        bgmSource->Play();
}

void CSoundManager::SetQuiet(bool on) {
    // exchange gives the former state, so a repeated call with the same value does not touch the
    // music.
    if (std::exchange(isQuiet, on) != on) Pause(on);
}

void CSoundManager::PlayEffectSound(EffectSoundPlayType playType, EffectSoundType soundType) {
    const auto channel = static_cast<size_t>(playType);
    // The bound is tested before the index is used; as an unsigned number a negative channel is
    // too large as well.
    if (isQuiet || GetEffectSoundVolume() <= 0 || channel >= effectAudioSource.size() ||
        !isEffectVolumeActive[channel])
        return;
    if (const char* name = NameOf(effects, soundType))
        effectAudioSource[channel]->PlayOnce(SoundClip::Load(std::string("Sound/EffectSound/") + name));
}

void CSoundManager::PlaySkillEffectSound(const std::string& keyName) {
    if (GetEffectSoundVolume() > 0 && isEffectVolumeActive[0])
        effectAudioSource[0]->PlayOnce(SoundClip::Load("Sound/EffectSound/Skill/" + keyName));
}

void CSoundManager::SetEffectSound(EffectSoundPlayType playType, bool isActive) {
    const auto channel = static_cast<size_t>(playType);
    if (channel >= effectAudioSource.size()) return;
    isEffectVolumeActive[channel] = isActive;
    // Switching off also cuts what is sounding; switching on only lets later sounds through.
    if (!isActive) effectAudioSource[channel]->Stop();
}

}  // namespace lamp
