#include "lampwright/core/CGameUtils.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace lamp {

std::string CGameUtils::Joined(std::initializer_list<std::string_view> texts) {
    std::string joined;
    joined.reserve(
        std::accumulate(texts.begin(), texts.end(), size_t{0},
                        [](size_t length, std::string_view text) { return length + text.size(); }));
    for (std::string_view text : texts) joined += text;
    return joined;
}

int CGameUtils::GetRandomRange(int min, int max) {
    return random.Integer(min, max);
}

float CGameUtils::GetRandomRange(float min, float max) {
    return random.Real(min, max);
}

bool CGameUtils::GetRandomResult(float fPercent) {
    if (fPercent <= 0) return false;
    return fPercent >= 100 || random.Real(0, 100) <= fPercent;
}

int CGameUtils::GetRandomIdx(std::span<const float> arrPercent, bool bShowPercent) {
    // Added up in double precision: a table may miss the hundred by no more than its own roundings.
    const double sum = std::accumulate(arrPercent.begin(), arrPercent.end(), 0.0);
    if (RoundEven(sum, 3) < 100) return -1;
    const double drawn = random.Unit() * 100;
    double reached = 0;
    int index = static_cast<int>(arrPercent.size()) - 1;
    for (; index >= 0; --index) {
        reached += arrPercent[index];
        if (drawn < reached) break;
    }
    if (bShowPercent) log.Message("percent : " + ToText(reached));
    return std::max(index, 0);  // a draw that was paid for always gives something
}

namespace {

struct DrawnValues {
    std::array<int, CGameUtils::rondomCount> values;
    int next = 0;

    DrawnValues() {
        for (int& value : values) value = random.Integer(0, 10000);
    }
};

DrawnValues& Drawn() {
    static DrawnValues drawn;
    return drawn;
}

constexpr float shortestWait = 0.001f;

// Whole milliseconds, as seconds; 0 lasts until the next frame.
float WaitLength(float seconds) {
    if (seconds >= 0) return std::max(shortestWait, std::trunc(seconds * 1000) / 1000);
    log.Message("arg error");
    return 0;
}

}  // namespace

int CGameUtils::nIndex() {
    int& next = Drawn().next;
    const int index = next;
    next = (next + 1) % rondomCount;
    return index;
}

int CGameUtils::getRandom() {
    return Drawn().values[nIndex()];
}

float CGameUtils::getPercent() {
    return static_cast<float>(getRandom()) * 0.0001f;
}

bool CGameUtils::getPercent(float a_nPercent) {
    return a_nPercent != 0 && a_nPercent * 100 >= static_cast<float>(getRandom());
}

Vector2 CGameUtils::GetInsideUnitCircle(float radius) {
    return random.InsideCircle(radius);
}

Vector2 CGameUtils::GetInsideUnitSphere(float radius) {
    const Vector3 point = random.InsideSphere(radius);
    return {point.x, point.y};
}

Seconds CGameUtils::WaitForSeconds(float a_fSeconds) {
    return Seconds(WaitLength(a_fSeconds));
}

Seconds CGameUtils::WaitForMilliSeconds(uint32_t a_nMilliSecond) {
    return Seconds(static_cast<float>(a_nMilliSecond) / 1000);
}

RealSeconds CGameUtils::WaitForSecondsRealTime(float a_fSecondsR) {
    return RealSeconds(WaitLength(a_fSecondsR));
}

RealSeconds CGameUtils::WaitForMilliSecondsRealTime(uint32_t a_nMilliSecondR) {
    return RealSeconds(static_cast<float>(a_nMilliSecondR) / 1000);
}

void CGameUtils::Debug_Log(std::string_view message) {
    if (application.IsDevelopmentBuild()) log.Message(message);
}

void CGameUtils::Debug_LogError(std::string_view message) {
    if (application.IsDevelopmentBuild()) log.Error(message);
}

Vector3 CGameUtils::GetRatioScale(Vector2 canvasSize) {
    constexpr float usualRatio = 1.7777778f;
    const float scale = canvasSize.x / canvasSize.y / usualRatio;
    return {scale, scale, scale};
}

}  // namespace lamp
