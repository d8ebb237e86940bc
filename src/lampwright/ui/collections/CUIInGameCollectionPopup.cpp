/*
 * Draws the collection book and carries out its upgrades: tab 0 sums up all kinds, and the other
 * tabs share a single panel that is refilled for the kind chosen. The panel gathers the matching
 * collections and fills a card for each, and each card works out its gauges, buttons and next
 * reward from the data it is handed. The step buttons and the level-all button end in Finish,
 * which hands out rewards, renews the buffs, saves and then redraws. That order matters, since the
 * stat list is read back from the buff manager.
 */
#include "lampwright/ui/collections/CUIInGameCollectionPopup.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/types/DataKind.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameCollectionRequiredCard, Component, inGameIconCard, lockPanel)
DESCRIBE(UIInGameCollectionCard, Component, nameText, totalLevelText, levelGaugeText, totalAwakenLevelText,
         awakenGaugeText, uiInGameStatCard, inGameCollectionRequiredCards, rewardCard, levelGaugeImage,
         awakenGaugeImage, lockPanel, levelUpButton, activeButton)
DESCRIBE(CollectionStats, Component, uiInGameStatCards, emptyPanel)
DESCRIBE(CUIInGameCollectionPopup_CollectPanel, CUIPanelBase, uiInGameCollectionCards, collectionStats,
         levelUpAllButton)
DESCRIBE(UIInGameTotalCollectCard, Component, iconImage, percentText, progressText, nameText)
DESCRIBE(CUIInGameCollectionPopup_TotalPanel, CUIPanelBase, inGameTotalCollectCards, totalProgressText,
         totalPercentText, gaugeImage, statInfoTexts, collectionStats)
DESCRIBE(CUIInGameCollectionPopup, CTabbedPopup, totalPanel, collectPanel)

static Ref<InGameCollectionManager> Book() {
    return InGameCollectionManager::Instance();
}

// Never more than all: an earlier chart had more steps, and who took them keeps them.
static double Part(double value, double whole) {
    // A whole of zero or less gives 0 instead of a division by zero. 30 of 40 gives 0.75, and 50
    // of 40 gives 1.
    return whole > 0 ? std::min(value / whole, 1.0) : 0;
}

// Finds out from the id's kind which chart to search, then hands the row and the user's entry to
// one shared step. On false the icon may still hold what it showed before, so the caller hides the
// card.
bool UIInGameCollectionRequiredCard::Setup(int id) {
    // Generic because partners, skills and items come with their own row and entry types. An empty
    // entry means not owned: the icon is then drawn from the row alone.
    const auto show = [this](const auto* row, const auto& entry) {
        if (entry)
            inGameIconCard->Setup(row, entry);
        else
            inGameIconCard->Setup(row);
        lockPanel->Object().SetActive(!entry);
        return true;
    };
    if (KindOf(id) == DataKind::Partner) {
        for (const auto* partner : PartnerDataList())
            if (partner->Data_Id == id)
                return show(partner, PartnerEntry(UserPartnerData()->GetUserPartnerDetailData(partner)));
        return false;
    }
    if (KindOf(id) == DataKind::Skill) {
        const CSkillData* skill = Charts().GetSkillData(id, 0);
        return skill && show(skill, SkillEntry(UserSkillData()->GetUserSkillDetailData(id)));
    }
    const CItemDataBase* item = Items().GetItemData(id);
    return item && show(item, ItemEntry(Items().GetUserItemDetailData(item)));
}

