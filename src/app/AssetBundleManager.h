#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/assets/Asset.h"
#include "engine/scene/Routine.h"

namespace gh {

// The content bundles. A bundle's path ends in "/" and names a folder of content/bundles/. That folder is read in place
// until UseDownloadedBundles is called, so tests and tools need no download.
class AssetBundleManager {
public:
    enum BUNDLE_OBJECT_TYPE { PREFAB, ANIM, TXT, CSV, MATERIAL, DYNAMICFONT, WAV, TEXTURE };
    using Callback = std::function<void(std::shared_ptr<Asset>)>;

    // --- Where bundles come from

    static void UseDownloadedBundles(std::filesystem::path folder);
    static std::string FileNameOf(std::string_view bundlePath);    // "Audios/SE/" gives "audios.se.bundle".
    static std::string NamePrefixOf(std::string_view bundlePath);  // For Bundle::Pack.
    // With downloaded bundles, the name gets the extension of its type.
    static std::string GetBundleObjectName(std::string_view name, BUNDLE_OBJECT_TYPE type);

    // --- Open bundles. What was loaded from one lives on when it is closed, for as long as somebody holds it.

    static bool Open(std::string_view bundlePath);  // Answers whether there is such a bundle.
    static bool IsOpen(std::string_view bundlePath);
    static void Close(std::string_view bundlePath);
    static void CloseAll();

    // --- Objects. With `caching` one is kept at hand until its bundle is closed or it is forgotten.

    // Opens the bundle when need be, and leaves it open. None when the bundle or the object is missing.
    static std::shared_ptr<Asset> LoadObject(std::string_view bundlePath, std::string_view objectName,
                                             const std::type_info& type, bool caching);
    // The same without leaving it open.
    static std::shared_ptr<Asset> LoadObjectDirect(std::string_view bundlePath, std::string_view objectName,
                                                   const std::type_info& type, bool caching);
    static void Forget(const Asset& asset);

    // These hand the object, or none, to the callback in a later frame; a cached one at once. When there is no such
    // bundle, the first ends without calling back and the second raises an error.
    static Routine LoadObjectAsync(std::string bundlePath, std::string objectName, const std::type_info& type,
                                   bool caching, Callback callback);
    static Routine LoadObjectDirectAsync(std::string bundlePath, std::string objectName, const std::type_info& type,
                                         Callback callback);
};

}  // namespace gh
