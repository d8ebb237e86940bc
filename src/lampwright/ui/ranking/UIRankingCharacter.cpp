/*
 * Puts a ranked player on the screen: name, rank icon and score, and the hero dressed from his
 * profile. Setup stores what it is given before the other methods read it, then starts either an
 * idle pose or a dash to the figure's place. LateFrame moves a dashing figure until the end of the
 * animation settles it. That slide moves SG within this object, whereas DoLocalPosition moves the
 * whole object, so the two do not compete for one position.
 */
#include "lampwright/ui/ranking/UIRankingCharacter.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/ranking/UIInGameRankCard.h"

namespace lamp {

DESCRIBE(UIRankingCharacter, Component, rankIconImage, scoreText, nicknameText, SG, AuraSG)
OPTIONAL_FIELDS(UIRankingCharacter, guildNameText)

void UIRankingCharacter::Created() {
    SG->OnComplete.Add(this, &UIRankingCharacter::HandleAnimationEnd);
    // Taken before anything moves the figure; every slide ends here, and SetEmpty returns here.
    defaultFigurePosition = SG->Object().LocalPosition();
}

// The profile must not be null, since the guild name and the equipment are read from it unasked.
// The podium leaves out players without one before it calls this.
void UIRankingCharacter::Setup(const CRankItem& item, const std::shared_ptr<CUserProfileData>& profile,
                               RankType type) {
    rankItem = item;
    userProfileData = profile;
    rankType = type;
    rank = TryParse<int>(rankItem.rank);
    Object().SetActive(true);
    SetupInfoPanel();
    Dress();
}

void UIRankingCharacter::SetEmpty() {
    // A slide cut short would otherwise go on when the object is shown again.
    isMoving = false;
    curTime = 0;
    SG->Object().SetLocalPosition(defaultFigurePosition);
    Object().SetActive(false);
}

void UIRankingCharacter::SetupInfoPanel() {
    nicknameText->text = rankItem.nickname;
    ShowPicture(rankIconImage, AtlasType::IconAtlas, CDataManager::GetRankIcon(rank));
    scoreText->text = RankScoreText(rankItem, rankType);
    if (!guildNameText) return;
    const std::string& guild = userProfileData->GuildName;
    guildNameText->text = guild.empty() ? "" : Format("< {0} >", guild);
}

void UIRankingCharacter::Dress() {
    DressHero(*SG, *userProfileData);
    ShowWeaponAura(*AuraSG, *userProfileData);
    SetAnimation();
}

void UIRankingCharacter::SetAnimation() {
    // The first four dash in, except on the CPRise board, where the whole object is moved about
    // instead.
    if (rankType == RankType::CPRise || rank < 1 || rank > 4) {
        SetAnimation("idle", true, 1);
        SG->Object().SetLocalPosition(defaultFigurePosition);
        return;
    }
    const EntryRef dash = SG->Play("dash_end", false);
    if (!dash) return;
    SG->Object().SetLocalPosition({-300, 150, 0});
    curTime = 0;
    // The slide lasts as long as the animation, so a new dash_end needs no change here.
    moveTimeLength = dash->length;
    isMoving = true;
}

void UIRankingCharacter::SetAnimation(const std::string& animName, bool isLoop, float timeScale) {
    if (const EntryRef entry = SG->Play(animName, isLoop)) entry->timeScale = timeScale;
}

void UIRankingCharacter::HandleAnimationEnd(const FigureEntry& entry) {
    // Idle loops end here as well and must not set the figure back.
    if (entry.name != "dash_end") return;
    SetAnimation("idle", true, 1);
    SG->Object().SetLocalPosition(defaultFigurePosition);
    isMoving = false;
}

void UIRankingCharacter::LateFrame() {
    if (!isMoving) return;
    curTime += clock.FrameTime() * clock.TimeScale();
    const float part = std::clamp(curTime / moveTimeLength, 0.f, 1.f);
    // The part is taken of the way still left, not of the whole way, so the figure arrives early
    // and gently. With a length of 1 second and frames of 0.1, an x of -300 on the way to 0
    // becomes -270, then -216.
    const Vector3 from = SG->Object().LocalPosition();
    SG->Object().SetLocalPosition(from + (defaultFigurePosition - from) * part);
}

void UIRankingCharacter::SetFlip(float value) {
    SG->scaleX = value;
}

void UIRankingCharacter::DoLocalPosition(Vector3 position, float duration, Ease ease, Action<> complete) {
    // An earlier move still under way would pull the object towards its old goal.
    move.Kill();
    // The figure faces where it goes: a goal further left gives -1, and one to the right or
    // straight above gives 1.
    SetFlip(position.x < Object().LocalPosition().x ? -1 : 1);
    move = Tween(Ref<SceneObject>(&Object()), Property::LocalPosition, position, duration);
    move.SetEase(ease).OnComplete(std::move(complete));
}

void UIRankingCharacter::Disabled() {
    move.Kill();
    move = {};
}

}  // namespace lamp
