/*
 * Keeps a tree in which a parent owns its children and a child points back without owning. Moves
 * and switches meet in FollowParent, which works out from an object's own switch and its parent's
 * state whether it is shown. On a change it marks the whole branch first and only then calls the
 * components through Wake or Sleep, so callbacks meet a tree that is already marked. World places
 * are not stored: they are composed from the local ones, up through the parents, each time they
 * are asked for.
 */
#include "engine/SceneObject.h"

#include <algorithm>

#include "engine/MainLoop.h"
#include "engine/Template.h"
#include "engine/base/Log.h"
#include "engine/ui/Rect.h"

namespace lamp {

Ref<SceneObject> SceneObject::Create(std::string name, Ref<SceneObject> parent) {
    auto made = std::make_unique<SceneObject>();
    made->name = std::move(name);
    // Taken while `made` still owns the object, since the pointer is empty once Adopt has it.
    const Ref<SceneObject> object(made.get());
    (parent ? *parent : mainLoop.SceneRoot()).Adopt(std::move(made));
    return object;
}

Ref<SceneObject> SceneObject::Copy(const Ref<SceneObject>& original, Ref<SceneObject> parent) {
    if (!original) return {};
    if (!original->madeFrom) {
        log.Error("only what comes from a template can be copied: " + original->Path());
        return {};
    }
    // Makes only the part of the template that starts at this object's node. The original goes
    // along so that references leading out of that part can be copied from it.
    return original->madeFrom->Make(original->madeFromNode, parent ? *parent : mainLoop.SceneRoot(),
                                    original.Get());
}

std::string SceneObject::Path() const {
    // The root at the top is left out: B in A under a root reads "A/B".
    return parent && parent->parent ? parent->Path() + "/" + name : name;
}

// The roots that hold scenes are the engine's own: to the game, what stands in them has no parent.
Ref<SceneObject> SceneObject::Parent() const {
    return parent && parent->parent ? Ref<SceneObject>(parent) : Ref<SceneObject>();
}

void SceneObject::SetParent(const Ref<SceneObject>& to, Keep keep) {
    SceneObject& target = to ? *to : mainLoop.RootFor(*this);
    if (&target == parent || isEnding || target.isEnding) return;
    // IsBelow counts the object itself, so this also refuses to make it its own parent.
    if (target.IsBelow(*this)) {
        log.Error("an object cannot stand below itself: " + Path());
        return;
    }
    // Read before the move, because ToWorld follows the parent pointer that Adopt replaces.
    const Transform2D before = ToWorld();
    target.Adopt(TakeFromParent());
    if (keep == Keep::Local) return;
    const Transform2D local = parent->ToWorld().Inverse() * before;
    SetLocalPosition({local.x, local.y, LocalPosition().z});
    // A negative determinant means a mirrored object. The x scale is a length and never negative,
    // so the mirroring goes to y: a = -1, d = 1, b = c = 0 becomes a turn of 180 degrees with the
    // scale (1, -1), which is the same mapping.
    const float mirrored = local.a * local.d - local.b * local.c < 0 ? -1.f : 1.f;
    rotation.z = std::atan2(local.b, local.a) * 57.29578f;
    localScale = {std::hypot(local.a, local.b), mirrored * std::hypot(local.c, local.d), localScale.z};
}

// Needs a parent. It leaves isShown as it was, so that FollowParent in the next Adopt can tell
// whether anything changed: a move between two shown parents calls no component.
std::unique_ptr<SceneObject> SceneObject::TakeFromParent() {
    auto& siblings = parent->children;
    const auto place = siblings.begin() + SiblingIndex();
    std::unique_ptr<SceneObject> taken = std::move(*place);
    siblings.erase(place);
    parent = nullptr;
    return taken;
}

void SceneObject::Adopt(std::unique_ptr<SceneObject> child) {
    SceneObject& added = *child;
    added.parent = this;
    // Listed before FollowParent runs, so callbacks already find the child in its place.
    children.push_back(std::move(child));
    added.FollowParent();
}

Ref<SceneObject> SceneObject::Child(int at) const {
    return at >= 0 && at < ChildCount() ? Ref<SceneObject>(children[at].get()) : Ref<SceneObject>();
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> all;
    all.reserve(children.size());
    for (const auto& child : children) all.emplace_back(child.get());
    return all;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (const auto& child : children) {
        // Siblings may share a name. For "a/b", an "a" without a "b" is passed over and the next
        // "a" is tried.
        if (child->name != first) continue;
        if (slash == std::string_view::npos) return Ref<SceneObject>(child.get());
        if (Ref<SceneObject> found = child->Find(path.substr(slash + 1))) return found;
    }
    return {};
}

int SceneObject::SiblingIndex() const {
    if (!parent) return 0;
    const auto& siblings = parent->children;
    return static_cast<int>(
        std::find_if(siblings.begin(), siblings.end(), [this](const auto& c) { return c.get() == this; }) -
        siblings.begin());
}

void SceneObject::SetSiblingIndex(int at) {
    if (!parent) return;
    auto& siblings = parent->children;
    // The others keep their order. In A B C D, moving 1 to 3 gives A C D B, and moving 3 to 1
    // gives A D B C; places out of range are clamped to the ends.
    const int from = SiblingIndex(), to = std::clamp(at, 0, static_cast<int>(siblings.size()) - 1);
    const auto first = siblings.begin();
    if (from < to) std::rotate(first + from, first + from + 1, first + to + 1);
    if (from > to) std::rotate(first + to, first + from, first + from + 1);
}

void SceneObject::ToFront() {
    if (parent && parent->children.back().get() != this) SetSiblingIndex(parent->ChildCount() - 1);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* at = this; at; at = at->parent)
        if (at == &other) return true;
    return false;
}

