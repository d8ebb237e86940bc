#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/SceneObject.h"
#include "engine/base/DateTime.h"
#include "engine/base/Geometry.h"
#include "lampwright/types/Regions.h"
#include "lampwright/types/StatTypes.h"
#include "services/Operations.h"

namespace lamp {

// What the whole game shares and no single feature owns: big numbers and times as texts, draws of chance,
// checks of names, countries, colours and the formulas of growth. Nothing here fails but ToCurrencyDouble.
class CGameUtils {
 public:
    enum class CurrencyType { Default = 0, SI = 1 };

    // 123456 reads "12만 3456" for an account of Korea and "12A 3456" everywhere else.
    static std::string ToCurrencyString(double number, StatusValueType valueType = StatusValueType::Value,
                                        CurrencyType currencyType = CurrencyType::Default);
    // Reads a number with one unit; throws std::invalid_argument on anything else.
    static double ToCurrencyDouble(const std::string& currencyString,
                                   CurrencyType stringType = CurrencyType::Default);
    static std::string setCommaNumber(float value, const std::string& str = "");

    // 2: minutes and seconds, 3: hours too; else the seconds alone.
    static std::string ConvertTimeToString(float totalSeconds, int unit = 2);
    static std::string ToClock(double seconds) {  // with hours where there are any
        return ConvertTimeToString(static_cast<float>(seconds), seconds < 3600 ? 2 : 3);
    }
    // 3: minutes, seconds and milliseconds, 4: hours too.
    static std::string ConvertDetailTimeToString(float totalSeconds, int unit = 3);
    static std::string prettySecondsTimeFormat(int seconds);

    template <class... Texts>
    static std::string Append(const Texts&... str) {
        std::string joined;
        joined.reserve((std::string_view(str).size() + ... + 0));
        (joined.append(str), ...);
        return joined;
    }
    template <class... Texts>
    static std::string setStringBuilder(const Texts&... str) {
        return Append(str...);
    }

    static int GetRandomRange(int min, int max);  // max is never given
    static float GetRandomRange(float min, float max);
    static bool GetRandomResult(float percent);
    // An index drawn by percentages; -1 when they do not add up to 100. Above 100 the later ones keep their
    // share.
    static int GetRandomIdx(std::span<const float> arrPercent, bool logsPercent = false);

    // Rolls that take the next of 1000 numbers drawn beforehand, again and again.
    static constexpr int randomCount = 1000;
    static int NextRandomIndex();
    static int getRandom();  // 0 to 9999
    static double getPercent() { return getRandom() * 0.0001; }
    static bool getPercent(float percent);
    static Vector2 GetInsideUnitCircle(float radius);
    static Vector2 GetInsideUnitSphere(float radius);

    // Waits of whole milliseconds, at least one. A negative time is an error and lasts until the next frame.
    static Seconds WaitForSeconds(float seconds);
    static Seconds WaitForMilliSeconds(uint32_t milliseconds) { return Seconds(milliseconds / 1000.0f); }
    static RealSeconds WaitForSecondsRealTime(float seconds);
    static RealSeconds WaitForMilliSecondsRealTime(uint32_t milliseconds) {
        return RealSeconds(milliseconds / 1000.0f);
    }

    static void Debug_Log(std::string_view message);  // in development builds only, both
    static void Debug_LogError(std::string_view message);

    template <class T>
    static bool IsNull(const Ref<T>& obj) {
        return !obj.IsSet();
    }
    template <class T>
    static bool IsFakeNull(const Ref<T>& obj) {
        return obj.IsDestroyed();
    }
    template <class T>
    static bool IsAssigned(const Ref<T>& obj) {
        return static_cast<bool>(obj);
    }
    template <class T>
    static Ref<T> GetOrAddComponent(const Ref<SceneObject>& obj) {
        return obj ? obj->GetOrAdd<T>() : Ref<T>();
    }
    static Vector3 GetRatioScale(const Bounds& canvasRect);  // 1 for 16:9

    static Country StrCountryCodeToCountryCode(std::string_view countryCode);
    static Country SystemLanguageToCountryCode(int systemLanguage);
    static ServerType CountryCodeToServerType(Country countryCode);
    static ContinentType CountryCodeToContinentType(Country countryCode);

    static bool CheckNumberAndSpecialChar(std::string_view str);  // what no name of a player or guild has
    static bool checkNickName(std::string_view nickname);
    static bool getTestNickName(std::string_view name);
    // Whether the client is not older. Parts that the server's version lacks count as 0.
    static bool CompareVersion(std::string_view clientVersion, std::string_view serverVersion);
    static std::string SmartEscapeURL(const std::string& url);

    static Colour ConvertHexcodeToColor(std::string hexCode);  // clear when it is no colour
    static Colour getGradeColor(std::string_view name);
    static Colour getSkillGradeColor(std::string_view name);
    static Colour copy(Colour color, std::optional<float> r = {}, std::optional<float> g = {},
                       std::optional<float> b = {}, std::optional<float> a = {});

    static DateTime getGoalTime(float time);
    static int getCalSecond(int resetTime,
                            const DateTime& currentDate);  // until the clock next shows that hour
    static DateTime getCalDayDateTime(int resetTime, const DateTime& currentDate);
    static double getRemainTime(const std::string& key);

    static int Sigma(int startNum, int endNum);
    static double getSliceDouble(double self, int n);
    static void isServerStatus(const std::function<void(bool)>&) {}

    static float getCalPetStatLevel(float start, float increase, int level);
    static float getCalPetSkillLevel(float start, float increase, int level);
    static double getCalPetGoldSum(int level);
    static double getCalPetSkillSum(int level);
    static double getCalPetStatLevelSum(int startValue, float value, int level);
    static float getCalCharStatLevel(double start, float increase, int level);
    static double getCalCharStatLevel(double start, float increase, float A, float B, float C, int level,
                                      int round = 2);
    static double getCalCharStatLevelSum(double startGold, float goldA, float goldB, float goldC, int level,
                                         int round);
    static double getCalAccessory(double value, float rate, int level);
    static double getCalAccessoryHaveAbility(double attack, float attackRate, int level);
    static double getCalWeaponAttack(double attack, float attackRate, int level);
    static double getCalCostumeSpeed(double speed, float speedRate, int level);
    static double getCalCostumeAttackSpeedPercent(double attack, float attackRate, int level);
    static double getCalUpgradeGoldPrice(double price, float rate, int level);
    static double getCalUpgradeGemPrice(double price, double level, double increase);
    static int getCalUpgradePercent(int limit, float decreaseRate, int level);
    static int getCalUpgradePercent2(int limit, float decreaseRate, int level);
    static float getCalRelicPassive(double defaultValue, double increase, int level);
    static double getCalDoubleRelicPassive(double defaultValue, double increase, int level);

 private:
    inline static int randomIndex = 0;
    inline static std::vector<int> randomNumbers;
};

}  // namespace lamp
