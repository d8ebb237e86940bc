/*
 * Joins the steps of each pass from the chart with the player's entry in the record, and keeps
 * them by pass type. Setup builds this and starts a counter of seconds played. Reports of progress
 * go through CheckAndAddPassProcess, which moves a pass on by a step and queues the save; Receive
 * collects rewards and marks them taken. CanReceiveReward reads a stored answer, so code that
 * completes steps, takes rewards or opens the premium track has to call CheckCanReceiveReward
 * afterwards.
 */
#include "lampwright/store/CPassManager.h"

#include <algorithm>

#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPassData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

namespace {

// Both ends belong to the range.
bool IsBetween(int passType, PassType first, PassType last) {
    return passType >= static_cast<int>(first) && passType <= static_cast<int>(last);
}

// Levels and stages count from the beginning of the game, whenever their pass came into it.
double ReachedBefore(int passType) {
    if (IsBetween(passType, PassType::Level1, PassType::Level40)) return UserProfileData()->Level;
    if (IsBetween(passType, PassType::Stage1, PassType::Stage10)) return UserStageData()->MaxStage;
    return 0;
}

int CUserPassDetailData::*TakenOn(PassTrack track) {
    return track == PassTrack::Free ? &CUserPassDetailData::ReceivedFreeIdx
                                    : &CUserPassDetailData::ReceivedPremiumIdx;
}

void AddReward(Drops& rewards, const CPassData& step, PassTrack track) {
    // The track's number is the place in both lists. A step whose shorter list ends before it
    // gives nothing on that track.
    const auto place = static_cast<size_t>(track);
    if (place < std::min(step.Reward_Ids.size(), step.Reward_Value.size()))
        AddTo(rewards, Items().GetItemData(step.Reward_Ids[place]), step.Reward_Value[place]);
}

void Queue(const CInGamePassData& pass, SaveDataType type) {
    CUserPassData& record = *UserPassData();
    Records().AddSaveUserData(record, record.GetParam(pass.Type()), type);
}

}  // namespace

int CInGamePassData::Type() const {
    return PassData->Pass_Type;
}
bool CInGamePassData::IsTaken(const CPassData& step, PassTrack track) const {
    // The record keeps just the highest index taken on a track: at 3, steps 1 to 3 count as taken
    // and step 4 does not.
    return (*UserPassDetailData).*TakenOn(track) >= step.Pass_Index;
}
bool CInGamePassData::IsWaiting(const CPassData& step, PassTrack track) const {
    return UserPassDetailData->Process >= step.Complete_Value && !IsTaken(step, track);
}
// What counts is that it was bought once: limits of the shop set back only its count.
bool CInGamePassData::IsPremiumOwned() const {
    // The pass type is also the id of the item that stands for its premium track.
    return Items().GetUserItemDetailData(Items().GetItemData(Type())) != nullptr;
}

void CPassManager::Setup() {
    dicInGamePassData.clear();
    std::map<int, std::vector<const CPassData*>> steps;
    // Chart order is kept within a type. The first step is later used as the start and the last as
    // the end, so the rows of a type have to stand in rising order.
    for (const CPassData* step : PassDataList()) steps[step->Pass_Type].push_back(step);
    CUserPassData& record = *UserPassData();
    const size_t known = record.PassDataList.size();
    for (auto& [passType, ofType] : steps) Add(passType, std::move(ofType));
    // Add may have created entries for passes the record did not know; more entries than before
    // mean that the whole record is saved at once.
    if (record.PassDataList.size() > known) {
        Records().AddSaveUserData(record, record.GetParam());
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    }
    for (const auto& [passType, pass] : dicInGamePassData) CheckCanReceiveReward(passType);
    OnChangePassReward.Raise();
    Stop(playTime);
    playTime = Start(CountPlayTime());
}

void CPassManager::Add(int passType, std::vector<const CPassData*> steps) {
    CUserPassData& record = *UserPassData();
    const double reached = ReachedBefore(passType);
    CUserPassData::Entry entry = FindEntry(record.PassDataList, passType);
    if (!entry) entry = record.CreateNewPassData(*steps.front(), reached);
    // Raises progress and never lowers it. For passes other than levels and stages the figure is
    // 0, so what was counted stays.
    if (entry->Process < reached) {
        entry->Process = reached;
        Records().AddSaveUserData(record, record.GetParam(passType), SaveDataType::Auto);
    }
    // The braces are evaluated from left to right, so the first step is read before the list is
    // moved away. The pass starts at its first step whatever its progress.
    dicInGamePassData[passType] =
        std::make_shared<CInGamePassData>(CInGamePassData{steps.front(), entry, std::move(steps)});
}

void CPassManager::Release() {
    Stop(playTime);
    OnChangePass.Clear();
    dicInGamePassData.clear();
}

