#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

namespace gh {

class RefreshInstance;

// One-shot timers against the game server's clock. A due timer calls back at once or at the moment that its type
// names; the callback then arms it again, ends it, or leaves it answered:
//     UpdateInstance(TOWER_RESET_DAILY, midnight, OnNewDay, RefreshType::NonePopup, RefreshTimeZone::LocalTime);
class RefreshInstanceManager {
public:
    enum class RefreshState : int32_t { Idle, Wait, RequestWait, Responce, End };
    enum class RefreshType : int32_t {
        AllTime,    // at once
        SceneMove,  // at the next entry into the village
        PopupOpen,  // when the next popup opens
        NonePopup,  // when the village shows no popup
    };
    enum class RefreshTimeZone : int32_t { UtcTime, LocalTime, ServerTime };

    using RefreshInstance = gh::RefreshInstance;
    using Timer = std::shared_ptr<RefreshInstance>;
    using RefreshCallback = std::function<void(const Timer&)>;
    // Numbers and texts are ids of separate sets.
    using Id = std::variant<int32_t, std::string_view>;

    // Seconds of the game loop between two checks of a timer.
    static constexpr float DelayTime = 1;

    static constexpr std::string_view PVP_ACCOUNT_FINISH = "PVP_ACCOUNT_FINISH";
    static constexpr std::string_view BOSS_ACCOUNT_FINISH = "BOSS_ACCOUNT_FINISH";
    static constexpr std::string_view WORLD_RAID_NEXT_INIT = "WORLD_RAID_NEXT_INIT";
    static constexpr std::string_view ACHIEVEMENT_REFRESH = "ACHIEVEMENT_REFRESH";
    static constexpr std::string_view PVP_UI_TIMER = "PVP_UI_TIMER";
    static constexpr std::string_view PVP_RANKINFO_TIMER = "PVP_RANKINFO_TIMER";
    static constexpr std::string_view BOSS_RANKINFO_TIMER = "BOSS_RANKINFO_TIMER";
    static constexpr std::string_view RELEASE_MEMORY = "RELEASE_MEMORY";
    static constexpr std::string_view TOWER_RESET = "TOWER_RESET";
    static constexpr std::string_view TOWER_RESET_DAILY = "TOWER_RESET_DAILY";
    static constexpr std::string_view BLACK_MARKET_TIMER = "BLACK_MARKET_TIMER";
    static constexpr std::string_view POINT_MARKET_TIMER = "POINT_MARKET_TIMER";
    static constexpr std::string_view GUILD_BATTLE_FINISH = "GUILD_BATTLE_FINISH";
    static constexpr std::string_view COMMON_INFO_NOTI = "COMMON_INFO_NOTI";
    static constexpr std::string_view EVENT_DUNGEON_STATE = "EVENT_DUNGEON_STATE";
    static constexpr std::string_view PET_DUNGEON_STATE = "PET_DUNGEON_STATE";
    static constexpr std::string_view PACKAGE_SALE_END = "PACKAGE_SALE_END";
    static constexpr std::string_view COMBINE_ATTENDANCE = "COMBINE_ATTENDANCE";
    static constexpr std::string_view EVENT_SECRET_DUNGEON_OPEN = "EVENT_SECRET_DUNGEON_OPEN";
    static constexpr std::string_view EVENT_SECRET_DUNGEON_ENTERABLE = "EVENT_SECRET_DUNGEON_ENTERABLE";

    // Replaces a timer of that id with a new one, which is checked last.
    static void AddInstance(Id id, int64_t time, RefreshCallback callback, RefreshType type, RefreshTimeZone zone);
    // Arms the timer of that id again where it stands, or adds one.
    static void UpdateInstance(Id id, int64_t time, RefreshCallback callback, RefreshType type, RefreshTimeZone zone);
    static void Clear();
    static int64_t Now(RefreshTimeZone zone);

    static Timer GetInstance(Id id);
    static bool HaveRefreshInstance(Id id) { return GetInstance(id) != nullptr; }
    // Whether it is due and waits for its moment.
    static bool NeedRefreshInstance(Id id);
    // Answers such a timer ahead of its moment. One with a text id is only marked as answered, without its callback.
    static void RequestInstance(Id id);

    // The moment of a type has come: calls back all timers that wait for it.
    static void FlushInstance(RefreshType type);
    static bool IsFlushed(RefreshType type);

    // One tick of the game loop, in the village and in battle.
    static void UpdateManager();

    static void DebugManager() {}  // A hook for debugging; it has no effect.
};

// One timer of RefreshInstanceManager.
class RefreshInstance : public std::enable_shared_from_this<RefreshInstance> {
public:
    bool CheckTime() const;  // Whether it is due.
    void RequestAction();    // When it is due, calls back or begins to wait for its moment.
    void EndAction();        // Its next check removes it.

    int32_t nID = 0;
    std::string strID;
    int64_t nRefreshTime = 0;  // on the clock of nTimeZone
    RefreshInstanceManager::RefreshTimeZone nTimeZone{};
    RefreshInstanceManager::RefreshState nState{};
    RefreshInstanceManager::RefreshType nType{};
    RefreshInstanceManager::RefreshCallback callback;
    float checkDelayTimer = 0;
};

}  // namespace gh
