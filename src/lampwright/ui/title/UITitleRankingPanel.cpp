#include "lampwright/ui/title/UITitleRankingPanel.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/types/RankTypes.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(UITitleRankingPanel, Component, bgImage, uiRankingCharacters)

constexpr float usualShape = 1.7777778f;

// Covers screens of every shape.
void UITitleRankingPanel::SetRatioSize() {
    const Ref<Rect> canvas = Object().GetAbove<Canvas>()->Get<Rect>();
    float shape = canvas->Width() / canvas->Height() / usualShape;
    if (shape < 1) shape = 1 / shape;
    bgImage->Object().SetLocalScale({shape, shape, shape});
}

void UITitleRankingPanel::ShowTitleRankingPanel(Action<> complete) {
    Object().SetActive(true);
    SetRatioSize();
    for (const auto& character : uiRankingCharacters) character->Object().SetActive(false);
    OnComplete = std::move(complete);
    const std::vector<CRankItem>& ranked = CBackendRankingManager::Instance()->RankItemList_CombatPower;
    const size_t count = std::min(uiRankingCharacters.size(), ranked.size());
    iCurLoadCount = 0;
    iMaxLoadCount = static_cast<int>(count);
    rankItems.clear();
    userProfileDatas.clear();
    if (count == 0) return HandleLoadUserDataComplete();
    for (size_t i = 0; i < count; ++i) ReadProfile(ranked[i]);
}

void UITitleRankingPanel::ReadProfile(const CRankItem& item) {
    const auto profile = std::make_shared<CUserProfileData>();
    profile->Init();
    profile->owner_inDate = item.gamerInDate;
    backend.Queue(
        ReadRowsOf(profile->tableName, item.gamerInDate),
        [this, item, profile](const BackendAnswer& answer) {
            const Json rows = answer.Rows();
            if (answer.success && !rows.empty() && profile->SetData(rows[0])) {
                profile->inDate = answer.inDate;
                rankItems.push_back(item);
                userProfileDatas.push_back(profile);
            }
            HandleLoadUserDataComplete();
        },
        this);
}

void UITitleRankingPanel::HandleLoadUserDataComplete() {
    if (++iCurLoadCount >= iMaxLoadCount) Start(ShowCharacters());
}

Ref<UIRankingCharacter> UITitleRankingPanel::ShowRankingCharacter(
    int idx, const CRankItem& _rankItem, const std::shared_ptr<CUserProfileData>& _userProfileData) {
    if (idx < 0 || idx >= static_cast<int>(uiRankingCharacters.size())) return {};
    const Ref<UIRankingCharacter> character = uiRankingCharacters[idx];
    character->Setup(&_rankItem, _userProfileData, RankType::CombatPower);
    return character;
}

Routine UITitleRankingPanel::ShowCharacters() {
    co_await NextFrame();
    for (int i = iCurLoadCount - 1; i >= 0; --i) {
        if (i >= static_cast<int>(rankItems.size())) {
            co_await NextFrame();
            continue;
        }
        const Ref<UIRankingCharacter> character = ShowRankingCharacter(i, rankItems[i], userProfileDatas[i]);
        if (character && character->rank < 5)
            co_await Seconds(0.2f);
        else
            co_await NextFrame();
        co_await NextFrame();
    }
    OnComplete.Take()();
    co_await NextFrame();
}

}  // namespace lamp
