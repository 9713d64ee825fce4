#include "features/arena/requests/QFReqRankRewardPVP.h"

#include "features/achievements/AchievementManager.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/screens/ArenaRankRewardPopupState.h"
#include "features/arena/screens/RankRandomRewardPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {

using Grade = RankerInfo::ArenaGrade;

// Who was the first was also among the first ten, and so on.
void AchieveRank(int32_t rank, Grade grade) {
    using Purpose = AchievementManager::Purpose;
    constexpr std::pair<Grade, Purpose> kFeats[] = {
        {Grade::Diamond3, Purpose::GET_REWARD_PVP_IN_THE_TOP_HUNDRED},
        {Grade::Diamond2, Purpose::GET_REWARD_PVP_IN_THE_TOP_FIFTY},
        {Grade::Diamond1, Purpose::GET_REWARD_PVP_IN_THE_TOP_TEN},
        {Grade::Challenger, Purpose::GET_REWARD_PVP_TOP_ONE},
    };
    if (rank < 1 || rank > 100 || grade == Grade::None) return;
    for (const auto& [worst, feat] : kFeats) {
        if (grade <= worst) AchievementManager::DoAchievement(feat, 1);
    }
}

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
    AchieveRank(json["rank"].Int32(), grade);
}

}  // namespace gh
