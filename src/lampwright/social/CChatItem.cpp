/*
 * Turns chat messages into the lines that the screens show, and joins the eleven fields of a
 * player's line into one text that the constructor takes apart in the same order.
 */
#include "lampwright/social/CChatItem.h"

#include "engine/base/Strings.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

constexpr const char* separator = "||";

std::string CChatItem::Compose(const std::array<std::string, 11>& fields) {
    std::string line;
    // Comparing addresses finds the first field even where others hold the same text. Empty fields
    // keep their place.
    for (const std::string& field : fields) line += (&field == &fields[0] ? "" : separator) + field;
    return line;
}

CChatItem::CChatItem(const ChatMessage& message, bool isGuildChat)
    : index(message.index),
      tag(message.tag),
      nickName(message.gamerName),
      time(message.time),
      isGuildChat(isGuildChat) {
    if (message.type == 0) {
        isSystemMsg = true;
        msg = message.text;
        return;
    }
    std::vector<std::string> fields = Split(Replaced(message.text, "\n", " "), separator);
    // A text with fewer fields is filled up with empty ones, so that the fixed indexes below stay
    // within the list.
    fields.resize(11);
    userInDate = fields[0];
    rank = fields[1];
    title = fields[2];
    guildName = fields[3];
    for (size_t i = 0; i < viewItems.size(); ++i) viewItems[i] = TryParse<int>(fields[4 + i]);
    msg = fields[7];
    isSystemMsg = fields[8] == "1";
    timestamp = TryParse<int64_t>(fields[9]);
    isNewbie = fields[10] == "1";
}

std::string CChatItem::InShort() const {
    const std::string label = Charts().GetRankText(rank);
    return (label.empty() ? "" : label + " ") + nickName + " : " + msg;
}

}  // namespace lamp
