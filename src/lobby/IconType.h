#pragma once

#include <cstdint>

namespace gh {

// The icons at the sides of the village.
enum class IconType : int32_t {
    WorldBoss = 1,
    SecretDungeon,
    InApp1,
    Notice,
    PostBox,
    Artifact,
    GameCenter,
    Arena,
    EventNotice,
    BlackmarketTutorial,
    PointmarketTutorial,
    ArtifactTutorial,
    HardModeTutorial,
    ForcedTutorial,
    Package,
    PackageCollection,
    GuildBattle,
    Cafe,
    Forum,
    GameGuide,
    MissionCollection,
    LevelUpReward,
    CardMakerTutorial,
    WorldRaid,
};

}  // namespace gh
