/*
 * Keeps rules that stand in for the backend's behaviour, one for each operation name, with the
 * empty name meaning every operation. The setters store lasting rules through On, where a later
 * rule replaces an earlier one of the same name. Take hands out the rule for a request.
 */
#include "services/BackendFaults.h"

namespace lamp {

void BackendFaults::SetServerStatus(int status) {
    On("ServerStatus", {.answerWith = Json{{"serverStatus", status}}, .stays = true});
}

void BackendFaults::SetLatestVersion(const std::string& version, int type) {
    On("LatestVersion", {.answerWith = Json{{"version", version}, {"type", type}}, .stays = true});
}

void BackendFaults::BlockAccounts() {
    OnLogIns({.refuseWith = "403", .errorCode = "BlockedError", .message = "blocked user", .stays = true});
}

void BackendFaults::FillServer() {
    OnLogIns({.refuseWith = "403",
              .errorCode = "ForbiddenException",
              .message = "too many active users",
              .stays = true});
}

void BackendFaults::OnLogIns(const Rule& rule) {
    for (const char* operation : {"LogIn", "LogInWithToken", "LogInFederated"}) On(operation, rule);
}

std::optional<BackendFaults::Rule> BackendFaults::Take(const std::string& operation) {
    auto rule = TakeFor(operation);
    // The general rule also gets its turn when the operation's own rule exists but misses its
    // chance.
    return rule ? rule : TakeFor("");
}

std::optional<BackendFaults::Rule> BackendFaults::TakeFor(const std::string& operation) {
    const auto found = byOperation.find(operation);
    if (found == byOperation.end()) return {};
    const Rule rule = found->second;
    if (rule.chance < 1 && std::uniform_real_distribution<>()(source) >= rule.chance) return {};
    // Reached only when the rule applies, so a one-time rule that missed its chance waits for the
    // next request.
    if (!rule.stays) byOperation.erase(found);
    return rule;
}

}  // namespace lamp
