#pragma once
#include <memory>

#include "engine/Ref.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/AwakenedEntry.h"

namespace lamp {

class CPartnerBase;

// A skill in battle: the row of its awakening level, the player's entry for it, and the seconds until it can
// be used again; none left means ready. The kinds differ in what shortens their rest.
struct InGameSkillData {
    const CSkillData* SkillData = nullptr;
    std::shared_ptr<CUserSkillDetailData> UserSkillData;
    float CoolTime = 0;

    InGameSkillData() = default;
    InGameSkillData(const CSkillData* row, std::shared_ptr<CUserSkillDetailData> entry);
    virtual ~InGameSkillData() = default;
    virtual void ResetCooltime() = 0;

    int Id() const;
    int Level() const { return UserSkillData ? UserSkillData->Level : 0; }
    int AwakenLevel() const { return UserSkillData ? UserSkillData->AwakenLevel : 0; }
    bool IsWhole() const { return SkillData && UserSkillData; }
    bool IsReady() const { return CoolTime <= 0; }
    bool IsCast() const;  // never one that only gives a stat
    void Rest(float seconds) { CoolTime = IsReady() ? 0 : CoolTime - seconds; }
};

struct InGameActiveSkillData : InGameSkillData {
    using InGameSkillData::InGameSkillData;
    void ResetCooltime() override;
};

struct InGamePassiveSkillData : InGameSkillData {
    using InGameSkillData::InGameSkillData;
    void ResetCooltime() override;
};

struct InGamePartnerSkillData : InGameSkillData {
    using InGameSkillData::InGameSkillData;
    Ref<CPartnerBase> TargetPartner;  // who casts it, while he is on the field
    void ResetCooltime() override;
};

struct InGameDashData : InGameSkillData {
    using InGameSkillData::InGameSkillData;
    float DashRange = 0;
    void ResetCooltime() override;
};

using InGameSkillDataPtr = std::shared_ptr<InGameSkillData>;
using InGameActiveSkillDataPtr = std::shared_ptr<InGameActiveSkillData>;
using InGamePassiveSkillDataPtr = std::shared_ptr<InGamePassiveSkillData>;
using InGamePartnerSkillDataPtr = std::shared_ptr<InGamePartnerSkillData>;
using InGameDashDataPtr = std::shared_ptr<InGameDashData>;

}  // namespace lamp
