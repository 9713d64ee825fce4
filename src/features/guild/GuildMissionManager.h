#pragma once

#include <cstdint>
#include <memory>
#include <variant>
#include <vector>

#include "engine/base/Pending.h"
#include "features/guild/GuildMissionTypes.h"

namespace gh {

class QFElementSO;
class QFEquipmentInstance;
class QFJewelInstance;
class QFUnitInstance;

// Follows the player's progress in the guild missions.
class GuildMissionManager {
public:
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

    // What every feature calls when the player has done something that a mission may ask for:
    //     ReportDeed(MISSION_TYPE::GET_HERO, {*hero, {MENU_INDEX, MENU_INDEX_VALUE::HERO_EVOLVE}});
    // The order of the details matters. A deed without any counts as the number 0.
    static void ReportDeed(QFGuild::MISSION_TYPE mission,
                           ConditionValues details = {{QFGuild::CONDITION_TYPE::NONE, 0}}) {
        CheckMission(mission, details);
    }
    static void CheckMission(QFGuild::MISSION_TYPE type, ConditionValues& list) {
        Pending("GuildMissionManager::CheckMission", type, list);
    }

    // For missions that ask for several in a row.
    static void ClearMissionInfoInstance(QFGuild::MISSION_TYPE type) {
        Pending("GuildMissionManager::ClearMissionInfoInstance", type);
    }

    static void RequestCompletedMission() { Pending("GuildMissionManager::RequestCompletedMission"); }
    static void GuildNoticeChatBroadcast() { Pending("GuildMissionManager::GuildNoticeChatBroadcast"); }
    static void SetSendToCompleted() { Pending("GuildMissionManager::SetSendToCompleted"); }
};

}  // namespace gh
