/*
 * Tells the partner's server about a member or a payment with one GET request each. Report puts
 * the account fields that both share in front, then the caller's own fields, then the address of
 * the player's device. The answer is only logged: nothing waits for it and nothing is sent again.
 */
#include "lampwright/store/PartnerReports.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CUserInfo.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/store/CIAPManager.h"
#include "services/ServiceSettings.h"
#include "services/WebClient.h"

namespace lamp {

static void Report(const char* path, WebClient::Query ownPart) {
    const CUserInfo& account = Game().Account();
    // Without an e-mail address the gamerId stands in, in both user_email and game_usn.
    const std::string user =
        account.emailForFindPassword.empty() ? account.gamerId : account.emailForFindPassword;
    // Only "KR" is turned into lower case; another code, such as "JP", goes out as it is.
    WebClient::Query query = {
        {"uid", account.gamerId}, {"user_email", user},
        {"game_code", "GAME"},    {"server_id", "1"},
        {"game_usn", user},       {"country_code", account.countryCode == "KR" ? "kr" : account.countryCode},
        {"user_mdn", "0"},        {"user_nick", account.nickname},
        {"app_type", "1"},        {"market", ToText(static_cast<int>(CIAPManager::Instance()->storeType))}};
    query.insert(query.end(), ownPart.begin(), ownPart.end());
    query.emplace_back("ipt_ip_addr", Game().ipAddress);
    web.Get(serviceSettings.Text("partnerAddress"), path, query, [](const WebAnswer& answer) {
        CGameUtils::Debug_Log(answer.error.empty() ? answer.text : "error");
    });
}

void ReportMember() {
    Report("MemberC", {});
}

void ReportPayment(const std::string& productId, const std::string& orderId) {
    const CShopItemData* row = CIAPManager::Instance()->FindProduct(productId);
    const bool isEncrypted = !serviceSettings.Text("partnerAddress").starts_with("http:");
    // The amount is read from the shop row, so a product without one cannot be reported, nor can a
    // payment without a gamerId.
    if (!row || Game().Account().gamerId.empty() || !isEncrypted) return;
    Report("PaymentC", {{"amount", ToText(row->Price_Value)},
                        {"item_id", productId},
                        {"trn_no", orderId},
                        {"pay_result", "1"}});
}

}  // namespace lamp
