/*
 * Keeps the scene objects as a tree in which a parent owns its children and parent_ points back
 * up. The roots hang below a top object held by World, which Parent hides, while places, rotations
 * and scales are worked out through the whole chain. Creating, copying and moving an object each
 * end in World's Arrive, after its place in the tree and its scene are set, so that whoever hears
 * of the arrival finds both. Changes of activity and added components go to World's Settle
 * instead.
 */
#include "engine/scene/GameObject.h"

#include <algorithm>
#include <array>
#include <memory_resource>

#include "engine/base/Error.h"
#include "engine/base/Missing.h"
#include "engine/scene/Component.h"
#include "engine/scene/TreeCopy.h"
#include "engine/scene/World.h"

namespace gh {
namespace {

std::string Describe(std::string_view path, const std::type_info& type) {
    return type == typeid(GameObject) ? std::string(path) : std::string(path) + " (" + ClassNameOf(type) + ")";
}

// The first active object below the parent, in tree order, for which the test gives an object.
template <class Test>
GameObject* SearchActive(const GameObject& parent, const Test& test) {
    for (int i = 0; i < parent.ChildCount(); ++i) {
        GameObject& child = parent.Child(i);
        // An inactive child is passed over together with everything below it.
        if (!child.ActiveInHierarchy()) continue;
        if (GameObject* found = test(child)) return found;
        if (GameObject* found = SearchActive(child, test)) return found;
    }
    return nullptr;
}

}  // namespace

GameObject::GameObject(std::string objectName) : name(std::move(objectName)) {}

// Defined here, where Component is a complete type, as deleting the owned components requires.
GameObject::~GameObject() = default;

GameObject& GameObject::Top() {
    return *World::Get().top;
}

GameObject& GameObject::ParentOrTop(GameObject* parent) {
    if (parent && parent->destroyed_) throw NullReferenceError("the parent " + parent->name + " was destroyed");
    return parent ? *parent : Top();
}

GameObject& GameObject::Create(std::string name, GameObject* parent) {
    GameObject& object = ParentOrTop(parent).Adopt(std::unique_ptr<GameObject>(new GameObject(std::move(name))));
    object.scene_ = World::Get().activeScene;
    World::Get().Arrive(object);
    return object;
}

GameObject& GameObject::Instantiate(GameObject* parent) const {
    GameObject& copy = ParentOrTop(parent).Adopt(TreeCopy::Of(*this));
    copy.name += "(Clone)";
    copy.scene_ = World::Get().activeScene;
    World::Get().Arrive(copy);
    return copy;
}

void GameObject::Destroy() {
    World::Get().DestroyAtEndOfFrame(*this);
}

void GameObject::DestroyImmediate() {
    World::Get().DestroyNow(*this);
}

void GameObject::SetActive(bool active) {
    // A destroyed object keeps its state, since the exchange is then not reached. Otherwise the
    // new state is stored first, and Settle runs only when it differs from the old one.
    if (destroyed_ || std::exchange(activeSelf_, active) == active) return;
    World::Get().Settle(*this);
}

GameObject* GameObject::Parent() const {
    // Gives none for a root, and also for a template, whose parent_ is null.
    return parent_ == &Top() ? nullptr : parent_;
}

GameObject& GameObject::Root() {
    GameObject* parent = Parent();
    return parent ? parent->Root() : *this;
}

bool GameObject::IsChildOf(const GameObject& ancestor) const {
    // An object counts as its own child, so the check in SetParentKeepLocal refuses the object
    // itself as well as anything below it.
    return this == &ancestor || (parent_ && parent_->IsChildOf(ancestor));
}

std::string GameObject::Path() const {
    const GameObject* parent = Parent();
    return parent ? parent->Path() + "/" + name : name;
}

GameObject& GameObject::Child(int index) const {
    if (index < 0 || index >= ChildCount()) throw ArgumentError(Path() + " has no child " + std::to_string(index));
    return *children_[index];
}

std::vector<GameObject*> GameObject::Children() const {
    std::vector<GameObject*> all(children_.size());
    std::ranges::transform(children_, all.begin(), &std::unique_ptr<GameObject>::get);
    return all;
}

GameObject& GameObject::Adopt(std::unique_ptr<GameObject> child) {
    child->parent_ = this;
    return *children_.emplace_back(std::move(child));
}

std::unique_ptr<GameObject> GameObject::Detach() {
    // Needs a parent: parent_ is cleared here while the old parent's list stays at hand.
    auto& siblings = std::exchange(parent_, nullptr)->children_;
    // From the back: the youngest objects are the ones that move most.
    const auto place = std::ranges::find(siblings.rbegin(), siblings.rend(), this, &std::unique_ptr<GameObject>::get);
    auto self = std::move(*place);
    // The base of a reverse iterator lies one past its element, hence the step on: for B in A, B,
    // C, the next one is A, and its base is B. The pointer was moved out before, so erasing the
    // slot does not delete the object.
    siblings.erase(std::next(place).base());
    return self;
}

void GameObject::SetParentKeepLocal(GameObject* parent) {
    GameObject& newParent = ParentOrTop(parent);
    if (destroyed_ || parent_ == &newParent) return;
    if (!parent_) throw ArgumentError("the template " + name + " cannot be given a parent; make an instance of it");
    // Without this check the tree would own itself in a ring, and walks up to the top would not
    // end.
    if (newParent.IsChildOf(*this)) throw ArgumentError(Path() + " cannot become a child of itself");
    // Read while the old root can still be reached; if the object becomes a root, this is the
    // scene it stays in.
    scene_ = Scene();
    newParent.Adopt(Detach());
    World::Get().Arrive(*this);
}

void GameObject::SetParent(GameObject* parent) {
    const GameObject& newParent = ParentOrTop(parent);
    if (parent_ == &newParent) return;
    // The pose is converted while the old parent is still in place, because Position, Rotation and
    // WorldScale read the old chain. Without turns or scaling, an object at local x 5 under a
    // parent at 10 stands at 15; under a new parent at 12 it gets local x 3 and stays where it
    // was.
    const Vector3 position = newParent.WorldToLocal(Position());
    const Quaternion rotation = newParent.Rotation().Inverse() * Rotation();
    localScale = WorldScale().Unscaled(newParent.WorldScale());
    localPosition = position;
    localRotation = rotation;
    SetParentKeepLocal(parent);
}

Vector3 GameObject::Position() const {
    return parent_ ? parent_->LocalToWorld(localPosition) : localPosition;
}

void GameObject::SetPosition(Vector3 position) {
    localPosition = parent_ ? parent_->WorldToLocal(position) : position;
}

Quaternion GameObject::Rotation() const {
    return parent_ ? parent_->Rotation() * localRotation : localRotation;
}

Vector3 GameObject::WorldScale() const {
    // Multiplied up the chain without regard to rotations: a scale of 2 under a parent of 3 shows
    // as 6.
    return parent_ ? parent_->WorldScale().Scaled(localScale) : localScale;
}

Vector3 GameObject::LocalToWorld(Vector3 point) const {
    for (const GameObject* object = this; object; object = object->parent_) {
        // Scale, then rotation, then offset. Without rotation, x 2 in an object of scale 3 at 10
        // becomes 2 * 3 + 10 = 16.
        point = object->localPosition + object->localRotation * point.Scaled(object->localScale);
    }
    return point;
}

Vector3 GameObject::WorldToLocal(Vector3 point) const {
    // The parents come first, so that the point is in the parent's terms when this object's own
    // offset, rotation and scale are undone, in the reverse of LocalToWorld's order.
    if (parent_) point = parent_->WorldToLocal(point);
    return (localRotation.Inverse() * (point - localPosition)).Unscaled(localScale);
}

// Among children of the same name, the first that has the rest of the path. The empty path is the object itself.
GameObject* GameObject::FindChild(std::string_view path) const {
    if (path.empty()) return const_cast<GameObject*>(this);
    const size_t slash = path.find('/');
    const std::string_view step = path.substr(0, slash);
    for (const auto& child : children_) {
        if (child->name != step) continue;
        if (slash == std::string_view::npos) return child.get();
        // A slash at the end leaves an empty rest, so "Panel/" gives the same child as "Panel".
        if (GameObject* found = child->FindChild(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

void GameObject::NoteMissing(std::string_view path, const std::type_info& type) const {
    Missing::Note(Path(), Describe(path, type));
}

void GameObject::ThrowMissing(std::string_view path, const std::type_info& type) const {
    throw NullReferenceError(Path() + " lacks " + Describe(path, type));
}

Component& GameObject::Attach(const ComponentKind& kind) {
    Component& component = *components_.emplace_back(kind.make());
    // The constructor has already run inside make, so it cannot use the object or the kind.
    component.object_ = this;
    component.kind_ = &kind;
    return component;
}

Component& GameObject::AddComponent(const ComponentKind& kind) {
    if (destroyed_) throw NullReferenceError("the object " + name + " was destroyed");
    Component& component = Attach(kind);
    // Comes before Settle, so components that OnAdded adds are settled before this one.
    component.OnAdded();
    World::Get().Settle(component);
    return component;
}

bool GameObject::SendMessage(std::string_view method, const MethodArgument& argument) {
    // Handlers may add or destroy components, so a copy of the list is walked; on the stack, since looping clips call.
    alignas(void*) std::array<std::byte, 16 * sizeof(void*)> room;
    std::pmr::monotonic_buffer_resource memory(room.data(), room.size());
    // Sized at once, so up to 16 pointers fit into the room on the stack; for more, the resource
    // turns to the default allocator.
    std::pmr::vector<Component*> receivers(components_.size(), &memory);
    std::ranges::transform(components_, receivers.begin(), &std::unique_ptr<Component>::get);

    bool received = false;
    // With |= every receiver in the copied list gets the call, even after one has answered; ||
    // would skip the rest.
    for (Component* component : receivers) received |= component->CallMethod(method, argument);
    if (!received && !destroyed_) Missing::Note(Path(), "method " + std::string(method));
    return received;
}

std::vector<GameObject*> GameObject::Roots() {
    return Top().Children();
}

GameObject* GameObject::FindInScenes(std::string_view nameOrPath) {
    const size_t slash = nameOrPath.find('/');
    const std::string_view rest = slash == std::string_view::npos ? "" : nameOrPath.substr(slash + 1);
    // For "Menu/Play", objects named Menu are tried at any depth, not just among the roots, and
    // the search goes on when the Play found below one is inactive or there is none.
    return SearchActive(Top(), [&](const GameObject& object) {
        GameObject* found = object.name == nameOrPath.substr(0, slash) ? object.FindChild(rest) : nullptr;
        return found && found->activeInHierarchy_ ? found : nullptr;
    });
}

std::vector<GameObject*> GameObject::FindAllWithTag(std::string_view tag) {
    std::vector<GameObject*> all;
    SearchActive(Top(), [&](GameObject& object) {
        if (object.tag == tag) all.push_back(&object);
        // Giving no match keeps SearchActive going through the whole active tree.
        return nullptr;
    });
    return all;
}

SceneId GameObject::Scene() const {
    const GameObject* parent = Parent();
    // The root's scene_ decides for its whole tree, which is why MoveToScene sets only that one.
    return parent ? parent->Scene() : scene_;
}

void GameObject::MoveToScene(SceneId scene) {
    Root().scene_ = scene;
}

void GameObject::SetActiveScene(SceneId scene) {
    World::Get().activeScene = scene;
}

}  // namespace gh
