/*
 * Finds bundles by path, reads them from a folder of downloads or from the content folder, and
 * loads objects out of them. The state is one Shelf per run, which keeps the open bundles and,
 * apart from them, the cached objects. LoadObjectDirect asks the cache first, then an open bundle,
 * and at last reads the bundle afresh; LoadObjectDirectAsync leaves the cache out. Closing a
 * bundle drops both its entry and its cached objects.
 */
#include "app/AssetBundleManager.h"

#include <array>
#include <map>
#include <utility>

#include "engine/assets/Bundle.h"
#include "engine/base/Error.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

// In the order of BUNDLE_OBJECT_TYPE, whose values index it: TEXTURE is 7 and gives png.
constexpr std::array<std::string_view, 8> kExtensions = {"prefab", "anim", "txt", "csv", "mat", "otf", "wav", "png"};

template <class T>
using ByName = std::map<std::string, T, std::less<>>;

struct Shelf {
    // Empty means that bundles are read from the content folder.
    std::filesystem::path downloads;
    ByName<std::shared_ptr<Bundle>> open;
    ByName<ByName<std::shared_ptr<Asset>>> cached;  // By bundle path and object name.
};

// Bundle paths are built from ids in the static data and in replies; none may lead out of the content.
bool IsPlainPath(std::string_view bundlePath) {
    // Two dots are refused anywhere, even inside a name such as a..b/.
    return !bundlePath.empty() && !bundlePath.starts_with('/') && !Strings::Contains(bundlePath, "..");
}

std::shared_ptr<Bundle> Read(std::string_view bundlePath) {
    if (!IsPlainPath(bundlePath)) return nullptr;
    const std::filesystem::path& downloads = PerRun<Shelf>().downloads;
    if (!downloads.empty()) return Bundle::FromFile(downloads / AssetBundleManager::FileNameOf(bundlePath));
    return Bundle::FromFolder(Folders::Get().content / "bundles" / Strings::TrimEnd(bundlePath, "/"),
                              AssetBundleManager::NamePrefixOf(bundlePath));
}

// A bundle read here is not added to the open ones; the caller's pointer has to hold it.
std::shared_ptr<Bundle> OpenOrRead(std::string_view bundlePath) {
    const auto& open = PerRun<Shelf>().open;
    const auto bundle = open.find(bundlePath);
    return bundle != open.end() ? bundle->second : Read(bundlePath);
}

std::string FullName(std::string_view bundlePath, std::string_view objectName) {
    return AssetBundleManager::NamePrefixOf(bundlePath) + Strings::ToLower(objectName);
}

std::shared_ptr<Asset> Cached(std::string_view bundlePath, std::string_view objectName, const std::type_info& type) {
    const auto& cached = PerRun<Shelf>().cached;
    const auto objects = cached.find(bundlePath);
    if (objects == cached.end()) return nullptr;
    const auto object = objects->second.find(objectName);
    if (object == objects->second.end()) return nullptr;
    const Asset& asset = *object->second;
    // The type must be the object's exact class, or Asset for whatever is there. An object of
    // another class counts as not cached, and a successful load with caching then replaces it.
    return type == typeid(Asset) || type == typeid(asset) ? object->second : nullptr;
}

void Cache(std::string_view bundlePath, std::string_view objectName, const std::shared_ptr<Asset>& asset) {
    // A failed load is not remembered, so the next request tries again.
    if (asset) PerRun<Shelf>().cached[std::string(bundlePath)][std::string(objectName)] = asset;
}

}  // namespace

void AssetBundleManager::UseDownloadedBundles(std::filesystem::path folder) {
    // Bundles and objects from the former source must not answer for the new one.
    CloseAll();
    PerRun<Shelf>().downloads = std::move(folder);
}

std::string AssetBundleManager::FileNameOf(std::string_view bundlePath) {
    // The slash at the end goes first, or it would become a second dot before the extension.
    return Strings::Replace(Strings::ToLower(Strings::TrimEnd(bundlePath, "/")), "/", ".") + ".bundle";
}

