#pragma once
#include <string>

namespace lamp {

// What the publishing partner is told, each in one plain request: who plays, and what he has paid for. Only
// where an address is configured. The queries name the player: they travel encrypted and stand in no log.
void ReportMember();
void ReportPayment(const std::string& productId, const std::string& orderId);

}  // namespace lamp
