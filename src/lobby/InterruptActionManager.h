#pragma once

#include <cstdint>
#include <functional>

namespace gh {

// The popups and notices that wait for a quiet moment in the village or on the world map.
class InterruptActionManager {
public:
    enum class QueueType { OnVillage, OnWorldmap };
    // When an action of the village's queue may run.
    enum class ShowType {
        FirstLogin,
        FirstLoginAllowOverlap,
        VisitVillage,
        FirstNormalDungeonClear,
        FirstOnVillageAfterLevelUp,
        FirstOnVillageToday
    };
    using enum QueueType;
    using enum ShowType;
    using Action = std::function<void(int32_t argument)>;

    static bool IsFirstLogin;
    // Whoever comes home from a battle is greeted once, and then left to what they came for.
    static bool mayGreet;
    static void NoteGreeting();

    static void Init() { CleanQueue(); }
    // The smallest priority runs first. For FirstOnVillageToday the argument is the id under which the day is noted.
    static void EnqueueAction(QueueType queue, ShowType show, int32_t priority, Action action, int32_t argument = 0);
    static void UpdateManager();                   // Every frame: at most one action of each queue.
    static int32_t GetActionCount(ShowType show);  // In the village's queue.
    static void CleanQueue(QueueType queue);
    static void CleanQueue();

    static void ExcuteManagerVisitShop();  // Chooses the package that the shop features today.
};

}  // namespace gh
