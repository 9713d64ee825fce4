/*
 * Hands out scene objects and takes them back, by resource path or, for objects that callers made
 * themselves, by list name. An instance moves from the free stack to the used list in
 * GetGameObject and back in TakeBack, and Create enters both lists for a path. Objects from a
 * named list are not tracked while they are out. The root is made on demand, and TakeBack does
 * nothing until it exists.
 */
#include "core/QFObjectPoolManager.h"

#include <algorithm>
#include <utility>

#include "engine/assets/Resources.h"
#include "engine/base/PerRun.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Template.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// An object may be released while still active, so distance and not only deactivation keeps it
// from view.
constexpr Vector3 kOutOfSight{50000, 50000, 0};

using Stack = std::vector<Ref<GameObject>>;

// The top object that still exists, made active.
GameObject* Pop(Stack* stack) {
    while (stack && !stack->empty()) {
        GameObject* object = stack->back();
        stack->pop_back();
        // The object was destroyed while it waited; its entry is dropped and the next one tried.
        if (!object) continue;
        object->SetActive(true);
        return object;
    }
    return nullptr;
}

// Takes a copy, because what is destroyed may release its own pooled parts.
void DestroyEach(Stack objects) {
    for (GameObject* object : objects) {
        if (object) object->DestroyImmediate();
    }
}

}  // namespace

QFObjectPoolManager& QFObjectPoolManager::Instance() {
    return PerRun<QFObjectPoolManager>();
}

void QFObjectPoolManager::Create(std::string_view path, int32_t size) {
    Root();
    // A pool whose template never loaded is made again, so a later call can still succeed.
    if (templates_.ContainsKey(path) && objectpools.ContainsKey(path)) return;
    Objects free;
    for (int32_t made = 0; made < size; ++made) {
        GameObject* object = CreateObject(path);
        if (!object) break;
        Park(*object);
        object->SetActive(false);
        free.emplace_back(object);
    }
    objectpools.Add(path, std::move(free));
    usedbjectpools.Add(path, {});
}

GameObject* QFObjectPoolManager::GetGameObject(std::string_view path) {
    // Registers the path even with no free instance, since TakeBack ignores paths without a pool.
    // After Create(path, 2), with nothing released in between, two calls empty the stack and the
    // third instantiates.
    if (!objectpools.ContainsKey(path)) Create(path, 0);
    GameObject* object = Pop(objectpools.Find(path));
    if (!object) {
        object = CreateObject(path);
        if (object) Park(*object);
    }
    if (Objects* used = usedbjectpools.Find(path)) used->emplace_back(object);
    return object;
}

void QFObjectPoolManager::TakeBack(std::string_view path, GameObject* object, bool active, const ObjectAction& func) {
    if (!object || !gobjRootPool || !objectpools.ContainsKey(path)) return;
    // The action runs before Push, so it still sees the object where the caller had put it and in
    // its old active state.
    if (func) func(*object);
    Push(objectpools, path, *object, active);
    if (Objects* used = usedbjectpools.Find(path)) std::erase(*used, object);
}

void QFObjectPoolManager::ReleaseUsedObject(std::string_view path, const ObjectAction& func) {
    Objects* used = usedbjectpools.Find(path);
    if (!used) return;
    // The used list is emptied first, because TakeBack erases from that same list and would upset
    // a loop over it. Objects destroyed meanwhile arrive as null and are ignored.
    for (GameObject* object : std::exchange(*used, {})) TakeBack(path, object, false, func);
}

void QFObjectPoolManager::Reposition(std::string_view path) {
    for (GameObject* object : Objects(objectpools[path])) {
        if (object) object->SetParent(&Root());
    }
}

int32_t QFObjectPoolManager::GetObjectCount(std::string_view path) const {
    return static_cast<int32_t>(objectpools[path].size());
}

int32_t QFObjectPoolManager::GetUsedObjectCount(std::string_view path) const {
    return static_cast<int32_t>(usedbjectpools[path].size());
}

std::shared_ptr<const Template> QFObjectPoolManager::GetPrefab(std::string_view path) {
    if (path.empty()) return nullptr;
    if (const auto& cached = templates_[path]) return cached;
    auto loaded = Resources::Load<Template>(path);
    // Only a successful load is cached, so a failed one is tried again on the next call.
    if (loaded) templates_.Add(path, loaded);
    return loaded;
}

GameObject* QFObjectPoolManager::CreateObject(std::string_view path) {
    const auto prefab = GetPrefab(path);
    if (!prefab) return nullptr;
    GameObject& object = prefab->Instantiate();
    object.localPosition = {};
    object.localRotation = {};
    return &object;
}

void QFObjectPoolManager::CreateObjectList(std::string_view name, GameObject& obj, bool bActive) {
    // Adding replaces a list of that name, so the objects it held are forgotten but not destroyed.
    objectListpools.Add(name, {});
    Push(objectListpools, name, obj, bActive);
}

GameObject* QFObjectPoolManager::GetObjectList(std::string_view name) {
    return Pop(objectListpools.Find(name));
}

void QFObjectPoolManager::ReleaseObjectList(std::string_view name, GameObject& obj, bool bActive) {
    // Without an entry, Push would park the object but keep no reference to it.
    if (!objectListpools.ContainsKey(name)) objectListpools.Add(name, {});
    Push(objectListpools, name, obj, bActive);
}

void QFObjectPoolManager::Destroy(std::string_view path) {
    objectpools.Remove(path);
    usedbjectpools.Remove(path);
    templates_.Remove(path);
}

void QFObjectPoolManager::DestroyImmediate(std::string_view path) {
    // Destruction comes first, since a forgotten path would yield only the default empty list.
    DestroyEach(objectpools[path]);
    DestroyEach(usedbjectpools[path]);
    Destroy(path);
    DestroyEach(objectListpools[path]);
    objectListpools.Remove(path);
}

void QFObjectPoolManager::DestroyAll() {
    for (const std::string& path : objectpools.Keys()) Destroy(path);
    objectListpools.Clear();
    // Parked objects are children of the root and go with it. Root makes a new one when it is next
    // needed.
    if (gobjRootPool) gobjRootPool->DestroyImmediate();
}

GameObject& QFObjectPoolManager::Root() {
    if (!gobjRootPool) {
        gobjRootPool = GameObject::Create("ObjectPool");
        gobjRootPool->SetParent(GameUI::uiCommonUI());
        gobjRootPool->localPosition = kOutOfSight;
    }
    return *gobjRootPool;
}

void QFObjectPoolManager::Park(GameObject& object) {
    object.SetParent(&Root());
    object.localPosition = {};
}

void QFObjectPoolManager::Push(ObjectsByName& stacks, std::string_view name, GameObject& object, bool active) {
    Park(object);
    object.SetActive(active);
    // An object that is released twice must not be handed to two screens.
    Objects* stack = stacks.Find(name);
    if (stack && std::ranges::count(*stack, &object, &Ref<GameObject>::get) == 0) stack->emplace_back(object);
}

}  // namespace gh