void SceneObject::SetActive(bool on) {
    if (on == isActive || isEnding) return;
    isActive = on;
    FollowParent();
}

void SceneObject::SurviveScenes() {
    if (!IsBelow(mainLoop.SurvivingRoot())) SetParent(Ref<SceneObject>(&mainLoop.SurvivingRoot()));
}

void SceneObject::Destroy() {
    if (isEnding || !parent) return;
    // Must come before isEnding is set, since SetActive does nothing on an ending object. The
    // components thus get Disabled while the object still stands in the tree.
    SetActive(false);
    isEnding = true;
    mainLoop.Bury(TakeFromParent());
}

void SceneObject::EndAllLives() {
    EndLife();
    for (const auto& component : components) component->EndLife();
    for (const auto& child : children) child->EndAllLives();
}

void SceneObject::FollowParent() {
    const bool shown = isActive && parent && parent->isShown;
    // When nothing changes here, nothing changes below either, so the branch is not walked.
    if (shown == isShown) return;
    mainLoop.WithScratch([&](std::vector<Component*>& changed) {
        MarkShown(shown, changed);
        if (shown)
            Wake(changed);
        else
            Sleep(changed);
    });
}

void SceneObject::MarkShown(bool shown, std::vector<Component*>& changed) {
    isShown = shown;
    for (const auto& component : components) changed.push_back(component.get());
    // A child that is switched off stays hidden whatever happens above it, and so does all below
    // it.
    for (const auto& child : children)
        if (child->isActive && child->isShown != shown) child->MarkShown(shown, changed);
}

void SceneObject::CollectComponents(std::vector<Component*>& all) const {
    for (const auto& component : components) all.push_back(component.get());
    for (const auto& child : children) child->CollectComponents(all);
}

