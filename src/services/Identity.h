#pragma once
#include <string>

namespace lamp {

// Whom a token of the sign-in stand-in speaks for: the same person has the same id in every token. A text of
// any other form is an id without an e-mail address.
struct Identity {
    std::string id, email;
};
std::string TokenFor(const Identity& identity);
Identity IdentityOf(const std::string& token);

}  // namespace lamp
