#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The marks that tell the player where something new waits in the village.
class VillageNotificationMarkCenter {
public:
    enum class NotificationType : int32_t {
        Notification,
        PostBox,
        Friend,
        Achievement,
        BlackMarket,
        SummonHouse,
        PointMarket,
        Explore,
        GameCenter,
        EventNotice,
        Shop,
        BlackmarketTutorial,
        PointmarketTutorial,
        ArtifactTutorial,
        HardModeTutorial,
        ForcedTutorial,
        PackageCollection,
        Guild_Reward,
        GuildBattle,
        Arena,
        WorldBoss,
        SecretDungeon,
        PetManage,
        GameGuideIcon,
        MisionnCollection,
        PetEvent,
        Card,
        CardTutorial,
        WorldRaid
    };

    static VillageNotificationMarkCenter& Instance() { return PerRun<VillageNotificationMarkCenter>(); }

    void SetMarkByType(NotificationType type, int32_t value) {
        Pending("VillageNotificationMarkCenter::SetMarkByType", type, value);
    }
    void UpdateTime() { Pending("VillageNotificationMarkCenter::UpdateTime"); }
};

}  // namespace gh
