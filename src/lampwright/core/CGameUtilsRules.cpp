/*
 * Answers the small rule questions of the game: which country, server or continent applies,
 * whether a name or version passes, which colour a grade has, when a reset falls due, and what a
 * value becomes at a given level. Almost all of it works from its arguments alone; only the server
 * choice asks the device, and the goal and remaining times read a clock, the latter a stored text
 * too. Many methods are thin layers over a shared one: the grade colours go through ColoursOf and
 * ConvertHexcodeToColor, and much of the growth goes through Steps or LoweredPercent. Where an
 * input matches no case, the lookups return a fixed fallback instead of reporting an error.
 */
#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"
#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/Cells.h"

namespace lamp {

// Compares the exact letters of each listed country. A country missing from the list comes back as
// UnitedStates, so a new one must be added here before its code is recognised.
Country CGameUtils::StrCountryCodeToCountryCode(std::string_view countryCode) {
    for (Country country :
         {Country::SouthKorea, Country::Japan, Country::Indonesia, Country::Australia, Country::Taiwan})
        if (countryCode == LettersOf(country)) return country;
    return Country::UnitedStates;
}

Country CGameUtils::SystemLanguageToCountryCode(int systemLanguage) {
    switch (systemLanguage) {
        case 6:
            return Country::Taiwan;
        case 10:
            return Country::Australia;
        case 20:
            return Country::Indonesia;
        case 22:
            return Country::Japan;
        case 23:
            return Country::SouthKorea;
        default:
            return Country::UnitedStates;
    }
}

// South Korea is the one country whose server also depends on the platform.
ServerType CGameUtils::CountyCodeToServerType(Country countryCode) {
    switch (countryCode) {
        case Country::SouthKorea:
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

ContinentType CGameUtils::CountyCodeToContinentType(Country countryCode) {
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

// True means that a forbidden character was found, so callers must read it the opposite way from
// checkNickName. An empty text gives false.
bool CGameUtils::CheckNumberAndSpecialChar(std::string_view str) {
    return str.find_first_of("0123456789~!@#$%^&*()=+|\\/:;?\"<>'") != std::string_view::npos;
}

// Works on code points because a Hangul syllable takes several bytes in UTF-8 and could not be
// judged byte by byte. The limit of 0x80 lets only ASCII letters through besides Hangul. An empty
// name passes and length is not looked at, so callers must check both themselves.
bool CGameUtils::checkNickName(std::string_view _name) {
    const std::u32string letters = CodePoints(_name);
    return std::all_of(letters.begin(), letters.end(), [](char32_t c) {
        return IsDigit(c) || IsHangulSyllable(c) || (c < 0x80 && IsLetter(c));
    });
}

// Matches whole names with exact case: "Admin" is found, "admin" and "Admin2" are not.
bool CGameUtils::getTestNickName(std::string_view name) {
    constexpr std::array<std::string_view, 8> reserved{"Lampwright", "등불지기", "Operator",  "운영자",
                                                       "GM",         "Admin",    "LampTest1", "LampTest2"};
    return std::find(reserved.begin(), reserved.end(), name) != reserved.end();
}

// Parts are compared as numbers from the left, and the first difference decides. Client "1.10"
// against server "1.9" gives true because 10 is greater than 9, where a comparison of texts would
// say the opposite.
bool CGameUtils::CompareVersion(std::string_view clientVersion, std::string_view serverVersion) {
    const std::vector<std::string> client = Split(clientVersion, "."), server = Split(serverVersion, ".");
    for (size_t i = 0; i < client.size(); ++i) {
        const int ours = TryParse<int>(client[i]), theirs = i < server.size() ? TryParse<int>(server[i]) : 0;
        if (ours != theirs) return ours > theirs;
    }
    return true;
}

// Escapes keys and values one by one, so that the "=" and "&" which divide the query stay as they
// are. A piece that does not split into exactly a key and a value is left out.
std::string CGameUtils::SmartEscapeURL(const std::string& url) {
    const std::vector<std::string> halves = Split(url, "?");
    if (halves.size() < 2) return url;
    const std::vector<std::string> pieces = Split(halves[1], "&");
    std::string query;
    for (size_t i = 0; i < pieces.size(); ++i) {
        const std::vector<std::string> pair = Split(pieces[i], "=");
        if (pair.size() != 2) continue;
        query += EscapeUrl(pair[0]) + "=" + EscapeUrl(pair[1]);
        if (i + 1 < pieces.size()) query += "&";
    }
    return halves[0] + "?" + query;
}

// Adds a missing "#" and fills up to eight digits with F, so a colour without alpha becomes
// opaque: "FB84EE" turns into "#FB84EEFF".
Colour CGameUtils::ConvertHexcodeToColor(std::string_view hexCode) {
    std::string code(hexCode);
    if (code.find('#') == std::string::npos) code.insert(0, "#");
    constexpr size_t fullLength = 9;
    if (code.size() < fullLength) code.resize(fullLength, 'F');
    return ParseColour(code).value_or(Colour{0, 0, 0, 0});
}

namespace {

struct GradeColours {
    std::string_view grade, plain, skill;
};
// The entry with the empty grade must stay last, since ColoursOf returns the last one when no
// grade matches.
constexpr std::array<GradeColours, 6> gradeColours{{{"Grade_06", "#FB84EE", "#9C290F"},
                                                    {"Grade_05", "#FB8485", "#C27614"},
                                                    {"Grade_04", "#FBC284", "#5A3C0C"},
                                                    {"Grade_03", "#FBFA84", "#1D631A"},
                                                    {"Grade_02", "#84B8FB", "#39416A"},
                                                    {"", "#B7BBC7", "#7A7474"}}};  // any other

const GradeColours& ColoursOf(std::string_view grade) {
    const auto found = std::find_if(gradeColours.begin(), gradeColours.end(),
                                    [&](const GradeColours& colours) { return colours.grade == grade; });
    return found == gradeColours.end() ? gradeColours.back() : *found;
}

}  // namespace

Colour CGameUtils::getGradeColor(std::string_view name) {
    return ConvertHexcodeToColor(ColoursOf(name).plain);
}

Colour CGameUtils::getSkillGradeColor(std::string_view name) {
    return ConvertHexcodeToColor(ColoursOf(name).skill);
}

// An absent channel keeps its old value, while 0 is a real value: copy(color, {}, {}, {}, 0)
// changes the alpha alone.
Colour CGameUtils::copy(Colour color, std::optional<float> r, std::optional<float> g, std::optional<float> b,
                        std::optional<float> a) {
    return {r.value_or(color.r), g.value_or(color.g), b.value_or(color.b), a.value_or(color.a)};
}

DateTime CGameUtils::getGoalTime(float time) {
    return CGameManager::Instance()->TimeManager()->GetCurrentDateTime().Plus(time);
}

// Counts whole hours to the reset and takes off the minutes and seconds already gone. For a reset
// at 5, 03:20:10 gives 2 * 3600 - 1200 - 10 = 5990, and 23:30:00 gives 6 * 3600 - 1800 = 19800. At
// exactly 05:00:00 the answer is a full day, 86400, and not 0.
int CGameUtils::getCalSecond(int resettime, const DateTime& currentdate) {
    const int hour = currentdate.Hour();
    const int hours = hour < resettime ? resettime - hour : 24 - hour + resettime;
    return hours * 3600 - 60 * currentdate.Minute() - currentdate.Second();
}

DateTime CGameUtils::getCalDayDateTime(int resettime, const DateTime& currentdate) {
    return currentdate.Plus(getCalSecond(resettime, currentdate));
}

// A text that is no date counts as no time left. The difference is not held at 0, so a date
// already past gives a negative number.
double CGameUtils::getRemainTime(const std::string& key) {
    const auto date = ParseDate(settings.GetText(key));
    if (!date) return 0;
    const int64_t now = clock.UtcNow().UnixSeconds();
    return date->ToUtc().SecondsSince(DateTime::FromUnixSeconds(now));
}

// Sums both ends and everything between: 3 to 5 gives 8 * 3 / 2 = 12. The ends are widened before
// the sum and product, which could overflow an int. One of the two factors is even in every case,
// so the halving loses nothing.
int64_t CGameUtils::Sigma(int startNum, int endNum) {
    if (endNum < startNum) return 0;
    const int64_t first = startNum, last = endNum;
    return (first + last) * (last - first + 1) / 2;
}

// Cuts towards zero instead of rounding: 1.239 with n = 2 becomes 1.23, and -1.239 becomes -1.23.
double CGameUtils::getSliceDouble(double self, int n) {
    const double parts = std::pow(10, n);
    return std::trunc(self * parts) / parts;
}

// Growth. The first level is the one without any.

static int Steps(int level) {
    // Levels 0 and 1 both count no steps, so level 0 gives the starting value and not one step
    // less.
    return level == 0 ? 0 : level - 1;
}

// Multiplies by the level itself, unlike the formulas built on Steps: start 10 and increase 2 give
// 12 at level 1. Level 0 gives 0, not the start.
float CGameUtils::getCalPetStatLevel(float start, float increase, int level) {
    return level == 0 ? 0 : start + static_cast<float>(level) * increase;
}

float CGameUtils::getCalPetSkillLevel(float start, float increase, int level) {
    return getCalPetStatLevel(start, increase, level);
}

// Below 500 this grows with the square of the level: level 1 gives 2000 * 10 = 20000. From 500 on
// it equals 200 times the cube of the level.
double CGameUtils::getCalPetGoldSum(int level) {
    const double l = level;
    return RoundEven(level >= 500 ? ((l - 1) * 0.5 * 20 + 10) * (l * l * 20)
                                  : l * 2000 * ((l - 1) * 0.5 * 10 + 10));
}

// The factor rises by 50 after every ten levels through whole-number division: level 10 gives 10 *
// 100 = 1000, level 11 gives 11 * 150 = 1650.
double CGameUtils::getCalPetSkillSum(int level) {
    return static_cast<double>(int64_t{level} * ((level - 1) / 10 * 50 + 100));
}

// The cast makes the square of the level a double before it can overflow. Start 100, value 0.5 and
// level 4 give 16 * 0.5 * 100 + 100 = 900.
double CGameUtils::getCalPetStatLevelSum(int startvalue, float value, int level) {
    return RoundEven(static_cast<double>(level) * level * value * startvalue + startvalue);
}

float CGameUtils::getCalCharStatLevel(double start, double increase, int level) {
    return static_cast<float>(RoundEven(start + level * increase, 4));
}

// With all three factors 0 the growth is linear and unrounded, and round is ignored. Otherwise the
// cubic formula takes over and increase is ignored.
double CGameUtils::getCalCharStatLevel(double start, double increase, double A, double B, double C, int level,
                                       int round) {
    if (A == 0 && B == 0 && C == 0) return start + level * increase;
    return getCalCharStatLevelSum(start, A, B, C, level, round);
}

// goldB is subtracted, so it is given as a positive number to slow the growth. Factors 1, 2 and 3
// with start 10 give 8 - 8 + 6 + 10 = 16 at level 2.
double CGameUtils::getCalCharStatLevelSum(double startgold, double goldA, double goldB, double goldC,
                                          int level, int round) {
    const double l = level;
    return RoundEven(goldA * l * l * l - goldB * l * l + goldC * l + startgold, round);
}

// The rate is a share of the value: 100 with rate 0.1 gives 100 + 2 * 10 = 120 at level 3.
double CGameUtils::getCalAccessory(double value, double rate, int level) {
    return RoundEven(value + Steps(level) * value * rate, 4);
}

// Here the rate is a fixed amount per step, not a share of the starting value.
double CGameUtils::getCalAccessoryHaveAbility(double attack, double attackrate, int level) {
    return RoundEven(attack + Steps(level) * attackrate, 4);
}

double CGameUtils::getCalWeaponAttack(double attack, double attackrate, int level) {
    return attack + Steps(level) * attack * attackrate;
}

double CGameUtils::getCalCostumeSpeed(double speed, double speedrate, int level) {
    return RoundEven(speed + Steps(level) * speedrate, 4);
}

double CGameUtils::getCalCostumeAttackSpeedPercent(double attack, double attackrate, int level) {
    return RoundEven(attack + Steps(level) * attackrate, 4);
}

// Expects levels from 1, where the price comes out unchanged.
double CGameUtils::getCalUpgradeGoldPrice(double price, double rate, int level) {
    return RoundEven(price + (level - 1) * price * rate);
}

double CGameUtils::getCalUpgradeGemPrice(double price, double level, double increase) {
    return RoundEven(price + (level - 1) * increase);
}

// In single precision, step by step, as the odds that players see were once worked out.
static int LoweredPercent(float percent, int limit, float decreaserate, int level) {
    // One multiplication would round differently from repeated subtraction and could end at
    // another whole number.
    for (int i = 0; i < level; ++i) percent -= decreaserate;
    // The limit is a floor: from 100 with a decrease of 2.5, level 10 gives 75, while level 40
    // reaches 0 and returns the limit if that is higher.
    return std::max(ToInt(percent), limit);
}

int CGameUtils::getCalUpgradePercent(int limit, float decreaserate, int level) {
    return LoweredPercent(100, limit, decreaserate, level);
}

int CGameUtils::getCalUpgradePercent2(int limit, float decreaserate, int level) {
    return LoweredPercent(10, limit, decreaserate, level);
}

float CGameUtils::getCalRelicPassive(double defaultvalue, double increase, int level) {
    return static_cast<float>(getCalDoubleRelicPassive(defaultvalue, increase, level));
}

double CGameUtils::getCalDoubleRelicPassive(double defaultvalue, double increase, int level) {
    return level == 0 ? 0 : RoundEven(defaultvalue + level * increase, 5);
}

}  // namespace lamp
