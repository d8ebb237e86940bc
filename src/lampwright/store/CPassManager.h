#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/PassTrack.h"
#include "lampwright/types/StoreTypes.h"

namespace lamp {

struct CPassData;
struct CUserPassDetailData;

// How the player stands on one pass.
struct CInGamePassData {
    const CPassData* PassData = nullptr;  // the step under way; the last one when all are complete
    std::shared_ptr<CUserPassDetailData> UserPassDetailData;  // the record's own entry
    std::vector<const CPassData*> PassDataList;               // all steps

    int Type() const;
    bool IsTaken(const CPassData& step, PassTrack track) const;
    // Complete and not taken yet. On the premium track that means nothing until it is owned.
    bool IsWaiting(const CPassData& step, PassTrack track) const;
    bool IsPremiumOwned() const;
};
using InGamePassDataPtr = std::shared_ptr<CInGamePassData>;

// The passes: tracks of rewards for seconds played and monsters killed in a day, for levels, and for stages.
// Whoever lets the player get on reports it here. Screens take rewards here, and grant what they get.
class CPassManager : public Component {
 public:
    Event<InGamePassDataPtr> OnChangePass;  // it got on
    Event<> OnChangePassReward;             // one came to wait, or was taken

    void Setup();  // with each battle scene
    void Release();
    InGamePassDataPtr GetInGamePassData(int passType) const;  // none for an unknown one

    // Gets on by one step at most: who is far ahead already catches up with the next reports. Whoever comes
    // to the last step has completed it.
    void CheckAndAddPassProcess(int passType, double value);
    void ResetDailyPass();  // queued; the day's reset saves

    // All that waits is taken at once. False: there is nothing.
    bool ReceiveFreeReward(const InGamePassDataPtr& pass, Drops& rewards) {
        return Receive(pass, {PassTrack::Free}, rewards);
    }
    bool ReceivePremiumReward(const InGamePassDataPtr& pass, Drops& rewards) {
        return Receive(pass, {PassTrack::Premium}, rewards);
    }
    bool ReceiveAllReward(const InGamePassDataPtr& pass, Drops& rewards) {
        return Receive(pass, {PassTrack::Free, PassTrack::Premium}, rewards);
    }

    // Whether something waits on any pass from one to the other.
    bool CanReceiveReward(PassType first, PassType last) const;
    void HandlePremiumBought(int passType);

 private:
    bool Receive(const InGamePassDataPtr& pass, std::vector<PassTrack> tracks, Drops& rewards);
    void CheckCanReceiveReward(int passType);
    void Add(int passType, std::vector<const CPassData*> steps);
    Routine CountPlayTime();

    std::map<int, InGamePassDataPtr> dicInGamePassData;  // by pass type
    std::map<int, bool> canReceiveReward;
    RoutineHandle playTime;
};

CPassManager& Passes();

}  // namespace lamp
