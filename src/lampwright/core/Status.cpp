#include "lampwright/core/Status.h"

#include <algorithm>
#include <array>
#include <variant>

#include "engine/base/Numbers.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/StatusDefaultData.h"

namespace lamp {

namespace {

using FieldPointer = std::variant<std::monostate, double Status::*, float Status::*, int Status::*>;

struct StatField {
    FieldPointer field;
    bool isSetAsFloat = false, isAddedAsFloat = false;
};

bool IsOneOf(int kind, std::initializer_list<std::pair<int, int>> ranges) {
    return std::ranges::any_of(ranges,
                               [=](auto range) { return range.first <= kind && kind <= range.second; });
}

const StatField& FieldOf(StatusType kind) {
    static constexpr int count = static_cast<int>(StatusType::Max);
    static const std::array<StatField, count> fields = [] {
        std::array<StatField, count> made;
#define KIND(name, number, member, Type) made[number].field = &Status::member;
#include "lampwright/types/StatusKinds.inc"
#undef KIND
        for (int i = 0; i < count; ++i) {
            made[i].isSetAsFloat = IsOneOf(i, {{102, 104}, {106, 106}, {108, 110}, {301, 302}, {401, 406}});
            made[i].isAddedAsFloat = IsOneOf(i, {{2, 2},
                                                 {4, 4},
                                                 {6, 11},
                                                 {13, 22},
                                                 {102, 102},
                                                 {104, 104},
                                                 {106, 106},
                                                 {108, 110},
                                                 {201, 205},
                                                 {301, 302},
                                                 {401, 406}});
        }
        return made;
    }();
    const int number = static_cast<int>(kind);
    return fields[number > 0 && number < count ? number : 0];
}

// Calls `use` with the kind's field of the sheet, if there is such a kind.
template <class Sheet, class Use>
void WithField(Sheet& sheet, const StatField& field, Use use) {
    std::visit(
        [&](auto member) {
            if constexpr (!std::is_same_v<decltype(member), std::monostate>) use(sheet.*member);
        },
        field.field);
}

// The amount in the width of the field; the range multiplier counts in whole steps.
template <class T>
T Converted(StatusType kind, double value, bool asFloat) {
    if constexpr (std::is_same_v<T, int>) {
        return ToInt(value);
    } else {
        if (kind == StatusType::NormalAttackRange_Per) return static_cast<T>(ToInt(value));
        return asFloat ? static_cast<T>(static_cast<float>(value)) : static_cast<T>(value);
    }
}

}  // namespace

void Status::SetupStatusValue(StatusType kind, double value) {
    const StatField& field = FieldOf(kind);
    WithField(*this, field, [&]<class T>(T& stat) { stat = Converted<T>(kind, value, field.isSetAsFloat); });
}

void Status::AddStatusValue(StatusType kind, double value) {
    const StatField& field = FieldOf(kind);
    WithField(*this, field,
              [&]<class T>(T& stat) { stat += Converted<T>(kind, value, field.isAddedAsFloat); });
}

double Status::GetStatusValue(StatusType kind) const {
    double value = 0;
    WithField(*this, FieldOf(kind), [&](auto stat) { value = stat; });
    return value;
}

void Status::SetDefaultStatData(const StatusDefaultData& defaults) {
    for (const auto& [kind, list] : defaults.DefaultStat->DicStatListDatas)
        SetupStatusValue(kind, list.TotalValue);
}

Status& Status::CopyTo(const Status* source) {
    static const Status empty;
    if (!source) source = &empty;
    for (int kind = 1; kind < static_cast<int>(StatusType::Max); ++kind)
        SetupStatusValue(static_cast<StatusType>(kind),
                         source->GetStatusValue(static_cast<StatusType>(kind)));
    return *this;
}

double Status::TotalDamage() const {
    // The order decides the last digits.
    static constexpr double Status::*factors[]{&Status::Attack_Per,
                                               &Status::AgainAttack_Per,
                                               &Status::GuildAttack_Per,
                                               &Status::CharGradeAttack_Per,
                                               &Status::GogoAttack_Per,
                                               &Status::RingAttack_Per,
                                               &Status::NeckAttack_Per,
                                               &Status::EarAttack_Per,
                                               &Status::WingAttack_Per,
                                               &Status::UniverseAttack_Per,
                                               &Status::SpaceAttack_Per,
                                               &Status::EarthAttack_Per,
                                               &Status::MercuryAttack_Per,
                                               &Status::VenusAttack_Per,
                                               &Status::MarsAttack_Per,
                                               &Status::JupiterAttack_Per,
                                               &Status::SaturnAttack_Per,
                                               &Status::UranusAttack_Per,
                                               &Status::CollectionAttack_Per,
                                               &Status::RuneAttack_Per,
                                               &Status::NeptuneAttack_Per,
                                               &Status::PlutoAttack_Per,
                                               &Status::SunAttack_Per,
                                               &Status::SuitSetAttack_Per,
                                               &Status::SiriusAttack_Per,
                                               &Status::PolluxAttack_Per,
                                               &Status::ArcturusAttack_Per,
                                               &Status::AldebaranAttack_Per,
                                               &Status::RigelAttack_Per,
                                               &Status::CeresAttack_Per,
                                               &Status::ErisAttack_Per,
                                               &Status::MakemakeAttack_Per,
                                               &Status::HaumeaAttack_Per,
                                               &Status::GalaxyAttack_Per,
                                               &Status::DecoAttack_Per,
                                               &Status::AtlasAttack_Per,
                                               &Status::JewelAttack_Per,
                                               &Status::CloverAttack_Per,
                                               &Status::PenetAttack_Per,
                                               &Status::FlameEssenceAttack_Per,
                                               &Status::WindEssenceAttack_Per,
                                               &Status::DawnEssenceAttack_Per,
                                               &Status::EarthenEssenceAttack_Per,
                                               &Status::VegetationEssenceAttack_Per,
                                               &Status::AuraAttack_Per};
    double damage = Attack;
    for (double Status::*factor : factors) damage *= this->*factor;
    return damage;
}

static constexpr float Status::*criticalTiers[]{
    &Status::Critical_x2,   &Status::Critical_x4,    &Status::Critical_x8,   &Status::Critical_x16,
    &Status::Critical_x32,  &Status::Critical_x64,   &Status::Critical_x128, &Status::Critical_x256,
    &Status::Critical_x512, &Status::Critical_x1024, &Status::Critical_x2048};

int Status::CriticalTier() const {
    int tier = static_cast<int>(std::size(criticalTiers));
    while (tier > 0 && !(this->*criticalTiers[tier - 1] > 0)) --tier;
    return tier;
}

float Status::CurCritical() const {
    return static_cast<float>(1 << CriticalTier());
}
float Status::PrevCritical() const {
    return static_cast<float>(1 << std::max(CriticalTier() - 1, 0));
}
float Status::CriticalRate_Per() const {
    const int tier = CriticalTier();
    return tier > 0 ? this->*criticalTiers[tier - 1] : 0;
}
float Status::Critical() const {
    float multiplier = 1, tier = 1;
    for (float Status::*chance : criticalTiers) {
        tier *= 2;
        if (this->*chance > 0.999 || CGameUtils::GetRandomResult(this->*chance * 100)) multiplier = tier;
    }
    return multiplier;
}

}  // namespace lamp
