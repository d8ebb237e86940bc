#pragma once
#include <cstddef>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace lamp {

class Entity;

// What all references to one object or component share; it outlives the object.
class Life {
 public:
    explicit Life(Entity* entity) : entity(entity) {}
    bool IsAlive() const { return entity != nullptr; }
    Entity* GetEntity() const { return entity; }

 private:
    friend class Entity;
    template <class T>
    friend class Ref;
    friend class LifeHolder;
    Entity* entity;  // none once destroyed
    int holders = 0;
};

// Counts the holders of a Life; references and event lists keep one.
class LifeHolder {
 public:
    LifeHolder() = default;
    explicit LifeHolder(Life* life) : life(life) { Take(); }
    LifeHolder(const LifeHolder& other) : life(other.life) { Take(); }
    LifeHolder(LifeHolder&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
    LifeHolder& operator=(LifeHolder other) noexcept {
        std::swap(life, other.life);
        return *this;
    }
    ~LifeHolder() { Drop(); }

    Life* Get() const { return life; }
    bool IsSet() const { return life != nullptr; }
    bool IsAlive() const { return life && life->IsAlive(); }

 private:
    void Take() {
        if (life) ++life->holders;
    }
    void Drop();
    Life* life = nullptr;
};

// What scene objects and components have in common: others point to them by Ref, and see their end.
class Entity {
 public:
    Entity();
    virtual ~Entity();
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;

    Life* GetLife() const { return life.Get(); }
    bool IsAlive() const { return life.IsAlive(); }

 protected:
    void EndLife();  // from now on every Ref reads as destroyed

 private:
    LifeHolder life;
};

// Points to a scene object or a component and reads as empty once that is destroyed. Using an empty one
// throws, which ends the running callback, is logged there, and touches nothing else.
template <class T>
class Ref {
 public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target(target), life(target ? target->GetLife() : nullptr) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other)
        : target(other.target), life(other.life) {}

    explicit operator bool() const { return life.IsAlive(); }
    bool IsSet() const { return life.IsSet(); }  // true for a destroyed one as well
    bool IsDestroyed() const { return life.IsSet() && !life.IsAlive(); }
    T* Get() const { return life.IsAlive() ? target : nullptr; }
    T* operator->() const { return &Alive(); }
    T& operator*() const { return Alive(); }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return Get() == other.Get();
    }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

    template <class U>
    Ref<U> As() const {  // none when it is no U
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

 private:
    template <class U>
    friend class Ref;
    T& Alive() const {
        if (!life.IsAlive())
            throw std::logic_error(IsSet() ? "used a destroyed reference" : "used an empty reference");
        return *target;
    }
    T* target = nullptr;
    LifeHolder life;
};

}  // namespace lamp
