#pragma once

#include <cstdint>

#include "data/schema/GuildRows.h"
#include "features/guild/GuildMissionManager.h"

namespace gh {

// One condition of a guild mission, and how far the player has met it.
class ConditionInfoInstance {
public:
    explicit ConditionInfoInstance(const GuildMissionConditionInfo& row) : conditionInfo(row) {}

    const GuildMissionConditionInfo& conditionInfo;
    int64_t continue_value = 0;  // What has added up, if the condition asks for a sum.
    QFGuild::CONDITION_STATE condition_state = QFGuild::CONDITION_STATE::READY;

    bool IsCompleted() const { return condition_state == QFGuild::CONDITION_STATE::DONE; }
    bool IsProgrss() const { return condition_state == QFGuild::CONDITION_STATE::PROGRESS; }

    bool IsSum() const {
        return QFGuild::CONDITION_ACTION{conditionInfo.condition_action} == QFGuild::CONDITION_ACTION::ACC;
    }
    bool IsOfNumber() const {
        return QFGuild::CONDITION_CATEGORY{conditionInfo.condition_category} ==
               QFGuild::CONDITION_CATEGORY::SIMPLE_CONDITION;
    }

    bool Concerns(const GuildMissionManager::ConditionValue& value) const;
    void DoCondition(const GuildMissionManager::ConditionValue& value);  // Once met, it stays so until it is cleared.
    void ClearCondition();

private:
    void CheckCondition(int32_t number);
};

}  // namespace gh