// A null collection leaves the card as it was. The data is stored before the gauges and buttons
// are drawn, because both read it from the member.
void UIInGameCollectionCard::Setup(const InGameCollectionDataPtr& collection) {
    if (!collection) return;
    inGameCollectionData = collection;
    const CCollectionData& row = *collection->CollectionData;
    // Below 0 means not activated yet, while 0 is the first active level; the title shows 0 for
    // both.
    const int level = collection->CollectionLevel();
    nameText->text = Localized(row.TextCode_Name) +
                     Format(" <size=26><color=#FEA300>Lv.{0}</color></size>", std::max(level, 0));
    // An inactive collection gives nothing, yet level 0 already gives the base value. With a base
    // of 5 and an upgrade of 2, level 3 shows 5 + 2 * 3 = 11.
    uiInGameStatCard->Setup(Charts().GetStatData(row.HaveStat_1_Id),
                            level < 0 ? 0 : row.HaveStat_1_Value + row.HaveStat_1_Upgrade_Value * level);
    for (size_t i = 0; i < inGameCollectionRequiredCards.size(); ++i) {
        const auto& card = inGameCollectionRequiredCards[i];
        card->Object().SetActive(i < row.Need_Item_Ids.size() && card->Setup(row.Need_Item_Ids[i]));
    }
    const CItemDataBase* reward = Items().GetItemData(row.Reward_Id);
    // The reward is the one for the next step, hence level + 1. With a value of 100 and an
    // increase of 50, a collection at -1 shows 100 and one at level 2 shows 250.
    if (reward) rewardCard->Setup(reward, row.Reward_Value + row.Reward_Increase_Value * (level + 1));
    rewardCard->Object().SetActive(level < Tunables().Collection_Max_Level);  // then nothing more comes
    ShowGauges();
    ShowButtons();
}

void UIInGameCollectionCard::ShowGauges() {
    const InGameCollectionData& view = *inGameCollectionData;
    const CCollectionData& row = *view.CollectionData;
    const bool isTop = view.CollectionLevel() >= Tunables().Collection_Max_Level;
    const auto show = [isTop](int level, float cap, int steps, int sum, const char* name,
                              const Ref<Text>& title, const Ref<Image>& gauge, const Ref<Text>& text) {
        // Below the top the gauge aims at the next step but not past the last one; at the top it
        // stays on the step reached. With a cap of 50 and 10 steps, level 3 aims at 200, while
        // level 10 is held at 500 and not 550.
        const double target =
            isTop ? cap * std::min(level, steps) : std::min<double>(cap * (level + 1), steps * ToInt(cap));
        title->text = Format("{0} <size=26><color=#FEA300>Lv.{1}</color></size>", Localized(name), level);
        text->text = Format("{0}/{1}", sum, Number(target, "0"));
        gauge->fill = static_cast<float>(Part(sum, target));
    };
    show(view.Level(), row.Total_Level_Cap, Tunables().Collection_Level_MaxStep, view.CurTotalNeedLevel,
         "Name_TotalLevel", totalLevelText, levelGaugeImage, levelGaugeText);
    show(view.AwakenLevel(), row.Total_Awakening_Cap, Tunables().Collection_AwakenLevel_MaxStep,
         view.CurTotalNeedAwakenLevel, "Name_TotalAwakening", totalAwakenLevelText, awakenGaugeImage,
         awakenGaugeText);
}

// Works out canEnhance once for both buttons; the panel reads it later for the level-all button.
// An inactive collection shows only the activate button, an active one the level-up button, and at
// the top neither is left.
void UIInGameCollectionCard::ShowButtons() {
    canEnhance = Book()->CanEnhance(*inGameCollectionData);
    const bool isTop = inGameCollectionData->CollectionLevel() >= Tunables().Collection_Max_Level;
    levelUpButton->Object().SetActive(IsActivated() && !isTop);
    activeButton->Object().SetActive(!IsActivated());
    lockPanel->Object().SetActive(!IsActivated());
    SetGrey(levelUpButton, !canEnhance);
    SetGrey(activeButton, !canEnhance);
}

void CollectionStats::Setup() {
    std::vector<std::pair<const CStatData*, double>> given;
    const auto& source = InGameBuffManager::Instance()->CharacterStatus.CollectionStatData;
    // Stats with a total of 0 or less are dropped without a chart lookup, and so are kinds the
    // chart doesn't know.
    for (const auto& [kind, list] : source.DicStatListDatas)
        if (const CStatData* stat = list.TotalValue > 0 ? Charts().GetStatData(kind) : nullptr)
            given.emplace_back(stat, list.TotalValue);
    FillCards(uiInGameStatCards, given,
              [](UIInGameStatCard& card, const std::pair<const CStatData*, double>& line) {
                  card.Setup(line.first, line.second);
              });
    emptyPanel->Show(given.empty());
}

