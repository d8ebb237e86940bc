#include "engine/drawing/DrawingRoom.h"

#include <SDL.h>

namespace lamp {

DrawingRoom::DrawingRoom(Draw draw) : draw(draw) {
    constexpr int workerCount = 3;
    for (int i = 0; i < workerCount; ++i)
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

void DrawingRoom::Work(const std::stop_token& ends) {
    SDL_SetThreadPriority(SDL_THREAD_PRIORITY_LOW);  // the frames come first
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
