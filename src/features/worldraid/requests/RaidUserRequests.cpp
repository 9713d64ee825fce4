#include "features/worldraid/requests/RaidUserRequests.h"

#include "app/Game.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"
#include "features/worldraid/screens/WorldRaidRankRewardOpenPopupState.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {

// Whether the player has won the last raid is told with the rank in the arena. The player's ids come with the arena's
// first state, which also asks for that rank.
void AskWhetherWinner() {
    const User& me = *RankData::Instance().arenaMyInfo;
    if (me.userid != 0) CommonArenaServerManager::AddRequestRankerInfoToCommonServer(me);
}

std::vector<QFGoodsTypeInstance> ReadGains(JSONRef block) {
    std::vector<QFGoodsTypeInstance> gains;
    CommonPacket::ParserSub__goods_itemlist(gains, block, /*isSummonMission=*/false);
    return CommonPacket::AddUpGoods(std::move(gains));
}

}  // namespace

void QFReqRaidUserState::ReceivePacket(JSONRef json, QFNetResult&) {
    WorldRaidManager& raid = Game::worldRaidManager();
    const int64_t shownRaid = raid.worldRaidTimeDB.LeagueStartTime();
    raid.worldRaidTimeDB.SetJsonToData(json);
    if (raid.worldRaidTimeDB.LeagueStartTime() != shownRaid) raid.ForgetGroups();
    raid.worldRaidDungeonInfo.SetJsonToData(json);  // The player's missions are read by its waves.
    raid.worldRaidUserInfo.SetJsonToData(json);
    AskWhetherWinner();
}

void QFReqRaidUserReward::ReceivePacket(JSONRef json, QFNetResult&) {
    WorldRaidRankReward reward{.grade = json["group_reward_grade"].Int32(),
                               .groupRank = json["group_rank"].Int32(),
                               .rewardType = json["reward_type"].Enum<WorldRaidUserInfo::REWARD_TYPE>(),
                               .myRank = json["rank"].Int32()};
    Game::worldRaidManager().worldRaidUserInfo.isReward = false;
    reward.rewards = ReadGains(json["rank_reward_info"]);
    reward.bonuses = ReadGains(json["rank_reward_bonus"]);
    CommonPacket::ReadGoodsState(json);
    WorldRaidRankRewardOpenPopupState::OnOpen(std::move(reward));
    AskWhetherWinner();
}

void QFReqRaidMemberRewardType::ReceivePacket(JSONRef json, QFNetResult&) {
    int32_t& type = Game::worldRaidManager().worldRaidUserInfo.reward_type;
    type = json["reward_type"].Int32Or(type);
    WorldRaidPartySelectUIPopupState::OnOpen();
}

}  // namespace gh