void CUIInGameCollectionPopup_CollectPanel::Created() {
    levelUpAllButton->onClick.Add(this, &CUIInGameCollectionPopup_CollectPanel::OnClickLevelUpAllButton);
}

void CUIInGameCollectionPopup_CollectPanel::Setup() {
    std::vector<InGameCollectionDataPtr> shown;
    for (const auto* row : CollectionDataList())
        if (row->Collection_Type == collectionType)
            if (const auto view = Book()->GetInGameCollectionData(row)) shown.push_back(view);
    FillCards(uiInGameCollectionCards, shown,
              [](UIInGameCollectionCard& card, const InGameCollectionDataPtr& view) { card.Setup(view); });
    // Gathered in two lists to keep the index right: both buttons of card 3 report 3, which one
    // mixed list would not do.
    std::vector<Ref<Button>> buttons[2];
    for (const auto& card : uiInGameCollectionCards) {
        buttons[0].push_back(card->levelUpButton);
        buttons[1].push_back(card->activeButton);
    }
    for (const auto& list : buttons)
        ListenToEach(list, this, &CUIInGameCollectionPopup_CollectPanel::OnClickStepButton);
    // Hidden cards can keep the canEnhance of whatever they last showed, so only visible ones
    // count.
    SetGrey(levelUpAllButton, std::ranges::none_of(uiInGameCollectionCards, [](const auto& card) {
                return card->Object().IsActive() && card->canEnhance;
            }));
    collectionStats->Setup();
}

void CUIInGameCollectionPopup_CollectPanel::OnClickStepButton(int card) {
    const InGameCollectionDataPtr view = uiInGameCollectionCards[card]->inGameCollectionData;
    std::vector<CDropItemData> rewards;
    if (view && Book()->EnhanceCollectionLevel(view, rewards)) Finish({view}, rewards);
}

// Rewards of all cards run into one list, so there is a single popup and a single save however
// many collections moved. Hidden cards are passed over, as they may still hold a collection from
// an earlier kind.
void CUIInGameCollectionPopup_CollectPanel::OnClickLevelUpAllButton() {
    std::vector<CDropItemData> rewards;
    Changed changed;
    for (const auto& card : uiInGameCollectionCards)
        if (card->Object().IsActive() &&
            Book()->EnhanceAllCollectionLevel(card->inGameCollectionData, rewards))
            changed.push_back(card->inGameCollectionData);
    if (!changed.empty()) Finish(changed, rewards);
}

// Saved at once.
void CUIInGameCollectionPopup_CollectPanel::Finish(const Changed& changed,
                                                   const std::vector<CDropItemData>& rewards) {
    // Goods are logged before and after the rewards are added, so AddItems has to stay between the
    // two calls.
    const Ref<CBackendLogManager> serverLog = CBackendLogManager::Instance();
    serverLog->CreateAndReset_CollectionLog();
    serverLog->AddLog_Collection_BeforeGoods();
    for (const auto& view : changed)
        serverLog->AddLog_Collection_CollectionId(view->CollectionData->Collection_Id,
                                                  view->UserCollectionDetailData);
    if (!rewards.empty()) {
        Items().AddItems(rewards);
        serverLog->AddLog_Collection_GainItems(rewards, {});
        serverLog->AddLog_Collection_AfterGoods();
        serverLog->InsertLog_Collection();
        if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewardItems(rewards);
    }
    // A single step renews only its own buff; several at once renew them all in one go.
    if (changed.size() == 1)
        InGameBuffManager::Instance()->SetCollectionBuff(changed[0], true);
    else
        InGameBuffManager::Instance()->SetAllCollectionBuff(true);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Setup();
}

static std::string Progress(double value, double whole) {
    return Format("<color=#FEA402>{0}</color>\n<size=22>/ {1}</size>", Number(std::min(value, whole), "0"),
                  Number(whole, "0"));
}

