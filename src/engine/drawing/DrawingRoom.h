#pragma once
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "engine/drawing/Pictures.h"

namespace lamp {

// Draws pictures beside the game, begun in the order in which they were asked for.
class DrawingRoom {
 public:
    struct Drawing {
        uint64_t key;  // whoever asks knows it again by that
        Pixels pixels;
    };
    using Draw = Pixels (*)(const Picture& picture, float scale, bool inverted);

    explicit DrawingRoom(Draw draw);
    void Ask(uint64_t key, const Picture& picture, float scale, bool inverted);
    bool Withdraw(uint64_t key);  // false when it has been begun
    std::optional<Drawing> TakeDone();

 private:
    struct Order {
        uint64_t key;
        const Picture* picture;
        float scale;
        bool inverted;
    };
    void Work(const std::stop_token& ends);

    const Draw draw;
    std::mutex lock;  // of the two lists
    std::condition_variable_any isAsked;
    std::deque<Order> orders;
    std::deque<Drawing> done;
    std::vector<std::jthread> workers;  // end before the rest
};

}  // namespace lamp
