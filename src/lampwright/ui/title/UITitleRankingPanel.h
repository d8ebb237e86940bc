#pragma once
#include <memory>
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/ui/framework/UIRankingCharacter.h"

namespace lamp {

// Shows the strongest players of the server as they look, one after the other, the first of them last.
class UITitleRankingPanel : public Component {
 public:
    Ref<Image> bgImage;
    std::vector<Ref<UIRankingCharacter>> uiRankingCharacters;
    std::vector<CRankItem> rankItems;
    std::vector<std::shared_ptr<CUserProfileData>> userProfileDatas;
    int iCurLoadCount = 0, iMaxLoadCount = 7;

    void ShowTitleRankingPanel(Action<> complete);
    void HandleLoadUserDataComplete();
    Ref<UIRankingCharacter> ShowRankingCharacter(int idx, const CRankItem& _rankItem,
                                                 const std::shared_ptr<CUserProfileData>& _userProfileData);
    void SetRatioSize();

    void Created() override { SetRatioSize(); }

 private:
    void ReadProfile(const CRankItem& item);
    Routine ShowCharacters();
    Action<> OnComplete;
};

}  // namespace lamp
