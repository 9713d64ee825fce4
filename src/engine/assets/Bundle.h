#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/assets/Asset.h"
#include "engine/codes/Bytes.h"
#include "engine/scene/Routine.h"

namespace gh {

class AssetLibrary;

// An asset that arrives in the next frame:  co_await request.Done();  then  request.Get<Template>()
class AssetRequest {
public:
    explicit AssetRequest(std::shared_ptr<Asset> asset);

    bool IsDone() const;
    auto Done() const {
        return Until([request = *this] { return request.IsDone(); });
    }
    // None until it is done, and when the bundle lacks it.
    template <class T = Asset>
    std::shared_ptr<T> Get() const {
        return IsDone() ? std::dynamic_pointer_cast<T>(asset_) : nullptr;
    }

private:
    std::shared_ptr<Asset> asset_;
    int64_t askedInFrame_;
};

// Downloaded content: a folder of content files (content/README.md) packed into one.
class Bundle {
public:
    explicit Bundle(std::unique_ptr<AssetLibrary> library);
    ~Bundle();

    // All files below the folder, each named by the prefix and its path from there.
    static Bytes Pack(const std::filesystem::path& folder, std::string_view namePrefix);

    // None when the file is missing, or is damaged or no bundle, which is logged.
    static std::shared_ptr<Bundle> FromFile(const std::filesystem::path& file);
    static std::shared_ptr<Bundle> FromMemory(ByteView packed);
    // What the packed folder would give, for a run without downloads. None when there is no such folder.
    static std::shared_ptr<Bundle> FromFolder(const std::filesystem::path& folder, std::string_view namePrefix);

    // A name is a full path in any case of letters, and may end in any extension. The same object at every load; none
    // when the bundle lacks it. The types are those of Resources.h.
    std::shared_ptr<Asset> Load(std::string_view name, const std::type_info& type);
    template <class T>
    std::shared_ptr<T> Load(std::string_view name) {
        return std::static_pointer_cast<T>(Load(name, typeid(T)));
    }
    AssetRequest LoadAsync(std::string_view name, const std::type_info& type);

    // Frees the bundle's memory; later loads give none. What was loaded lives for as long as somebody holds it.
    void Unload();

private:
    std::unique_ptr<AssetLibrary> library_;
};

}  // namespace gh
