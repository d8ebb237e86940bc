#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/Rect.h"

namespace lamp {

// What the command line asks for; assets/options.txt tells the player.
struct Options {
    bool wantsHelp = false;
    bool isOffscreen = false;
    double seconds = 60;              // of game time, off-screen
    std::string open;                 // a screen to open by its name
    std::string player;               // who looks at it: new, week or rich
    std::filesystem::path picture;    // where to write what is seen
    std::filesystem::path film;       // a folder for pictures of the play
    std::filesystem::path skills;     // a folder for a picture of every skill
    std::string sheet;                // pictures whose names hold this text, on one sheet
    int width = 1920, height = 1080;  // of those pictures
    Insets covered;                   // of their pixels, as by a phone's notch
    std::optional<uint64_t> seed;     // the same play again
    std::optional<int> language;
    std::filesystem::path data;      // settings, guest key, saved charts
    std::filesystem::path backend;   // the backend's file, which several players may share
    std::vector<std::string> wrong;  // what was not understood

    static Options Read(const std::vector<std::string>& arguments);
};

}  // namespace lamp
