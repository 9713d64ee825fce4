#include "features/arena/ArenaInfo.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "features/arena/RankData.h"
#include "features/parties/PartySet.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"

namespace gh {

bool ArenaInfo::ArenaEvent::IsCurrentEvent() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return rule_event_start_time <= now && now <= rule_event_end_time;
}

bool ArenaInfo::IsRuleEventTime() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return current_rule_event_start_time <= now && now <= current_rule_event_end_time;
}

int32_t ArenaInfo::LimitGodUnitCount() const {
    if (IsInForce(RuleEventType::GodUnitLimit)) return std::max(currentLimitGodCount, 0);
    const int32_t attackParty = PartySet::IdOf(PartySet::ServerParty::Type::Arena_Attack);
    const PartySettingCondition* row = Game::RSC().party_setting_condition->tDic.Find(attackParty);
    return row ? std::max(row->limit_mythology_unit, 0) : 1;
}

void ArenaInfo::InitLimitRule() {
    *this = {.arena_refresh_list_expire_time = arena_refresh_list_expire_time};
}

void ArenaInfo::SetCurrentEvent() {
    for (const auto& entry : ArenaEventDic) {
        const ArenaEvent& event = entry.Value;
        if (!event.IsCurrentEvent()) continue;
        current_event_type = event.event_type;
        current_rule_event_start_time = event.rule_event_start_time;
        current_rule_event_end_time = event.rule_event_end_time;
        currentLimitGodCount = event.limitGodCount;
        currentBanUnitList = event.banUnitList;
        currentQualityLimitList = event.qualityLimitList;
        return;
    }
}

bool ArenaInfo::IsArenaOpen() {
    return TutorialManager::IsStartLevelReached(TutorialType::Arena);
}

bool ArenaInfo::IsArenaPlayable() {
    return RankData::IsPlayable();
}

}  // namespace gh
