#pragma once
#include <memory>
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/items/SummonDraws.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/UIInGameSummonButton.h"

namespace lamp {

struct CUserSummonDetailData;

// One for each number of draws that can be bought at once.
void ShowSummonButtons(const std::vector<Ref<UIInGameSummonButton>>& buttons, SummonType kind);

// A tab that summons: it pays, draws, grants and logs, and shows what has come. The backend draws first: a
// summon that it does not answer costs nothing. All is written a while after the last summon, and at once
// when something above grade S has come or five summons have brought none.
class SummoningPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameSummonButton>> arrUIInGameSummonButtons;
    Ref<Button> infoButton;  // leads to the level's chances
    Ref<UiFigure> SG;        // what waits to be summoned
    SummonType summonType;
    const CSummonData* summonData = nullptr;  // of the player's level
    std::shared_ptr<CUserSummonDetailData> userSummonDetailData;
    int shownSummonCount = 0;  // summons without anything above grade S since the last write

    explicit SummoningPanel(SummonType kind = SummonType::Weapon)
        : SavingPanel("SaveInGameData_Summon"), summonType(kind) {}

    void OnClickSummonButton(int position);
    void OnClickInfoButton();
    void HandleClickSummonButton(Ref<UIInGameSummonButton> button);  // also by the result popup
    void HandleGetProbabilityItemComplete(Ref<UIInGameSummonButton> button, const SummonDraws::Draws& draws);

    void Created() override;
    void Setup() override;
    void ShowPanel() override;

 protected:
    virtual SummonDraws::Draws Draw(int count);  // none: the backend did not answer, or there is no card
    virtual void AddBonus(CSummonRewardData&, int /*draws*/) const {}
    virtual void HandleTooPoor() {}  // the price is red already
    void Save() override;

    static SummonDraws::Draws DrawFrom(const CSummonData& level, int count);

 private:
    bool CanPay(const Ref<UIInGameSummonButton>& button) const;
    void CountForQuests(int draws) const;
    void SaveOnOccasion(const CSummonRewardData& rewards);
    void ShowResult(const CSummonData& level, double startExp, const UIInGameSummonButton& button,
                    const CSummonRewardData& rewards);
};

}  // namespace lamp
