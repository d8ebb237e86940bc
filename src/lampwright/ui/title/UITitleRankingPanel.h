#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/ui/ranking/UIRankingPodium.h"

namespace lamp {

// The strongest players of the server, behind the title.
class UITitleRankingPanel : public UIRankingPodium {
 public:
    Ref<Image> bgImage;

    void ShowTitleRankingPanel(Action<> complete);
    void SetRatioSize();

    void Created() override { SetRatioSize(); }
};

}  // namespace lamp
