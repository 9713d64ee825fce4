#include "features/arena/requests/QFReqRankRewardPVP.h"

#include "features/arena/RankData.h"
#include "features/arena/RankFeats.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/screens/ArenaRankRewardPopupState.h"
#include "features/arena/screens/RankRandomRewardPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {

using Grade = RankerInfo::ArenaGrade;

constexpr AchievementManager::Purpose kFeats[] = {AchievementManager::Purpose::GET_REWARD_PVP_TOP_ONE,
                                                  AchievementManager::Purpose::GET_REWARD_PVP_IN_THE_TOP_TEN,
                                                  AchievementManager::Purpose::GET_REWARD_PVP_IN_THE_TOP_FIFTY,
                                                  AchievementManager::Purpose::GET_REWARD_PVP_IN_THE_TOP_HUNDRED};

}  // namespace

void QFReqRankRewardPVP::ReceivePacket(JSONRef json, QFNetResult&) {
    RankData::Instance().arenaLastRewareded = true;
    CommonPacket::ReadGoodsState(json);
    std::vector<QFGoodsTypeInstance> bonus;
    CommonPacket::ParserSub__goods_itemlist(bonus, json["rank_reward_bonus"], /*isSummonMission=*/false);
    const auto grade = json["rank_group"].Enum<Grade>();

    QFNetwork::RequestPacket<QFReqPVPMatchUserList>(0);
    std::function<void()> openBox;
    if (!bonus.empty()) openBox = [grade, bonus] { RankRandomRewardPopupState::OpenPopupPVP(grade, bonus); };
    ArenaRankRewardPopupState::OpenPopup(grade, openBox);
    AchieveRank(json["rank"].Int32(), static_cast<int32_t>(grade), kFeats);
}

}  // namespace gh
