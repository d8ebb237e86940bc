/*
 * Collects stateless helpers for text, time, chance, regions and colours, along with the game's
 * price and stat formulas. Big numbers are grouped by powers of 10^4, and one set of unit tables
 * serves both writing and reading them. The level formulas are plain arithmetic on their
 * arguments, most of them rounded at the end. State is kept only for the ring of drawn numbers
 * behind getRandom and getPercent.
 */
#include "lampwright/core/CGameUtils.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/Cells.h"

namespace lamp {

using Units = std::vector<std::string>;  // the one at i names the factor 10^(4 i)

// "A" to "Z", "AA" to "AZ", "BA" ...
static void AddLetterUnits(Units& units, char first, size_t count) {
    // Count is the size of the whole table, entries already there included. Both tables below end
    // at CX: 33 + 12 + 76 = 121 and 1 + 26 + 76 = 103. The largest exponent of a double, 308,
    // needs index 77, so both are long enough.
    for (char letter = first; letter <= 'Z'; ++letter) units.emplace_back(1, letter);
    for (char leader = 'A'; units.size() < count; ++leader)
        for (char letter = 'A'; letter <= 'Z' && units.size() < count; ++letter)
            units.push_back({leader, letter});
}

static const Units& UnitsOf(CGameUtils::CurrencyType type, bool isKorean) {
    static const Units CurrencyUnits = [] {
        Units units{"",   "만", "억", "조", "경", "해", "자", "양", "구", "간", "정",
                    "재", "극", "항", "아", "나", "불", "무", "겁", "업", "연", "성",
                    "월", "광", "명", "운", "몽", "환", "율", "허", "선", "우", "주"};
        AddLetterUnits(units, 'O', 121);
        return units;
    }();
    static const Units CurrencyUnits2 = [] {
        Units units{""};
        AddLetterUnits(units, 'A', 103);
        return units;
    }();
    static const Units SI;
    if (type == CGameUtils::CurrencyType::SI) return SI;
    return isKorean ? CurrencyUnits : CurrencyUnits2;
}

// Writes a number as whole units and the four digits below them. 1234567 becomes 1.234567E+006;
// exponent 6 gives unit 6 / 4 = 1 and a factor of 10^2, so 123.4567 is shown as "123만 4567", or
// "123A 4567" outside Korea. Only seven significant digits survive the first step.
static std::string BigNumber(double number, CGameUtils::CurrencyType type) {
    const std::vector<std::string> parts = Split(Number(number, "E6"), "E+");
    const std::optional<double> digits = ParseNumber(parts[0]);
    const std::optional<int64_t> exponent = ParseInteger(parts.back());
    // The parts are checked together because back() also yields something when the text did not
    // split.
    if (parts.size() != 2 || !digits || !exponent) {
        log.Warning(Format("Failed - ToCurrencyString({0})", number));
        return "0";
    }
    const bool isKorean = Game().Account().countryCode == "KR";
    const Units& units = UnitsOf(type, isKorean);
    const size_t unit = static_cast<size_t>(*exponent / 4);
    const std::vector<std::string> shown =
        Split(Number(*digits * std::pow(10.0, *exponent % 4), "0.0000"), ".");
    return CGameUtils::Append(shown[0], unit < units.size() ? units[unit] : "", " ", shown[1]);
}

std::string CGameUtils::ToCurrencyString(double number, StatusValueType valueType,
                                         CurrencyType currencyType) {
    if (std::isinf(number)) return "Infinity";
    // Has to come before the size tests: NaN fails each comparison and would end up in BigNumber.
    if (std::isnan(number)) {
        log.Warning("Failed - ToCurrencyString(NaN)");
        return "0";
    }
    const double size = std::abs(number);
    // Fewer decimals as the number grows: 0.1234 gives 0.123, 12.341 gives 12.34, 1234.4 gives
    // 1234, and from 10000 on units take over.
    std::string text = size < 1       ? Number(number, "0.###")
                       : size < 100   ? Number(number, "0.##")
                       : size < 10000 ? Number(number, "0")
                                      : BigNumber(number, currencyType);
    return valueType == StatusValueType::Percent ? text + "%" : text;
}

// Reads a plain number, or a number with one unit at its end: "1.5만" is 1.5 * 10^4 = 15000. An
// unknown unit throws, and so does a text with digits after the unit, such as "123만 4567".
double CGameUtils::ToCurrencyDouble(const std::string& currencyString, CurrencyType stringType) {
    if (const auto plain = ParseNumber(currencyString)) return *plain;
    const size_t unitStart = currencyString.find_last_of("0123456789") + 1;
    const Units& units = UnitsOf(stringType, true);
    const auto unit = std::find(units.begin(), units.end(), currencyString.substr(unitStart));
    const auto number = ParseNumber(std::string_view(currencyString).substr(0, unitStart));
    if (unit == units.end() || !number) throw std::invalid_argument("Failed currency string");
    return *number * std::pow(10.0, 4 * (unit - units.begin()));
}

std::string CGameUtils::setCommaNumber(float value, const std::string& str) {
    return Number(value, "#,###") + str;
}

static std::string TwoDigits(double value) {
    return Number(value, "00");
}

// Unit picks the fields, and the first field shown is not wrapped: 3725 seconds give "62:05" for
// 2, "01:02:05" for 3 and "05" otherwise. Negative time counts as 0.
std::string CGameUtils::ConvertTimeToString(float totalSeconds, int unit) {
    const float total = std::max(0.0f, totalSeconds);
    const float minutes = std::floor(total / 60);
    const std::string seconds = TwoDigits(RoundEven(std::fmod(total, 60.0f)));
    if (unit == 2) return Append(TwoDigits(minutes), ":", seconds);
    if (unit != 3) return seconds;
    return Append(TwoDigits(std::floor(total / 60 / 60)), ":", TwoDigits(std::fmod(minutes, 60.0f)), ":",
                  seconds);
}

std::string CGameUtils::ConvertDetailTimeToString(float totalSeconds, int unit) {
    // Rounded before it is taken apart, so that no field can reach its limit.
    const int64_t total = ToInt64(std::round(std::max(0.0, totalSeconds * 1000.0)));
    // From here on all is whole milliseconds: 3725.5 seconds are 3725500, shown as "01:02:05.500"
    // for unit 4 and "62:05.500" otherwise.
    const int64_t minutes = total / 60000;
    const std::string rest = Append(":", TwoDigits(total / 1000 % 60), ".", Number(total % 1000, "000"));
    if (unit != 4) return TwoDigits(minutes) + rest;
    return Append(TwoDigits(minutes / 60), ":", TwoDigits(minutes % 60), rest);
}

std::string CGameUtils::prettySecondsTimeFormat(int seconds) {
    // Widened first, as the lowest int has no positive counterpart in an int.
    const int64_t size = std::abs(static_cast<int64_t>(seconds));
    const std::string sign = seconds < 0 ? "-" : "";
    // From one day on only the number of whole days is shown: 90000 gives "1", while 3725 gives
    // "01:02:05".
    if (size >= 86400) return sign + ToText(size / 86400);
    return Append(sign, TwoDigits(size / 3600), ":", TwoDigits(size / 60 % 60), ":", TwoDigits(size % 60));
}

int CGameUtils::GetRandomRange(int min, int max) {
    return random.Integer(min, max);
}

float CGameUtils::GetRandomRange(float min, float max) {
    return random.Real(min, max);
}

bool CGameUtils::GetRandomResult(float percent) {
    // Needed because a draw of exactly 0 would pass the <= below.
    if (percent <= 0) return false;
    return percent >= 100 || random.Real(0, 100) <= percent;
}

// Draws an index by its percentage, or returns -1 if the percentages do not add up to 100. The
// list is walked from its end: with 70, 20, 10 a draw of 5 gives index 2, 25 gives 1 and 95 gives
// 0.
int CGameUtils::GetRandomIdx(std::span<const float> arrPercent, bool logsPercent) {
    double sum = 0;
    for (const float percent : arrPercent) sum += percent;
    // Rounding to three decimals forgives float errors, so 99.9996 passes. The negated form also
    // turns away NaN, and an empty list stops here before the loop could index it.
    if (!(RoundEven(sum, 3) >= 100)) return -1;

    const double drawn = random.Unit() * 100;
    double running = 0;
    int index = static_cast<int>(arrPercent.size());
    // What the sum may lack of 100 belongs to the first: a draw that was paid for always gives something.
    do running += arrPercent[--index];
    while (index > 0 && drawn >= running);
    if (logsPercent) log.Message("percent : " + ToText(running));
    return index;
}

// Hands out the present place and moves on, returning to 0 after randomCount - 1.
int CGameUtils::NextRandomIndex() {
    const int index = randomIndex;
    randomIndex = (randomIndex + 1) % randomCount;
    return index;
}

// Draws the numbers once, on first use, and then goes round them, so after randomCount calls the
// same sequence comes again.
int CGameUtils::getRandom() {
    while (randomNumbers.size() < randomCount) randomNumbers.push_back(random.Integer(0, 10000));
    return randomNumbers[NextRandomIndex()];
}

bool CGameUtils::getPercent(float percent) {
    // The numbers run to 10000, so 25 percent wins on 2500 or less. Zero is tested first since a
    // stored 0 would win otherwise; it also takes no number from the ring.
    return percent != 0 && percent * 100 >= getRandom();
}

Vector2 CGameUtils::GetInsideUnitCircle(float radius) {
    return random.InsideCircle(radius);
}

Vector2 CGameUtils::GetInsideUnitSphere(float radius) {
    // The point is drawn in three dimensions and its depth is dropped.
    return random.InsideSphere(radius);
}

static uint32_t Milliseconds(float seconds) {
    if (seconds < 0) {
        log.Message("arg error");
        return 0;
    }
    // Anything from 0 up to a millisecond becomes 1, so only a negative argument yields a wait of
    // 0.
    return seconds < 0.001f ? 1 : static_cast<uint32_t>(ToInt64(seconds * 1000));
}

Seconds CGameUtils::WaitForSeconds(float seconds) {
    return WaitForMilliSeconds(Milliseconds(seconds));
}

RealSeconds CGameUtils::WaitForSecondsRealTime(float seconds) {
    return WaitForMilliSecondsRealTime(Milliseconds(seconds));
}

void CGameUtils::Debug_Log(std::string_view message) {
    if (application.IsDevelopmentBuild()) log.Message(message);
}

void CGameUtils::Debug_LogError(std::string_view message) {
    if (application.IsDevelopmentBuild()) log.Error(message);
}

Vector3 CGameUtils::GetRatioScale(const Bounds& canvasRect) {
    // The rectangle's shape relative to 16:9: 2400x1080 gives 1.25, used alike on all axes.
    const float scale = canvasRect.Size().x / canvasRect.Size().y / 1.7777778f;
    return {scale, scale, scale};
}

Country CGameUtils::StrCountryCodeToCountryCode(std::string_view countryCode) {
    using enum Country;
    // Only these five are compared, letter for letter; any other code, China's and India's
    // included, ends as UnitedStates.
    for (const Country country : {SouthKorea, Japan, Indonesia, Australia, Taiwan})
        if (countryCode == Letters(country)) return country;
    return UnitedStates;
}

// A language does not settle a country, so each is tied to one: English gives Australia, and
// UnitedStates is left for languages not listed.
Country CGameUtils::SystemLanguageToCountryCode(int systemLanguage) {
    switch (systemLanguage) {
        case Languages::Chinese:
            return Country::Taiwan;
        case Languages::English:
            return Country::Australia;
        case Languages::Japanese:
            return Country::Japan;
        case Languages::Korean:
            return Country::SouthKorea;
        case Languages::Indonesian:
            return Country::Indonesia;
        default:
            return Country::UnitedStates;
    }
}

ServerType CGameUtils::CountryCodeToServerType(Country countryCode) {
    switch (countryCode) {
        case Country::SouthKorea:
            // Korea is the one country whose server also depends on the platform.
            return device.GetPlatform() == Platform::Android ? ServerType::KR : ServerType::KR2;
        case Country::Japan:
            return ServerType::JP;
        case Country::China:
        case Country::Taiwan:
            return ServerType::TW;
        default:
            return ServerType::GLOBAL;
    }
}

ContinentType CGameUtils::CountryCodeToContinentType(Country countryCode) {
    switch (countryCode) {
        case Country::SouthKorea:
            return ContinentType::KR;
        case Country::Japan:
            return ContinentType::JP;
        case Country::India:
        case Country::Indonesia:
        case Country::China:
        case Country::Australia:
            return ContinentType::ASIA;
        default:
            return ContinentType::NA;
    }
}

bool CGameUtils::CheckNumberAndSpecialChar(std::string_view str) {
    // A search by bytes is enough: in UTF-8 the bytes of other scripts are never equal to an ASCII
    // character.
    return str.find_first_of("0123456789~!@#$%^&*()=+|\\/:;?\"<>'") != std::string_view::npos;
}

bool CGameUtils::checkNickName(std::string_view nickname) {
    // Decoded first, because a Hangul syllable takes several bytes. The test for c < 128 below
    // limits digits and letters to ASCII; spaces fail, and an empty name passes.
    const std::u32string name = CodePoints(nickname);
    return std::all_of(name.begin(), name.end(), [](char32_t c) {
        return IsHangulSyllable(c) || (c < 128 && (IsDigit(c) || IsLetter(c)));
    });
}

bool CGameUtils::getTestNickName(std::string_view name) {
    static constexpr std::array<std::string_view, 8> reserved{"Lampwright",  "등불지기",    "GameMaster",
                                                              "운영자",      "LampTester1", "LampTester2",
                                                              "LampTester3", "LampTester4"};
    // Whole names are compared, case included: "GameMaster" is reserved, "gamemaster" is not.
    return std::find(reserved.begin(), reserved.end(), name) != reserved.end();
}

// Parts are compared as numbers from the left and the first difference decides, so 1.10 is above
// 1.9. A part the server lacks counts as 0, which puts 1.0.1 above 1.0. No difference gives true.
bool CGameUtils::CompareVersion(std::string_view clientVersion, std::string_view serverVersion) {
    const std::vector<std::string> client = Split(clientVersion, "."), server = Split(serverVersion, ".");
    for (size_t i = 0; i < client.size(); ++i) {
        const int ours = TryParse<int>(client[i]), theirs = i < server.size() ? TryParse<int>(server[i]) : 0;
        if (ours != theirs) return ours > theirs;
    }
    return true;
}

std::string CGameUtils::SmartEscapeURL(const std::string& url) {
    const std::vector<std::string> halves = Split(url, "?");
    if (halves.size() < 2) return url;
    const std::vector<std::string> pieces = Split(halves[1], "&");
    std::string query;
    for (size_t i = 0; i < pieces.size(); ++i) {
        // Name and value are escaped one by one, since escaping the whole query would also change
        // its separators. A piece that does not split into exactly two is left out.
        const std::vector<std::string> pair = Split(pieces[i], "=");
        if (pair.size() != 2) continue;
        query += Append(EscapeUrl(pair[0]), "=", EscapeUrl(pair[1]), i + 1 < pieces.size() ? "&" : "");
    }
    return Append(halves[0], "?", query);
}

Colour CGameUtils::ConvertHexcodeToColor(std::string hexCode) {
    // The sign comes first because the length below counts it. "FB84EE" becomes "#FB84EE" and then
    // "#FB84EEFF", which is opaque; a text that cannot be parsed gives transparent black.
    if (hexCode.find('#') == std::string::npos) hexCode.insert(0, "#");
    if (hexCode.size() < 9) hexCode.resize(9, 'F');
    return ParseColour(hexCode).value_or(Colour{0, 0, 0, 0});
}

struct GradeColours {
    std::string_view grade, plain, skill;
};

static const GradeColours& ColoursOf(std::string_view grade) {
    static constexpr std::array<GradeColours, 6> colours{{{"Grade_06", "#FB84EE", "#9C290F"},
                                                          {"Grade_05", "#FB8485", "#C27614"},
                                                          {"Grade_04", "#FBC284", "#5A3C0C"},
                                                          {"Grade_03", "#FBFA84", "#1D631A"},
                                                          {"Grade_02", "#84B8FB", "#39416A"},
                                                          {"", "#B7BBC7", "#7A7474"}}};
    const auto found = std::find_if(colours.begin(), colours.end(),
                                    [&](const GradeColours& colour) { return colour.grade == grade; });
    // The last row doubles as the answer for a grade that is not in the table, so it has to stay
    // last.
    return found == colours.end() ? colours.back() : *found;
}

Colour CGameUtils::getGradeColor(std::string_view name) {
    // Taken without a check, so each colour text in the table must be one that ParseColour
    // accepts.
    return *ParseColour(ColoursOf(name).plain);
}

Colour CGameUtils::getSkillGradeColor(std::string_view name) {
    return *ParseColour(ColoursOf(name).skill);
}

// Replaces only the channels that are given. An optional tells a channel set to 0 from one left
// out.
Colour CGameUtils::copy(Colour color, std::optional<float> r, std::optional<float> g, std::optional<float> b,
                        std::optional<float> a) {
    return {r.value_or(color.r), g.value_or(color.g), b.value_or(color.b), a.value_or(color.a)};
}

DateTime CGameUtils::getGoalTime(float time) {
    return ServerClock().GetCurrentDateTime().Plus(time);
}

// Seconds until the clock next shows resetTime. With 5, 03:30:00 gives 2 * 3600 - 1800 = 5400 and
// 22:15:10 gives 7 * 3600 - 910 = 24290. At 05:00:00 sharp it is a full day, not 0.
int CGameUtils::getCalSecond(int resetTime, const DateTime& currentDate) {
    const int hour = currentDate.Hour();
    const int hours = resetTime - hour + (hour < resetTime ? 0 : 24);
    return hours * 3600 - currentDate.Minute() * 60 - currentDate.Second();
}

DateTime CGameUtils::getCalDayDateTime(int resetTime, const DateTime& currentDate) {
    return currentDate.Plus(getCalSecond(resetTime, currentDate));
}

// Seconds until the date stored under the key, negative once it has passed. A text that is no date
// gives 0.
double CGameUtils::getRemainTime(const std::string& key) {
    const std::optional<DateTime> due = ParseDate(settings.GetText(key));
    if (!due) return 0;
    DateTime now = clock.LocalNow();
    // Cuts the running second's fraction off, so the result does not vary within a second.
    now.ticks -= now.ticks % DateTime::ticksPerSecond;
    return due->ToLocal().SecondsSince(now);
}

int CGameUtils::Sigma(int startNum, int endNum) {
    if (endNum < startNum) return 0;
    // Worked in double, as the product can exceed an int before it is halved. From 3 to 6: 9 * 4 /
    // 2 = 18.
    return ToInt((static_cast<double>(startNum) + endNum) * (static_cast<double>(endNum) - startNum + 1) / 2);
}

double CGameUtils::getSliceDouble(double self, int n) {
    // Cuts towards zero instead of rounding: -1.239 with n = 2 becomes -1.23.
    const double power = std::pow(10.0, n);
    return std::trunc(self * power) / power;
}

// Levels above the first.
static int Steps(int level) {
    // Without the test level 0 would count as -1 and take one increase away.
    return level == 0 ? 0 : level - 1;
}

// Level 0 gives nothing at all, and level 1 already adds one increase: 10 and 2 at level 3 make
// 16.
float CGameUtils::getCalPetStatLevel(float start, float increase, int level) {
    return level == 0 ? 0 : start + level * increase;
}

float CGameUtils::getCalPetSkillLevel(float start, float increase, int level) {
    return getCalPetStatLevel(start, increase, level);
}

double CGameUtils::getCalPetGoldSum(int level) {
    // In double, since the products outgrow an int. Below 500 the formula equals 10000 * l * (l +
    // 1), so level 3 gives 120000; from 500 on it equals 200 * l^3, a jump from 2.495e9 at 499 to
    // 2.5e10.
    const double l = level;
    return RoundEven(level >= 500 ? ((l - 1) * 0.5 * 20 + 10) * (l * l * 20)
                                  : l * 2000 * ((l - 1) * 0.5 * 10 + 10));
}

double CGameUtils::getCalPetSkillSum(int level) {
    // The integer division is intended to step: levels 1 to 10 count 100 each, 11 to 20 count 150.
    // Level 10 gives 1000, level 11 gives 1650.
    return static_cast<double>(level) * ((level - 1) / 10 * 50 + 100);
}

double CGameUtils::getCalPetStatLevelSum(int startValue, float value, int level) {
    return RoundEven(static_cast<double>(level) * level * value * startValue + startValue);
}

float CGameUtils::getCalCharStatLevel(double start, float increase, int level) {
    // Four decimals remove the noise of the float increase: 1 plus 3 times 0.1 comes out as 1.3.
    return static_cast<float>(RoundEven(start + level * static_cast<double>(increase), 4));
}

static double Cubic(double start, double a, double b, double c, double level) {
    // The square term is subtracted, so b is given as a positive number to flatten the curve.
    // Start 10 with 1, 2, 3 at level 2: 10 + 8 - 8 + 6 = 16.
    return start + a * level * level * level - b * level * level + c * level;
}

double CGameUtils::getCalCharStatLevel(double start, float increase, float A, float B, float C, int level,
                                       int round) {
    // Without a curve the growth is linear and left unrounded; with one, increase plays no part.
    if (A == 0 && B == 0 && C == 0) return start + level * static_cast<double>(increase);
    return RoundEven(Cubic(start, A, B, C, level), round);
}

double CGameUtils::getCalCharStatLevelSum(double startGold, float goldA, float goldB, float goldC, int level,
                                          int round) {
    return RoundEven(Cubic(startGold, goldA, goldB, goldC, level), round);
}

double CGameUtils::getCalAccessory(double value, float rate, int level) {
    // The rate is a share of the value: 100 at rate 0.1 and level 3 gives 100 + 2 * 10 = 120.
    return RoundEven(value + Steps(level) * value * rate, 4);
}

double CGameUtils::getCalAccessoryHaveAbility(double attack, float attackRate, int level) {
    // Here the rate is an amount, not a share: 100 at 0.1 and level 3 gives 100.2.
    return RoundEven(attack + Steps(level) * static_cast<double>(attackRate), 4);
}

double CGameUtils::getCalWeaponAttack(double attack, float attackRate, int level) {
    return attack + Steps(level) * attack * attackRate;
}

double CGameUtils::getCalCostumeSpeed(double speed, float speedRate, int level) {
    return getCalAccessoryHaveAbility(speed, speedRate, level);
}

double CGameUtils::getCalCostumeAttackSpeedPercent(double attack, float attackRate, int level) {
    return getCalAccessoryHaveAbility(attack, attackRate, level);
}

double CGameUtils::getCalUpgradeGoldPrice(double price, float rate, int level) {
    // Level 1 costs the bare price, and each further level adds a share of it: 1000 at 0.1 and
    // level 3 gives 1200.
    return RoundEven(price + (level - 1.0) * price * rate);
}

double CGameUtils::getCalUpgradeGemPrice(double price, double level, double increase) {
    // Increase is a fixed amount per level: 100 with 50 at level 3 gives 200.
    return RoundEven(price + (level - 1) * increase);
}

// Level by level, as the rounding of each subtraction counts.
static int Lowered(float percent, int limit, float rate, int level) {
    for (int i = 0; i < level; ++i) percent -= rate;
    // The limit is the lowest chance: from 100 with rate 2, level 5 gives 90, but level 40 would
    // give 20 and stays at a limit of 30.
    return std::max(limit, ToInt(percent));
}

int CGameUtils::getCalUpgradePercent(int limit, float decreaseRate, int level) {
    return Lowered(100, limit, decreaseRate, level);
}

int CGameUtils::getCalUpgradePercent2(int limit, float decreaseRate, int level) {
    // Same descent from 10 instead of 100: rate 0.5 at level 4 gives 8.
    return Lowered(10, limit, decreaseRate, level);
}

float CGameUtils::getCalRelicPassive(double defaultValue, double increase, int level) {
    return static_cast<float>(getCalDoubleRelicPassive(defaultValue, increase, level));
}

double CGameUtils::getCalDoubleRelicPassive(double defaultValue, double increase, int level) {
    // Level 0 gives 0 rather than the default value; 5 with 0.5 at level 2 gives 6.
    return level == 0 ? 0 : RoundEven(defaultValue + level * increase, 5);
}

}  // namespace lamp
