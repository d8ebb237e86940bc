#pragma once
#include <string>

#include "services/Mail.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// Puts a post into an account's mailbox, where it waits for 30 days. Its "title" and "content" are texts by
// language ({"ko": ..., "en": ..., "ja": ..., "zh": ...}) and its "items" a list of
// {"item": {"chartFileName": ..., "Data_Id": ..., "Key": ...}, "itemCount": ...}; posts of an administrator
// also have an "author", those of a leaderboard its title as "rankType".
void PutPost(Store& store, const std::string& account, PostKind kind, const Json& post);

void AddMailOperations(OperationTable& table);

// Once for each account.
void Welcome(const LocalBackend::Context& context, const std::string& account);

// Of a table of languages, the text that the account's player reads: the English one where his language has
// none.
std::string InLanguageOf(Store& store, const std::string& account, const Json& texts);

}  // namespace lamp
