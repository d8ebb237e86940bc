#pragma once
#include <future>
#include <map>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/Json.h"

namespace lamp {

// The saved copies of the charts. They are read beside the game, in the order in which it will want them.
class SavedCharts {
 public:
    void ReadAhead(std::vector<std::string> fileIds);
    Json Take(const std::string& fileId);  // waits until it is read; no list of rows when the copy is damaged

 private:
    std::map<std::string, std::future<Json>> charts;
    std::jthread reader;
};

}  // namespace lamp
