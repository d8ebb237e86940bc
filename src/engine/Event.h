#pragma once
#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/Ref.h"

namespace lamp {

// An exception that leaves a callback ends that one call; it is logged with the owner's path.
void LogCallbackError(const Entity* owner, const char* what);

// Who a callback belongs to: a scene object or component, something held by shared pointer (kept weakly), or
// something that lives as long as the process.
class CallbackOwner {
 public:
    CallbackOwner() = default;
    template <class T>
    CallbackOwner(T* owner) : address(owner) {
        if constexpr (std::is_base_of_v<Entity, T>) {
            if (owner) life = LifeHolder(owner->GetLife());
            address = life.Get();
        }
    }
    template <class T>
    CallbackOwner(const Ref<T>& owner) : CallbackOwner(owner.Get()) {}
    template <class T>
    CallbackOwner(const std::shared_ptr<T>& owner) : address(owner.get()), shared(owner), isShared(true) {}

    bool IsAlive() const { return (!life.IsSet() || life.IsAlive()) && !(isShared && shared.expired()); }
    const Entity* AsEntity() const;
    bool operator==(const CallbackOwner& other) const { return address == other.address; }

 private:
    const void* address = nullptr;
    LifeHolder life;
    std::weak_ptr<const void> shared;
    bool isShared = false;
};

template <class T>
T* AddressOf(T* owner) {
    return owner;
}
template <class T>
T* AddressOf(const Ref<T>& owner) {
    return owner.Get();
}
template <class T>
T* AddressOf(const std::shared_ptr<T>& owner) {
    return owner.get();
}

// A list of handlers, each known by its owner and method: adding one again leaves one, at the end. Raising
// walks a list taken when it begins, so that handlers may add, remove, raise again, hide, release and
// destroy.
template <class... Args>
class Event {
 public:
    template <class Owner, class Class, class Result, class... Params>
    void Add(const Owner& owner, Result (Class::*method)(Params...)) {
        if (!AddressOf(owner)) return;
        Handler handler = MakeHandler(owner, method);
        RemoveSame(handler);
        Writable().push_back(std::move(handler));
    }
    template <class Owner, class Class, class Result, class... Params>
    void Remove(const Owner& owner, Result (Class::*method)(Params...)) {
        if (AddressOf(owner)) RemoveSame(MakeHandler(owner, method));
    }
    void Clear() { handlers = nullptr; }
    bool HasListeners() const {
        if (!handlers) return false;
        for (const Handler& handler : *handlers)
            if (handler.owner.IsAlive()) return true;
        return false;
    }

    void Raise(Args... args) {
        if (!handlers || handlers->empty()) return;
        const std::shared_ptr<const Handlers> taken = handlers;
        bool anyGone = false;
        for (const Handler& handler : *taken) {
            if (handler.owner.IsAlive()) Call(handler, args...);
            anyGone |= !handler.owner.IsAlive();
        }
        if (anyGone && handlers)
            std::erase_if(Writable(), [](const Handler& h) { return !h.owner.IsAlive(); });
    }
    // Empties the event first: a handler may subscribe again, and stays.
    void RaiseOnce(Args... args) {
        Event taken;
        taken.handlers = std::exchange(handlers, nullptr);
        taken.Raise(args...);
    }

 private:
    using MethodBytes = std::array<char, 2 * sizeof(void*)>;
    struct Handler {
        CallbackOwner owner;
        MethodBytes method;
        std::function<void(Args...)> call;
    };
    using Handlers = std::vector<Handler>;

    template <class Owner, class Class, class Result, class... Params>
    static Handler MakeHandler(const Owner& owner, Result (Class::*method)(Params...)) {
        Class* target = AddressOf(owner);
        Handler handler{CallbackOwner(owner), {}, [target, method](Args... args) {
                            if constexpr (sizeof...(Params) == 0)
                                (target->*method)();
                            else
                                (target->*method)(args...);
                        }};
        static_assert(sizeof(method) == sizeof(MethodBytes));
        std::memcpy(handler.method.data(), &method, sizeof(method));
        return handler;
    }
    void RemoveSame(const Handler& handler) {
        if (!handlers) return;
        std::erase_if(Writable(), [&](const Handler& h) {
            return h.owner == handler.owner && h.method == handler.method;
        });
    }
    // A list that is being raised is never changed: it is copied first.
    Handlers& Writable() {
        if (!handlers)
            handlers = std::make_shared<Handlers>();
        else if (handlers.use_count() > 1)
            handlers = std::make_shared<Handlers>(*handlers);
        return *handlers;
    }
    static void Call(const Handler& handler, Args... args) {
        try {
            handler.call(args...);
        } catch (const std::exception& error) {
            LogCallbackError(handler.owner.AsEntity(), error.what());
        }
    }

    std::shared_ptr<Handlers> handlers;
};

// A single stored callback with an owner; it does nothing once the owner is destroyed.
template <class... Args>
class Action {
 public:
    Action() = default;
    Action(std::nullptr_t) {}
    template <class Owner>
    Action(const Owner& owner, std::function<void(Args...)> callback)
        : owner(owner), callback(std::move(callback)) {}
    template <class Owner, class Class, class Result, class... Params>
    Action(const Owner& owner, Result (Class::*method)(Params...))
        : owner(owner), callback([target = static_cast<Class*>(AddressOf(owner)), method](Args... args) {
              if constexpr (sizeof...(Params) == 0)
                  (target->*method)();
              else
                  (target->*method)(args...);
          }) {}

    explicit operator bool() const { return callback && owner.IsAlive(); }
    // Empty for the code that runs meanwhile, which may set the field again.
    Action Take() { return std::exchange(*this, Action()); }
    void operator()(Args... args) const {
        if (!*this) return;
        const Action kept = *this;
        try {
            kept.callback(args...);
        } catch (const std::exception& error) {
            LogCallbackError(kept.owner.AsEntity(), error.what());
        }
    }

 private:
    CallbackOwner owner;
    std::function<void(Args...)> callback;
};

}  // namespace lamp
