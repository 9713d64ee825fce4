#include "engine/assets/Resources.h"

#include <string>
#include <utility>

#include "engine/assets/AssetLibrary.h"
#include "engine/base/Folders.h"
#include "engine/base/Missing.h"
#include "engine/base/PerRun.h"

namespace gh::Resources {
namespace {

constexpr std::pair<std::string_view, std::string_view> kFolders[] = {
    {"Prefabs/", "ui/"},
    {"Scenes/", "scenes/"},
    {"Texts/", "texts/"},
    {"GameData/", "gamedata/"},
};

struct BuiltIn : AssetLibrary {
    BuiltIn() : AssetLibrary(std::make_unique<DiskFiles>(Folders::Get().content)) {}
};

std::string ContentPath(std::string_view path) {
    for (const auto& [prefix, folder] : kFolders) {
        if (path.starts_with(prefix)) return std::string(folder).append(path.substr(prefix.size()));
    }
    return std::string("resources/").append(path);
}

}  // namespace

std::shared_ptr<Asset> Load(std::string_view path, const std::type_info& type, IfMissing ifMissing) {
    auto asset = PerRun<BuiltIn>().Load(ContentPath(path), type);
    if (!asset && ifMissing == IfMissing::Note) Missing::Note("resources", path);
    return asset;
}

void Provide(std::string_view path, std::shared_ptr<Asset> asset) {
    PerRun<BuiltIn>().Provide(ContentPath(path), std::move(asset));
}

void Unload(const Asset& asset) {
    PerRun<BuiltIn>().Unload(asset);
}

void UnloadUnused() {
    PerRun<BuiltIn>().UnloadUnused();
}

}  // namespace gh::Resources
