#pragma once
#include <atomic>
#include <functional>
#include <thread>
#include <vector>

namespace lamp {

// Threads that stay, and do the parts of one job after the other together with who shares it out.
class Crew {
 public:
    explicit Crew(int helpers);
    ~Crew();

    void Share(int parts, const std::function<void(int part)>& job);  // all are done on return

 private:
    void Help();
    void DoParts();

    const std::function<void(int)>* work = nullptr;
    int partCount = 0;
    std::atomic<int> nextPart = 0, round = 0, busy = 0;
    std::atomic<bool> isOver = false;
    std::vector<std::jthread> threads;
};

}  // namespace lamp