std::string AssetBundleManager::NamePrefixOf(std::string_view bundlePath) {
    return "assets/resources_excepted/" + Strings::ToLower(bundlePath);
}

std::string AssetBundleManager::GetBundleObjectName(std::string_view name, BUNDLE_OBJECT_TYPE type) {
    std::string objectName(name);
    // With downloads, the WAV object Click becomes Click.wav; without them it stays Click.
    if (!PerRun<Shelf>().downloads.empty()) objectName.append(".").append(kExtensions.at(type));
    return objectName;
}

bool AssetBundleManager::Open(std::string_view bundlePath) {
    if (IsOpen(bundlePath)) return true;
    auto bundle = Read(bundlePath);
    return bundle && PerRun<Shelf>().open.emplace(bundlePath, std::move(bundle)).second;
}

bool AssetBundleManager::IsOpen(std::string_view bundlePath) {
    return PerRun<Shelf>().open.contains(bundlePath);
}

void AssetBundleManager::Close(std::string_view bundlePath) {
    // The copy outlives the erased key, in case the view points into it.
    const std::string path(bundlePath);
    PerRun<Shelf>().open.erase(path);
    PerRun<Shelf>().cached.erase(path);
}

void AssetBundleManager::CloseAll() {
    PerRun<Shelf>().open.clear();
    PerRun<Shelf>().cached.clear();
}

std::shared_ptr<Asset> AssetBundleManager::LoadObject(std::string_view bundlePath, std::string_view objectName,
                                                      const std::type_info& type, bool caching) {
    return Open(bundlePath) ? LoadObjectDirect(bundlePath, objectName, type, caching) : nullptr;
}

std::shared_ptr<Asset> AssetBundleManager::LoadObjectDirect(std::string_view bundlePath, std::string_view objectName,
                                                            const std::type_info& type, bool caching) {
    // A cached object is found even when its bundle is not open.
    if (auto asset = Cached(bundlePath, objectName, type)) return asset;
    const auto bundle = OpenOrRead(bundlePath);
    auto asset = bundle ? bundle->Load(FullName(bundlePath, objectName), type) : nullptr;
    if (caching) Cache(bundlePath, objectName, asset);
    return asset;
}

void AssetBundleManager::Forget(const Asset& asset) {
    for (auto& [path, objects] : PerRun<Shelf>().cached) {
        std::erase_if(objects, [&](const auto& object) { return object.second.get() == &asset; });
    }
}

// The strings are taken by value, as the coroutine still needs them after its wait; a type_info
// lives as long as the program.
Routine AssetBundleManager::LoadObjectAsync(std::string bundlePath, std::string objectName, const std::type_info& type,
                                            bool caching, Callback callback) {
    if (!Open(bundlePath)) co_return;
    auto asset = Cached(bundlePath, objectName, type);
    if (!asset) {
        // Open has just succeeded and nothing suspends in between, so there is a bundle to
        // dereference.
        const AssetRequest request = OpenOrRead(bundlePath)->LoadAsync(FullName(bundlePath, objectName), type);
        co_await request.Done();
        asset = request.Get();
        if (caching) Cache(bundlePath, objectName, asset);
    }
    if (callback) callback(std::move(asset));
}

Routine AssetBundleManager::LoadObjectDirectAsync(std::string bundlePath, std::string objectName,
                                                  const std::type_info& type, Callback callback) {
    // This local keeps the bundle alive through the wait, even if it is closed meanwhile.
    const auto bundle = OpenOrRead(bundlePath);
    if (!bundle) throw NullReferenceError("there is no bundle " + bundlePath);
    const AssetRequest request = bundle->LoadAsync(FullName(bundlePath, objectName), type);
    co_await request.Done();
    if (callback) callback(request.Get());
}

}  // namespace gh
