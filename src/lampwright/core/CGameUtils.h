#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/SceneObject.h"
#include "engine/base/DateTime.h"
#include "lampwright/backend/Countries.h"
#include "lampwright/stats/StatTypes.h"

namespace lamp {

// What every screen and every fight needs now and then: numbers and times as players read them, draws by
// chance, countries, checks of typed names, colours and the formulas of growth.
class CGameUtils {
 public:
    // Numbers and times as texts.

    enum class CurrencyType { Default = 0, SI = 1 };

    // "12만 3456" for an account of Korea, "12A 3456" for any other; plain below ten thousand.
    static std::string ToCurrencyString(double number, StatusValueType valueType = StatusValueType::Value,
                                        CurrencyType currencyType = CurrencyType::Default);
    // A number followed by one unit; throws on any other text.
    static double ToCurrencyDouble(std::string_view currencyString,
                                   CurrencyType stringType = CurrencyType::Default);
    static std::string setCommaNumber(float value, std::string_view str = {});

    // "62:05", with 3 "01:02:05", else the seconds alone.
    static std::string ConvertTimeToString(float fTotalSeconds, int _unit = 2);
    // "01:15.250", with 4 "00:01:15.250".
    static std::string ConvertDetailTimeToString(float fTotalSeconds, int _unit = 3);
    static std::string prettySecondsTimeFormat(int seconds);  // "01:02:05", or only the days

    template <class... Texts>
    static std::string Append(const Texts&... texts) {
        return Joined({std::string_view(texts)...});
    }
    template <class... Texts>
    static std::string setStringBuilder(const Texts&... texts) {
        return Joined({std::string_view(texts)...});
    }

    // Chance.

    static int GetRandomRange(int min, int max);  // without max
    static float GetRandomRange(float min, float max);
    static bool GetRandomResult(float fPercent);
    // The place that was drawn; −1 for a table that does not reach 100 percent.
    static int GetRandomIdx(std::span<const float> arrPercent, bool bShowPercent = false);

    // A thousand values drawn once, which are gone through again and again: a chance in a fight costs no more
    // than a look into a table.
    static constexpr int rondomCount = 1000;
    static int nIndex();
    static int getRandom();     // 0 to 9999
    static float getPercent();  // 0 to 0.9999
    static bool getPercent(float a_nPercent);

    static Vector2 GetInsideUnitCircle(float radius);
    static Vector2 GetInsideUnitSphere(float radius);

    // Waits of routines, at least a millisecond long. They are plain values: there is nothing to keep.

    static Seconds WaitForSeconds(float a_fSeconds);
    static Seconds WaitForMilliSeconds(uint32_t a_nMilliSecond);
    static RealSeconds WaitForSecondsRealTime(float a_fSecondsR);
    static RealSeconds WaitForMilliSecondsRealTime(uint32_t a_nMilliSecondR);

    static void Debug_Log(std::string_view message);  // in development builds only
    static void Debug_LogError(std::string_view message);

    // Objects that may have been destroyed while something still points to them.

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
    static Vector3 GetRatioScale(Vector2 canvasSize);  // 1 for a canvas of 16:9

    // Countries.

    static Country StrCountryCodeToCountryCode(std::string_view countryCode);
    static Country SystemLanguageToCountryCode(int systemLanguage);
    static ServerType CountyCodeToServerType(Country countryCode);
    static ContinentType CountyCodeToContinentType(Country countryCode);

    // Checks of typed and stored texts.

    static bool CheckNumberAndSpecialChar(std::string_view str);  // names may hold neither
    static bool checkNickName(std::string_view _name);
    static bool getTestNickName(std::string_view name);
    // Whether the client is not older. A part that the server's version lacks counts as 0.
    static bool CompareVersion(std::string_view clientVersion, std::string_view serverVersion);
    static std::string SmartEscapeURL(const std::string& url);

    // Colours.

    static Colour ConvertHexcodeToColor(std::string_view hexCode);  // clear when it is no colour
    static Colour getGradeColor(std::string_view name);
    static Colour getSkillGradeColor(std::string_view name);
    static Colour copy(Colour color, std::optional<float> r = {}, std::optional<float> g = {},
                       std::optional<float> b = {}, std::optional<float> a = {});

    // Time.

    static DateTime getGoalTime(float time);  // so many seconds after the server's now
    static int getCalSecond(int resettime, const DateTime& currentdate);  // until the clock shows that hour
    static DateTime getCalDayDateTime(int resettime, const DateTime& currentdate);
    static double getRemainTime(const std::string& key);  // until the date in the local settings

    // Numbers.

    static int64_t Sigma(int startNum, int endNum);
    static double getSliceDouble(double self, int n);

    static void isServerStatus(const std::function<void(bool)>&) {}

    // What a level gives and costs.

    static float getCalPetStatLevel(float start, float increase, int level);
    static float getCalPetSkillLevel(float start, float increase, int level);
    static double getCalPetGoldSum(int level);
    static double getCalPetSkillSum(int level);
    static double getCalPetStatLevelSum(int startvalue, float value, int level);
    static float getCalCharStatLevel(double start, double increase, int level);
    static double getCalCharStatLevel(double start, double increase, double A, double B, double C, int level,
                                      int round = 2);
    static double getCalCharStatLevelSum(double startgold, double goldA, double goldB, double goldC,
                                         int level, int round);
    static double getCalAccessory(double value, double rate, int level);
    static double getCalAccessoryHaveAbility(double attack, double attackrate, int level);
    static double getCalWeaponAttack(double attack, double attackrate, int level);
    static double getCalCostumeSpeed(double speed, double speedrate, int level);
    static double getCalCostumeAttackSpeedPercent(double attack, double attackrate, int level);
    static double getCalUpgradeGoldPrice(double price, double rate, int level);
    static double getCalUpgradeGemPrice(double price, double level, double increase);
    static int getCalUpgradePercent(int limit, float decreaserate, int level);
    static int getCalUpgradePercent2(int limit, float decreaserate, int level);
    static float getCalRelicPassive(double defaultvalue, double increase, int level);
    static double getCalDoubleRelicPassive(double defaultvalue, double increase, int level);

 private:
    static std::string Joined(std::initializer_list<std::string_view> texts);
};

}  // namespace lamp
