/*
 * Forks one process per core, has each play its share of the seeds both ways, and folds their exit
 * statuses into one verdict.
 */
#include <fmt/core.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <thread>

#include "engine/base/Log.h"
#include "play/Lives.h"

// lives 1000 plays the games of a thousand seeds on all cores and names those that lost something;
// lives 1 77 plays the 77th alone.
int main(int argc, char** argv) {
    const int runs = argc > 1 ? std::atoi(argv[1]) : 100, first = argc > 2 ? std::atoi(argv[2]) : 1;
    // hardware_concurrency may return 0, and clamp needs an upper bound no lower than 1.
    const int cores = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, std::max(runs, 1));
    lamp::log.quiet = runs > 1;
    for (int core = 0; core < cores; ++core) {
        if (fork() != 0) continue;
        int losses = 0;
        // With 4 cores and first 1, core 0 plays 1, 5, 9 and core 1 plays 2, 6, 10, so no seed is
        // played twice.
        for (int seed = first + core; seed < first + runs; seed += cores)
            for (const auto play : {lamp::PlayLives, lamp::PressEverything})
                if (const std::string lost = play(seed); !lost.empty()) {
                    fmt::print("seed {}: {}\n", seed, lost);
                    // _Exit does not flush stdio, so a buffered line would vanish with the child.
                    std::fflush(stdout);
                    ++losses;
                }
        std::_Exit(losses > 0 ? 1 : 0);
    }
    bool isGood = true;
    // wait returns -1 once no child is left; a child killed by a signal counts as a loss too.
    for (int status = 0; wait(&status) > 0;) isGood &= WIFEXITED(status) && WEXITSTATUS(status) == 0;
    fmt::print("{} seeds from {}: {}\n", runs, first, isGood ? "nothing was lost" : "something was lost");
    return isGood ? 0 : 1;
}
