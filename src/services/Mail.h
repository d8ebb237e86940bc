#pragma once
#include "services/BackendClient.h"

namespace lamp {

// What can be asked of the backend's mail.

enum class PostKind { Admin = 0, User = 1, Rank = 2, Coupon = 3 };
BackendRequest Posts(PostKind kind, int limit);                        // "postList", newest first
BackendRequest ReceivePost(PostKind kind, const std::string& inDate);  // "404": received or expired
BackendRequest UseCoupon(const std::string& code);                     // "uuid", "itemObject"

}  // namespace lamp
