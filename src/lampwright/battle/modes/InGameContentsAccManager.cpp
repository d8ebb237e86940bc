/*
 * Runs eight timed waves that build one accessory line by line. OfferOptions hands the choice to a
 * screen or draws one itself, HandleSelectOption adds the chosen line and starts the fight, and
 * the last completed death of a wave leads to the next offer or to Win. Win, Lose and Leave all
 * meet in SetAndSaveAccItemData, which closes the craft before it books the run. monsterData and
 * maxKillCount tell the other methods whether a pack or a lone foe is being fought.
 */
#include "lampwright/battle/modes/InGameContentsAccManager.h"

#include <algorithm>

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/modes/Packs.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/AccCraft.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

constexpr int maxWave = 8, packSize = 8, linesForLift = 5;
constexpr const char* optionScreen = "UIInGameAccDungeonSelectPopup";

void InGameContentsAccManager::Prepare() {
    accItemType = InGameMapManager::Instance()->AccDungeonItemType;
    RefreshCount = 2;
    curWave = 1;
    monsterData = nullptr;
    hasChangedAccGrade = hasReceivedAccReward = hasCleared = false;
    if (!AccCraft::IsUnderWay()) AccCraft::Begin(accItemType, row);
}

std::string InGameContentsAccManager::BannerText() const {
    return Localized("Name_Step", {ToText(static_cast<int>(Level()))});
}

void InGameContentsAccManager::ShowScore() {
    if (!monsterData) {
        StageGauge()->SetInfoText("");
        return StageGauge()->SetHpBarPanel(0, 1);
    }
    ShowKillCount();
    StageGauge()->SetHpBarPanel(maxKillCount == 1 ? 1 : 0, 1);
}

// A run never waits for a screen that does not come.
void InGameContentsAccManager::OfferOptions() {
    if (!row) return ReturnToRoad();
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const auto popup = root->ShowPopup<CBasicPopup>(root->SubPopupPanel, optionScreen);
    if (auto* screen = dynamic_cast<AccOptionScreen*>(popup.Get())) {
        screen->OnSelectOption = {shared_from_this(),
                                  [this](const AccOption& option) { HandleSelectOption(option); }};
        return screen->Setup(row, accItemType, RefreshCount, curWave);
    }
    // A drawn option takes the same path as a picked one, so the line is added and the wave starts
    // either way.
    for (const AccOption& option : DrawAccOptions(*row, 1)) HandleSelectOption(option);
}

void InGameContentsAccManager::HandleSelectOption(const AccOption& option) {
    // A choice that comes while a wave is fought or after the run has ended must not add another
    // line.
    if (!row || hasStartedInGame || hasReceivedAccReward || !option.statData) return;
    AccCraft::AddLine(option.statGrade, option.statData->Data_Id, option.statValue);
    CheckLift();
    monsterData = option.monsterData;
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    if (hero->IsDead()) hero->Setup();  // he fell with the last of them
    InGameSkillManager::Instance()->ReleaseAllActiveSkills();
    InGameSkillManager::Instance()->ChangeInGameActiveSkillSlots(InGameType::Dungeon_Acc);
    curInGameTime = inGameTimeLength;
    BringFoes();
    ShowGauge();
    GoLive();
}

// Called right after a line is added, so the fifth line above the grade lifts the piece before its
// wave is fought. The flag keeps a lifted piece from being lifted again, and a piece above Grade_S
// is left alone.
void InGameContentsAccManager::CheckLift() {
    const CAccItemData* piece = AccCraft::Row();
    if (hasChangedAccGrade || !piece || piece->Grade > GradeType::Grade_S ||
        AccCraft::CountLinesAbove(piece->Grade) < linesForLift)
        return;
    hasChangedAccGrade = AccCraft::ChangeGrade(1);
}

static double StrengthOf(int wave) {
    const auto& steps = Tunables().AccDungeon_Step_Hp;
    // Waves count from 1 and the list from 0; waves beyond its end use the last entry. With five
    // entries wave 2 reads index 1 and wave 8 reads index 4.
    return steps.empty() ? 1 : steps[std::min(static_cast<size_t>(wave), steps.size()) - 1];
}

