#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/Json.h"

namespace lamp {

// The design tables in gamedata/ as the backend lists and serves them. A file's id follows from its name and
// content: the same on every machine, another one as soon as the content changes.
class ChartShelf {
 public:
    explicit ChartShelf(std::filesystem::path gameData) : gameData(std::move(gameData)) {}

    struct Entry {
        std::string name;
        std::string fileId;
        std::filesystem::path file;
    };
    const std::vector<Entry>& Charts();
    const std::vector<Entry>& Cards();  // of probabilities
    const Entry* Find(const std::string& fileId);
    Json Document(const char* file) const;  // empty where there is none: {}
    Json Table(const char* file) const;     // the rows of one that is no chart

 private:
    void Read();
    void Add(std::vector<Entry>& to, std::string name, const std::filesystem::path& file,
             const std::string& content);

    std::filesystem::path gameData;
    std::vector<Entry> charts, cards;
    bool isRead = false;
};

}  // namespace lamp
