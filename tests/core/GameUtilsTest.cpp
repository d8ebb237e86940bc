#include "engine/base/Device.h"
#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/records/CUserManager.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

using GameUtils = EngineTest;
using U = CGameUtils;

constexpr StatusValueType value = StatusValueType::Value, percent = StatusValueType::Percent;
constexpr double infinite = std::numeric_limits<double>::infinity();

TEST_F(GameUtils, BigNumbersCarryTheUnitsOfTheAccountsCountry) {
    struct Case {
        double number;
        StatusValueType type;
        std::string_view korean, other;
    };
    for (const Case& each :
         {Case{0, value, "0", "0"}, Case{0.12345, value, "0.123", "0.123"},
          Case{42.125, value, "42.13", "42.13"}, Case{12.5, percent, "12.5%", "12.5%"},
          Case{9999.4, value, "9999", "9999"}, Case{9999.5, value, "10000", "10000"},
          Case{12345, value, "1만 2345", "1A 2345"}, Case{-12345, value, "-1만 2345", "-1A 2345"},
          Case{25000, percent, "2만 5000%", "2A 5000%"}, Case{99999.99, value, "10만 0000", "10A 0000"},
          Case{99999999, value, "1억 0000", "1B 0000"}, Case{123456789, value, "1억 2346", "1B 2346"},
          Case{2e132, value, "2O 0000", "2AG 0000"}, Case{1.5e308, value, "1BG 5000", "1BY 5000"},
          Case{infinite, percent, "Infinity", "Infinity"}, Case{-infinite, value, "Infinity", "Infinity"},
          Case{std::nan(""), percent, "0", "0"}}) {
        CUserInfo& account = CGameManager::Instance()->UserManager()->UserInfo;
        account.countryCode = "KR";
        EXPECT_EQ(U::ToCurrencyString(each.number, each.type), each.korean) << each.number;
        account.countryCode = "JP";
        EXPECT_EQ(U::ToCurrencyString(each.number, each.type), each.other) << each.number;
    }
    EXPECT_EQ(U::ToCurrencyDouble("12만"), 120000);
    EXPECT_EQ(U::ToCurrencyDouble("1.5억"), 150000000);
    EXPECT_EQ(U::ToCurrencyDouble("12"), 12);
    for (const char* unreadable : {"", "만", "12앗", "12만 3456"})
        EXPECT_THROW(U::ToCurrencyDouble(unreadable), std::exception) << unreadable;
}

TEST_F(GameUtils, ClocksShowWhatIsLeft) {
    EXPECT_EQ(U::ConvertTimeToString(3725), "62:05");
    EXPECT_EQ(U::ConvertTimeToString(59.6f), "00:60");
    EXPECT_EQ(U::ConvertTimeToString(3725, 3), "01:02:05");
    EXPECT_EQ(U::ConvertTimeToString(-0.02f), "00:00") << "a timer's last frame may pass its end";
    EXPECT_EQ(U::ConvertDetailTimeToString(75.25f), "01:15.250");
    EXPECT_EQ(U::ConvertDetailTimeToString(3675.5f, 4), "01:01:15.500");
    EXPECT_EQ(U::ConvertDetailTimeToString(59.9998f), "01:00.000") << "not 00:591.000";
    EXPECT_EQ(U::prettySecondsTimeFormat(3725), "01:02:05");
    EXPECT_EQ(U::prettySecondsTimeFormat(2 * 86400 + 5), "2");
}

TEST_F(GameUtils, WeightedDrawsFollowTheirTable) {
    EXPECT_EQ(U::GetRandomIdx({}), -1);
    EXPECT_EQ(U::GetRandomIdx(std::array{30.0f, 30.0f, 39.99f}), -1);
    EXPECT_GE(U::GetRandomIdx(std::array{30.0f, 30.0f, 39.9995f}), 0);
    std::array<int, 3> drawn{};
    constexpr int draws = 20000;
    for (int i = 0; i < draws; ++i) {
        const int index = U::GetRandomIdx(std::array{60.0f, 60.0f, 0.0f});
        ASSERT_GE(index, 0);
        ++drawn[index];
    }
    EXPECT_NEAR(drawn[1], 0.6 * draws, 0.02 * draws) << "the later one gets its full share";
    EXPECT_NEAR(drawn[0], 0.4 * draws, 0.02 * draws);
    EXPECT_EQ(drawn[2], 0);
    // Of a table that falls short of the hundred by its roundings, no draw is lost.
    for (int i = 0; i < 1'000'000; ++i) ASSERT_GE(U::GetRandomIdx(std::array{99.9996f}), 0);
}

