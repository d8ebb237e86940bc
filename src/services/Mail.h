#pragma once
#include "services/BackendClient.h"

namespace lamp {

// What can be asked of the backend's mail.

enum class PostKind { Admin = 0, User = 1, Rank = 2, Coupon = 3 };
BackendRequest Posts(PostKind kind, int limit);  // "postList", newest first

// What a letter or a coupon holds can be had until it is closed, so that no lost answer costs it.
BackendRequest ReceivePost(PostKind kind, const std::string& inDate);  // "404": closed or expired
BackendRequest ClosePost(PostKind kind, const std::string& inDate);
BackendRequest UseCoupon(const std::string& code);  // "uuid", "itemObject"
BackendRequest CloseCoupon(const std::string& code);

}  // namespace lamp
