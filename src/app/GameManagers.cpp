// What Game holds for the features.

#include <array>

#include "app/AtLogout.h"
#include "app/CachingListIndexableAssetBundle.h"
#include "app/Game.h"
#include "battle/setup/BattleEnemy.h"
#include "engine/base/PerRun.h"
#include "features/cards/CardMakeDB.h"
#include "features/collection/CollectionManager.h"
#include "features/costumes/CostumeManager.h"
#include "features/events/AttendanceDB.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/guides/GameGuideDB.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/TicketSummonManager.h"
#include "features/pets/QFPetManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/shop/PointMarketInfoList.h"
#include "features/shop/ShopManager.h"
#include "features/worldraid/WorldRaidManager.h"
#include "net/BackwardCompatibility.h"
#include "ui/TextTable.h"

namespace gh {
namespace {

// What the run has more than one of, or what others may have too.
struct Holdings {
    ArtifactInfo artifact;
    std::array<BattleEnemy, Game::BattleEnemyMax> battleWaves;
    std::array<BattleEnemy, 9> towerWaves;
    TextTable bossNames;
    CachingListIndexableAssetBundle unitCache{"Prefabs/HeroGroup/", 40};
    CachingListIndexableAssetBundle mapCache{"Prefabs/MapSet/", 3};
    CachingListIndexableAssetBundle petCache{"Prefabs/PetGroup/", 12};
};

template <auto manager>
void Clear() {
    manager().Clear();
}

const AtLogout registered(Clear<Game::petManager>, Clear<Game::costumeManager>, Clear<Game::attendanceDB>,
                          Clear<Game::cardMakeDB>, Clear<Game::worldRaidManager>, Clear<Game::advancesConditionDB>,
                          Clear<Game::collectionManager>, Clear<Game::artifact>, Clear<Game::tutorialInstanceDic>,
                          Clear<Game::guidequestInstanceDic>, Clear<Game::beginnerguideInstanceDic>);

}  // namespace

QFPetManager& Game::petManager() {
    return PerRun<QFPetManager>();
}

CostumeManager& Game::costumeManager() {
    return PerRun<CostumeManager>();
}

CollectionManager& Game::collectionManager() {
    return PerRun<CollectionManager>();
}

AttendanceDB& Game::attendanceDB() {
    return PerRun<AttendanceDB>();
}

CardMakeDB& Game::cardMakeDB() {
    return PerRun<CardMakeDB>();
}

GameGuideDB& Game::gameGuideDB() {
    return PerRun<GameGuideDB>();
}

WorldRaidManager& Game::worldRaidManager() {
    return PerRun<WorldRaidManager>();
}

AdvancesConditionDB& Game::advancesConditionDB() {
    return PerRun<AdvancesConditionDB>();
}

ArtifactInfo& Game::artifact() {
    return PerRun<Holdings>().artifact;
}

StoreHouseInfoList& Game::storeHouseInfoList() {
    return PerRun<StoreHouseInfoList>();
}

TicketSummonManager& Game::ticketSummonManager() {
    return PerRun<TicketSummonManager>();
}

ShopManager& Game::shopManager() {
    return PerRun<ShopManager>();
}

BalckMarketInfoList& Game::balckMarketInfoList() {
    return PerRun<BalckMarketInfoList>();
}

PointMarketInfoList& Game::pointMarketInfoList() {
    return PerRun<PointMarketInfoList>();
}

BackwardCompatibility& Game::backwardCompatibility() {
    return PerRun<BackwardCompatibility>();
}

Game::RecordsById<AchievementInstance>& Game::achievementInstanceDic() {
    return PerRun<RecordsById<AchievementInstance>>();
}

Game::RecordsById<TutorialInstance>& Game::tutorialInstanceDic() {
    return PerRun<RecordsById<TutorialInstance>>();
}

Game::RecordsById<GuideQuestInstance>& Game::guidequestInstanceDic() {
    return PerRun<RecordsById<GuideQuestInstance>>();
}

Game::RecordsById<BeginnerGuideInstance>& Game::beginnerguideInstanceDic() {
    return PerRun<RecordsById<BeginnerGuideInstance>>();
}

std::span<BattleEnemy> Game::BEnemy() {
    return PerRun<Holdings>().battleWaves;
}

std::span<BattleEnemy> Game::TOTEnemy() {
    return PerRun<Holdings>().towerWaves;
}

TextTable& Game::m_bossNameTable() {
    return PerRun<Holdings>().bossNames;
}

CachingListIndexableAssetBundle& Game::unitCache() {
    return PerRun<Holdings>().unitCache;
}

CachingListIndexableAssetBundle& Game::mapCache() {
    return PerRun<Holdings>().mapCache;
}

CachingListIndexableAssetBundle& Game::petCache() {
    return PerRun<Holdings>().petCache;
}

}  // namespace gh
