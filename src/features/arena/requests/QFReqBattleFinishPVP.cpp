/*
 * Reports the end of an arena match and books the server's verdict. The reply's numbers are
 * checked first, then the result, the reward and the player's score are written. The outcome goes
 * to the attack in the defence log if the match was a revenge, and otherwise to the opponent in
 * the current list. Only then does the battle move on to its judging state, and the goods are
 * booked last.
 */
#include "features/arena/requests/QFReqBattleFinishPVP.h"

#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplyChecks.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "core/SaturatingAdd.h"
#include "features/achievements/AchievementManager.h"
#include "features/arena/RankData.h"
#include "features/social/User.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using Outcome = RankerInfo::ArenaResultState;

constexpr int32_t kWon = 1, kDrawn = 3;

Outcome OutcomeFor(int32_t winner) {
    // The reply is held to 1 through 3 before this is called, so what remains for a loss is 2.
    return winner == kDrawn ? Outcome::Draw : winner == kWon ? Outcome::Won : Outcome::Lost;
}

void NoteRevenge(Outcome outcome) {
    const BattleInfo& info = BattleInfo::Instance();
    for (const auto& attacker : RankData::Instance().ArenaDefenceLogList) {
        RankerInfo& attack = attacker->rankerInfo;
        // Both must fit: the same attacker may stand in the log several times, and the index picks
        // out the one attack.
        if (attack.defence_log_index == info.CurrentPVPRevengeIDX && attacker->userid == info.CurrentPVPUID)
            attack.state = outcome;
    }
}

// If the reply does not list this opponent, the date already held is kept.
std::string StartOf(JSONRef matches, const User& opponent) {
    for (const JSONRef match : CommonPacket::Elements(matches)) {
        if (match["server_id"].Int32() == opponent.server_id && match["user_id"].Int64() == opponent.userid)
            return match["date_start"].Str();
    }
    return opponent.rankerInfo.date_start;
}

// Once all opponents have been fought, there are new ones.
void NoteMatch(Outcome outcome, JSONRef matches) {
    const BattleInfo& info = BattleInfo::Instance();
    RankData& arena = RankData::Instance();
    for (const auto& opponent : arena.ArenaVersusList) {
        // User ids are compared together with the server, so a player with the same id on another
        // server is left alone.
        if (opponent->userid != info.CurrentPVPUID || opponent->server_id != info.EnermyServer) continue;
        opponent->rankerInfo.state = outcome;
        opponent->rankerInfo.date_start = StartOf(matches, *opponent);
    }
    // Counted after the outcome has been written, so the fifth match of five gives 5 == 5 and new
    // opponents are due. A draw counts as fought. An empty list gives 0 == 0 and is asked for as
    // well.
    if (arena.arenaBattleCountForThisList() == std::ssize(arena.ArenaVersusList))
        return arena.SetNeedUpdate(RankData::SubDB::MatchingList);
    arena.SetNeedUpdate(RankData::SubDB::RankInfo);
    arena.SetNeedUpdate(RankData::SubDB::UserInfo);
}

}  // namespace

void QFReqBattleFinishPVP::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
    const bool isGivenUp = result == BATTLE_RESULT_STATE::GIVEUP;
    json.AddField("stage_id", stageId);
    json.AddField("giveup", isGivenUp ? 1 : 0);
    // Giving up is sent as a loss, and only the flag above tells the two apart.
    json.AddField("winner", isGivenUp ? BATTLE_RESULT_STATE::LOSE : result);
}

void QFReqBattleFinishPVP::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    constexpr int32_t kMostPoints = 1'000'000;
    using Purpose = Achievement::PURPOSE_TYPE;
    // The ranges are checked before any of the values is used. Only the score may go down, so its
    // range alone reaches below 0.
    BattleReplies::RequireWithin(json, "winner", kWon, kDrawn);
    BattleReplies::RequireWithin(json, "add_pvp_score", -kMostPoints, kMostPoints);
    BattleReplies::RequireWithin(json, "add_honor_point", 0, kMostPoints);

    Battle& battle = Battlefield::Running();
    const int32_t winner = battle.result.winner = json["winner"].Int32();
    // A draw counts for neither goal.
    if (winner != kDrawn) AchievementManager::DoAchievement(winner == kWon ? Purpose::PVP_WIN : Purpose::PVP_LOSE, 1);
    BattleResultReward& reward = battle.result.reward;
    reward.pvp_score = json["add_pvp_score"].Int32();
    // Booked at once, as the standing may be read anew before the result is shown.
    int32_t& score = RankData::Instance().arenaMyInfo->rankerInfo.score;
    // The standing and the result screen's total get the same value: 1200 with -15 makes both
    // 1185.
    reward.pvp_total = score = SaturatingAdd(score, reward.pvp_score);
    reward.honor_point = json["add_honor_point"].Int32();

    if (winner != kDrawn) RankData::Instance().SetNeedUpdate(RankData::SubDB::State);
    // An index other than 0 marks a revenge. It changes the defence log and leaves the current
    // opponents as they are.
    if (BattleInfo::Instance().CurrentPVPRevengeIDX != 0)
        NoteRevenge(OutcomeFor(winner));
    else
        NoteMatch(OutcomeFor(winner), json["match_user_list"]);
    // The winner and the arena points must be in the result by now, before the state changes to
    // judging.
    battle.SetState(BATTLE_STATE::JUDGE);
    BattleReplies::Goods({json, netResult});
}

}  // namespace gh
