#pragma once
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/Event.h"
#include "engine/FieldText.h"
#include "engine/Ref.h"

namespace lamp {

class Component;
class SceneObject;

// One field of a class that a template may preset, with a text or with another object of the same template.
struct Field {
    using Setter = std::function<void(Component&)>;

    std::string name;
    bool isOptional = false;
    std::function<Setter(std::string_view text)> parse;  // none: the field holds references
    std::function<bool(Component& owner, SceneObject& target)>
        bind;  // false: the target has no such component
    std::function<void(Component& from, Component& to)> copy;
};

// What the engine knows of a component class: its name, how to make one, its fields and the callbacks that it
// has. Classes that appear in templates are described once, in their source file:
//
//     DESCRIBE(CUIConfirmPopup, CBasicPopup, touchPanel, titleText, confirmButton)
//     OPTIONAL_FIELDS(CUIConfirmPopup, closeButton)
class ClassInfo {
 public:
    enum Callback : unsigned { FixedStep = 1, Frame = 2, LateFrame = 4, Animate = 8 };

    std::string name;
    const ClassInfo* base = nullptr;
    unsigned callbacks = 0;
    std::function<std::unique_ptr<Component>()> make;  // none for an abstract class

    const Field* FindField(std::string_view name) const;  // the class's own, else its base's
    std::vector<const Field*> AllFields() const;
    void AddFields(std::vector<Field> more);

    static ClassInfo* Find(std::string_view name);
    static void Register(ClassInfo& info);

 private:
    std::vector<Field> fields;
};

std::string PlainClassName(const char* mangled);

template <class T>
unsigned CallbacksOf();
template <class T>
std::unique_ptr<Component> MakeComponent();

template <class T>
ClassInfo& ClassOf() {
    static ClassInfo info = [] {
        ClassInfo made;
        made.name = PlainClassName(typeid(T).name());
        made.callbacks = CallbacksOf<T>();
        if constexpr (!std::is_abstract_v<T>) made.make = &MakeComponent<T>;
        return made;
    }();
    return info;
}

// Where a field lies in its component. All that a type needs hangs on it alone, so that a thousand fields of
// one type share their code.
using FieldPlace = void* (*)(Component& owner);

template <class Target>
void FillField(Field& field, FieldPlace place, Ref<Target>*);
template <class Target>
void FillField(Field& field, FieldPlace place, std::vector<Ref<Target>>*);

template <class Value>
void FillField(Field& field, FieldPlace place, Value*) {
    field.parse = [place](std::string_view text) -> Field::Setter {
        Value value{};
        if (!FieldText<Value>::Parse(text, value)) return {};
        return [place, value](Component& owner) { *static_cast<Value*>(place(owner)) = value; };
    };
}

template <class Value>
void FillFieldOf(Field& field, FieldPlace place) {
    FillField(field, place, static_cast<Value*>(nullptr));
}

struct FieldLine {
    const char* name;
    FieldPlace place;
    void (*fill)(Field& field, FieldPlace place);
};

template <auto Member>
struct MemberField;
template <class Class, class Value, Value Class::*Member>
struct MemberField<Member> {
    static void* Place(Component& owner) { return &(static_cast<Class&>(owner).*Member); }
    static FieldLine Line(const char* name) { return {name, &Place, &FillFieldOf<Value>}; }
};
std::vector<Field> MakeFields(std::initializer_list<FieldLine> lines);

template <class Class, class Value>
Field MakeField(std::string name, Value Class::*member) {
    Field field;
    field.name = std::move(name);
    field.parse = [member](std::string_view text) -> Field::Setter {
        Value value{};
        if (!FieldText<Value>::Parse(text, value)) return {};
        return [member, value](Component& owner) { static_cast<Class&>(owner).*member = value; };
    };
    return field;
}

// A value that goes through a setter.
template <class Class, class Value>
Field MakeField(std::string name, void (Class::*setter)(Value)) {
    using Plain = std::remove_cvref_t<Value>;
    Field field;
    field.name = std::move(name);
    field.parse = [setter](std::string_view text) -> Field::Setter {
        Plain value{};
        if (!FieldText<Plain>::Parse(text, value)) return {};
        return [setter, value](Component& owner) { (static_cast<Class&>(owner).*setter)(value); };
    };
    return field;
}

template <class Class, class Base>
bool DescribeClass(std::vector<Field> fields) {
    static_assert(std::is_base_of_v<Base, Class>);
    ClassInfo& info = ClassOf<Class>();
    if constexpr (!std::is_same_v<Class, Base>) info.base = &ClassOf<Base>();
    info.AddFields(std::move(fields));
    ClassInfo::Register(info);
    return true;
}

template <class Class>
bool AddOptionalFields(std::vector<Field> fields) {
    for (Field& field : fields) field.isOptional = true;
    ClassOf<Class>().AddFields(std::move(fields));
    return true;
}

}  // namespace lamp

// For each of up to 250 arguments: DO(class, argument)
#define LAMP_PARENS ()
#define LAMP_EXPAND(...) LAMP_EXPAND3(LAMP_EXPAND3(LAMP_EXPAND3(LAMP_EXPAND3(__VA_ARGS__))))
#define LAMP_EXPAND3(...) LAMP_EXPAND2(LAMP_EXPAND2(LAMP_EXPAND2(LAMP_EXPAND2(__VA_ARGS__))))
#define LAMP_EXPAND2(...) LAMP_EXPAND1(LAMP_EXPAND1(LAMP_EXPAND1(LAMP_EXPAND1(__VA_ARGS__))))
#define LAMP_EXPAND1(...) __VA_ARGS__
#define LAMP_FOR_EACH(DO, Class, ...) __VA_OPT__(LAMP_EXPAND(LAMP_FOR_ONE(DO, Class, __VA_ARGS__)))
#define LAMP_FOR_ONE(DO, Class, first, ...) \
    DO(Class, first) __VA_OPT__(LAMP_FOR_AGAIN LAMP_PARENS(DO, Class, __VA_ARGS__))
#define LAMP_FOR_AGAIN() LAMP_FOR_ONE

#define LAMP_FIELD(Class, field) ::lamp::MemberField<&Class::field>::Line(#field),
#define LAMP_JOIN2(a, b) a##b
#define LAMP_JOIN(a, b) LAMP_JOIN2(a, b)

#define DESCRIBE(Class, Base, ...)                                         \
    [[maybe_unused]] static const bool LAMP_JOIN(described, __COUNTER__) = \
        ::lamp::DescribeClass<Class, Base>(                                \
            ::lamp::MakeFields({LAMP_FOR_EACH(LAMP_FIELD, Class, __VA_ARGS__)}));
#define OPTIONAL_FIELDS(Class, ...)                                                                          \
    [[maybe_unused]] static const bool LAMP_JOIN(described, __COUNTER__) = ::lamp::AddOptionalFields<Class>( \
        ::lamp::MakeFields({LAMP_FOR_EACH(LAMP_FIELD, Class, __VA_ARGS__)}));
// A preset that goes through a setter, under a name of its own; inside DESCRIBE_SETTERS(Class, {...}).
#define DESCRIBE_SETTERS(Class, ...)                                       \
    [[maybe_unused]] static const bool LAMP_JOIN(described, __COUNTER__) = \
        ::lamp::AddOptionalFields<Class>(__VA_ARGS__);
