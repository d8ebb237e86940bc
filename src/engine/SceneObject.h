#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/base/Geometry.h"

namespace lamp {

class Rect;
class Template;

enum class Keep { World, Local };  // which place stays the same when an object changes its parent

// A thing in a scene: a place, children, and components that make it what it is. What is destroyed reads as
// such at once, and its memory goes at the end of the frame, so that code running in it may finish.
class SceneObject final : public Entity {
 public:
    // An empty object, the last among its siblings. Without a parent it belongs to the running scene.
    static Ref<SceneObject> Create(std::string name, Ref<SceneObject> parent = {});
    // Of a template, or of any object made from one: as it was written there, whatever has happened since.
    static Ref<SceneObject> Copy(const Ref<SceneObject>& original, Ref<SceneObject> parent = {});
    template <class T>
    static Ref<T> Copy(const Ref<T>& original, Ref<SceneObject> parent = {}) {
        return original ? Copy(Ref<SceneObject>(&original->Object()), std::move(parent))->template Get<T>()
                        : Ref<T>();
    }

    const std::string& Name() const { return name; }
    std::string Path() const;  // names from the top, for the log

    Ref<SceneObject> Parent() const;
    void SetParent(const Ref<SceneObject>& to, Keep keep = Keep::World);
    int ChildCount() const { return static_cast<int>(children.size()); }
    Ref<SceneObject> Child(int at) const;
    std::vector<Ref<SceneObject>> Children() const;  // a list of its own: the walk may change the tree
    Ref<SceneObject> Find(std::string_view path) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int at);
    void ToFront();                                // last among its siblings, drawn in front
    bool IsBelow(const SceneObject& other) const;  // or the same

    void SetActive(bool on);
    bool IsActive() const { return isActive; }  // its own switch
    bool IsShown() const { return isShown; }    // and those of all its parents
    void SurviveScenes();
    void Destroy();

    // Places are in the parent's space and in the world; inside a canvas the world is the screen in pixels.
    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 to);
    Vector3 Position() const;
    void SetPosition(Vector3 to);
    Vector3 Rotation() const { return rotation; }  // degrees about x, y, z, in the parent's space
    void SetRotation(Vector3 degrees) { rotation = degrees; }
    Vector3 LocalScale() const { return localScale; }
    void SetLocalScale(Vector3 to) { localScale = to; }
    Vector2 Up() const;
    Transform2D ToParent() const;
    Transform2D ToWorld() const;

    template <class T>
    Ref<T> Add() {
        return Ref<T>(static_cast<T*>(&Add(ClassOf<T>())));
    }
    Ref<Component> Add(std::string_view className);  // none when no class has that name
    template <class T>
    Ref<T> Get() const {
        for (const auto& component : components)
            if (component->IsAlive())
                if (T* found = As<T>(component.get())) return Ref<T>(found);
        return {};
    }
    template <class T>
    Ref<T> GetOrAdd() {
        Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    // This object first, then its children in order, each with all below it.
    template <class T>
    Ref<T> GetBelow(bool hidden = false) const {
        if (!hidden && !isShown) return {};
        if (Ref<T> own = Get<T>()) return own;
        for (const auto& child : children)
            if (Ref<T> found = child->GetBelow<T>(hidden)) return found;
        return {};
    }
    template <class T>
    std::vector<Ref<T>> AllBelow(bool hidden = false) const {
        std::vector<Ref<T>> found;
        CollectBelow(found, hidden);
        return found;
    }
    // This object first, then its parents.
    template <class T>
    Ref<T> GetAbove() const {
        for (const SceneObject* at = this; at; at = at->parent)
            if (Ref<T> found = at->Get<T>()) return found;
        return {};
    }
    std::vector<Ref<Component>> Components() const;
    // For walks that change nothing; no list is made.
    template <class Use>
    void ForEachChild(Use use) const {
        for (const auto& child : children) use(*child);
    }
    template <class Use>
    void ForEachComponent(Use use) const {
        for (const auto& component : components)
            if (component->IsAlive()) use(*component);
    }

    Rect* GetRect() const { return rect; }  // none in the world

 private:
    friend class MainLoop;
    friend class Template;
    friend class Rect;
    friend class Component;

    template <class T>
    static T* As(Component* component) {
        if constexpr (std::is_final_v<T>)
            return typeid(*component) == typeid(T) ? static_cast<T*>(component) : nullptr;
        else
            return dynamic_cast<T*>(component);
    }
    template <class T>
    void CollectBelow(std::vector<Ref<T>>& found, bool hidden) const {
        if (!hidden && !isShown) return;
        for (const auto& component : components)
            if (component->IsAlive())
                if (T* match = As<T>(component.get())) found.push_back(Ref<T>(match));
        for (const auto& child : children) child->CollectBelow(found, hidden);
    }

    Component& Add(const ClassInfo& info);
    Component& AddQuietly(const ClassInfo& info);  // its callbacks follow with the object's
    std::unique_ptr<SceneObject> TakeFromParent();
    void Adopt(std::unique_ptr<SceneObject> child);
    void FollowParent();  // shown or not, after a switch above
    void EndAllLives();
    void CollectComponents(std::vector<Component*>& all) const;
    void MarkShown(bool shown, std::vector<Component*>& changed);
    static void Wake(const std::vector<Component*>& awakened);
    static void Sleep(const std::vector<Component*>& sleeping);

    std::string name;
    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;
    Vector3 localPosition, rotation, localScale{1, 1, 1};
    Rect* rect = nullptr;
    bool isActive = true;
    bool isShown = false;
    bool isEnding = false;
    std::shared_ptr<const Template> madeFrom;
    int madeFromNode = -1;
};

template <class T>
Ref<T> Component::Get() const {
    return Object().Get<T>();
}
template <class T>
Ref<T> Component::GetOrAdd() const {
    return Object().GetOrAdd<T>();
}
template <class T>
Ref<T> Component::GetAbove() const {
    return Object().GetAbove<T>();
}
template <class T>
Ref<T> Component::GetBelow(bool hidden) const {
    return Object().GetBelow<T>(hidden);
}

// Fields that refer to other objects of the template: the object itself, or the component of that kind on it.
template <class Target>
Ref<Target> TargetOn(SceneObject& object) {
    if constexpr (std::is_same_v<Target, SceneObject>)
        return Ref<SceneObject>(&object);
    else
        return object.Get<Target>();
}

template <class Target>
void FillField(Field& field, FieldPlace place, Ref<Target>*) {
    field.bind = [place](Component& owner, SceneObject& object) {
        const Ref<Target> target = TargetOn<Target>(object);
        *static_cast<Ref<Target>*>(place(owner)) = target;
        return static_cast<bool>(target);
    };
    field.copy = [place](Component& from, Component& to) {
        *static_cast<Ref<Target>*>(place(to)) = *static_cast<Ref<Target>*>(place(from));
    };
}

template <class Target>
void FillField(Field& field, FieldPlace place, std::vector<Ref<Target>>*) {
    using List = std::vector<Ref<Target>>;
    field.bind = [place](Component& owner, SceneObject& object) {
        const Ref<Target> target = TargetOn<Target>(object);
        if (target) static_cast<List*>(place(owner))->push_back(target);
        return static_cast<bool>(target);
    };
    field.copy = [place](Component& from, Component& to) {
        *static_cast<List*>(place(to)) = *static_cast<List*>(place(from));
    };
}

}  // namespace lamp
