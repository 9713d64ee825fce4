#include "features/arena/screens/ArenaRankingPanel.h"

#include <algorithm>
#include <tuple>

#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqCommonPVPRankStateTop.h"
#include "features/arena/requests/QFReqPVPRankStateFriend.h"
#include "features/arena/screens/ArenaRankListItemContainer.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/User.h"
#include "features/social/VillageVisit.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {
namespace {

using SubDB = RankData::SubDB;

constexpr std::string_view kRankers = "Rankers";

bool IsMe(const std::shared_ptr<User>& user) {
    const User& me = *RankData::Instance().arenaMyInfo;
    return user->userid == me.userid && user->server_id == me.server_id;
}

// The friends' ranking has the player in it, with the standing of now rather than that of the reply.
RankData::Users WithMe(RankData::Users friends) {
    const auto& me = RankData::Instance().arenaMyInfo;
    if (me->userid == 0) return friends;
    std::erase_if(friends, IsMe);
    friends.push_back(me);
    return friends;
}

RankData::Users RankersOf(ArenaRankingPanel::RankingType type) {
    const RankData& arena = RankData::Instance();
    switch (type) {
        case ArenaRankingPanel::RankingType::TopRanking: return arena.ArenaRankerList;
        case ArenaRankingPanel::RankingType::FriendRanking: return WithMe(arena.ArenaFriendRankList);
        case ArenaRankingPanel::RankingType::PrevTopRanking: return arena.ArenaPrevRankerList;
    }
    return {};
}

SubDB PartOf(ArenaRankingPanel::RankingType type) {
    return type == ArenaRankingPanel::RankingType::FriendRanking ? SubDB::RankFriend : SubDB::RankTop;
}

}  // namespace

void ArenaRankingPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    rank_type = RankingType::TopRanking;
}

void ArenaRankingPanel::open() {
    AbstractTabPanel::open();
    Records<ArenaRankListItemContainer>(kRankers).OnTap("04Button", [](const auto& user) { VillageVisit::Go(user); });
    Get<SortDropDown>("Bar_Right_Sort").SetUp(static_cast<int>(rank_type), [this](int type) { OnRankingType(type); });
    RefreshRankState();
    Observe(RankData::Instance());
    Observe(AmbrelUserDB::Instance());
    update();
}

// One reply tells the best of both leagues.
void ArenaRankingPanel::RefreshRankState() {
    const RankData& arena = RankData::Instance();
    if (arena.IsbNeedUpdate(SubDB::RankTop) || arena.IsbNeedUpdate(SubDB::RankPrevTop))
        QFNetwork::RequestPacketByUnLockServerId<QFReqCommonPVPRankStateTop>(QFServerManager::GetCurrentGuildServer());
    if (arena.IsbNeedUpdate(SubDB::RankFriend)) QFNetwork::RequestPacketByUnLock<QFReqPVPRankStateFriend>();
}

void ArenaRankingPanel::OnRankingType(int choice) {
    rank_type = RankingType{choice};
    update();
    if (auto* arena = dynamic_cast<ArenaUIPopupState*>(GetParentPopup())) arena->UpdateMyInfo();
}

void ArenaRankingPanel::update() {
    const bool isKnown = RankData::Instance().IsbExist(PartOf(rank_type));
    RankData::Users rankers = RankersOf(rank_type);
    std::ranges::sort(rankers, {}, [](const auto& ranker) {
        return std::tuple(-ranker->rankerInfo.score, ranker->userid, ranker->server_id);
    });
    SetActive("Loading", !isKnown);
    SetActive(kRankers, isKnown);
    auto& list = Records<ArenaRankListItemContainer>(kRankers);
    const auto me = std::ranges::find_if(rankers, IsMe);
    list.Select(me == rankers.end() ? std::nullopt : std::optional(*me));
    list.Show(std::move(rankers));
    if (parentPopup) static_cast<ArenaUIPopupState&>(*parentPopup).UpdateMyInfo();
}

void ArenaRankingPanel::UpdateRankDB_State() {
    if (!RankData::Instance().arenaLastRewareded) update();
}

void ArenaRankingPanel::UpdateRankDB_UserInfo(int32_t /*serverId*/, const std::vector<int64_t>& /*userIds*/) {
    Records<ArenaRankListItemContainer>(kRankers).Refresh();
}

void ArenaRankingPanel::UpdateAmbrelUserDB() {
    Records<ArenaRankListItemContainer>(kRankers).Refresh();
}

}  // namespace gh
