// The arena, with its defence parties and rule events.

#include "features/arena/ArenaDefence.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPUserRewardState.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/events/requests/QFReqCommonInfoNoti.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"

namespace gh::ServerErrors {
namespace {

using RuleEventType = ArenaInfo::RuleEventType;

// --- A player without a defence party

void DefendWithRepresentative() {
    const ArenaDefence::Parties before = ArenaDefence::Copy();
    ArenaDefence::LetRepresentativeStandIn();
    ArenaDefence::Save(before);
}

// --- Rule events

Step TellIfDefenceBreaks(RuleEventType rule) {
    return [rule] {
        if (ArenaDefence::Breaks(rule)) Game::Instance()->StartRoutine(QFReqPVPUserState::PVPEventProcess(rule));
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
        .On(FAILURE_BATTLE_PVP_EMPTY_PVP_DEF_PARTY, If(ArenaDefence::IsEmpty, DefendWithRepresentative))
        .On(FAILURE_BATTLE_PVP_EVENT_MYTHOLOGY_INVALID, CheckDefence(RuleEventType::GodUnitLimit))
        .On(FAILURE_BATTLE_PVP_EVENT_UNIT_BAN_INVALID, CheckDefence(RuleEventType::BanUnit))
        .On(FAILURE_BATTLE_PVP_EVENT_RARITY_BAN_INVALID, CheckDefence(RuleEventType::QualityLimit))
        .Otherwise(Nothing);

    const Step staleStanding = MarkStale<RankData>(RankData::SubDB::State);
    const Step staleOpponents = MarkStale<RankData>(RankData::SubDB::MatchingList);
    policy.afterDialog
        .For({"QFReqPVPUserState", "QFReqPVPMatchLogList", "QFReqPVPMatchUserList", "QFReqPVPRankStateFriend"})
        .Always(Close(ARENA_UI_POPUP_STATE));
    policy.afterDialog.For("QFReqRankRewardPVP").Always(Close(ARENA_UI_POPUP_STATE), [] {
        RankData::Instance().ForgoReward();
    });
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
