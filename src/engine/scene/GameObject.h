#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/Pose.h"

namespace gh {

// The argument of a call by method name.
using MethodArgument = std::variant<std::monostate, float, std::string_view>;

// Whether a search by kind looks at inactive objects.
enum class Inactive { Skipped, Included };

// A root object belongs to a scene and goes when that is unloaded. The lasting scene never is.
using SceneId = int;
inline constexpr SceneId kLastingScene = 0;

// A node of the scene tree: a name, a place, components and children. The tree owns its objects and an object its
// components. Keep a Ref to them; a plain pointer or reference is good until the end of the frame, even when the object
// is destroyed in between.
class GameObject final : public Referable {
public:
    std::string name;
    std::string tag;
    int layer = 0;  // Children do not follow.
    Vector3 localPosition;
    Vector3 localScale = Vector3::One();
    Quaternion localRotation;
    Pose pose;  // Copies start without one.

    ~GameObject();

    // --- Making and destroying

    static GameObject& Create(std::string name, GameObject* parent = nullptr);
    // A deep copy named "...(Clone)" with this object's local place. Its components are awake when the call returns.
    GameObject& Instantiate(GameObject* parent = nullptr) const;

    void Destroy();  // At the end of the frame.
    void DestroyImmediate();
    bool IsDestroyed() const { return destroyed_; }

    // --- Active flag

    void SetActive(bool active);
    bool ActiveSelf() const { return activeSelf_; }
    bool ActiveInHierarchy() const { return activeInHierarchy_; }

    // --- The tree

    GameObject* Parent() const;
    GameObject& Root();
    bool IsChildOf(const GameObject& ancestor) const;  // At any depth; also true of the object itself.
    std::string Path() const;                          // From its root, for messages.

    int ChildCount() const { return static_cast<int>(children_.size()); }
    GameObject& Child(int index) const;
    std::vector<GameObject*> Children() const;  // A copy: children may be moved or destroyed while it is walked.

    // The object becomes the last child; none makes it a root. SetParent keeps its place in the world.
    void SetParent(GameObject* parent);
    void SetParentKeepLocal(GameObject* parent);

    // --- Place in the world

    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Quaternion Rotation() const;
    Vector3 WorldScale() const;
    Vector3 LocalToWorld(Vector3 point) const;
    Vector3 WorldToLocal(Vector3 point) const;

    // --- Look-up by path: names joined by "/", from the children down, inactive objects included.
    // T is GameObject or the class of a component on the object at the path.

    // None when it is not there, which is noted as a gap in the template (engine/base/Missing.h).
    template <class T = GameObject>
    T* Find(std::string_view path) const;
    // The same for what a template may rightly lack: nothing is noted.
    template <class T = GameObject>
    T* FindOptional(std::string_view path) const;
    // For what the caller cannot do without: raises a NullReferenceError.
    template <class T = GameObject>
    T& Get(std::string_view path) const;

    // --- Components, by class, base class or interface, in the order of adding

    template <class T>
    T& AddComponent();
    Component& AddComponent(const ComponentKind& kind);
    template <class T>
    T& GetOrAddComponent();
    template <class T>
    T* GetComponent() const;
    template <class T>
    std::vector<T*> GetComponents() const;
    template <class T>
    T* GetComponentInParent() const;  // On the object itself or its nearest ancestor that has one.

    // The object itself first, then its descendants in tree order.
    template <class T>
    T* GetComponentInChildren(Inactive inactive = Inactive::Skipped) const;
    template <class T>
    std::vector<T*> GetComponentsInChildren(Inactive inactive = Inactive::Skipped) const;
    // The same walk without allocating. The visitor must not add, move or destroy anything in this tree.
    template <class T, class Visitor>
    void ForEachInChildren(Visitor&& visit, Inactive inactive = Inactive::Skipped) const;

    // Calls the method on every component of the object that lists it (Component::Methods). Answers whether any did.
    bool SendMessage(std::string_view method, const MethodArgument& argument = {});

    // --- The loaded scenes. Searches see active objects only.

    static std::vector<GameObject*> Roots();
    // The first object of that name; "Battle/EnemyCamp/1" is a path below the first "Battle" that has it.
    static GameObject* FindInScenes(std::string_view nameOrPath);
    static std::vector<GameObject*> FindAllWithTag(std::string_view tag);
    template <class T>
    static T* FindComponentInScenes();
    template <class T>
    static std::vector<T*> FindComponentsInScenes();
    template <class T, class Visitor>
    static void ForEachInScenes(Visitor&& visit);

    SceneId Scene() const;  // That of its root.
    void MoveToScene(SceneId scene);
    void DontDestroyOnLoad() { MoveToScene(kLastingScene); }
    static void SetActiveScene(SceneId scene);  // Where new root objects go.

private:
    friend class Template;
    friend class TemplateReader;
    friend class TreeCopy;
    friend class World;

    explicit GameObject(std::string name);
    static GameObject& Top();
    static GameObject& ParentOrTop(GameObject* parent);
    GameObject& Adopt(std::unique_ptr<GameObject> child);
    std::unique_ptr<GameObject> Detach();
    Component& Attach(const ComponentKind& kind);
    GameObject* FindChild(std::string_view path) const;
    void NoteMissing(std::string_view path, const std::type_info& type) const;
    [[noreturn]] void ThrowMissing(std::string_view path, const std::type_info& type) const;

    GameObject* parent_ = nullptr;
    std::vector<std::unique_ptr<GameObject>> children_;
    std::vector<std::unique_ptr<Component>> components_;
    mutable GameObject* copy_ = nullptr;  // Set only while the object is being copied.
    SceneId scene_ = kLastingScene;
    bool activeSelf_ = true;
    bool activeInHierarchy_ = false;
    bool destroyed_ = false;
};

}  // namespace gh

#include "engine/scene/GameObjectSearch.h"
