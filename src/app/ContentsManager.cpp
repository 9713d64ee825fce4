#include "app/ContentsManager.h"

#include <unordered_set>

#include "engine/assets/Resources.h"
#include "engine/base/PerRun.h"
#include "features/pets/PetManagePopupState.h"

namespace gh {
namespace {

// The engine gives the same object for a path for as long as somebody holds it; this is that somebody.
struct Cache {
    std::unordered_set<std::shared_ptr<const Asset>> resources;
};

}  // namespace

std::shared_ptr<Asset> ContentsManager::LoadResource(std::string_view path, const std::type_info& type) {
    auto asset = Resources::Load(path, type);
    if (asset) PerRun<Cache>().resources.insert(asset);
    return asset;
}

void ContentsManager::UnloadAsset(const std::shared_ptr<const Asset>& asset) {
    if (!asset) return;
    Resources::Unload(*asset);
    AssetBundleManager::Forget(*asset);
    PerRun<Cache>().resources.erase(asset);
}

void ContentsManager::UnloadCache() {
    PerRun<Cache>().resources.clear();
}

void ContentsManager::UnloadUnusedAssets() {
    Resources::UnloadUnused();
    PetManagePopupState::createPetCount = 0;
}

}  // namespace gh
