/*
 * Lets the hero fight a rival built from another player's saved records and moves the score by the
 * outcome. Setup starts the search, whose answers fill EnemyProfileData and EnemyStatData when
 * they arrive; BringFoes uses them if both are there by then. Health changes feed two damage
 * totals, which decide when the time is up, while a completed death leads to Win or Lose. Both end
 * in Finish, which pays, changes the score and then sets the stat.
 */
#include "lampwright/battle/modes/InGameContentsArenaManager.h"

#include <algorithm>

#include "lampwright/battle/Monster_Arena.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/RewardStat.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "services/Operations.h"

namespace lamp {

void InGameContentsArenaManager::Setup() {
    ContentOf::Setup();
    FindRival();
}

void InGameContentsArenaManager::Prepare() {
    playerDamageAmount = enemyPlayerDamageAmount = 0;
    Monster = {};
}

// Whoever is found while the banner shows is fought at once.
void InGameContentsArenaManager::FindRival() {
    constexpr int gap = 10;
    CBackendGuildManager& service = *CBackendGuildManager::Instance();
    // The table is fetched first when it is missing. The retry searches again only if it is there
    // by then, so a failed fetch does not ask forever.
    if (!service.curPvPRandomInfoTable) {
        const Action<> retry = InThisVisit([this, &service] {
            if (service.curPvPRandomInfoTable) FindRival();
        });
        return service.GetPvPRandomDataTableList({&service, [retry](const BackendAnswer&) { retry(); }});
    }
    // The action wrapped by InThisVisit takes no arguments, so the id travels in a shared string
    // that the answer fills before it calls load.
    const auto found = std::make_shared<std::string>();
    const Action<> load = InThisVisit([this, found] { HandleComplete(*found); });
    service.GetRandomPvPData(
        service.curPvPRandomInfoTable->uuid, UserDungeonData()->PvPBattleScore, gap, 1,
        {&service, [found, load](const BackendAnswer&, const std::vector<CRandomInformation>& drawn) {
             if (drawn.empty()) return;
             *found = drawn[0].inDate;
             load();
         }});
}

void InGameContentsArenaManager::HandleComplete(const std::string& indate) {
    ReadSnapshot(indate, EnemyProfileData);
    ReadSnapshot(indate, EnemyStatData);
}

// Whose records cannot be read fights as a beginner.
template <class Record>
void InGameContentsArenaManager::ReadSnapshot(const std::string& indate, std::shared_ptr<Record>& place) {
    const auto record = std::make_shared<Record>();
    record->Init();
    record->owner_inDate = indate;
    // place is a member taken by reference and the answer comes later, so it is written only
    // through InThisVisit.
    const Action<> keep = InThisVisit([record, &place] { place = record; });
    backend.Queue(ReadRowsOf(record->tableName, indate), [record, keep](const BackendAnswer& answer) {
        const Json rows = answer.Rows();
        // A successful answer without rows keeps nothing, so BringFoes can fall back on the
        // player's own records; a failed one goes on to keep the record as Init left it.
        if (answer.success && rows.empty()) return;
        if (answer.success) record->SetData(rows[0]);
        keep();
    });
}

// The bar is full as long as the player would win; its number tells by how much.
void InGameContentsArenaManager::ShowScore() {
    StageGauge()->SetInfoText(CGameUtils::ToCurrencyString(playerDamageAmount));
    if (enemyPlayerDamageAmount > 0)
        StageGauge()->SetHpBarPanel(playerDamageAmount, enemyPlayerDamageAmount);
    else
        StageGauge()->SetHpBarPanel(1, 1);
}

void InGameContentsArenaManager::BringFoes() {
    const CMonsterData* actor = row ? Charts().GetMonsterData(row->Monster_Id) : nullptr;
    Monster = Spawner::Instance()->SpawnPvPMonster(actor).As<Monster_Arena>();
    if (!Monster) return;
    Monster->SetPosition(Vector3(Spawner::Instance()->CenterPos() + Vector2(8, 0)));
    // One record alone is not used: profile and stats are either both the rival's or both the
    // hero's.
    const bool isKnown = EnemyProfileData && EnemyStatData;
    Monster->Setup(isKnown ? EnemyProfileData : UserProfileData(), isKnown ? EnemyStatData : UserStatData());
    Monster->SetFlip(-1);
}

// The hero's health also changes by itself: only blows count.
void InGameContentsArenaManager::HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) {
    if (!character || !Monster || !hasStartedInGame) return;
    if (character == Monster && changedHp <= 0)
        playerDamageAmount -= changedHp;
    else if (character->CharacterType == CharacterType::Player && Monster->IsStriking())
        enemyPlayerDamageAmount += changedHp;
    else
        return;
    ShowScore();
}

void InGameContentsArenaManager::HandleTimeOver() {
    if (!Monster) return InGameMapManager::Instance()->RetreatBoss();
    // A draw goes to the player, even 0 against 0. The rival is made to die, and his completed
    // death then leads to Win.
    if (playerDamageAmount >= enemyPlayerDamageAmount)
        Monster->ChangeState(State::Dead);
    else
        ContentOf::HandleTimeOver();
}

void InGameContentsArenaManager::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (!character || !hasStartedInGame) return;
    if (character->CharacterType == CharacterType::Player) Lose();
    if (character->CharacterType == CharacterType::Monster && row) Win();
}

// The ticket is taken either way.
void InGameContentsArenaManager::Finish(bool isWon) {
    if (!EndOnce()) return;
    if (isWon) AddKillCount();
    BeginLog();
    PayEntry();
    // The score must change before UpdateStat: the range comes from the tier that was fought in,
    // while UpdateStat replaces row with the tier of the new score. The log is begun before the
    // payment and sent after the score, so it spans both.
    const int change = ChangeScore(isWon);
    SendLog({});
    UpdateStat();
    OpenResult(row, UserDungeonData()->PvPBattleScore, change, isWon, std::string());
}

// Nobody falls below the first point: the next start would lift him there.
int InGameContentsArenaManager::ChangeScore(bool isWon) {
    const std::vector<int>& range = isWon ? row->Victory_Reward_Score : row->Lose_Reward_Score;
    const int change = range.size() < 2 ? 0 : CGameUtils::GetRandomRange(range[0], range[1] + 1);
    CUserDungeonData& record = *UserDungeonData();
    const int before = record.PvPBattleScore;
    record.SetPvPBattleScore(std::max(1, before + change));
    CBackendRankingManager::Instance()->Board(RankType::PvPScore).LastResetTimestamp = 0;  // has his old one
    Records().AddSaveUserData(record, record.GetPvPBattleScoreParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    // Gives the change that really happened, not the drawn one: with 3 points and a draw of -10
    // the score stops at 1 and the result is -2.
    return record.PvPBattleScore - before;
}

void InGameContentsArenaManager::UpdateStat() {
    step = row = Charts().GetPvPData(UserDungeonData()->PvPBattleScore);
    SetRewardStatLevel(RewardStatRow(PvPStatDataList(), row->Reward_Stat_Id),
                       static_cast<float>(row->PvP_Grade_Id), "SaveInGameData_PvP");
}

}  // namespace lamp
