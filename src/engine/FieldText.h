#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

namespace lamp {

// How a template writes a value of a type. Types of other modules (pictures, sounds, curves) add their own
// specialisation beside the type. Enumerations are numbers unless they have names of their own.
template <class T>
struct FieldText {
    static bool Parse(std::string_view text, T& value) {
        if constexpr (std::is_same_v<T, bool>) {
            value = text == "true";
            return value || text == "false";
        } else if constexpr (std::is_enum_v<T> || std::is_integral_v<T>) {
            const auto number = ParseInteger(text);
            if (number) value = static_cast<T>(*number);
            return number.has_value();
        } else if constexpr (std::is_floating_point_v<T>) {
            const auto number = ParseNumber(text);
            if (number) value = static_cast<T>(*number);
            return number.has_value();
        } else {
            static_assert(std::is_void_v<T>, "this type needs a FieldText of its own");
            return false;
        }
    }
};

// For enumerations with names: the place of the text among them.
template <class T, size_t Count>
bool ParseName(std::string_view text, const std::string_view (&names)[Count], T& value) {
    for (size_t i = 0; i < Count; ++i)
        if (names[i] == text) {
            value = static_cast<T>(i);
            return true;
        }
    return false;
}

template <>
struct FieldText<std::string> {
    static bool Parse(std::string_view text, std::string& value) {
        value = text;
        return true;
    }
};

template <>
struct FieldText<Colour> {
    static bool Parse(std::string_view text, Colour& value) {
        const auto colour = ParseColour(text);
        if (colour) value = *colour;
        return colour.has_value();
    }
};

// "120 -40": numbers with blanks between them.
bool ParseFloats(std::string_view text, std::vector<float>& numbers);

template <>
struct FieldText<Vector2> {
    static bool Parse(std::string_view text, Vector2& value) {
        std::vector<float> numbers;
        if (!ParseFloats(text, numbers) || numbers.size() != 2) return false;
        value = {numbers[0], numbers[1]};
        return true;
    }
};

template <>
struct FieldText<Vector3> {
    static bool Parse(std::string_view text, Vector3& value) {
        std::vector<float> numbers;
        if (!ParseFloats(text, numbers) || numbers.size() < 2 || numbers.size() > 3) return false;
        value = {numbers[0], numbers[1], numbers.size() == 3 ? numbers[2] : 0};
        return true;
    }
};

// A list is written with "|" between its values.
template <class T>
struct FieldText<std::vector<T>> {
    static bool Parse(std::string_view text, std::vector<T>& values) {
        values.clear();
        if (text.empty()) return true;
        for (const std::string& piece : Split(text, "|")) {
            T value{};
            if (!FieldText<T>::Parse(piece, value)) return false;
            values.push_back(value);
        }
        return true;
    }
};

}  // namespace lamp
