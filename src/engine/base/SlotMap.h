/*
 * Keeps entries in a vector of slots and finds them through a hash map from key to slot number.
 * Removing empties a slot and notes its number, and the next new key fills the slot noted last, so
 * the numbers in the map stay right without moving entries. Walking goes over the slots by number
 * and passes the empty ones. Adding may grow the vector, after which references and pointers
 * handed out earlier no longer hold.
 */
#pragma once
#include <cstddef>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace lamp {

// A map that lists its entries in the order of adding; one added after a removal takes the place last freed.
template <class Key, class Value>
class SlotMap {
 public:
    using Entry = std::pair<const Key, Value>;

    // Holds a slot number, not an entry's address, so the entry it stands on may be removed before
    // the step onwards.
    template <class Slots, class Item>
    class Walk {
     public:
        Walk(Slots* slots, size_t at) : slots(slots), at(at) { SkipFree(); }
        Item& operator*() const { return *(*slots)[at]; }
        Item* operator->() const { return &*(*slots)[at]; }
        Walk& operator++() {
            ++at;
            SkipFree();
            return *this;
        }
        bool operator==(const Walk& other) const { return at == other.at; }

     private:
        void SkipFree() {
            while (at < slots->size() && !(*slots)[at]) ++at;
        }
        Slots* slots;
        size_t at;
    };
    using Slots = std::vector<std::optional<Entry>>;
    using iterator = Walk<Slots, Entry>;
    using const_iterator = Walk<const Slots, const Entry>;

    // An unknown key is added with a default value. With A, B and C in slots 0 to 2, removing A
    // and then B leaves 0 and 1 noted; D then goes to slot 1, E to slot 0, and a walk gives E, D,
    // C.
    Value& operator[](const Key& key) {
        if (auto found = places.find(key); found != places.end()) return slots[found->second]->second;
        size_t place = slots.size();
        if (freed.empty()) {
            slots.emplace_back();
        } else {
            place = freed.back();
            freed.pop_back();
        }
        slots[place].emplace(key, Value{});
        places[key] = place;
        return slots[place]->second;
    }
    Value* Find(const Key& key) {
        auto found = places.find(key);
        return found == places.end() ? nullptr : &slots[found->second]->second;
    }
    const Value* Find(const Key& key) const { return const_cast<SlotMap*>(this)->Find(key); }
    bool Has(const Key& key) const { return places.contains(key); }
    bool Remove(const Key& key) {
        auto found = places.find(key);
        if (found == places.end()) return false;
        slots[found->second].reset();
        freed.push_back(found->second);
        // Erasing goes by the iterator, since key may refer to the entry destroyed above.
        places.erase(found);
        return true;
    }
    void Clear() {
        slots.clear();
        freed.clear();
        places.clear();
    }
    size_t Count() const { return places.size(); }
    bool IsEmpty() const { return places.empty(); }

    iterator begin() { return {&slots, 0}; }
    iterator end() { return {&slots, slots.size()}; }
    const_iterator begin() const { return {&slots, 0}; }
    const_iterator end() const { return {&slots, slots.size()}; }

 private:
    Slots slots;
    std::vector<size_t> freed;
    std::unordered_map<Key, size_t> places;
};

}  // namespace lamp
