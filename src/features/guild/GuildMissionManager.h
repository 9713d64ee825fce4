#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "features/guild/GuildMissionTypes.h"

namespace gh {

class AtLogout;
class QFElementSO;
class QFEquipmentInstance;
class QFJewelInstance;
class QFUnitInstance;

// Follows the player's progress in the guild missions.
class GuildMissionManager {
public:
    static constexpr int32_t mission_count = 25, mission_line_count = 12;

    // One detail of a deed: a number, or the hero, the jewel or the piece of equipment that it is about.
    struct ConditionValue {
        template <class Number>
        ConditionValue(QFGuild::CONDITION_TYPE type, Number number)
            : condition_category(QFGuild::CONDITION_CATEGORY::SIMPLE_CONDITION),
              condition_type(type),
              condition_obj(static_cast<int32_t>(number)) {}
        ConditionValue(QFUnitInstance& hero);
        ConditionValue(QFJewelInstance& jewel);
        ConditionValue(QFEquipmentInstance& piece);

        QFGuild::CONDITION_CATEGORY condition_category;
        QFGuild::CONDITION_TYPE condition_type{};
        std::variant<int32_t, std::shared_ptr<QFElementSO>> condition_obj;
    };
    using ConditionValues = std::vector<ConditionValue>;

    // --- For the features

    // What every feature calls when the player has done something that a mission may ask for:
    //     ReportDeed(MISSION_TYPE::GET_HERO, {*hero, {MENU_INDEX, MENU_INDEX_VALUE::HERO_EVOLVE}});
    // The order of the details matters. A deed without any counts as the number 0.
    static void ReportDeed(QFGuild::MISSION_TYPE mission,
                           ConditionValues details = {{QFGuild::CONDITION_TYPE::NONE, 0}}) {
        if (heard) heard->push_back({mission, details});
        CheckMission(mission, std::move(details));
    }
    using Deeds = std::vector<std::pair<QFGuild::MISSION_TYPE, ConditionValues>>;
    static inline Deeds* heard = nullptr;  // Where tests collect what is reported.
    static void CheckMission(QFGuild::MISSION_TYPE type, ConditionValues list);

    // For missions that ask for several in a row.
    static void ClearMissionInfoInstance(QFGuild::MISSION_TYPE type);

    // --- What the player has met, on its way to the server

    static void RequestCompletedMission();  // On each tick.

    // A deed that came after the period's end counts for the next one, once its missions are known.
    static bool IsDeedHeld() { return saveCheckMission.has_value(); }
    static void LoadCheckMission();
    static void ClearSaveCheckMissionList() { saveCheckMission.reset(); }

    // --- What the player is told

    struct MissionRewardBannerInfo {
        std::string missionTitle;
        int32_t missionIndex = -1;  // Of a mission that is completed.
    };
    static std::deque<MissionRewardBannerInfo> guildMissionBannerQue;  // For the banners that tell what has happened.

    static void GuildNoticeChatBroadcast();  // On each tick: now and then the chat recalls the notice and a mission.

private:
    struct SaveCheckMission {
        QFGuild::MISSION_TYPE mission_type;
        ConditionValues value_list;
        int64_t check_time, next_time;
    };
    static std::optional<SaveCheckMission> saveCheckMission;

    static void SetSendToCompleted();  // After a refusal, so that they are told again.
    static void DoMissions(QFGuild::MISSION_TYPE type, const ConditionValues& list);
    static void NoticeGuildNoticeCheck(int64_t now);
    static void NoticeMissionCheck(int64_t now);
    static int64_t NoticeGuildNoticeCheckTime, NoticeMissionCheckTime;  // When the next is due; 0 outside a guild.
    static const AtLogout forget_;
};

}  // namespace gh
