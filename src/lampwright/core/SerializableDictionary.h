/*
 * The map's entries are copied into two parallel lists before storing and joined again by index
 * afterwards; in between, changes to the map do not reach the lists.
 */
#pragma once
#include <stdexcept>
#include <vector>

#include "engine/base/SlotMap.h"
#include "engine/base/Strings.h"

namespace lamp {

// A map that is stored as two lists, of keys and of values.
template <class Key, class Value>
class SerializableDictionary : public SlotMap<Key, Value> {
 public:
    std::vector<Key> keys;
    std::vector<Value> values;

    void OnBeforeSerialize() {
        keys.clear();
        values.clear();
        for (const auto& [key, value] : *this) {
            keys.push_back(key);
            values.push_back(value);
        }
    }
    void OnAfterDeserialize() {
        // Cleared before the sizes are compared, so a mismatch throws and leaves the map empty.
        this->Clear();
        if (keys.size() != values.size())
            throw std::length_error(Format(
                "there are {0} keys and {1} values after deserialization. Make sure that both key and value "
                "types are serializable.",
                keys.size(), values.size()));
        // If a key occurs twice, the later value wins.
        for (size_t i = 0; i < keys.size(); ++i) (*this)[keys[i]] = values[i];
    }
};

}  // namespace lamp
