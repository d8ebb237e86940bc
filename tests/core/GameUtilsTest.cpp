/*
 * Checks the helpers of CGameUtils with tables of inputs and expected results, from number and
 * time texts through random draws to countries, versions, names and colours. Some results hang on
 * shared state: the currency text on the country in the user's record, and the server on the
 * platform of the device, so the tests set these before they ask. The prepared rolls move on with
 * each call, so there the order of calls counts.
 */
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/records/CUserManager.h"

#include <cmath>

#include "engine/base/Device.h"
#include "lampwright/data/charts/CStringManager.h"
#include "support/GameTest.h"

namespace lamp {

class GameUtilsTest : public GameTest {
 protected:
    static std::string Text(const std::string& country, double number,
                            StatusValueType type = StatusValueType::Value) {
        // The units follow the stored country, which stays set after the call.
        Records().UserInfo.countryCode = country;
        return CGameUtils::ToCurrencyString(number, type);
    }
};

TEST_F(GameUtilsTest, BigNumbersReadInTheUnitsOfTheCountry) {
    // A unit spans four digits, and the two highest groups are shown with the rest rounded in:
    // 123456789 is 1, 2345 and 6789, which reads 1B 2346. 1e132 is the 33rd unit, AG, since 26 + 7
    // = 33. Korean has names of its own for the first 18, so its letters start later and the same
    // number is 33 - 18 = 15, O.
    const struct {
        double number;
        const char *korean, *other;
    } cases[] = {
        {0.5, "0.5", "0.5"},
        {0.12345, "0.123", "0.123"},
        {42.125, "42.13", "42.13"},
        {9999.4, "9999", "9999"},
        {9999.5, "10000", "10000"},
        {10000, "1만 0000", "1A 0000"},
        {-12345, "-1만 2345", "-1A 2345"},
        {123456, "12만 3456", "12A 3456"},
        {99999.99, "10만 0000", "10A 0000"},
        {99999999, "1억 0000", "1B 0000"},
        {123456789, "1억 2346", "1B 2346"},
        {1.5e12, "1조 5000", "1C 5000"},
        {1e132, "1O 0000", "1AG 0000"},
        {1e180, "1AA 0000", "1AS 0000"},
        {1e308, "1BG 0000", "1BY 0000"},
        {INFINITY, "Infinity", "Infinity"},
    };
    for (const auto& [number, korean, other] : cases) {
        EXPECT_EQ(Text("KR", number), korean);
        EXPECT_EQ(Text("US", number), other);
    }
    EXPECT_EQ(Text("KR", 25000, StatusValueType::Percent), "2만 5000%");
    EXPECT_EQ(Text("JP", 12.5, StatusValueType::Percent), "12.5%");
    // Infinity takes no percent sign, and what is no number at all reads as 0.
    EXPECT_EQ(Text("KR", INFINITY, StatusValueType::Percent), "Infinity");
    EXPECT_EQ(Text("KR", NAN), "0");
}

TEST_F(GameUtilsTest, TextsWithOneUnitReadBack) {
    // Reads a number with one unit at most. The two groups that ToCurrencyString() writes are
    // refused, and so is a unit without a number.
    EXPECT_EQ(CGameUtils::ToCurrencyDouble("12만"), 120000);
    EXPECT_EQ(CGameUtils::ToCurrencyDouble("1.5억"), 150000000);
    EXPECT_EQ(CGameUtils::ToCurrencyDouble("12"), 12);
    for (const char* text : {"12 lamps", "", "만", "12만 3456"})
        EXPECT_THROW(CGameUtils::ToCurrencyDouble(text), std::invalid_argument);
}

TEST_F(GameUtilsTest, TimesReadAsClocks) {
    // Without a count of fields the hours stay in the minutes: 3725 seconds are 62 minutes and 5
    // seconds.
    EXPECT_EQ(CGameUtils::ConvertTimeToString(3725), "62:05");
    EXPECT_EQ(CGameUtils::ConvertTimeToString(3725, 3), "01:02:05");
    EXPECT_EQ(CGameUtils::ConvertTimeToString(59.6f), "00:60");
    EXPECT_EQ(CGameUtils::ConvertTimeToString(-0.2f), "00:00");
    EXPECT_EQ(CGameUtils::ConvertDetailTimeToString(75.25f), "01:15.250");
    // Rounding up to a full second carries over, from 15.9999 to 16.000.
    EXPECT_EQ(CGameUtils::ConvertDetailTimeToString(75.9999f), "01:16.000");
    EXPECT_EQ(CGameUtils::ConvertDetailTimeToString(3675.25f, 4), "01:01:15.250");
    EXPECT_EQ(CGameUtils::prettySecondsTimeFormat(3725), "01:02:05");
    // From a day on, only the whole days are named: 200000 / 86400 is 2.3, so 2.
    EXPECT_EQ(CGameUtils::prettySecondsTimeFormat(200000), "2");
}

TEST_F(GameUtilsTest, WeightedDrawsGiveEveryEntryItsShare) {
    // Slot 0 counts the draws that chose nothing, whose index is -1; entry i is counted in slot i
    // + 1.
    const auto draw = [](std::vector<float> percents, size_t times = 1) {
        std::vector<int> hits(percents.size() + 1);
        for (size_t i = 0; i < times; ++i)
            ++hits[static_cast<size_t>(CGameUtils::GetRandomIdx(percents) + 1)];
        return hits;
    };
    EXPECT_EQ(draw({30, 30, 39.99f})[0], 1) << "too little to draw from";
    EXPECT_EQ(draw({})[0], 1);
    // A sum of 99.9995 is near enough to 100, while the 99.99 above is not.
    EXPECT_EQ(draw({30, 30, 39.9995f}, 10000)[0], 0);

    // Weights above 100 in sum are not scaled down: of 60 and 60 the second keeps its 60 percent
    // and the first gets the remaining 40.
    const std::vector<int> hits = draw({60, 60}, 10000);
    EXPECT_NEAR(hits[2], 6000, 200);
    EXPECT_NEAR(hits[1], 4000, 200);
    EXPECT_EQ(draw({0, 100, 0}, 1000)[2], 1000);
}

TEST_F(GameUtilsTest, PreparedRollsComeAroundAfterAThousand) {
    std::vector<int> rolls;
    // Goes exactly once around, so that getPercent() below meets the same rolls in the same order.
    for (int i = 0; i < CGameUtils::randomCount; ++i) rolls.push_back(CGameUtils::getRandom());
    int fifty = 0;
    for (const int roll : rolls) {
        EXPECT_TRUE(roll >= 0 && roll < 10000);
        const bool hit = CGameUtils::getPercent(50);
        // The bound itself is a hit: 50 percent takes the rolls from 0 to 5000.
        EXPECT_EQ(hit, roll <= 5000);
        fifty += hit;
    }
    EXPECT_NEAR(fifty, 500, 100);
    for (int i = 0; i < CGameUtils::randomCount; ++i) {
        EXPECT_TRUE(CGameUtils::getPercent(100));
        // Zero percent must fail even on a roll of 0, although the bound counts as a hit above.
        EXPECT_FALSE(CGameUtils::getPercent(0));
        EXPECT_FALSE(CGameUtils::GetRandomResult(0));
        EXPECT_TRUE(CGameUtils::GetRandomResult(100));
    }
}

TEST_F(GameUtilsTest, WaitsLastWholeMilliseconds) {
    // Waits are cut, not rounded, to milliseconds, so 1.2346 gives 1.234, but a positive wait
    // below one millisecond is raised to one.
    EXPECT_FLOAT_EQ(CGameUtils::WaitForSeconds(0.0005f).seconds, 0.001f);
    EXPECT_FLOAT_EQ(CGameUtils::WaitForSeconds(1.2346f).seconds, 1.234f);
    EXPECT_EQ(CGameUtils::WaitForSecondsRealTime(-1).seconds, 0);
}

TEST_F(GameUtilsTest, CountriesLeadToServersAndChatRegions) {
    EXPECT_EQ(CGameUtils::StrCountryCodeToCountryCode("TW"), Country::Taiwan);
    EXPECT_EQ(CGameUtils::StrCountryCodeToCountryCode("FR"), Country::UnitedStates);
    EXPECT_EQ(CGameUtils::SystemLanguageToCountryCode(CStringManager::Japanese), Country::Japan);
    EXPECT_EQ(CGameUtils::SystemLanguageToCountryCode(150), Country::UnitedStates);
    EXPECT_EQ(CGameUtils::CountryCodeToServerType(Country::SouthKorea), ServerType::KR2);
    // The same country leads to another server on Android, so the platform is set back before the
    // next check.
    device.SetPlatform(Platform::Android);
    EXPECT_EQ(CGameUtils::CountryCodeToServerType(Country::SouthKorea), ServerType::KR);
    device.SetPlatform(Platform::Desktop);
    EXPECT_EQ(CGameUtils::CountryCodeToServerType(Country::China), ServerType::TW);
    for (const auto& [country, server] :
         {std::pair{"JP", ServerType::JP}, {"TW", ServerType::TW}, {"CN", ServerType::GLOBAL}}) {
        Records().UserInfo.countryCode = country;
        // With 0 the server follows from the stored country, by a table of its own: China leads to
        // GLOBAL here but to TW above.
        EXPECT_EQ(Records().UserInfo.ServerOr(0), server) << country << ", none chosen";
        EXPECT_EQ(Records().UserInfo.ServerOr(1), ServerType::KR) << country << ", his choice";
    }
    EXPECT_EQ(CGameUtils::CountryCodeToContinentType(Country::India), ContinentType::ASIA);
    EXPECT_EQ(CGameUtils::CountryCodeToContinentType(Country::Taiwan), ContinentType::NA);
}

TEST_F(GameUtilsTest, VersionsCompareNumberByNumber) {
    // Parts compare as numbers, so 10 is newer than 3, and the first difference decides. Parts
    // that one side lacks are not compared, which makes 1.2 recent enough for 1.2.1, and an empty
    // server version asks for nothing.
    const struct {
        const char *client, *server;
        bool isRecent;
    } cases[] = {{"1.2.3", "1.2.10", false}, {"1.3.0", "1.2.9", true}, {"1.2", "1.2.1", true},
                 {"1.2.3", "1.2.3", true},   {"1.2.3", "", true},      {"1.2.3", "1.3", false}};
    for (const auto& [client, server, isRecent] : cases)
        EXPECT_EQ(CGameUtils::CompareVersion(client, server), isRecent) << client << " and " << server;
}

TEST_F(GameUtilsTest, NamesWithDigitsOrSignsAreFound) {
    EXPECT_FALSE(CGameUtils::CheckNumberAndSpecialChar("Lamp lighter 등불"));
    for (const char* name : {"Lamp1", "a'b", "a\\b", "<b>"})
        EXPECT_TRUE(CGameUtils::CheckNumberAndSpecialChar(name));
    // Unlike the check above, nicknames may hold digits, but no spaces and no Japanese.
    EXPECT_TRUE(CGameUtils::checkNickName("등불Lamp1"));
    EXPECT_FALSE(CGameUtils::checkNickName("灯守り"));
    EXPECT_FALSE(CGameUtils::checkNickName("a b"));
}

TEST_F(GameUtilsTest, ColoursComeFromCodes) {
    EXPECT_EQ(CGameUtils::ConvertHexcodeToColor("FF0000"), (Colour{1, 0, 0, 1}));
    // The last two digits are the opacity, hexadecimal 80 being 128 of 255; without them the
    // colour is opaque. A text that is no code gives a fully transparent black.
    EXPECT_EQ(CGameUtils::ConvertHexcodeToColor("#FF000080"), (Colour{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(CGameUtils::ConvertHexcodeToColor("lamp"), (Colour{0, 0, 0, 0}));
}

TEST_F(GameUtilsTest, SecondsCountToTheNextResetHour) {
    const auto at = [](int hour, int minute, int second) {
        return DateTime::Of(2026, 3, 5, hour, minute, second);
    };
    EXPECT_EQ(CGameUtils::getCalSecond(5, at(3, 30, 0)), 5400);
    // At the reset hour itself the count is a whole day, not 0.
    EXPECT_EQ(CGameUtils::getCalSecond(0, at(0, 0, 0)), 86400);
    EXPECT_EQ(CGameUtils::getCalSecond(0, at(23, 59, 59)), 1);
}

TEST_F(GameUtilsTest, SumsAndAddresses) {
    // Both ends belong to the sum, 3 + 4 + 5; a range that runs backwards is empty.
    EXPECT_EQ(CGameUtils::Sigma(3, 5), 12);
    EXPECT_EQ(CGameUtils::Sigma(5, 3), 0);
    // A part of the query without an equals sign is left out.
    EXPECT_EQ(CGameUtils::SmartEscapeURL("http://a/b?name=a b&x&c=d"), "http://a/b?name=a%20b&c=d");
}

}  // namespace lamp
