#include "features/arena/requests/QFReqPVPUserState.h"

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/arena/ArenaDefence.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPUserRewardState.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/arena/screens/ArenaWinBonusPopupState.h"
#include "features/guild/GuildMissionManager.h"
#include "features/social/SocialInfo.h"
#include "features/social/UserDB.h"
#include "net/replies/GoodsState.h"
#include "net/replies/SmallStates.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

void ReadPlayer(JSONRef standing) {
    if (standing.IsNull()) return;
    RankData& arena = RankData::Instance();
    arena.ReadMyStanding(standing);

    User& me = *arena.arenaMyInfo;
    me.server_id = UserDB::MyServerId();
    me.userid = UserStat::MyStat().Userid;
    me.user_level = UserStat::MyStat().Level();
    me.username = PlayerInfo::username;
    me.platform_uid = PlayerInfo::socialInfo.uid;
    if (SocialInfo* profile = me.GetSocialInfo()) profile->avatar_url = PlayerInfo::socialInfo.avatar_url;

    using enum QFGuild::CONDITION_TYPE;
    GuildMissionManager::ReportDeed(
        QFGuild::MISSION_TYPE::DUNGEON_CLEAR,
        {{BATTLE_TYPE, QFGuild::BATTLE_TYPE_VALUE::ARENA}, {CHECK_ARENA_WIN_POINT, me.rankerInfo.score}});
}

// The seventh win brings honour and points for the league, the tenth battle points.
void PresentWinBonus(JSONRef bonus) {
    if (bonus.Count() == 0) return;
    const auto type = bonus["reward_type"].Enum<QFGoodsType::Type>();
    const int32_t amount = bonus["reward_quantity"].Int32();
    const bool isHonour = type == QFGoodsType::Type::HONORS_POINT && amount != 0;
    const int32_t wins = isHonour ? 7 : 10;
    const int32_t points = isHonour ? Game::RSC().general->arena_win_count_reward_win_point
                           : type == QFGoodsType::Type::BATTLE_POINT ? amount
                                                                     : 0;
    if (Game::IsStackedSubGameState(Game::ARENA_UI_POPUP_STATE))
        ArenaWinBonusPopupState::OpenPopup(wins, points, isHonour ? amount : 0);
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_BATTLEFIELD_WINNING_REWARD,
                                    {{QFGuild::CONDITION_TYPE::GET_BATTLEFIELD_WINNING_COUNT, wins}});
}

}  // namespace

void QFReqPVPUserState::ReceivePacket(JSONRef json, QFNetResult&) {
    RankData& arena = RankData::Instance();
    if (json.Count() == 0) return;  // The league always has its times.
    QFReqPVPUserRewardState::ReadReward(json);
    arena.SetExist(RankData::SubDB::State);
    arena.league.Read(json, "", PushManager::PUSH_TYPE::ARENA_END);
    GeneralData::GetGeneralData().weekDay = json["week_id"].Enum<GeneralData::WEEKDAY>();
    ReadPlayer(json["rank_user_info"]);
    PresentWinBonus(json["win_streak_reward"]);
    CommonPacket::ParserSub__arena_rule_event(json["server_pvp_event"]);
    CommonPacket::ReadGoodsState(json);
    arena.NotifyViewObserver(RankData::SubDB::State);
}

Routine QFReqPVPUserState::PVPEventProcess(ArenaInfo::RuleEventType rule) {
    const ArenaDefence::Parties before = ArenaDefence::Copy();
    const bool hadDefenders = !ArenaDefence::IsEmpty();  // Whoever had none has lost none.
    if (ArenaDefence::Repair(rule))
        ArenaDefence::Save(before, [hadDefenders](bool isSaved) {
            ArenaUIPopupState::isForceChangedDefenceParty |= isSaved && hadDefenders;
        });
    co_return;
}

}  // namespace gh