void InGameContentsAccManager::BringFoes() {
    const bool isPack = monsterData && monsterData->Monster_Type == MonsterType::NormalMonster;
    monsterDeadCompleteCount = 0;
    // Must be set before the pack is brought: maxKillCount is the size passed to BringPack, and 1
    // makes ShowScore and HandleCharacterHPChange follow a lone foe.
    SetKillCount(0, isPack ? packSize : 1);
    if (!monsterData) return;
    const double strength = StrengthOf(curWave);
    const Vector2 beside = Vector2(InGameCharacterManager::Instance()->Player->Position()) + Vector2(2, 0);
    const Breed breed{monsterData->Data_Id,
                      strength * (isPack ? row->Monster_Attack : row->Boss_Monster_Attack),
                      strength * (isPack ? row->Monster_Hp : row->Boss_Monster_Hp)};
    const Pack pack =
        BringPack(breed, maxKillCount, [&](int i) { return isPack ? NearQuarter(i % quarters, 3) : beside; });
    for (size_t i = 0; i < pack.size(); ++i) pack[i]->SetFlip(isPack && i % 2 == 0 ? 1 : -1);
}

void InGameContentsAccManager::HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) {
    if (maxKillCount == 1) ContentOf::HandleCharacterHPChange(character, changedHp);
}

void InGameContentsAccManager::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (!character || !hasStartedInGame) return;
    if (character->CharacterType == CharacterType::Player) return Lose();
    if (character->CharacterType != CharacterType::Monster || !row) return;
    // Completed deaths never run ahead of the counted kills, so a pack of eight is cleared only
    // when eight kills are counted and eight deaths are complete.
    if (monsterDeadCompleteCount < curKillCount) ++monsterDeadCompleteCount;
    if (monsterDeadCompleteCount >= maxKillCount) HandleWaveCleared();
}

// The ticket is paid: what he has won stays his, also if the game ends before the run.
void InGameContentsAccManager::HandleWaveCleared() {
    if (curWave >= maxWave) return Win();
    AccCraft::WriteLines();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    StopBattle();
    // Raised before the offer, because the screen is set up with the number of the coming wave.
    ++curWave;
    curInGameTime = inGameTimeLength;
    OfferOptions();
}

// Who leaves between two waves keeps the lines that he has won.
void InGameContentsAccManager::SetAndSaveAccItemData(bool isCleared, bool showsResult) {
    // Read before EndOnce, so it tells how things stood when the run ended. Only a wave being
    // fought can be lost.
    const bool hasLostWave = !isCleared && hasStartedInGame;
    if (!EndOnce()) return;
    hasReceivedAccReward = true;
    hasCleared = isCleared;
    if (hasLostWave) {
        AccCraft::DropLastLine();
        const CAccItemData* piece = AccCraft::Row();
        if (hasChangedAccGrade && piece && AccCraft::CountLinesAbove(piece->Grade) < linesForLift) {
            AccCraft::ChangeGrade(-1);
            hasChangedAccGrade = false;
        }
    }
    // Kept before Finish closes the craft, because GrantRewards needs the row afterwards.
    crafted = AccCraft::Row();
    const AccessoryPtr owned = AccCraft::Finish();
    Book();
    if (showsResult) OpenResult(step, owned, hasChangedAccGrade, isCleared);
}

TimedContent::Drops InGameContentsAccManager::GrantRewards() {
    return crafted ? Drops{{crafted, 1}} : Drops{};
}

void InGameContentsAccManager::KeepProgress() {
    if (hasCleared) ContentOf::KeepProgress();
}

// Leaving is a defeat, whose result leads on.
void InGameContentsAccManager::RetreatInGame(Action<> left) {
    if (!hasReceivedAccReward)
        Lose();
    else if (!CPopupManager::Instance()->isOpened("UIInGameDungeonResultPopup"))
        left();
}

// Ends the run without opening a result, unlike Lose; a run that has already ended is stopped by
// EndOnce.
void InGameContentsAccManager::Leave() {
    if (row) SetAndSaveAccItemData(false, false);
}

void InGameContentsAccManager::Release() {
    ContentOf::Release();
    const Ref<CPopupManager> popups = CPopupManager::Instance();
    if (popups && popups->isOpened(optionScreen)) popups->ClosePopup(optionScreen);
}

}  // namespace lamp
