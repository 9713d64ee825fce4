// The arena, with its defence parties and rule events.

#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/arena/ArenaInfo.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPUserRewardState.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/events/requests/QFReqCommonInfoNoti.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/Party.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySet.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"

namespace gh::ServerErrors {
namespace {

using RuleEventType = ArenaInfo::RuleEventType;
using PartyType = PartySet::ServerParty::Type;

PartySet& Parties() {
    return PartyDB::Instance().partySet;
}

const Party& FirstDefence() {
    return Parties().GetPartyByPartyType(PartyType::Arena_Defence1);
}

// --- A player without a defence party

bool HasNoDefenders() {
    return FirstDefence().MemberCount() == 0;
}

QFNetResultPtr DefendWithRepresentative(const ServerError& /*error*/) {
    const auto hero = UnitManager::GetRepresentUnit();
    std::vector<const Party*> defence;
    for (const PartyType type : {PartyType::Arena_Defence1, PartyType::Arena_Defence2, PartyType::Arena_Defence3}) {
        Party& party = Parties().GetPartyByPartyType(type);
        if (hero) party.partySlotList.at(0).unit_id = hero->id;
        defence.push_back(&party);
    }
    return QFNetwork::RequestPacket<QFReqPartyListSetting>(defence);
}

void KeepParties() {
    Parties().BackupToPreviousPartyList();
}

void RestoreParties() {
    Parties().RollBackToPreviousPartyList();
}

// --- Rule events

// The limit on mythic heroes holds between the events too. A party that the other rules have emptied breaks them.
bool DefenceBreaks(RuleEventType rule) {
    const ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    const bool isEventTime = arena.IsRuleEventTime();
    const bool isItsEvent = isEventTime && arena.current_event_type == rule;
    if (rule == RuleEventType::GodUnitLimit)
        return (isItsEvent || !isEventTime) && FirstDefence().IsContainLimitRuleUnit(rule);
    return isItsEvent && (FirstDefence().IsContainLimitRuleUnit(rule) || HasNoDefenders());
}

Step TellIfDefenceBreaks(RuleEventType rule) {
    return [rule] {
        if (DefenceBreaks(rule)) Game::Instance()->StartRoutine(QFReqPVPUserState::PVPEventProcess(rule));
    };
}

// The server knows of a rule event that the client has not heard of.
Step LearnEventThen(auto... steps) {
    return Send<QFReqCommonInfoNoti>().OnSuccess(steps...);
}

Step CheckDefence(RuleEventType rule) {
    return LearnEventThen(Send<QFReqPVPUserRewardState>().OnSuccess(TellIfDefenceBreaks(rule)));
}

}  // namespace

void AddArenaRules(ErrorPolicy& policy) {
    policy.requests.For("QFReqPVPUserState")
        .On(FAILURE_BATTLE_PVP_EMPTY_PVP_DEF_PARTY,
            If(HasNoDefenders,
               Do(KeepParties, Sending(DefendWithRepresentative).OnSuccess(KeepParties).OnFailure(RestoreParties))))
        .On(FAILURE_BATTLE_PVP_EVENT_MYTHOLOGY_INVALID, CheckDefence(RuleEventType::GodUnitLimit))
        .On(FAILURE_BATTLE_PVP_EVENT_UNIT_BAN_INVALID, CheckDefence(RuleEventType::BanUnit))
        .On(FAILURE_BATTLE_PVP_EVENT_RARITY_BAN_INVALID, CheckDefence(RuleEventType::QualityLimit))
        .Otherwise(Nothing);

    const Step staleStanding = MarkStale<RankData>(RankData::SubDB::State);
    const Step staleOpponents = MarkStale<RankData>(RankData::SubDB::MatchingList);
    policy.afterDialog
        .For({"QFReqPVPUserState", "QFReqPVPMatchLogList", "QFReqPVPMatchUserList", "QFReqPVPRankStateFriend",
              "QFReqRankRewardPVP"})
        .Always(Close(ARENA_UI_POPUP_STATE));
    policy.afterDialog.For({"QFReqCommonPVPRankInfo", "QFReqOpenPVPUserInfo"})
        .Always(Close(ARENA_UI_POPUP_STATE), staleOpponents);
    policy.afterDialog.For("QFReqBattleStartPVP")
        .On({FAILURE_BATTLE_PVP_NOT_EXIST_MATCH_USER, FAILURE_BATTLE_PVP_NOT_EXIST_MATCH_USER_AFTER_CALCULATE,
             FAILURE_BATTLE_PVP_ALREADY_FINISHED},
            staleStanding, staleOpponents, CloseTopPopup)
        .On(FAILURE_UNIT_PARTY_MYTHOLOGY_COUNT_OVER, staleStanding, CloseTopPopup)
        .On(FAILURE_BATTLE_PVP_EVENT_UNIT_BAN_INVALID,
            LearnEventThen(TellIfDefenceBreaks(RuleEventType::BanUnit), staleStanding, CloseTopPopup))
        .On(FAILURE_BATTLE_PVP_EVENT_RARITY_BAN_INVALID,
            LearnEventThen(TellIfDefenceBreaks(RuleEventType::QualityLimit), staleStanding, CloseTopPopup))
        .On({FAILURE_BATTLE_PVP_EVENT_MYTHOLOGY_INVALID_ENEMY, FAILURE_BATTLE_PVP_EVENT_UNIT_BAN_INVALID_ENEMY,
             FAILURE_BATTLE_PVP_EVENT_RARITY_BAN_INVALID_ENEMY},
            LearnEventThen(staleStanding, staleOpponents, CloseTopPopup));
}

}  // namespace gh::ServerErrors
