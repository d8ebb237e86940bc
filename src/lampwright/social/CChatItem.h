#pragma once
#include <array>
#include <memory>
#include <string>

#include "lampwright/social/BackendChat.h"

namespace lamp {

// A line of the chat as the screens read it. What a player says carries who he is: his account, rank, grade,
// guild, what he wears, when he said it, and whether he is new, joined by "||".
struct CChatItem {
    CChatItem(const ChatMessage& message, bool isGuildChat);

    uint64_t index = 0;
    std::string tag, nickName, userInDate, rank, title, guildName;
    std::array<int, 3> viewItems{};  // weapon, armour, cap
    std::string time;                // sorts as text
    std::string msg;
    bool isSystemMsg = false, isGuildChat = false;
    int64_t timestamp = 0;
    bool isNewbie = false;

    std::string InShort() const;  // "Starlight 12 Wick : hello"
    static std::string Compose(const std::array<std::string, 11>& fields);
};
using ChatItemPtr = std::shared_ptr<const CChatItem>;

}  // namespace lamp
