#include "app/ContentsManager.h"

#include <unordered_set>

#include "engine/assets/Resources.h"
#include "engine/base/PerRun.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "net/QFServerManager.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

// The engine gives the same object for a path for as long as somebody holds it; this is that somebody.
struct HeldResources {
    std::unordered_set<std::shared_ptr<const Asset>> resources;
};

struct IconAtlas {
    ZORIconCreater::ZOR_TYPE type;
    std::string_view folder;
    std::string_view regionalFolder = {};
};

constexpr IconAtlas kIconAtlases[] = {
    {ZORIconCreater::BUFF_ICON, "Prefabs/BuffIcons/"},
    {ZORIconCreater::EQUIPMENT, "Prefabs/EquipmentSprites/"},
    {ZORIconCreater::HERO_BUST, "Prefabs/HeroBustIcons/"},
    {ZORIconCreater::HERO_HARD_BUST, "Prefabs/HeroHardBustIcons/"},
    {ZORIconCreater::HERO, "Prefabs/HeroEmblems/"},
    {ZORIconCreater::HERO2, "Prefabs/HeroEmblems2/"},
    {ZORIconCreater::JEWEL, "Prefabs/jewelSprites/"},
    {ZORIconCreater::RANGE_ICON, "Prefabs/RangeIcon/"},
    {ZORIconCreater::SKILL, "Prefabs/SkillIconSprites/"},
    {ZORIconCreater::SKILL2, "Prefabs/SkillIconSprites2/"},
    {ZORIconCreater::GUILD_MARK_ICON, "Prefabs/GuildEmblems/"},
    {ZORIconCreater::ARTIFACT_ICON, "Prefabs/ArtifactIcons/"},
    {ZORIconCreater::EXPLORE_IMAGE, "Prefabs/ExploreStageIcons/"},
    {ZORIconCreater::PET, "Prefabs/PetIcons/"},
    {ZORIconCreater::YEAR_2_ANNIVERSARY, "Prefabs/2yearEvent/"},
    {ZORIconCreater::RUNE, "Prefabs/Rune/"},
    {ZORIconCreater::HERO_ADVANCES, "Prefabs/HeroAdvences/"},
    {ZORIconCreater::CARD, "Prefabs/Card/"},
    {ZORIconCreater::ACHIEVEMENT, "Prefabs/AchievementIcons/", "Prefabs/AchievementIcons_vorad/"},
    {ZORIconCreater::SUMMON_SCROLL, "Prefabs/SummonScrollSprites/", "Prefabs/SummonScrollSprites_vorad/"},
    {ZORIconCreater::BOOSTER_ICON, "Prefabs/BoosterSprites/", "Prefabs/BoosterSprites_vorad/"},
    {ZORIconCreater::SHOP_ICON, "Prefabs/ShopItems/", "Prefabs/ShopItems_vorad/"},
    {ZORIconCreater::BEGINNER_QUEST, "Prefabs/BeginnerQuestIcons/", "Prefabs/BeginnerQuestIcons_vorad/"},
};

}  // namespace

std::shared_ptr<Asset> ContentsManager::LoadResource(std::string_view path, const std::type_info& type) {
    auto asset = Resources::Load(path, type);
    if (asset) PerRun<HeldResources>().resources.insert(asset);
    return asset;
}

void ContentsManager::UnloadAsset(const std::shared_ptr<const Asset>& asset) {
    if (!asset) return;
    Resources::Unload(*asset);
    AssetBundleManager::Forget(*asset);
    PerRun<HeldResources>().resources.erase(asset);
}

void ContentsManager::UnloadCache() {
    PerRun<HeldResources>().resources.clear();
}

void ContentsManager::UnloadUnusedAssets() {
    Resources::UnloadUnused();
    PetManagePopupState::createPetCount = 0;
}

// Each bundle is opened again at its first use.
Routine ContentsManager::SetupBundleCache() {
    AssetBundleManager::CloseAll();
    ZORIconCreater::ClearZORInfo();
    for (const IconAtlas& atlas : kIconAtlases) {
        const bool isRegional = !atlas.regionalFolder.empty() && QFServerManager::IsChinaServerAndLanguage();
        const std::string_view folder = isRegional ? atlas.regionalFolder : atlas.folder;
        co_await ZORIconCreater::AddZORInfo(atlas.type, std::string(folder));
        AssetBundleManager::Close(folder);
    }
}

}  // namespace gh
