#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "lampwright/core/CUserInfo.h"
#include "lampwright/data/records/SaveQueue.h"

namespace lamp {

struct CSummonData;
class UserDataHandler;

// A table of chances that the backend draws from.
struct CProbabilityCard {
    bool isChartUpload = true;
    std::string probabilityName, probabilityExplain;
    int selectedProbabilityFileId = 0;
    std::string old;
};

// Owner of the player's records: loads them, keeps them while he plays, and saves what has changed. The
// records themselves are new after each log-in; what they hold is for their own headers to say.
class CUserManager : public Component {
 public:
    CUserInfo UserInfo;
    std::vector<CProbabilityCard> ProbabilityCardList;
    std::vector<std::shared_ptr<CUserDataBase>> UserDataList;  // in the order in which they are loaded
    struct Named;  // the same by their names, which are functions beside their classes: `UserFooData()`
    std::shared_ptr<Named> ByName;

    void Init();
    void Created() override;
    void Frame() override;
    void LateFrame() override { saves.SaveWhenDue(); }
    void Release();

    // `stepDone` runs after each record and after the probability cards: loadCount of maxLoadCount are in.
    void LoadAllGameDatas(std::function<void()> stepDone);
    int loadCount = 0;
    int maxLoadCount() const { return static_cast<int>(UserDataList.size()) + 1; }
    const CProbabilityCard* GetProbabilityCard(const CSummonData& summon) const;

    // Changed columns are queued first, and saved at once, a little later, or with the next save.
    void AddSaveUserData(const CUserDataBase& record, const ColumnBag& bag,
                         SaveDataType type = SaveDataType::Immediately) {
        saves.Add(record, bag, type);
    }
    void SaveUserDatasImmediately(SaveDataType type, SaveQueue::Done OnComplete = {});
    // For what others keep for the player until he has it, such as a purchase or a letter: in one transaction
    // with the note that he got it. False: he had it before.
    bool GiveOnce(const std::string& id, const std::function<void()>& give);
    void StopSaving();                                // until the next log-in: another account is signed in
    void SaveUserDatasAfterDelay(float seconds = 2);  // each call puts it off again
    bool HasPendingSaves(SaveDataType type = SaveDataType::All) const;  // All: of any

 private:
    void SetProbabilityCardData(int triesLeft);
    void OnStepLoaded();
    void HandleLoadAllGameDatasComplete();
    Routine AnswerNextFrame(SaveQueue::Done done);

    SaveQueue saves{*this};
    std::shared_ptr<UserDataHandler> userDataHandler;
    std::function<void()> stepDone;
    bool isInitialized = false;
};

CUserManager& Records();

}  // namespace lamp
