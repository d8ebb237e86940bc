#pragma once
#include <functional>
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
    std::function<void(const Component& from, Component& to)> copy;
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

template <class Class, class Target>
void BindField(Field& field, Ref<Target> Class::*member);
template <class Class, class Target>
void BindField(Field& field, std::vector<Ref<Target>> Class::*member);

template <class Class, class Value>
void BindField(Field& field, Value Class::*member) {
    field.parse = [member](std::string_view text) -> Field::Setter {
        Value value{};
        if (!FieldText<Value>::Parse(text, value)) return {};
        return [member, value](Component& owner) { static_cast<Class&>(owner).*member = value; };
    };
}

template <class Class, class Value>
Field MakeField(std::string name, Value Class::*member) {
    Field field;
    field.name = std::move(name);
    BindField(field, member);
    if (field.bind)
        field.copy = [member](const Component& from, Component& to) {
            if constexpr (std::is_copy_assignable_v<Value>)
                static_cast<Class&>(to).*member = static_cast<const Class&>(from).*member;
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

#define LAMP_FIELD(Class, field) ::lamp::MakeField(#field, &Class::field),
#define LAMP_JOIN2(a, b) a##b
#define LAMP_JOIN(a, b) LAMP_JOIN2(a, b)

#define DESCRIBE(Class, Base, ...)                                         \
    [[maybe_unused]] static const bool LAMP_JOIN(described, __COUNTER__) = \
        ::lamp::DescribeClass<Class, Base>({LAMP_FOR_EACH(LAMP_FIELD, Class, __VA_ARGS__)});
#define OPTIONAL_FIELDS(Class, ...)                                        \
    [[maybe_unused]] static const bool LAMP_JOIN(described, __COUNTER__) = \
        ::lamp::AddOptionalFields<Class>({LAMP_FOR_EACH(LAMP_FIELD, Class, __VA_ARGS__)});
// A preset that goes through a setter, under a name of its own; inside DESCRIBE_SETTERS(Class, {...}).
#define DESCRIBE_SETTERS(Class, ...)                                       \
    [[maybe_unused]] static const bool LAMP_JOIN(described, __COUNTER__) = \
        ::lamp::AddOptionalFields<Class>(__VA_ARGS__);