TEST_F(GameUtils, ChancesComeFromAThousandValuesInTurn) {
    std::vector<int> first, second;
    for (int i = 0; i < U::rondomCount; ++i) first.push_back(U::getRandom());
    for (int i = 0; i < U::rondomCount; ++i) second.push_back(U::getRandom());
    EXPECT_EQ(first, second);
    const auto [low, high] = std::minmax_element(first.begin(), first.end());
    EXPECT_GE(*low, 0);
    EXPECT_LE(*high, 9999);
    int hits = 0;
    for (int value : first) {
        hits += U::getPercent(50.0f);
        EXPECT_FALSE(U::getPercent(0.0f));
        (void)value;
    }
    EXPECT_EQ(hits, std::count_if(first.begin(), first.end(), [](int drawn) { return drawn <= 5000; }));
    for (int i = 0; i < 100; ++i) EXPECT_TRUE(U::getPercent(100.0f) && U::GetRandomResult(100));
    EXPECT_FALSE(U::GetRandomResult(0));
}

TEST_F(GameUtils, VersionsAreComparedPartByPart) {
    struct Case {
        std::string_view client, server;
        bool isNewEnough;
    };
    for (const Case& each : {Case{"1.2.3", "1.2.10", false}, Case{"1.3.0", "1.2.9", true},
                             Case{"1.2", "1.2.1", true}, Case{"1.2.3", "1.2.3", true},
                             Case{"1.2.3", "", true}, Case{"1.2.3", "1.3", false}, Case{"0.1", "x", true}})
        EXPECT_EQ(U::CompareVersion(each.client, each.server), each.isNewEnough)
            << each.client << " against " << each.server;
}

TEST_F(GameUtils, ColoursNamesAndCountriesAreRead) {
    const Colour half = U::ConvertHexcodeToColor("#FF000080");
    EXPECT_EQ(U::ConvertHexcodeToColor("FF0000"), (Colour{1, 0, 0, 1}));
    EXPECT_FLOAT_EQ(half.a, 128 / 255.0f);
    for (const char* wrong : {"red", "#GG0000", "#FF0000FF00"})
        EXPECT_EQ(U::ConvertHexcodeToColor(wrong), (Colour{0, 0, 0, 0})) << wrong;

    EXPECT_FALSE(U::CheckNumberAndSpecialChar("등불 Maker"));
    for (const char* refused : {"lamp1", "a'b", "a\\b", "a<b"})
        EXPECT_TRUE(U::CheckNumberAndSpecialChar(refused)) << refused;
    EXPECT_TRUE(U::checkNickName("등불Maker7"));
    EXPECT_FALSE(U::checkNickName("ㄱlamp"));

    EXPECT_EQ(U::CountyCodeToServerType(Country::SouthKorea), ServerType::KR2);
    device.SetPlatform(Platform::Android);
    EXPECT_EQ(U::CountyCodeToServerType(Country::SouthKorea), ServerType::KR);
    device.SetPlatform(Platform::Desktop);
    EXPECT_EQ(U::CountyCodeToServerType(U::StrCountryCodeToCountryCode("TW")), ServerType::TW);
    EXPECT_EQ(LettersOf(U::SystemLanguageToCountryCode(20)), "ID");
    EXPECT_EQ(U::SmartEscapeURL("http://a/b?x=1 2&y&z=a/b"), "http://a/b?x=1%202&z=a%2Fb");
}

TEST_F(GameUtils, SumsAndHoursAreCounted) {
    EXPECT_EQ(U::Sigma(3, 5), 12);
    EXPECT_EQ(U::Sigma(5, 3), 0);
    EXPECT_EQ(U::getSliceDouble(-1.239, 2), -1.23);
    EXPECT_EQ(U::getCalSecond(5, DateTime::Of(2026, 3, 5, 3, 30)), 5400);
    EXPECT_EQ(U::getCalSecond(0, DateTime::Of(2026, 3, 5)), 86400);
    EXPECT_EQ(U::getCalSecond(0, DateTime::Of(2026, 3, 5, 23, 59, 59)), 1);
    EXPECT_EQ(U::getCalPetGoldSum(500), ((499 * 0.5 * 20 + 10) * 500 * 500 * 20));
    EXPECT_EQ(U::getCalPetSkillSum(25), 25 * 200);
    EXPECT_EQ(U::getCalWeaponAttack(10, 0.5, 3), 20);
    EXPECT_EQ(U::getCalWeaponAttack(10, 0.5, 0), 10);
    EXPECT_EQ(U::getCalUpgradePercent(5, 3.5f, 3), 89);
    EXPECT_EQ(U::getCalUpgradePercent2(5, 3.5f, 3), 5);
}

TEST_F(GameUtils, DestroyedObjectsAreStillReferredTo) {
    Ref<SceneObject> object = SceneObject::Create("object");
    EXPECT_TRUE(U::IsNull(Ref<SceneObject>()) && U::IsAssigned(object));
    object->Destroy();
    EXPECT_FALSE(U::IsNull(object));
    EXPECT_TRUE(U::IsFakeNull(object));
    EXPECT_FALSE(U::IsAssigned(object));
    EXPECT_FALSE(U::GetOrAddComponent<CUserManager>(object));
}

}  // namespace
}  // namespace lamp