// Counts each collection of the kind towards the most, even one without a view, and adds up the
// levels reached. With a top level of 10 and three collections at 4, 5 and -1, it shows 9 of 30,
// or 30 percent. The returned sum is not capped.
float UIInGameTotalCollectCard::Setup(CollectionType kind) {
    float sum = 0;
    int collections = 0;
    for (const auto* row : CollectionDataList()) {
        if (row->Collection_Type != kind) continue;
        ++collections;
        if (const auto view = Book()->GetInGameCollectionData(row))
            sum += static_cast<float>(std::max(view->CollectionLevel(), 0));
    }
    const double most = Tunables().Collection_Max_Level * collections;
    iconImage->fill = static_cast<float>(Part(sum, most));
    percentText->text = Number(Part(sum, most) * 100, "0") + "%";
    progressText->text = Progress(sum, most);
    nameText->text = Localized("Name_CollectionType_" + ToText(static_cast<int>(kind)));
    return sum;
}

// The cards stand in the order of the kinds, counted from 1, so card 0 shows kind 1. Their levels
// add up to the total that the bonuses are measured by.
void CUIInGameCollectionPopup_TotalPanel::Setup() {
    float sum = 0;
    for (size_t i = 0; i < inGameTotalCollectCards.size(); ++i)
        sum += inGameTotalCollectCards[i]->Setup(static_cast<CollectionType>(i + 1));
    const double most = Tunables().Total_Collection_Max_Level;
    gaugeImage->fill = static_cast<float>(Part(sum, most));
    totalProgressText->text = Progress(sum, most);
    totalPercentText->text = Number(Part(sum, most) * 100, "0") + "%";

    const auto& caps = Tunables().Total_Collection_Reward_Cap;
    const auto& stats = Tunables().Total_Collection_Stat_Ids;
    const auto& values = Tunables().Total_Collection_Stat_Values;
    const float width = gaugeImage->GetRect()->Width();
    for (size_t i = 0; i < statInfoTexts.size(); ++i) {
        // Three lists describe each bonus, so the shortest one sets how many there are and none is
        // read past its end. Labels left over, or with an unknown stat, are hidden.
        const CStatData* stat = i < std::min({caps.size(), stats.size(), values.size()})
                                    ? Charts().GetStatData(stats[i])
                                    : nullptr;
        const auto& label = statInfoTexts[i];
        label->Object().SetActive(stat != nullptr);
        if (!stat) continue;
        const bool isReached = sum >= caps[i];
        label->text =
            Format(isReached ? "{0}\n{1}\n<color=#F89804>{2}</color>" : "{0}\n{1}\n{2}",
                   Localized(stat->TextCode_Name), "+" + StatText(*stat, values[i]), Number(caps[i], "0"));
        label->colour = isReached ? Colour{1, 1, 1} : dimTone;
        // Puts the label on the gauge where its bonus falls due. With a cap of 50, a maximum of
        // 200 and a width of 600 it stands at 150; a cap beyond the maximum stays at the far end.
        label->GetRect()->anchoredPosition.x = static_cast<float>(Part(caps[i], most)) * width;
    }
    collectionStats->Setup();
}

void CUIInGameCollectionPopup::Created() {
    Follow(*Book(), &InGameCollectionManager::OnChangedReceiveReward,
           &CUIInGameCollectionPopup::HandleChangeReceiveReward);
    totalPanel->Object().SetActive(false);
    collectPanel->Object().SetActive(false);
    CTabbedPopup::Created();
}

// The tab number serves as the kind. It is set before the base class does its part, as the panel
// picks its rows by it.
void CUIInGameCollectionPopup::Setup() {
    if (menuIdx > 0) {
        collectPanel->collectionType = static_cast<CollectionType>(menuIdx);
        Book()->CheckCanEnhanceCollection(collectPanel->collectionType);
    }
    CTabbedPopup::Setup();
}

Ref<CUIPanelBase> CUIInGameCollectionPopup::GetPanel() const {
    if (menuIdx == 0) return totalPanel;
    return collectPanel;
}

// Tab 0 stands for no kind, so it is ruled out before the number is cast.
bool CUIInGameCollectionPopup::HasRedDot(int tab) const {
    return tab > 0 && Book()->CanReceiveReward(static_cast<CollectionType>(tab));
}

}  // namespace lamp
