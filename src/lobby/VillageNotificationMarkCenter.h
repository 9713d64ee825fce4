#pragma once

#include <cstdint>
#include <deque>
#include <string_view>

#include "engine/base/PerRun.h"
#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"

namespace gh {

class AttendanceIcon;
class GameObject;

// The marks that tell the player where something new waits in the village. Outside the village it marks nothing.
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
        WorldRaid,
    };

    static VillageNotificationMarkCenter& Instance() { return PerRun<VillageNotificationMarkCenter>(); }

    void InitUIObjects();  // A new HUD ends what was left of the last one's refresh.
    void Clear();
    void SetMarkByType(NotificationType type, int32_t value);
    void RefreshRightIcons();
    void RefreshTutorialIcons();

    // --- The attendance icon
    void SetAttendanceIconActive(bool active);
    void UpdateTime();

    // --- The refresh at each entry: one request a frame, and then their marks (VillageNotificationRefresh.cpp)
    void RefreshNotifications();
    bool ActiveNotificationQueue() const { return sending_.IsRunning(); }
    bool IsCompliteResponsePacket() const { return notificationPacketQueue.empty(); }  // All is sent.
    void UpdateWaitResponseNetwork();
    // Sets the marks of that step or request in place of the first waiting result, and then those of all others.
    void OnResponseNetwork(std::string_view name);

private:
    Routine NotificationQueuePlay();

    Ref<GameObject> uiVillageHUD, uiVillage;
    Ref<AttendanceIcon> combineAttendanceIcon;
    std::deque<std::string_view> notificationPacketQueue, notificationPacketResultQueue;  // Names of steps.
    RoutineHandle sending_;
};

}  // namespace gh
