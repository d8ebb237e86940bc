/*
 * Runs secrets through crypt_r. Digests share one fixed setting, so equal texts give equal
 * digests; each password gets a new setting, which its hash carries along for IsPassword to use
 * again.
 */
#include "services/local/Secrets.h"

#include <crypt.h>

namespace lamp {

static std::string Hashed(const std::string& text, const std::string& setting) {
    crypt_data data{};
    const char* made = crypt_r(text.c_str(), setting.c_str(), &data);
    // Failure shows as null or a leading '*'; both become empty, and IsPassword accepts nothing
    // against an empty hash.
    return made && made[0] != '*' ? made : "";
}

std::string Digest(const std::string& secret) {
    return secret.empty() ? "" : Hashed(secret, "$5$rounds=1000$lampwright$");
}

std::string PasswordHash(const std::string& password) {
    char setting[CRYPT_GENSALT_OUTPUT_SIZE];
    return crypt_gensalt_rn("$y$", 0, nullptr, 0, setting, sizeof setting) ? Hashed(password, setting) : "";
}

bool IsPassword(const std::string& password, const std::string& hash) {
    return !hash.empty() && Hashed(password, hash) == hash;
}

}  // namespace lamp