// Everything is created before anything is enabled; what a callback hides or destroys on the way is passed
// over.
void SceneObject::Wake(const std::vector<Component*>& awakened) {
    for (Component* component : awakened) {
        if (component->isCreated || !component->IsAlive() || !component->Object().IsShown()) continue;
        // Set before the call, so that a Wake nested in the callback does not create the component
        // twice.
        component->isCreated = true;
        mainLoop.Call(*component, &Component::Created);
    }
    for (Component* component : awakened) {
        // Asked anew for each component, because Created or an earlier Enabled may have switched
        // it off, hidden it or started it already.
        if (component->isRunning || !component->isEnabled || !component->IsAlive() ||
            !component->Object().IsShown())
            continue;
        component->isRunning = true;
        mainLoop.Join(*component);
        mainLoop.Call(*component, &Component::Enabled);
    }
}

void SceneObject::Sleep(const std::vector<Component*>& sleeping) {
    for (Component* component : sleeping) {
        // Passes over what a callback has shown again in the meantime, and what was never running.
        if (!component->isRunning || (component->isEnabled && component->Object().IsShown())) continue;
        component->isRunning = false;
        mainLoop.Leave(*component);
        component->StopAllRoutines();
        mainLoop.Call(*component, &Component::Disabled);
    }
}

// Calls nothing on the component, so Template::Make can set fields and references before the first
// callback. The object and class are filled in here, after construction; a Rect is also
// remembered, as it then decides the place.
Component& SceneObject::AddQuietly(const ClassInfo& info) {
    std::unique_ptr<Component> made = info.make();
    Component& component = *made;
    component.object = this;
    component.classInfo = &info;
    components.push_back(std::move(made));
    if (auto* added = dynamic_cast<Rect*>(&component)) rect = added;
    return component;
}

Component& SceneObject::Add(const ClassInfo& info) {
    Component& added = AddQuietly(info);
    // On a hidden object the component waits: Created comes when the object is first shown.
    if (isShown) Wake({&added});
    return added;
}

Ref<Component> SceneObject::Add(std::string_view className) {
    const ClassInfo* info = ClassInfo::Find(className);
    return info && info->make ? Ref<Component>(&Add(*info)) : Ref<Component>();
}

std::vector<Ref<Component>> SceneObject::Components() const {
    std::vector<Ref<Component>> all;
    for (const auto& component : components) all.emplace_back(component.get());
    return all;
}

Vector3 SceneObject::LocalPosition() const {
    // With a Rect, x and y come from its layout, while the depth still comes from localPosition.
    if (!rect) return localPosition;
    const Vector2 place = rect->PlaceInParent();
    return {place.x, place.y, localPosition.z};
}

void SceneObject::SetLocalPosition(Vector3 to) {
    localPosition = to;
    if (rect) rect->SetPlaceInParent(to);
}

Vector3 SceneObject::Position() const {
    float depth = 0;
    // Depth is a plain sum of z up the tree; neither rotation nor scale affects it.
    for (const SceneObject* at = this; at; at = at->parent) depth += at->localPosition.z;
    const Transform2D world = ToWorld();
    return {world.x, world.y, depth};
}

void SceneObject::SetPosition(Vector3 to) {
    if (!parent) return SetLocalPosition(to);
    const Vector2 local = parent->ToWorld().Inverse() * Vector2(to);
    // The inverse of that sum: a depth of 5 under a parent at 3 is stored as 2.
    SetLocalPosition({local.x, local.y, to.z - parent->Position().z});
}

Vector2 SceneObject::Up() const {
    const Transform2D world = ToWorld();
    const float length = std::hypot(world.c, world.d);
    // A scale of zero leaves no direction to normalize, so straight up is returned instead of
    // dividing by zero.
    return length == 0 ? Vector2{0, 1} : Vector2{world.c / length, world.d / length};
}

Transform2D SceneObject::ToParent() const {
    return Transform2D::Of(LocalPosition(), rotation.z, localScale);
}

Transform2D SceneObject::ToWorld() const {
    Transform2D world = ToParent();
    // Each parent is applied from the left, after what is below it. The root at the top is not
    // applied.
    for (const SceneObject* at = parent; at && at->parent; at = at->parent) world = at->ToParent() * world;
    return world;
}

}  // namespace lamp
