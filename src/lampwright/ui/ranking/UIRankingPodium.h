#pragma once
#include "lampwright/ui/ranking/UIRankingCharacter.h"

namespace lamp {

// The first of a leaderboard as they look, one after the other, the leader last. Who has no profile is left
// out.
class UIRankingPodium : public Component {
 public:
    std::vector<Ref<UIRankingCharacter>> rankingCharacters;  // the leader's is the first
    Ref<Image> podiumImage;

    void SetEmpty();
    virtual void Show(std::vector<CRankItem> rankItems, RankType rankType, Action<> complete = {});

 protected:
    static std::shared_ptr<CUserProfileData> ProfileOf(const std::vector<CRankItem>& rankItems, size_t place);

 private:
    Routine ShowRankingCharacters(std::vector<CRankItem> rankItems, RankType rankType, Action<> complete);
};

// On the board of those who grow nobody stands still: the first three float, the others walk about.
class UIRisingPodium : public UIRankingPodium {
 public:
    void Show(std::vector<CRankItem> rankItems, RankType rankType, Action<> complete) override;

 private:
    Routine Float(Ref<UIRankingCharacter> figure);
    Routine WalkAbout(Ref<UIRankingCharacter> figure);
    std::vector<Vector3> defaultPositions;
};

}  // namespace lamp
