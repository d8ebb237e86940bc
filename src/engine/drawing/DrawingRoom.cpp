#include "engine/drawing/DrawingRoom.h"

namespace lamp {

DrawingRoom::DrawingRoom(Draw draw) : draw(draw) {
    const unsigned cores = std::clamp(std::thread::hardware_concurrency(), 2u, 4u);
    for (unsigned i = 1; i < cores; ++i)  // one is for the frames
        workers.emplace_back([this](const std::stop_token& ends) { Work(ends); });
}

void DrawingRoom::Ask(uint64_t key, const Picture& picture, float scale, bool inverted) {
    {
        const std::scoped_lock locked(lock);
        orders.push_back({key, &picture, scale, inverted});
    }
    isAsked.notify_one();
}

bool DrawingRoom::Withdraw(uint64_t key) {
    const std::scoped_lock locked(lock);
    return std::erase_if(orders, [key](const Order& order) { return order.key == key; }) > 0;
}

std::optional<DrawingRoom::Drawing> DrawingRoom::TakeDone() {
    const std::scoped_lock locked(lock);
    if (done.empty()) return {};
    Drawing first = std::move(done.front());
    done.pop_front();
    return first;
}

// No less urgent than the frames: a busy machine would hardly let it draw, and a frame may wait for a lock
// that is held here.
void DrawingRoom::Work(const std::stop_token& ends) {
    std::unique_lock locked(lock);
    while (isAsked.wait(locked, ends, [this] { return !orders.empty(); })) {
        if (ends.stop_requested()) return;
        const Order next = orders.front();
        orders.pop_front();
        locked.unlock();
        Drawing drawn{next.key, draw(*next.picture, next.scale, next.inverted)};
        locked.lock();
        done.push_back(std::move(drawn));
    }
}

}  // namespace lamp
