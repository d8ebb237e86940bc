#pragma once
#include <string>

#include "services/local/Store.h"

namespace lamp {

// Leaderboards: one list of accounts with a score each for every title.
std::string BoardId(const std::string& title);

// The first request after the end of a period finds its boards emptied for the new one.
void SettleBoards(Store& store);
void EnterScore(Store& store, const std::string& board, const std::string& account, double score);

}  // namespace lamp
