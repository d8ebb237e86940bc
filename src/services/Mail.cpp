/*
 * Builds the mail and coupon requests, each an operation's name with its arguments. A kind travels
 * as the number of its enum value, PostKind::Rank as 2, so renumbering PostKind would change what
 * is asked for.
 */
#include "services/Mail.h"

namespace lamp {

BackendRequest Posts(PostKind kind, int limit) {
    return {"Posts", {{"kind", static_cast<int>(kind)}, {"limit", limit}}};
}
BackendRequest ReceivePost(PostKind kind, const std::string& inDate) {
    return {"ReceivePost", {{"kind", static_cast<int>(kind)}, {"inDate", inDate}}};
}
BackendRequest ClosePost(PostKind kind, const std::string& inDate) {
    return {"ClosePost", {{"kind", static_cast<int>(kind)}, {"inDate", inDate}}};
}
BackendRequest UseCoupon(const std::string& code) {
    return {"UseCoupon", {{"code", code}}};
}
BackendRequest CloseCoupon(const std::string& code) {
    return {"CloseCoupon", {{"code", code}}};
}

}  // namespace lamp
