/*
 * Declares the figure that the podiums place and move. It keeps its own copy of the rank item and
 * a share in the profile, so neither depends on the list it was set up from.
 */
#pragma once
#include <memory>

#include "engine/figures/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/types/RankTypes.h"

namespace lamp {

class CUserProfileData;

// A ranked player as he looks: the hero in his equipment, with his name and score.
class UIRankingCharacter : public Component {
 public:
    Ref<Image> rankIconImage;
    Ref<Text> scoreText, guildNameText, nicknameText;
    Ref<UiFigure> SG, AuraSG;
    CRankItem rankItem;
    std::shared_ptr<CUserProfileData> userProfileData;
    // Parsed from rankItem by Setup; it decides the icon, the entrance and how long the podium
    // waits.
    int rank = 0;
    RankType rankType = RankType::Stage;
    // Seconds since the dash began, and the length of its animation; they count only while
    // isMoving.
    float curTime = 0, moveTimeLength = 0;
    bool isMoving = false;
    Vector3 defaultFigurePosition;

    void Setup(const CRankItem& item, const std::shared_ptr<CUserProfileData>& profile, RankType type);
    void SetEmpty();
    void SetupInfoPanel();
    void SetAnimation();
    void SetAnimation(const std::string& animName, bool isLoop, float timeScale);
    void SetFlip(float value);
    void DoLocalPosition(Vector3 position, float duration, Ease ease, Action<> complete);

    void Created() override;
    void LateFrame() override;
    void Disabled() override;

 private:
    void Dress();
    void HandleAnimationEnd(const FigureEntry& entry);
    // The running move of the whole object; a new one replaces it.
    Tween move;
};

}  // namespace lamp