InGamePassDataPtr CPassManager::GetInGamePassData(int passType) const {
    const auto found = dicInGamePassData.find(passType);
    return found == dicInGamePassData.end() ? nullptr : found->second;
}

void CPassManager::CheckAndAddPassProcess(int passType, double value) {
    const InGamePassDataPtr pass = GetInGamePassData(passType);
    if (!pass) return;
    double& reached = pass->UserPassDetailData->Process;
    reached += value;
    const bool isComplete = reached >= pass->PassData->Complete_Value;
    const auto next =
        std::ranges::find(pass->PassDataList, pass->PassData->Pass_Index + 1, &CPassData::Pass_Index);
    // Unfinished, or finished with no step to follow: the new progress is queued, and the screens
    // hear of it just while the step is unfinished.
    if (!isComplete || next == pass->PassDataList.end()) {
        Queue(*pass, SaveDataType::Auto);
        if (!isComplete) OnChangePass.Raise(pass);
        return;
    }
    // With steps at 10, 20, 30 and 40 and progress 25 after Setup, reports of 1 give 26 and the
    // second step, 27 and the third, then 28, which stays there.
    pass->PassData = *next;
    // Reaching the last step fills it at once: with steps at 10, 20 and 30, progress 20 moves on
    // to the third and becomes 30.
    if (*next == pass->PassDataList.back()) reached = (*next)->Complete_Value;
    Queue(*pass, SaveDataType::Immediately);
    OnChangePass.Raise(pass);
    CheckCanReceiveReward(passType);
    OnChangePassReward.Raise();
}

void CPassManager::ResetDailyPass() {
    for (const PassType daily : {PassType::DailyAccess, PassType::DailyKillMonster}) {
        const InGamePassDataPtr pass = GetInGamePassData(static_cast<int>(daily));
        if (!pass) continue;
        *pass->UserPassDetailData = {pass->Type()};
        // The entry above is overwritten in place, since the record shares it; the step under way
        // has to go back with it.
        pass->PassData = pass->PassDataList.front();
        Queue(*pass, SaveDataType::Immediately);
        OnChangePass.Raise(pass);
        CheckCanReceiveReward(pass->Type());
    }
    OnChangePassReward.Raise();
}

bool CPassManager::Receive(const InGamePassDataPtr& pass, std::vector<PassTrack> tracks, Drops& rewards) {
    rewards.clear();
    if (!pass) return false;
    // Without the premium item that track is dropped, so ReceiveAllReward still gives the free
    // rewards.
    if (!pass->IsPremiumOwned()) std::erase(tracks, PassTrack::Premium);
    std::map<PassTrack, int> taken;
    for (const CPassData* step : pass->PassDataList)
        for (const PassTrack track : tracks)
            if (pass->IsWaiting(*step, track)) {
                AddReward(rewards, *step, track);
                // Steps come in rising order, so the last one written is the highest index taken
                // on the track.
                taken[track] = step->Pass_Index;
            }
    // Nothing is marked as taken when no reward was collected.
    if (rewards.empty()) return false;
    CUserPassData& record = *UserPassData();
    // A track of which nothing was taken passes 0, the value the map creates for it.
    record.SetPassReceivedFreeIdx(pass->PassData, taken[PassTrack::Free]);
    record.SetPassReceivedPremiumIdx(pass->PassData, taken[PassTrack::Premium]);
    CheckCanReceiveReward(pass->Type());
    OnChangePassReward.Raise();
    return true;
}

// To be called once the item is in the player's possession, since the check looks it up there.
void CPassManager::HandlePremiumBought(int passType) {
    CheckCanReceiveReward(passType);
    OnChangePassReward.Raise();
}

bool CPassManager::CanReceiveReward(PassType first, PassType last) const {
    return std::ranges::any_of(canReceiveReward, [=](const auto& waiting) {
        return waiting.second && IsBetween(waiting.first, first, last);
    });
}

void CPassManager::CheckCanReceiveReward(int passType) {
    const InGamePassDataPtr pass = GetInGamePassData(passType);
    if (!pass) return;
    const bool isPremiumOwned = pass->IsPremiumOwned();
    // Stored for CanReceiveReward, which then need not go through the steps.
    canReceiveReward[passType] = std::ranges::any_of(pass->PassDataList, [&](const CPassData* step) {
        return pass->IsWaiting(*step, PassTrack::Free) ||
               (isPremiumOwned && pass->IsWaiting(*step, PassTrack::Premium));
    });
}

Routine CPassManager::CountPlayTime() {
    for (const RealSeconds second{1};;) {
        // Adds one for each second; if the pass is unknown the report does nothing and the counter
        // runs on.
        CheckAndAddPassProcess(static_cast<int>(PassType::DailyAccess), 1);
        co_await second;
    }
}

}  // namespace lamp
