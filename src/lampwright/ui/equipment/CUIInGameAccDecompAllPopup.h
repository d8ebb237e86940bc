#pragma once
#include <map>
#include <vector>

#include "lampwright/items/InGameItems.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// Chooses accessories of one kind, whole grades at a time, and shows what taking them apart would yield. Who
// opens it does that.
class CUIInGameAccDecompAllPopup : public CBasicPopup {
 public:
    using List = std::vector<InGameItemDataPtr>;

    std::vector<Ref<UIInGameMenuButton>> awakenGradeSelectCards;  // from grade D
    std::vector<Ref<UIInGameItemCard>> materialCards;
    Ref<UIRewardCard> resultCard;
    Ref<Button> decompositionButton;
    Action<List> OnDecomposition;

    using CBasicPopup::Setup;
    void Setup(AccItemType kind);
    void OnClickInGameAwakenGradeSelectCards(int idx);
    void OnClickDecompositionButton();
    void Created() override;

 private:
    void Show();
    List Chosen() const;
    AccItemType accItemType = AccItemType::Ring;
    std::vector<std::pair<int, List>> selectedMaterialItems;  // by card, in the order of the choice
};

}  // namespace lamp
