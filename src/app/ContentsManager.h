#pragma once

#include <memory>
#include <string_view>
#include <typeinfo>

#include "app/AssetBundleManager.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Routine.h"

namespace gh {

// Loads assets and keeps them for the next use. T is Template, TextAsset, Texture, AudioClip or another Asset; what is
// missing or of another kind gives none.
class ContentsManager {
public:
    // A resource that is built into the client:  Load<Template>("Prefabs/ItemGlow")
    template <class T = Asset>
    static std::shared_ptr<T> Load(std::string_view path) {
        return std::static_pointer_cast<T>(LoadResource(path, typeid(T)));
    }

    // An object of a content bundle, which stays open. The bundle's path ends in "/", and the object's name is made by
    // AssetBundleManager::GetBundleObjectName.
    template <class T = Asset>
    static std::shared_ptr<T> LoadExcepted(std::string_view bundlePath, std::string_view objectName,
                                           bool caching = false) {
        return std::static_pointer_cast<T>(AssetBundleManager::LoadObject(bundlePath, objectName, typeid(T), caching));
    }

    // The same from a bundle that is needed for this object alone and is closed again.
    template <class T = Asset>
    static std::shared_ptr<T> LoadExceptedDirect(std::string_view bundlePath, std::string_view objectName,
                                                 bool caching = false) {
        return std::static_pointer_cast<T>(
            AssetBundleManager::LoadObjectDirect(bundlePath, objectName, typeid(T), caching));
    }

    static void UnloadAsset(const std::shared_ptr<const Asset>& asset);
    static void UnloadCache();
    static void UnloadUnusedAssets();

    // After the content download: opens the bundles afresh and registers the icon atlases.
    static Routine SetupBundleCache();

private:
    static std::shared_ptr<Asset> LoadResource(std::string_view path, const std::type_info& type);
};

}  // namespace gh
