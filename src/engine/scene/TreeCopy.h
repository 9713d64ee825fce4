#pragma once

#include <memory>

namespace gh {

class Component;
class GameObject;

// Deep copies of object trees. The engine's own; the game uses GameObject::Instantiate.
class TreeCopy {
public:
    // A copy that is in no scene yet.
    static std::unique_ptr<GameObject> Of(const GameObject& original);
    // Gives an object copies of the original's components and children.
    static void Into(const GameObject& original, GameObject& target);

    // While fields are copied: a reference into the tree leads to the copy, any other stays what it is.
    static GameObject* CounterpartOf(GameObject* object);
    static Component* CounterpartOf(Component* component);

private:
    static void CopyShape(const GameObject& original, GameObject& target);
    static void CopyFields(const GameObject& original);
    static void Forget(const GameObject& original);
};

}  // namespace gh
