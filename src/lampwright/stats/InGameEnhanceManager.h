#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/Component.h"

namespace lamp {

class CItemManager;
class CUserStatEnhanceData;
struct CBodyData;
struct CCharGradeData;
struct CCharacterEnhanceDataBase;
struct CItemDataBase;
struct CPowerAwakeningData;
struct CStatPoint2Data;
struct CUserBodyDetailData;
struct CUserPowerAwakenDetailData;
struct CUserStatEnhanceDetailDataBase;

// What the player does to make the hero himself stronger, in the battle scene. An action changes the record,
// queues what has changed and puts it into the hero's stats. False: it could not be done, and nothing has
// changed. Who calls it asks for the price first and spends it after a true; only ResetStatPoint pays itself.
class InGameEnhanceManager : public Component {
 public:
    using Entry = std::shared_ptr<CUserStatEnhanceDetailDataBase>;
    using BodySlot = std::shared_ptr<CUserBodyDetailData>;
    using PowerSlots = std::vector<std::shared_ptr<CUserPowerAwakenDetailData>>;

    static Ref<InGameEnhanceManager> Instance() { return instance; }

    std::shared_ptr<CUserStatEnhanceData> userStatEnhanceData;
    std::vector<Entry> CanGoldEnhanceDataList;
    // Whether there is something that the player could raise.
    bool CanStatPointEnhance = false, CanVorqPointEnhance = false, CanComputerEnhance = false,
         CanCharGradeAdvance = false, CanBodyEnhance = false;
    Event<> OnEnhance;
    Event<> OnChangedCanEnhanceData;  // one of them is no longer what it was
    bool isInitialized = false;

    void Init() { isInitialized = true; }
    void Setup();
    void Release() { OnEnhance.Clear(); }

    // Where one stat has many rows, a press may go through several of them.
    static std::vector<const CCharacterEnhanceDataBase*> RowsUpTo(float level,
                                                                  const CCharacterEnhanceDataBase* row,
                                                                  const CCharacterEnhanceDataBase* next);
    // The last flare stat opens when all others are complete.
    static bool IsOpen(const CStatPoint2Data& row);
    // Of the hero's grades: whether he has what the step asks for.
    static bool MeetsConditions(const CCharGradeData& step);
    static bool IsOwned(int itemId, int awakeningLevel);
    // By so many levels. What exceeds the row goes on in the next one, if that is of the same stat.
    bool Enhance(const CCharacterEnhanceDataBase* row, const CCharacterEnhanceDataBase* next,
                 const Entry& entry, float addLevel);
    // The one that queues nothing: its button is held, and saves when it is let go.
    bool EnhanceStatPoint2(const CStatPoint2Data* row, const Entry& entry, int addLevel);
    // True: it was attempted, and `isSuccess` tells how that went. Training takes a slot by chance.
    bool EnhanceBody(const CBodyData* row, bool& isSuccess, BodySlot& slot);
    bool EvolutionBody(const CBodyData* row, bool& isSuccess, BodySlot& slot);
    static float BodyChance(const CBodyData& row, int doneSlots);  // in percent
    bool ResetStatPoint(double& givenBack);

    // Locks a slot that reaches the grade; -1: only one of the best.
    bool PowerAwakenSlot(const CPowerAwakeningData* row, int lockGrade = -1);
    bool ChangeActivePowerAwakenLock(const CPowerAwakeningData* row);
    // The slots that were emptied; none when the player has no slot of that type.
    std::optional<PowerSlots> ResetPowerAwaken(int type);

    void HandleAddItem(const CItemDataBase* item, double count);

    void Created() override { instance = this; }
    void Destroyed() override { Release(); }

 private:
    void SetLevel(const CCharacterEnhanceDataBase& row, float level);
    bool TrainBody(const CBodyData& row, int slotNum, int doneSlots, BodySlot& slot);
    void RaiseBodyLevel();
    void CheckGrades();
    void Update(bool& flag, bool now);
    bool HasStatPoints() const;
    bool HasPointsForStat() const;
    bool HasFragmentsForRelic() const;
    bool HasFragmentsForBody() const;

    Ref<CItemManager> itemManager;
    inline static Ref<InGameEnhanceManager> instance;
};

}  // namespace lamp
