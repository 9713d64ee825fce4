#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/QFDictionary.h"
#include "engine/base/Ref.h"

namespace gh {

class GameObject;
class Template;

// Ready-made scene objects for screens that show many small pieces: marks, slots, list rows. Free objects wait out of
// sight under the common UI root, so they survive scene changes. The last one released is the next one handed out.
class QFObjectPoolManager {
public:
    using ObjectAction = std::function<void(GameObject&)>;

    static QFObjectPoolManager& Instance();

    // --- Pools of a template's instances, by the template's resource path
    // Makes so many free instances, unless the pool is there already.
    void Create(std::string_view path, int32_t size);
    // A free instance, or else a new one, for the caller to move under its own object. None without the template.
    GameObject* GetGameObject(std::string_view path);
    // Takes an instance back. An absent object and a path without a pool are ignored.
    void Release(std::string_view path, GameObject* object, std::same_as<bool> auto bActive) {
        TakeBack(path, object, bActive, {});
    }
    void Release(std::string_view path, GameObject* object, const ObjectAction& func) {
        TakeBack(path, object, false, func);
    }
    // Takes back every instance that is out.
    void ReleaseUsedObject(std::string_view path, const ObjectAction& func = {});
    // Puts the free instances back under the pool's root.
    void Reposition(std::string_view path);
    int32_t GetObjectCount(std::string_view path) const;  // the free ones
    int32_t GetUsedObjectCount(std::string_view path) const;

    std::shared_ptr<const Template> GetPrefab(std::string_view path);
    GameObject* CreateObject(std::string_view path);

    // --- Named lists of objects that the caller made
    void CreateObjectList(std::string_view name, GameObject& obj, bool bActive);
    GameObject* GetObjectList(std::string_view name);  // None when the list is empty.
    void ReleaseObjectList(std::string_view name, GameObject& obj, bool bActive);

    // Forgets a pool and destroys nothing.
    void Destroy(std::string_view path);
    // Destroys all objects of a pool, also those that are out, and those of a list of that name.
    void DestroyImmediate(std::string_view path);
    // Forgets everything and destroys the free objects. Those that are out belong to their screens.
    void DestroyAll();

    void DebugNullCheck(std::string_view /*path*/) const {}  // A hook for debugging; it has no effect.

private:
    using Objects = std::vector<Ref<GameObject>>;
    using ObjectsByName = QFDictionary<std::string, Objects>;

    GameObject& Root();
    void Park(GameObject& object);
    void Push(ObjectsByName& stacks, std::string_view name, GameObject& object, bool active);
    void TakeBack(std::string_view path, GameObject* object, bool active, const ObjectAction& func);

    ObjectsByName objectpools;
    ObjectsByName usedbjectpools;
    ObjectsByName objectListpools;
    QFDictionary<std::string, std::shared_ptr<const Template>> templates_;
    Ref<GameObject> gobjRootPool;
};

}  // namespace gh
