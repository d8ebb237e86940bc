#pragma once
#include <string>

namespace lamp {

// What signs somebody in never stands in the backend's file as it is.

// Of a text that is long and random itself, so that it can be looked up; empty of an empty one.
std::string Digest(const std::string& secret);

// Of a password: salted and slow.
std::string PasswordHash(const std::string& password);
bool IsPassword(const std::string& password, const std::string& hash);

}  // namespace lamp
