/*
 * Shows one ranked player as a dressed figure with name, score and rank icon. Setup copies the
 * rank entry, fills the texts, dresses the figure and picks its entrance; without an entry or a
 * profile, the whole object is hidden instead. Ranks 1 to 4, except in a CPRise ranking, dash in:
 * SetAnimation moves the figure aside, LateFrame draws it home while bStartMove is set, and
 * HandleAnimationEnd settles it into idle. DoLocalPosition is separate and moves the whole object,
 * not the figure inside it.
 */
#include "lampwright/ui/framework/UIRankingCharacter.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/HeroLook.h"

namespace lamp {

DESCRIBE(UIRankingCharacter, Component, rankIconImage, scoreText, nicknameText, SG, AuraSG)
OPTIONAL_FIELDS(UIRankingCharacter, guildNameText)

void UIRankingCharacter::Init() {
    // Runs its body once, however often Setup is called: a second pass would add the handler again
    // and could take a position in mid-dash for the home position.
    if (std::exchange(bInitialized, true)) return;
    SG->OnComplete.Add(this, &UIRankingCharacter::HandleAnimationEnd);
    defaultSGPosition = SG->Object().LocalPosition();
}

void UIRankingCharacter::Setup(const CRankItem* _rankItem,
                               const std::shared_ptr<CUserProfileData>& _userProfileData,
                               RankType _rankType) {
    // Has to come before the check below, because SetEmpty puts the figure back at
    // defaultSGPosition, which Init records.
    Init();
    if (!_rankItem || !_userProfileData) return SetEmpty();
    rankItem = *_rankItem;
    userProfileData = _userProfileData;
    rankType = _rankType;
    // A rank that can't be parsed becomes 0, which gets the last icon and no dash.
    rank = static_cast<int>(ParseInteger(rankItem.rank).value_or(0));
    Object().SetActive(true);
    SetupInfoPanel();
    Dress();
}

void UIRankingCharacter::SetEmpty() {
    bStartMove = false;
    fCurTime = 0;
    SG->Object().SetLocalPosition(defaultSGPosition);
    Object().SetActive(false);
}

// By bands: only the first three stand alone.
const Picture* UIRankingCharacter::GetSprite() const {
    constexpr int lastOfBand[] = {1, 2, 3, 10, 50, 100, 500, 1000};
    // lower_bound finds the first band whose end is not below the rank. Rank 7 stops at 10, index
    // 3, and gives Icon_Rank_004; rank 1000 gives 008. Above 1000 or below 1 the index is 8, hence
    // 009.
    const auto band = rank < 1 ? std::end(lastOfBand)
                               : std::lower_bound(std::begin(lastOfBand), std::end(lastOfBand), rank);
    return CAssetBundleManager::Instance()->GetSprite(
        AtlasType::IconAtlas, Format("Icon_Rank_{0:D3}", band - std::begin(lastOfBand) + 1));
}

void UIRankingCharacter::SetupInfoPanel() {
    nicknameText->text = rankItem.nickname;
    rankIconImage->picture = GetSprite();
    const std::string score = CGameUtils::ToCurrencyString(ParseNumber(rankItem.score).value_or(0));
    scoreText->text = rankType == RankType::CPRise ? score + "%" : score;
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
    if (rankType == RankType::CPRise || rank < 1 || rank > 4) {
        SetAnimation("idle", true, 1);
        SG->Object().SetLocalPosition(defaultSGPosition);
        return;
    }
    const EntryRef dash = SG->Play("dash_end", false);
    if (!dash) return;
    SG->Object().SetLocalPosition({-300, 150, 0});
    fCurTime = 0;
    // The slide lasts as long as the dash animation, so both finish together.
    fMoveTimeLength = dash->length;
    bStartMove = true;
}

void UIRankingCharacter::SetAnimation(const std::string& animName, bool isLoop, float timeScale) {
    if (const EntryRef entry = SG->Play(animName, isLoop)) entry->timeScale = timeScale;
}

void UIRankingCharacter::HandleAnimationEnd(const FigureEntry& entry) {
    // Other animations report here too; only the end of the dash may start idle and stop the
    // slide.
    if (entry.name != "dash_end") return;
    SetAnimation("idle", true, 1);
    SG->Object().SetLocalPosition(defaultSGPosition);
    bStartMove = false;
}

void UIRankingCharacter::LateFrame() {
    if (!bStartMove) return;
    fCurTime += clock.FrameTime() * clock.TimeScale();
    const float part = std::clamp(fCurTime / fMoveTimeLength, 0.f, 1.f);
    // Starts from the current position, not from where the dash began, so the steps add up and the
    // figure gets home faster than in a straight line. With home at x 0, a length of 1 s and
    // frames of 0.1 s, x goes from -300 to -270, then to -216.
    const Vector3 from = SG->Object().LocalPosition();
    SG->Object().SetLocalPosition(from + (defaultSGPosition - from) * part);
}

void UIRankingCharacter::SetFlip(float value) {
    SG->scaleX = value;
}

void UIRankingCharacter::DoLocalPosition(Vector3 position, float duration, Ease ease, Action<> complete) {
    // Two tweens on the same position would fight, so the earlier one ends before the next begins.
    move.Kill();
    SetFlip(position.x < Object().LocalPosition().x ? -1 : 1);
    move = Tween(Ref<SceneObject>(&Object()), Property::LocalPosition, position, duration);
    move.SetEase(ease).OnComplete(std::move(complete));
}

void UIRankingCharacter::Disabled() {
    move.Kill();
    move = {};
}

}  // namespace lamp
