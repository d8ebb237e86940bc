#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "lampwright/types/GuildTypes.h"

namespace lamp {

// What the backend tells of guilds, and of the players and guilds that it draws at random. Accounts and
// guilds are known by their `inDate`.

struct CGuildData {
    int memberCount = 0;
    std::map<std::string, std::string> viceMasterList;  // nicknames by account
    std::string masterNickname;
    std::string inDate;
    std::string guildName;
    int goodsCount = 0;
    bool _immediateRegistration = false;
    std::string _countryCode;
    std::string masterInDate;
    int grade = 0;  // a GuildGradeType
    int mark = 0;
    int64_t createTimestamp = 0;
    std::string intro, notice;
    int dpsScore = 0;     // of its damage contest: the sum of its members' steps
    bool isLive = true;   // made by a release build
    int server = 0;       // a ServerType; -1: it has none
    std::string founder;  // his account; he pays for it

    void Init(const Json& guildObject);
};
using CGuildDataPtr = std::shared_ptr<CGuildData>;

struct CGuildMemberData {
    std::string nickname;
    std::string inDate;  // the moment when he joined
    std::string gamerInDate;
    GuildPositionType position = GuildPositionType::member;
    std::string lastLogin;
    std::map<std::string, int64_t> totalGoodsAmount;  // by the backend's own names

    explicit CGuildMemberData(const Json& row);
};
using CGuildMemberDataPtr = std::shared_ptr<CGuildMemberData>;

struct CGuildGoodsDetailData {
    int64_t usingTotalAmount = 0, totalAmount = 0;
    std::string inDate, nickname;
    std::string updatedAt;  // when he last gave
};
struct CGuildGoodsData {
    int64_t totalGoodsAmount = 0;
    std::vector<CGuildGoodsDetailData> userList;
};
using GoodsByKind = std::map<GuildGoods, CGuildGoodsData>;
GoodsByKind ReadGuildGoods(const Json& flatAnswer);  // without the kinds that have no list of givers

struct CGuildApplicantsData {
    std::string inDate, nickname;
};

// A table from which players or guilds are drawn, and a player drawn.
struct CRandomInfoTable {
    std::string title, uuid;
    bool isOfPlayers = false;
};
struct CRandomInformation {
    std::string inDate;
    int score = 0;
};

}  // namespace lamp
