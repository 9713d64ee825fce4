#include "engine/assets/Bundle.h"

#include "engine/assets/AssetLibrary.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

template <class Read>
std::shared_ptr<Bundle> Open(std::string_view source, Read read) {
    std::shared_ptr<Bundle> bundle;
    Guarded(source, [&] {
        bundle = std::make_shared<Bundle>(std::make_unique<AssetLibrary>(std::make_unique<PackedFiles>(read())));
    });
    return bundle;
}

}  // namespace

AssetRequest::AssetRequest(std::shared_ptr<Asset> asset)
    : asset_(std::move(asset)), askedInFrame_(Time::FrameCount()) {}

bool AssetRequest::IsDone() const {
    return Time::FrameCount() > askedInFrame_;
}

Bundle::Bundle(std::unique_ptr<AssetLibrary> library) : library_(std::move(library)) {}

Bundle::~Bundle() = default;

Bytes Bundle::Pack(const std::filesystem::path& folder, std::string_view namePrefix) {
    return PackedFiles::OfFolder(folder, namePrefix).Pack();
}

std::shared_ptr<Bundle> Bundle::FromFile(const std::filesystem::path& file) {
    if (!Files::Exists(file)) return nullptr;
    return Open(file.filename().string(), [&] { return PackedFiles::Unpack(Files::Read(file).value_or(Bytes())); });
}

std::shared_ptr<Bundle> Bundle::FromMemory(ByteView packed) {
    return Open("a bundle", [&] { return PackedFiles::Unpack(packed); });
}

std::shared_ptr<Bundle> Bundle::FromFolder(const std::filesystem::path& folder, std::string_view namePrefix) {
    if (std::error_code unreadable; !is_directory(folder, unreadable)) return nullptr;
    return Open(namePrefix, [&] { return PackedFiles::OfFolder(folder, namePrefix); });
}

// Names have dots of their own, so the whole name is tried before its end is taken for an extension.
std::shared_ptr<Asset> Bundle::Load(std::string_view name, const std::type_info& type) {
    if (!library_) return nullptr;
    const std::string path = Strings::ToLower(name);
    if (auto asset = library_->Load(path, type)) return asset;
    const size_t dot = path.find_last_of("./");
    return dot != std::string::npos && path[dot] == '.' ? library_->Load(path.substr(0, dot), type) : nullptr;
}

AssetRequest Bundle::LoadAsync(std::string_view name, const std::type_info& type) {
    return AssetRequest(Load(name, type));
}

void Bundle::Unload() {
    library_ = nullptr;
}

}  // namespace gh
