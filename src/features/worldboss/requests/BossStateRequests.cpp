/*
 * Applies the server's replies about the world boss to BossRaidInfo, which holds the state shared
 * by the screens. Most handlers store their data first and end with Tell, which marks one part of
 * the cache as filled and notifies its observers. The light standing refresh instead marks the top
 * ranking as outdated when it may have changed, and collecting a reward opens its popup.
 */
#include "features/worldboss/requests/BossStateRequests.h"

#include <algorithm>

#include "core/UtilData.h"
#include "data/GeneralData.h"
#include "features/arena/RankFeats.h"
#include "features/arena/screens/RankRandomRewardPopupState.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/UserDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/screens/BossRaidRewardPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using SubDB = BossRaidInfo::SubDB;

// The part is marked before observers are told, so that one who checks for it while being notified
// finds it there. Call this last, once the data is complete.
void Tell(SubDB subDB) {
    BossRaidInfo::Instance().SetExist(subDB);
    BossRaidInfo::Instance().NotifyViewObserver(subDB);
}

// A reply without a standing leaves the former one in place.
void ReadStanding(JSONRef json) {
    if (const JSONRef standing = json["rank_user_info"]; !standing.IsNull())
        BossRaidInfo::Instance().MyInfo.SetStanding(standing);
}

// --- The rankings

std::shared_ptr<BossRaidUserInfo> ReadRanker(JSONRef json) {
    auto ranker = std::make_shared<BossRaidUserInfo>();
    ranker->SetStanding(json);
    // The server is not read from the row: each ranker is given the player's own. The level is
    // likewise worked out here, from the experience.
    ranker->server_id = UserDB::MyServerId();
    ranker->userid = json["user_id"].Int64();
    ranker->username = json["nickname"].Str();
    ranker->platform_uid = json["platform_uid"].Int64();
    ranker->user_exp = json["experience"].Int32();
    ranker->user_level = Util::GetUserLevelByTotalExp(ranker->user_exp);
    return ranker;
}

void ReadRanking(JSONRef list, std::vector<std::shared_ptr<BossRaidUserInfo>>& ranking) {
    // A null list keeps the ranking already held, whereas an empty one clears it.
    if (list.IsNull()) return;
    ranking.clear();
    for (const JSONRef json : CommonPacket::Elements(list)) ranking.push_back(ReadRanker(json));

    // The ids are gathered first so that the photos of the whole ranking are asked for in one
    // call.
    std::vector<int64_t> platformIds;
    for (const auto& ranker : ranking) platformIds.push_back(ranker->platform_uid);
    PlayerPhoto::AskFor(std::move(platformIds));
}

// --- The reward

constexpr AchievementManager::Purpose kBossFeats[] = {
    AchievementManager::Purpose::GET_REWARD_WORLDBOSS_TOP_ONE,
    AchievementManager::Purpose::GET_REWARD_WORLDBOSS_IN_THE_TOP_TEN,
    AchievementManager::Purpose::GET_REWARD_WORLDBOSS_IN_THE_TOP_FIFTY,
    AchievementManager::Purpose::GET_REWARD_WORLDBOSS_IN_THE_TOP_HUNDRED};

}  // namespace

void QFReqBossUserState::ReceivePacket(JSONRef json, QFNetResult&) {
    BossRaidInfo& boss = BossRaidInfo::Instance();
    boss.league.Read(json, "", PushManager::PUSH_TYPE::BOSSRAID_END);
    // Any id but 0 means that a reward waits; QFReqRankRewardBoss lowers the flag once it is
    // collected.
    boss.brank_reward = json["rank_reward_rsc_id"].Int64() != 0;
    ReadStanding(json);
    BossRaidInfo::SetTries(json);
    Tell(SubDB::State);
}

void QFReqBossUserStateNoti::ReceivePacket(JSONRef json, QFNetResult&) {
    BossRaidInfo& boss = BossRaidInfo::Instance();
    // The old rank must be taken before ReadStanding overwrites it.
    const int32_t before = boss.MyInfo.Rank();
    ReadStanding(json);
    const int32_t now = boss.MyInfo.Rank();
    // The better of the two ranks decides, so both entering and leaving the list count. With 100
    // rows held, 150 to 40 and 40 to 150 ask for a new list, but 150 to 120 does not, as the
    // player was outside it both times.
    if (now != before && std::min(now, before) < std::ssize(boss.rank_global)) boss.SetNeedUpdate(SubDB::RankTop);
    boss.NotifyViewObserver_State_Noti();
}

void QFReqBossMatchBossList::ReceivePacket(JSONRef json, QFNetResult&) {
    // Returning here also skips Tell, so an empty reply does not mark the list as filled.
    if (json.Count() == 0) return;  // There are always bosses.
    BossRaidInfo::SetTries(json);
    GeneralData::GetGeneralData().worldbossInfo.currentBossDay =
        QFNetwork::LocalServerDateTimeWithTimeZone().DayOfYear();
    const JSONRef bosses = json["boss_state"];
    // The bosses are keyed by number as text, "1", "2" and so on, hence the start at 1 and the
    // inclusive end.
    for (int number = 1; number <= bosses.Count(); ++number) {
        const JSONRef boss = bosses[std::to_string(number)];
        if (boss.IsNull()) continue;
        BossRaidInfo::Instance().SetRaidItem(boss["index"].Int32(), boss["state"].Int32(), boss["high_score"].Int32(),
                                             boss["best_high_score"].Int32(), boss["wave_state"].Int32());
    }
    Tell(SubDB::MatchBossList);
}

void QFReqBossRankStateTop::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadRanking(json["boss_rank_info_top"], BossRaidInfo::Instance().rank_global);
    Tell(SubDB::RankTop);
}

void QFReqBossRankStateFriend::ReceivePacket(JSONRef json, QFNetResult&) {
    auto& ranking = BossRaidInfo::Instance().rank_friend;
    ReadRanking(json["boss_rank_info_friend"], ranking);
    // Friends are put in order of rank here, while the top list stays as it was sent. The sort is
    // stable, so friends of equal rank keep the order of the reply.
    std::ranges::stable_sort(ranking, {}, [](const auto& ranker) { return ranker->Rank(); });
    Tell(SubDB::RankFriend);
}

void QFReqRankRewardBoss::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    BossRaidInfo& boss = BossRaidInfo::Instance();
    boss.brank_reward = false;
    // Both must be set before the popup opens, since it reads them from BossRaidInfo and is not
    // handed them.
    boss.rank_reward_type = json["rank_reward_type"].Int32();
    boss.rank_reward_quantity = json["rank_reward_quantity"].Int32();

    std::vector<QFGoodsTypeInstance> bonus;
    CommonPacket::ParserSub__goods_itemlist(bonus, json["rank_reward_bonus"], /*isSummonMission=*/false);
    const int32_t group = json["rank_group"].Int32();
    // Stays empty without a bonus, and then nothing follows the reward popup. The group and bonus
    // are captured by value because the function runs when that popup ends, after this method has
    // returned.
    std::function<void()> openBox;
    if (!bonus.empty())
        openBox = [group, bonus] {
            RankRandomRewardPopupState::OpenPopupWorldBoss(static_cast<RankerInfo::ArenaGrade>(group), bonus);
        };
    BossRaidRewardPopupState::OpenPopup(std::move(openBox));
    AchieveRank(json["rank"].Int32(), group, kBossFeats);
}

}  // namespace gh
