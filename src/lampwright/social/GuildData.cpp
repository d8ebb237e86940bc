/*
 * Reads the backend's JSON about guilds into plain structures: a guild, a member, and the goods
 * that members gave. Each value goes through TryParse by its name in the answer. A guild is read
 * into an object that may have been filled before, while members and goods are built anew each
 * time.
 */
#include "lampwright/social/GuildData.h"

#include "engine/base/Log.h"
#include "lampwright/data/Cells.h"

namespace lamp {

// Fields are read one after another. If a JSON error breaks this off, those already read keep
// their new values and the others what they held before.
void CGuildData::Init(const Json& guild) {
    try {
        memberCount = TryParse<int>("memberCount", guild);
        masterNickname = TryParse<std::string>("masterNickname", guild);
        inDate = TryParse<std::string>("inDate", guild);
        guildName = TryParse<std::string>("guildName", guild);
        goodsCount = TryParse<int>("goodsCount", guild);
        if (guild.contains("_immediateRegistration"))
            _immediateRegistration = TryParse<std::string>("_immediateRegistration", guild) == "true";
        if (guild.contains("_countryCode")) _countryCode = TryParse<std::string>("_countryCode", guild);
        masterInDate = TryParse<std::string>("masterInDate", guild);
        // The loop below only adds or overwrites by account, so without this a second reading
        // would keep vice masters that the answer no longer names.
        viceMasterList.clear();
        for (const Json& vice : guild.value("viceMasterList", Json::array()))
            viceMasterList[TryParse<std::string>("inDate", vice)] = TryParse<std::string>("nickname", vice);
        grade = TryParse<int>("grade", guild);
        mark = TryParse<int>("mark", guild);
        createTimestamp = TryParse<int64_t>("createTimestamp", guild);
        intro = TryParse<std::string>("intro", guild);
        notice = TryParse<std::string>("notice", guild);
        dpsScore = TryParse<int>("dpsScore", guild);
        isLive = TryParse<bool>("isLive", guild);
        server = guild.contains("server") ? TryParse<int>("server", guild) : -1;
        founder = TryParse<std::string>("founder", guild);
    } catch (const Json::exception& error) {
        log.Error(std::string("a guild that cannot be read: ") + error.what());
    }
}

// Whatever is neither of the two names, an empty text included, counts as a plain member.
static GuildPositionType PositionOf(const std::string& name) {
    if (name == "master") return GuildPositionType::master;
    return name == "viceMaster" ? GuildPositionType::viceMaster : GuildPositionType::member;
}

CGuildMemberData::CGuildMemberData(const Json& row)
    : nickname(TryParse<std::string>("nickname", row)),
      inDate(TryParse<std::string>("inDate", row)),
      gamerInDate(TryParse<std::string>("gamerInDate", row)),
      position(PositionOf(TryParse<std::string>("position", row))),
      lastLogin(TryParse<std::string>("lastLogin", row)) {
    // The number of kinds is left open: a key that has "totalGoods" in it is kept under its full
    // name.
    for (const auto& [key, amount] : row.items())
        if (key.find("totalGoods") != std::string::npos) totalGoodsAmount[key] = TryParse<int64_t>(key, row);
}

GoodsByKind ReadGuildGoods(const Json& flatAnswer) {
    GoodsByKind all;
    // A local copy, since `items()` and `givers` refer into it for the whole loop.
    const Json goods = flatAnswer.value("goods", Json::object());
    for (const auto& [key, total] : goods.items()) {
        int number = 0;
        if (std::sscanf(key.c_str(), "totalGoods%dAmount", &number) != 1) continue;
        // The number in the key leads to the list of givers: "totalGoods3Amount" goes with
        // "goods3UserList" and is stored under the GuildGoods of value 2, because the backend
        // counts from 1.
        const auto givers = goods.find("goods" + ToText(number) + "UserList");
        if (givers == goods.end() || givers->is_null()) continue;
        CGuildGoodsData& kind = all[static_cast<GuildGoods>(number - 1)];
        kind.totalGoodsAmount = TryParse<int64_t>(key, goods);
        for (const Json& giver : *givers)
            kind.userList.push_back(
                {TryParse<int64_t>("usingTotalAmount", giver), TryParse<int64_t>("totalAmount", giver),
                 TryParse<std::string>("inDate", giver), TryParse<std::string>("nickname", giver),
                 TryParse<std::string>("updatedAt", giver)});
    }
    return all;
}

}  // namespace lamp
